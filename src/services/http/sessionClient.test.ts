/*
 * Runs the shared session clients and the sign-in client against a fake backend and a fake clock,
 * and checks which requests go out, with which headers, how often and when they fail. The session
 * lives in the variable `current`, which the stubbed store reads on each call, so a test signs in,
 * refreshes or signs out by assigning it. Tests about a 401 register their own refresh function
 * before sending; tests about waiting start a request, attach a handler for its failure and only
 * then move the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { AuthToken } from "@/foundation/records/session";
import { type SharedState, setStore } from "@/foundation/storeAccess";
import { fakeBackend, type SentRequest, SILENCE } from "@/testing/fakeBackend";
import { authClient } from "./authClient";
import { Axios, axiosGetter, refreshSessionWith } from "./sessionClient";
import { RequestFailure } from "./transport";

const session = (token: string, operatorId = "agent-1") =>
  ({ token, refresh: "refresh-text", tenantId: "t1", operatorId }) as AuthToken;

let current: AuthToken | "";
/**
 * A function, not a shared value, since the body of a `Response` can be read only once.
 */
const refused = () => new Response("{}", { status: 401 });
const busy = () => new Response("{}", { status: 503 });
/**
 * Answers 401 until the request carries the given token, so success proves that the repeat was
 * built from the refreshed session.
 */
const wantsToken = (token: string) => (request: SentRequest) =>
  request.headers.authorization === `Bearer ${token}` ? { ok: true } : refused();

beforeEach(() => {
  // `Date` is faked along with the timers because the client compares `Date.now()` with its last
  // permitted start; promises stay real.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  // Drops the shared clients, so a refresh still pending in one of them can't hold up the next
  // test. The registered refresh function is not reset by this.
  Axios.resetAxios();
  current = session("old");
  setStore({ getState: () => ({ auth: { token: current } }) as SharedState, dispatch: () => {} });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("three requests answered 401 at once cause one refresh, and each is then answered", async () => {
  const requests = fakeBackend(wantsToken("new"));
  const refresh = vi.fn(async () => {
    // Leaves the refresh pending for a moment, as a real one would be. The other two 401s either
    // join it or find the token already replaced.
    await Promise.resolve();
    current = session("new");
  });
  refreshSessionWith(refresh);

  const client = axiosGetter();
  const answers = await Promise.all(["a", "/b", "c"].map((path) => client.get(path)));

  expect(answers.map(({ data }) => data)).toEqual([{ ok: true }, { ok: true }, { ok: true }]);
  expect(refresh).toHaveBeenCalledTimes(1);
  // All three go out before the first repeat, and the paths get exactly one slash whether or not
  // they were given one.
  expect(requests.map(({ path }) => path)).toEqual(["/a", "/b", "/c", "/a", "/b", "/c"]);
  expect(requests.at(-1)?.headers).toMatchObject({
    authorization: "Bearer new",
    "x-refresh": "refresh-text",
    "x-tenant": "t1",
  });
  // The end of a refresh replaces the shared clients, so a client should be fetched anew and not
  // kept.
  expect(axiosGetter()).not.toBe(client);
});

// Both requests leave with "old". "quick" triggers the refresh; when "slow" is refused, the
// current token is "new" and differs from the one it was sent with, so it is just repeated.
test("a 401 that comes after the refresh has ended causes no second one", async () => {
  const slow = Promise.withResolvers<void>();
  fakeBackend(async (request) => {
    if (request.path === "/slow") await slow.promise;
    return wantsToken("new")(request);
  });
  const refresh = vi.fn(async () => {
    current = session("new");
  });
  refreshSessionWith(refresh);

  const late = axiosGetter().get("slow");
  await axiosGetter().get("quick");
  slow.resolve();
  expect((await late).data).toEqual({ ok: true });
  expect(refresh).toHaveBeenCalledTimes(1);
});

test.each([
  ["succeeds", "new"],
  ["fails", "old"],
])("a request that starts during a refresh waits for it, also when it %s", async (_, token) => {
  const requests = fakeBackend(wantsToken("new"));
  let end = () => {};
  const ended = new Promise<void>((resolve) => {
    end = resolve;
  });
  refreshSessionWith(async () => {
    await ended;
    current = session(token);
    if (token === "old") throw new Error("refused");
  });
  const client = axiosGetter();
  const first = client.get("a").catch((failure) => failure);
  // The first 401 must have started the refresh before the second request is made; otherwise
  // nothing would hold that one back.
  await vi.waitFor(() => expect(requests).toHaveLength(1));
  await Promise.resolve();
  const second = client.get("b").catch((failure) => failure);
  await vi.advanceTimersByTimeAsync(50);
  expect(requests).toHaveLength(1);

  end();
  await Promise.all([first, second]);
  // The first refused request is skipped. A set is compared because the count differs: two
  // requests follow a successful refresh, but three a failed one, as the second request is then
  // refused and repeated as well.
  const authorisations = requests.slice(1).map(({ headers }) => headers.authorization);
  expect(new Set(authorisations)).toEqual(new Set([`Bearer ${token}`]));
});

test("a repeat that is refused again fails, without a second refresh", async () => {
  const requests = fakeBackend(refused);
  const refresh = vi.fn(async () => {});
  refreshSessionWith(refresh);
  await expect(axiosGetter().get("a")).rejects.toMatchObject({ response: { status: 401 } });
  expect(requests).toHaveLength(2);
  expect(refresh).toHaveBeenCalledTimes(1);
});

// Both changes are sent once and refused. After the refresh the session is gone, so the check
// before the repeat throws a failure with status 401 without sending.
test("what a refused session has held back never leaves, and counts as refused", async () => {
  const requests = fakeBackend(refused);
  refreshSessionWith(async () => {
    current = "";
  });
  const changes = [axiosGetter().post("a", {}), axiosGetter().post("b", {})];
  for (const change of changes) {
    await expect(change).rejects.toMatchObject({ response: { status: 401 } });
  }
  expect(requests.map(({ headers }) => headers.authorization)).toEqual(Array(2).fill("Bearer old"));
});

test("a read that has failed is not tried again after the sign-out", async () => {
  const requests = fakeBackend(busy);
  // The expectation is attached before the clock moves, so the rejection has a handler when it
  // comes.
  const outcome = expect(axiosGetter().get("a")).rejects.toThrow("The session has ended");
  await vi.waitFor(() => expect(requests).toHaveLength(1));
  current = "";
  await vi.runAllTimersAsync();
  await outcome;
  expect(requests).toHaveLength(1);
});

// The refresh brings a session of another agent, so the PUT is not repeated. The later GET begins
// without a session, and its 401 is passed on without a refresh.
test("no refresh without a session, and no repeat in the name of another agent", async () => {
  const requests = fakeBackend(refused);
  const refresh = vi.fn(async () => {
    current = session("new", "agent-2");
  });
  refreshSessionWith(refresh);
  await expect(axiosGetter().put("a", {})).rejects.toThrow();
  expect(requests).toHaveLength(1);

  current = "";
  await expect(axiosGetter().get("a")).rejects.toThrow();
  expect(requests).toHaveLength(2);
  expect(requests[1]?.headers.authorization).toBeUndefined();
  expect(refresh).toHaveBeenCalledTimes(1);
});

test.each([
  ["a read", "get", {}, 6],
  ["a search that says that it is one", "post", { isRead: true }, 6],
  ["a change", "post", {}, 1],
  ["a change by PUT", "put", {}, 1],
] as const)("%s is tried %s: %o", async (_, method, options, times) => {
  const requests = fakeBackend(busy);
  const client = axiosGetter();
  const sent = method === "get" ? client.get("a", options) : client[method]("a", {}, options);
  const outcome = expect(sent).rejects.toMatchObject({ response: { status: 503 } });
  await vi.runAllTimersAsync();
  await outcome;
  expect(requests).toHaveLength(times);
});

// The read isn't repeated either: it fails at 30,000 ms, and a repeat 200 ms later would begin
// past the limit.
test.each([
  ["a change", {}, 30_000],
  ["a read", { isRead: true }, 30_000],
  ["a change that asks for more time", { timeout: 60_000 }, 60_000],
])("%s into silence fails in time, and is not repeated", async (_, options, limit) => {
  const requests = fakeBackend(() => SILENCE);
  const failed = vi.fn();
  axiosGetter().post("a", {}, options).catch(failed);
  await vi.advanceTimersByTimeAsync(limit - 1);
  expect(failed).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(failed.mock.lastCall).toMatchObject([{ message: `timeout of ${limit}ms exceeded` }]);
  expect(requests).toHaveLength(1);
});

test("an answer that names errors is a failure, but for GraphQL, which tells them apart", async () => {
  const refusal = { data: {}, errors: [{ message: "Too busy" }] };
  fakeBackend(() => refusal);
  await expect(axiosGetter().get("a")).rejects.toThrow("Too busy");
  const answer = await axiosGetter().post("a", {}, { isRead: true, isGraphQL: true });
  expect(answer.data).toEqual(refusal);
});

// The GET is a read, yet it is sent once: the failure keeps the status of the successful answer,
// which doesn't count as passing.
test("what is refused with success and `status: false` has failed, unless that is what was asked for", async () => {
  const refusal = { status: false, data: { message: "Not yours" } };
  const requests = fakeBackend(() => refusal);
  await expect(axiosGetter().put("a", {})).rejects.toMatchObject({ response: { data: refusal } });
  await expect(axiosGetter().get("a")).rejects.toMatchObject({ response: { data: refusal } });
  expect((await axiosGetter().get("a", { answersStatus: true })).data).toEqual(refusal);
  expect(requests).toHaveLength(3);
});

test("a sign-in waits as long as any other request", async () => {
  fakeBackend(() => SILENCE);
  const failed = vi.fn();
  authClient.post("auth", {}).catch(failed);
  await vi.advanceTimersByTimeAsync(29_999);
  expect(failed).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  // This client rejects with JSON text, not an error object; `data` and `status` are undefined
  // here, so they drop out.
  expect(failed).toHaveBeenCalledWith('{"message":"timeout of 30000ms exceeded"}');
});

// The first 504 comes at 29,000 ms, so a repeat at 29,200 is still allowed. It fails at 58,200,
// past the 30,000 limit, and the read ends there.
test("a read that a gateway refuses slowly is not repeated for minutes", async () => {
  const refusal = () => new Response("", { status: 504 });
  fakeBackend(() => new Promise((resolve) => setTimeout(resolve, 29_000)).then(refusal));
  const failed = vi.fn();
  axiosGetter().get("a").catch(failed);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(failed).toHaveBeenCalled();
});

test("an answer that stops after its head is not waited for either", async () => {
  vi.stubGlobal("fetch", async (_: string, { signal }: RequestInit) => {
    // The body never delivers or closes by itself; it only breaks off on abort. The time limit
    // must therefore still run while the body is read, not just until the head arrives.
    const start = (body: ReadableStreamDefaultController) =>
      signal?.addEventListener("abort", () => body.error(signal.reason));
    return new Response(new ReadableStream({ start }));
  });
  const outcome = expect(axiosGetter().post("a", {})).rejects.toThrow("timeout of 30000ms");
  await vi.advanceTimersByTimeAsync(30_000);
  await outcome;
});

test("a failure tells what was asked, but nothing secret", async () => {
  fakeBackend([new Response('{"data":{"message":"No"}}', { status: 400 })]);
  const failure = await axiosGetter()
    .post("auth/resend", { password: "hidden" })
    .catch((reason: RequestFailure) => reason);
  expect(failure).toBeInstanceOf(RequestFailure);
  expect(JSON.parse(JSON.stringify(failure))).toEqual({
    message: "Request failed with status code 400",
    status: 400,
    data: { data: { message: "No" } },
  });
  // Looks at the failure's own fields, which `toJSON` would hide. The search is for substrings, so
  // the address and the answer used here must not contain "old" by chance.
  const everything = JSON.stringify(Object.entries(failure));
  for (const secret of ["old", "refresh-text", "hidden"]) expect(everything).not.toContain(secret);
});
