/*
 * Runs the demo backend on a free port and checks it over HTTP and a socket, and through its
 * commands and state. One server and one clock serve all the tests: beforeEach resets the demo,
 * while time keeps what earlier tests added to it. Requests go through send, and headersOf turns a
 * sign-in into the headers of a session. As the tests share the demo's state and records, they
 * must run one after another.
 */
import { once } from "node:events";
import { request } from "node:http";
import { io } from "socket.io-client";
import { afterAll, beforeEach, expect, test } from "vitest";
import { serve } from "./serve.ts";
import { createDemo } from "./server.ts";

/**
 * Milliseconds that the tests move forward by hand, so that tokens and locks run out without
 * waiting.
 */
let time = Date.parse("2026-03-02T10:00:00Z");
const demo = createDemo({ now: () => time, tokenLifetime: 600 });
const { server, origin, close } = await serve(demo);

// Tests that compare problems or requests exactly rely on these being empty after the reset.
beforeEach(() => demo.commands.reset());
afterAll(close);

type Headers = Record<string, string>;

async function send(method: string, path: string, body?: unknown, headers: Headers = {}) {
  const answer = await fetch(`${origin}/${path}`, {
    method,
    headers: { "content-type": "application/json", ...headers },
    body: body === undefined ? undefined : JSON.stringify(body),
  });
  // Refusals must carry JSON too, or json() throws before the status can be compared.
  return { status: answer.status, body: await answer.json() };
}

/**
 * What data holds depends on the agent: tokens for ann, a sessionId for mia, a code that demands a
 * new password for "new".
 */
const signIn = (name: string, password = "demo-demo") =>
  send("POST", "auth", {
    userEmail: `${name}@demo.test`,
    password,
    rememberMe: true,
    userAgent: "",
    shouldRemember: false,
  });

async function headersOf(name: string): Promise<Headers> {
  const { token, refresh } = (await signIn(name)).body.data;
  return {
    authorization: `Bearer ${token}`,
    "x-refresh": refresh,
    "x-tenant": "tenant-tidewick",
  };
}

const refresh = (headers: Headers) =>
  send("POST", "v1/velmarion-authpy-service/refresh", { userAgent: "", deviceKey: "" }, headers);

test("a session lasts until its token is over, a refresh renews it, a revoked one stays over", async () => {
  const headers = await headersOf("ann");
  expect((await send("GET", "users", undefined, headers)).status).toBe(200);

  demo.commands.expire({ email: "ann@demo.test" });
  expect((await send("GET", "users", undefined, headers)).status).toBe(401);
  // The refresh sends the expired token along, and the new one then replaces it in the same
  // headers object.
  const { idToken } = (await refresh(headers)).body.data;
  headers.authorization = `Bearer ${idToken}`;
  expect((await send("GET", "users", undefined, headers)).status).toBe(200);

  // 601 seconds, one more than tokenLifetime.
  time += 601_000;
  expect((await send("GET", "users", undefined, headers)).status).toBe(401);
  demo.commands.revoke({ email: "ann@demo.test" });
  expect((await refresh(headers)).status).toBe(400);
  // Sessions that end are ordinary events and must not be noted as mistakes of the app, unlike the
  // cases of the next test.
  expect(demo.problems).toEqual([]);
});

test("mistakes of the app are refused and noted", async () => {
  const headers = await headersOf("ann");
  const { authorization, ...withoutToken } = headers;
  const query = { query: "query getPropertiesConfig { getPropertiesConfig { colour } }" };
  // The requests start while the array is built and run side by side, so their problems may be
  // noted in any order. The path "/users" makes an address with two slashes, which must match no
  // row.
  const cases: [Promise<{ status: number }>, number, RegExp][] = [
    [send("GET", "tenant/nothing", undefined, headers), 404, /Nothing answers GET tenant\/nothing/],
    [send("GET", "/users", undefined, headers), 404, /Nothing answers GET \/users/],
    [send("GET", "users", undefined, withoutToken), 401, /No session/],
    [send("GET", "users", undefined, { ...headers, "x-tenant": "other" }), 403, /x-tenant/],
    [send("GET", "users?page=2", undefined, headers), 400, /Unknown in the query: page/],
    [send("PUT", "auth/forgot-password", { mail: "x" }), 400, /Unknown in the body: mail/],
    [send("POST", "helpdesk-agent", query, headers), 400, /Cannot query field "colour"/],
  ];
  for (const [answer, status, problem] of cases) {
    expect((await answer).status).toBe(status);
    expect(
      demo.problems.some((text) => problem.test(text)),
      String(problem),
    ).toBe(true);
  }
  // Shows that a case notes exactly one problem and that signing in notes none.
  expect(demo.problems).toHaveLength(cases.length);
});

test("two-step verification takes the newest session and locks after five wrong codes", async () => {
  const credentials = { username: "mia@demo.test", password: "demo-demo" };
  const check = async (sessionId: string, code: string) => {
    const body = { ...credentials, sessionId, code, shouldRemember: false };
    return (await send("POST", "auth/validate-code", body)).body;
  };
  const first = (await signIn("mia")).body.data.sessionId;
  // A resend starts another session and puts the first out of use.
  const second = (await send("POST", "auth/resend", credentials)).body.data.sessionId;
  expect((await check(first, "123456")).data.message).toMatch(/session is expired/);
  // Four wrong codes, attempts 1 to 4; the one after the loop is the fifth and locks.
  for (let attempt = 1; attempt < 5; attempt++) {
    expect((await check(second, "000000")).data.message).toMatch(/^Invalid code/);
  }
  expect((await check(second, "000000")).data.message).toMatch(/^Too many/);
  expect((await check(second, "123456")).data.message).toMatch(/^Too many/);
  // One minute ends the lock, and the same session can go on.
  time += 60_000;
  expect((await check(second, "123456")).data.token).toBeTruthy();
});

test("a forced new password is set with the code and then signs in", async () => {
  const { data } = (await signIn("new")).body;
  expect(data).toEqual({ code: "FORCE_CHANGE_PASSWORD" });
  const { username } = (await send("PUT", "auth/forgot-password", { email: "new@demo.test" })).body
    .data;
  // The address ends with a slash and no workspace, so the agent's first one is used.
  const names = (await send("GET", `users/user/${username}/`)).body.data;
  // The field password carries the code here, not a password.
  const password = {
    newPassword: "Better-2026",
    confirmPassword: "Better-2026",
    password: "123456",
  };
  await send("POST", "auth/setpassword", { ...names, ...password, userId: username });
  expect((await signIn("new", "Better-2026")).body.data.token).toBeTruthy();
});

test("a lost answer leaves the change done, a lost request does not", async () => {
  const headers = await headersOf("ann");
  const user = { userEmail: "ann@demo.test", role: "TENANT_OWNER", lastName: "Whitlock" };
  const profile = { ...user, imageURL: "", isSignatureEnabled: true, signatureText: "" };
  // A dropped connection makes fetch reject; the catch turns that into a value to compare.
  const rename = (firstName: string) =>
    send("PUT", "users/agent-ann", { ...profile, name: firstName, firstName }, headers).catch(
      () => "lost",
    );
  // Read from the state itself, since a lost answer cannot tell whether the change was made.
  const name = () => demo.state.workspaces[0].users["agent-ann"]?.firstName;

  demo.commands.fault({ path: "users", drop: "request" });
  expect(await rename("Anna")).toBe("lost");
  expect(name()).toBe("Ann");
  demo.commands.fault({ path: "users", drop: "answer" });
  expect(await rename("Anna")).toBe("lost");
  expect(name()).toBe("Anna");
  // Succeeds with no command in between, so a fault is used up by the request it hits.
  expect(await rename("Annie")).toMatchObject({ status: 200 });
});

test("what an app had not asked to the end when it left is no request", async () => {
  // Promises 100 bytes, of which one is sent, so the request stays unfinished.
  const headers = { "content-type": "application/json", "content-length": 100 };
  // Without a listener, an error from the destroyed request would be uncaught and fail the run.
  const asking = request(`${origin}/auth`, { method: "POST", headers }).on("error", () => {});
  asking.write("{");
  // The server must have seen the request before it is broken off, or there would be nothing to
  // test.
  const [arriving] = await once(server, "request");
  asking.destroy();
  // Waits until the server's side has noticed the end, so that the sign-in comes after it.
  await new Promise((resolve) => arriving.once("close", resolve));
  await signIn("ann");
  expect(demo.requests).toMatchObject([{ status: 200 }]);
  expect(demo.problems).toEqual([]);
});

test("the conversation list pages without gaps and shows an agent only what is theirs", async () => {
  const list = async (name: string, count: number, size: number) => {
    const filters = {
      ...{ status: "OPEN", sortKey: "lastMessageTime", sortOrder: "desc", assignee: "all" },
      ...{
        count,
        size,
        moreFilters: {},
        otherFilters: [],
        searchQuery: "",
        searchType: "CUSTOMER",
      },
      ...{ statusViewFilter: "OPEN", isSearchbarOpen: false },
      permissionFilters: { agentIds: [`agent-${name}`] },
    };
    const path = "helpdesk-agent/views/conversations";
    return (await send("POST", path, { filters }, await headersOf(name))).body;
  };
  // count is the offset and size the length of a page: 0 and 10, then 10 and 10, cover the first
  // twenty.
  const pages = [...(await list("ann", 0, 10)), ...(await list("ann", 10, 10))];
  expect(pages).toEqual(await list("ann", 0, 20));
  // Twenty different ids show that no conversation stands on both pages.
  expect(new Set(pages.map(({ id }) => id)).size).toBe(20);

  const everything = await list("ann", 0, 1000);
  const own = await list("ben", 0, 1000);
  const assignees = new Set(own.map(({ assignee }: { assignee: string }) => assignee));
  expect(assignees).toEqual(new Set(["agent-ben", "team-orders", "unassigned"]));
  expect(own.length).toBeLessThan(everything.length);
});

test("the seed tells the same stories every time, with every blank filled in", () => {
  // Reads the state anew at each call, so the second telling shows what the reset built. The
  // conversations are spread into a list because a Map would become {} in JSON.
  const tell = () => {
    const { conversations, messagesOf } = demo.state.workspaces[0];
    return JSON.stringify([...conversations].map(([id, record]) => [record, messagesOf(id)]));
  };
  const told = tell();
  // Catches a missing value and a placeholder left in braces, such as {name}.
  expect(told).not.toMatch(/undefined|\{\w+\}/);
  demo.commands.reset();
  expect(tell()).toBe(told);
});

test("live events reach the agents of their workspace, also after an interruption", async () => {
  const socket = io(`${origin}/operator`, {
    path: "/websocket/socket.io",
    transports: ["websocket"],
    query: { operatorId: "agent-ann", tenantId: "tenant-tidewick", awayMode: false },
    reconnectionDelay: 10,
  });
  // Listens from the moment it is called and misses earlier events, so the last one below is
  // awaited in two steps: listen, cause it, then await.
  const next = (event: string) => new Promise((resolve) => socket.once(event, resolve));
  await next("connect");
  demo.commands.network({ up: false });
  // After this reason socket.io-client reconnects by itself; it would not if the server had asked
  // for the disconnect.
  expect(await next("disconnect")).toBe("transport close");
  demo.commands.network({ up: true });
  await next("connect");

  const event = next("COOKIE_STATUS_CHANGED");
  demo.commands.visitor({ cookieId: "visitor-1", online: true });
  expect(await event).toEqual({ cookieId: "visitor-1", status: true });
  // An open client would go on trying to reconnect after the server is closed.
  socket.close();
});
