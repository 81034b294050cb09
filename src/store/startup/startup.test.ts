/*
 * Checks how a workspace is loaded through the store: at a first start, with cached data, on a
 * switch, and after failures. The fake backend answers by workspace and path, and two shared
 * collections steer it: held makes a request wait until it is released, refused answers it with a
 * 400. Each test begins signed in to tidewick with both collections and the request log empty. It
 * then judges the outcome by the phase of the home, the workspace names in the loaded data and the
 * number of requests.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { Assignees } from "@/foundation/assignees";
import { fakeBackend, type SentRequest } from "@/testing/fakeBackend";
import { agentsLoad } from "../session/authSlice";
import { signOut, switchTenant } from "../session/session";
import { login } from "../session/signIn";
import { setSystemParams } from "../session/systemSlice";
import { getConfig, getUsers } from "../session/workspaceData";
import { store } from "../store";
import { homePhase } from "./homePhase";
import {
  init,
  loadMissed,
  noteFirstPage,
  repeatFailedLoads,
  runOnSwitchingTenant,
} from "./startup";

// Vitest hoists this above the imports, so the store can be imported statically here. Writes go
// nowhere, so no test finds what another has stored.
vi.mock("@/platform/storage", () => ({ storage: { get: async () => "", set: async () => {} } }));

const claims = (part: object) => Buffer.from(JSON.stringify(part)).toString("base64url");
/**
 * Numbers the sessions, so that two sign-ins to the same workspace still differ.
 */
let sessions = 0;
const session = (tenantId: string) => ({
  token: `h.${claims({ "cognito:username": "ann", "custom:tenantId": tenantId })}.s`,
  access: `h.${claims({})}.s`,
  refresh: `session ${++sessions}`,
});

/** What the workspaces answer; each names itself, so that a mix-up shows. */
const workspace = (tenantId: string): Record<string, unknown> => ({
  "/tenant/config": {
    data: {
      "get/brand/single": { brandId: "b1", brandName: tenantId },
      "get/teams": { teams: [{ teamId: "returns", name: `Returns at ${tenantId}` }] },
      "get/attributes/conversation": {},
    },
  },
  "/users": { data: { bo: { id: "bo", firstName: "Bo", lastName: `of ${tenantId}` } } },
  "/users/ann": { data: { id: "ann", firstName: "Ann" } },
  "/tenant/views": [{ id: "vip" }],
  "/tenant/macros": { macros: [{ name: `Thanks from ${tenantId}` }] },
  "/tenant/form": { data: [] },
  "/tenant/conversation-tag": { status: true, data: [] },
  "/tenant/conversation-tag/order": { status: true, data: [] },
  "/helpdesk-agent/customerportal/status/all": [],
  "/helpdesk-agent": { data: { getPropertiesConfig: [], getCookiesStatuses: [] } },
});

/** Where the sign-in leads. */
let home = "";
let requests: SentRequest[];
/** Requests that wait, each by its workspace and path. */
const held = new Map<string, Promise<void>>();
/**
 * Keyed like held, by workspace and path with a space between, as in "nettle /users".
 */
const refused = new Set<string>();

/**
 * Call it before the request is sent, since the backend looks the promise up on arrival. The
 * returned function lets the request go; the entry stays, so later requests of that key pass at
 * once.
 */
function hold(request: string): () => void {
  const { promise, resolve } = Promise.withResolvers<void>();
  held.set(request, promise);
  return resolve;
}

async function signIn(tenantId: string) {
  // Set before the login, because the backend reads it when it answers /auth.
  home = tenantId;
  const request = { userEmail: "ann@demo.test", password: "", userAgent: "" };
  await store.dispatch(login({ ...request, rememberMe: true, shouldRemember: false }));
}

/**
 * Stands for a switch that the service has already answered, so it passes the answer in. It loads
 * nothing of the new workspace: that takes runOnSwitchingTenant or init.
 */
async function moveTo(tenantId: string) {
  const answer = { status: true, data: session(tenantId) };
  await store.dispatch(switchTenant({ status: 200, data: answer }));
}

beforeEach(async () => {
  held.clear();
  refused.clear();
  requests = fakeBackend(async ({ path, headers }) => {
    if (path === "/auth") return { status: true, data: session(home) };
    // Taken from the request and not from home, so a late request of the old workspace still gets
    // that workspace's answer.
    const tenantId = headers["x-tenant"] ?? "";
    await held.get(`${tenantId} ${path}`);
    // Looked up after the wait, so whether a held request is refused is settled when it is let go.
    if (refused.has(`${tenantId} ${path}`)) return new Response("", { status: 400 });
    return workspace(tenantId)[path] ?? {};
  });
  await store.dispatch(signOut());
  // The flag starts as true, and homePhase says "loading" for as long as it is, whatever else has
  // come.
  store.dispatch(setSystemParams({ loading: false }));
  await signIn("tidewick");
  requests.length = 0;
});

/** Requests of the loads that come first, and of all nineteen: the tags take two. */
const [FIRST, ALL] = [5, 20];

const state = () => store.getState();
const phase = () => homePhase(state());
/** The workspaces that the loaded data names. */
function namesLoaded() {
  // The order has to match namesOf, as the two lists are compared whole. Assignees other than the
  // teams are filtered out.
  const { auth, macros } = state();
  return [
    auth.config?.["get/brand/single"]?.brandName,
    auth.currentTenant.brandName,
    ...auth.assignees.map(({ name }) => name).filter((name) => name.startsWith("Returns")),
    Assignees.getTeamMateName("bo"),
    ...macros.data.map(({ name }) => name),
  ];
}
const namesOf = (tenantId: string) => [
  tenantId,
  tenantId,
  `Returns at ${tenantId}`,
  `Bo of ${tenantId}`,
  `Thanks from ${tenantId}`,
];

test("a first start waits for the configuration before it asks for the rest", async () => {
  const letGo = hold("tidewick /tenant/config");
  const starting = store.dispatch(init());
  // The views come with the first loads, so their arrival shows that these are being answered
  // while the configuration is still held.
  await vi.waitFor(() => expect(state().filters.customViews).toHaveLength(1));
  expect(requests).toHaveLength(FIRST);
  expect(phase()).toBe("loading");
  letGo();
  await starting;
  expect(requests).toHaveLength(ALL);
  expect(namesLoaded()).toEqual(namesOf("tidewick"));
  expect(phase()).toBe("ready");
});

test("a later start goes on with what is cached, and replaces nothing by its equal", async () => {
  await store.dispatch(init());
  const before = state();
  requests.length = 0;
  const letGo = hold("tidewick /tenant/config");
  // Ends although the configuration is still held: with a cached one the start does not wait for
  // it.
  await store.dispatch(init());
  expect(requests).toHaveLength(ALL);
  expect(state().auth.getconfig.loading).toBe(true);
  letGo();
  await vi.waitFor(() => expect(state().auth.getconfig.loading).toBe(false));
  for (const field of ["config", "currentTenant", "assignees", "currentUser"] as const) {
    // Compares by identity: an equal answer must leave the same object in the state, so that
    // selectors see no change.
    expect(state().auth[field], field).toBe(before.auth[field]);
  }
  expect(state().macros.data).toBe(before.macros.data);
});

test("a later start brings the colleagues and the brand of today", async () => {
  await store.dispatch(init());
  const answers = workspace("tidewick by now");
  fakeBackend(async ({ path }) => answers[path] ?? {});
  await store.dispatch(init());
  await vi.waitFor(() => expect(namesLoaded()).toEqual(namesOf("tidewick by now")));
});

test("a later start does not wait for the rows of an empty inbox", async () => {
  await store.dispatch(init());
  requests.length = 0;
  noteFirstPage([]);
  // Notes a page with one row again, so that the tests that follow do not run with an empty inbox.
  onTestFinished(() => noteFirstPage([{}]));
  store.dispatch(init());
  await vi.waitFor(() => expect(requests).toHaveLength(ALL));
});

test("a load for a switch waits for the new configuration whatever is cached", async () => {
  await store.dispatch(init());
  requests.length = 0;
  const letGo = hold("tidewick /tenant/config");
  const starting = store.dispatch(init({ switchingTenant: true }));
  // The agents are among the first loads. Once they have come, a start that trusted the cached
  // configuration would have gone past the first five requests.
  await vi.waitFor(() => expect(state().auth.getusers.loading).toBe(false));
  expect(requests).toHaveLength(FIRST);
  letGo();
  await starting;
  expect(requests).toHaveLength(ALL);
});

test.each(["/tenant/config", "/tenant/macros"])(
  "a switch during a start (%s) leaves nothing of the old workspace",
  async (path) => {
    const letGo = hold(`tidewick ${path}`);
    const starting = store.dispatch(init());
    // Waits until the request is out, so that the switch falls into the middle of the start: in
    // its first loads for the configuration, in the later ones for the macros.
    await vi.waitFor(() => expect(requests.map((request) => request.path)).toContain(path));
    await moveTo("nettle");
    requests.length = 0;
    const moving = store.dispatch(runOnSwitchingTenant());
    expect(phase()).toBe("loading");
    await moving;
    letGo();
    await starting;
    expect(namesLoaded()).toEqual(namesOf("nettle"));
    expect(phase()).toBe("ready");
    // Counts the new workspace's requests alone. Had the old start gone on once its configuration
    // was let go, its remaining 15 would be added to these 20.
    expect(requests).toHaveLength(ALL);
  },
);

test.each(["/tenant/config", "/tenant/macros"])(
  "a start that ends after the sign-out (%s) does not count for the next one",
  async (path) => {
    const letGo = hold(`tidewick ${path}`);
    const starting = store.dispatch(init());
    await vi.waitFor(() => expect(requests.map((request) => request.path)).toContain(path));
    await store.dispatch(signOut());
    // The same workspace on purpose: its id cannot tell the late answer from a current one, only
    // the session can.
    await signIn("tidewick");
    letGo();
    await starting;
    expect(state().auth.config).toBeUndefined();
    expect(state().startup).toEqual({ isAppLoaded: false, loading: false, error: null });
  },
);

test("a start without a configuration says so, and can be tried again", async () => {
  refused.add("tidewick /tenant/config");
  await store.dispatch(init());
  expect(phase()).toBe("failed");
  refused.clear();
  const again = store.dispatch(init());
  // Read without awaiting anything: init has to clear the old error at once, or homePhase would
  // still say "failed".
  expect(phase()).toBe("loading");
  await again;
  expect(phase()).toBe("ready");
});

test("the next sign-in begins with the loader, not with the last one's failure", async () => {
  refused.add("tidewick /tenant/config");
  await store.dispatch(init());
  await store.dispatch(signOut());
  await signIn("tidewick");
  // No start has run in this session, so the phase rests on the sign-out having cleared the error.
  expect(phase()).toBe("loading");
});

test("a switch to a workspace that cannot be loaded does not show the old one for it", async () => {
  await store.dispatch(init());
  refused.add("nettle /tenant/config");
  await moveTo("nettle");
  await store.dispatch(runOnSwitchingTenant());
  expect(phase()).toBe("failed");

  // The configuration is not all that the tabs need.
  refused.clear();
  const letGo = hold("nettle /users");
  const again = store.dispatch(init());
  await vi.waitFor(() => expect(state().auth.config).toBeDefined());
  // The configuration is there, but isAppLoaded stays false until the agents have come too.
  expect(phase()).toBe("loading");
  letGo();
  await again;
  expect(phase()).toBe("ready");
  expect(namesLoaded()).toEqual(namesOf("nettle"));
});

test("other loads that fail do not hold the start up", async () => {
  for (const path of ["/users", "/tenant/macros", "/tenant/conversation-tag"]) {
    refused.add(`tidewick ${path}`);
  }
  await store.dispatch(init());
  expect(phase()).toBe("ready");
  expect(state().macros).toEqual({ data: [], loading: false, error: expect.any(String) });
  // The agent's own record, which has come, is not all of them.
  expect(agentsLoad(state()).error).toBeTruthy();
});

test("back on the line, the loads that failed run again, also one that was still trying", async () => {
  refused.add("tidewick /users").add("tidewick /tenant/macros");
  const answerMacros = hold("tidewick /tenant/macros");
  store.dispatch(init());
  // By now the agents are refused and the macros still wait. The backend set next serves only new
  // requests; the waiting one ends in the old handler with a 400.
  await vi.waitFor(() => expect(requests).toHaveLength(ALL));
  requests = fakeBackend(({ path }) => workspace("tidewick")[path] ?? {});

  // Starts before the macros have failed, so the repeat has to see their failure through and then
  // ask again.
  const repeating = store.dispatch(repeatFailedLoads());
  answerMacros();
  await repeating;
  expect(namesLoaded()).toEqual(namesOf("tidewick"));
  const paths = requests.map(({ path }) => path);
  // Keeps only the paths that a workspace answers, and shows that no load that had succeeded was
  // repeated.
  expect(paths.filter((path) => path in workspace(""))).toEqual(["/users", "/tenant/macros"]);
});

test("a load that hangs holds back no other that has failed, however often they are tried", async () => {
  refused.add("tidewick /tenant/macros");
  // Holds the form for the whole test; the release runs when the test is over.
  onTestFinished(hold("tidewick /tenant/form"));
  store.dispatch(init());
  await vi.waitFor(() => expect(state().macros.error).toBeTruthy());
  store.dispatch(repeatFailedLoads());
  await vi.waitFor(() => expect(requests).toHaveLength(ALL + 1));
  await vi.waitFor(() => expect(state().macros.error).toBeTruthy());
  refused.clear();
  store.dispatch(repeatFailedLoads());
  store.dispatch(repeatFailedLoads());
  await vi.waitFor(() => expect(state().macros.data).toHaveLength(1));
  // The first repeat asked for the macros once, and the two in a row just now once between them:
  // 20 + 1 + 1.
  expect(requests).toHaveLength(ALL + 2);
});

test("back on the line, a start that has failed goes on by itself", async () => {
  refused.add("tidewick /tenant/config");
  await store.dispatch(init());
  refused.clear();
  await store.dispatch(repeatFailedLoads());
  expect(phase()).toBe("ready");
  expect(namesLoaded()).toEqual(namesOf("tidewick"));
});

test("back on the line the next morning, the workspace is loaded as it is by then", async () => {
  await store.dispatch(init());
  requests.length = 0;
  store.dispatch(loadMissed());
  await store.dispatch(repeatFailedLoads());
  // Directly after a complete start nothing is missed and nothing has failed, so neither call
  // sends a request.
  expect(requests).toEqual([]);

  // Ten hours ahead of the real time, and standing still there until the test restores the clock.
  const morning = vi.spyOn(Date, "now").mockReturnValue(Date.now() + 10 * 60 * 60_000);
  onTestFinished(() => morning.mockRestore());
  const answers = workspace("tidewick by now");
  fakeBackend(({ path }) => answers[path] ?? {});
  store.dispatch(loadMissed());
  await vi.waitFor(() => expect(namesLoaded()).toEqual(namesOf("tidewick by now")), 5000);
});

test("what has failed at the start is asked for again after a while, ever more seldom", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  refused.add("tidewick /tenant/macros");
  const starting = store.dispatch(init());
  // Runs the promises and the timers already due, because the start may depend on the fake clock
  // and nothing else moves it.
  await vi.advanceTimersByTimeAsync(0);
  await starting;
  const asked = () => requests.filter(({ path }) => path === "/tenant/macros").length;
  await vi.advanceTimersByTimeAsync(60 * 60_000);
  // Between 11 and 19 requests in an hour, the first included. Asking every minute would make
  // about 60.
  expect(asked()).toBeGreaterThan(10);
  expect(asked()).toBeLessThan(20);
  refused.clear();
  // Five minutes must be enough for the next try, so the growing wait has a limit.
  await vi.advanceTimersByTimeAsync(5 * 60_000);
  expect(state().macros.data).toHaveLength(1);
  const { length } = requests;
  await vi.advanceTimersByTimeAsync(60 * 60_000);
  expect(requests).toHaveLength(length);
});

const busy = { status: false, data: { message: "Too busy" } };

// A missing brand and a refused one differ: without one the workspace still opens, but getConfig
// throws when the brand is refused, even if a list of brands came along.
test.each<[string, object, string, object?]>([
  ["without a brand of its own", { "get/brands": [null, { brandName: "Nettle" }] }, "ready"],
  ["without any brand", { "tenantbrands/activeLang": "en" }, "ready"],
  ["with null among its teams", { "get/teams": { teams: { a: null } } }, "ready"],
  ["with null among its agents", { "get/teams": null }, "ready", { zoe: null }],
  ["whose brand is refused", { "get/brand/single": busy, "get/brands": [{}] }, "failed"],
  ["that says nothing", {}, "failed"],
])("a workspace %s (%j) is %s", async (_, config, expected, more) => {
  const answers = workspace("tidewick");
  answers["/tenant/config"] = { data: config };
  answers["/users"] = { data: { ...more, bo: { id: "bo", firstName: "Bo" } } };
  fakeBackend(({ path }) => answers[path] ?? {});
  await store.dispatch(init());
  expect(phase()).toBe(expected);
  if (expected === "failed") return;
  expect(Assignees.getTeamMateName("bo")).toBe("Bo");
  expect(state().macros.data).toHaveLength(1);
  // The list lacks the signed-in agent, who must not lose their rights.
  await store.dispatch(getUsers());
  // The answer names only bo, so ann is there because the load keeps her.
  expect(state().auth.users.ann).toBeDefined();
  // Nothing is taken for refused, and asked for again and again.
  expect(state().auth.getconfig.error).toBeNull();
  expect(agentsLoad(state()).error).toBeNull();
});

const strict = { brandId: "b1", restrictRefund: true };

// Each row gives the expected restriction, the configuration and, in one case, an earlier one. In
// doubt the stricter rule holds: a refused list of brands, a single brand that forbids refunds or
// an earlier ban are each enough.
test.each<[string, boolean, object, object?]>([
  ["that refuses its brands", true, { "get/brands": busy }],
  ["that has no brands", false, {}],
  ["one of whose brands forbids it", true, { "get/brands": [{ brandId: "b2" }, strict] }],
  ["that has forbidden it before", true, {}, { "get/brand/single": strict }],
  ["whose brands allow it", false, { "get/brands": [{ brandId: "b2" }, { brandId: "b1" }] }],
])("who works without a brand in a workspace %s is kept from refunds: %s", async (...row) => {
  const [, restrictRefund, config, before] = row;
  for (const part of [before, config]) {
    if (!part) continue;
    // The teams entry keeps the configuration from being empty, which getConfig would reject. In
    // the row with an earlier ban the first pass stores the strict brand and the second must carry
    // its restriction over.
    fakeBackend(() => ({ data: { "get/teams": {}, ...part } }));
    await store.dispatch(getConfig());
  }
  expect(state().auth.config?.["get/brand/single"]).toMatchObject({ restrictRefund });
});

test("a refused entry of the configuration takes nothing away, and is asked for again", async () => {
  await store.dispatch(init());
  const answers = workspace("tidewick by now");
  const { data } = answers["/tenant/config"] as { data: object };
  const partly = { data: { ...data, "get/teams": busy } };
  fakeBackend(({ path }) => (path === "/tenant/config" ? partly : answers[path]) ?? {});
  await store.dispatch(init());
  await vi.waitFor(() => expect(namesLoaded()).toContain("Bo of tidewick by now"));
  expect(namesLoaded()).toContain("tidewick by now");
  // The refused teams keep their old name while the brand and the agents are already new.
  expect(namesLoaded()).toContain("Returns at tidewick");

  fakeBackend(({ path }) => answers[path] ?? {});
  // The partly refused load has ended in PartlyRefused and so counts as failed, which is why this
  // repeats it.
  await store.dispatch(repeatFailedLoads());
  expect(namesLoaded()).toEqual(namesOf("tidewick by now"));
});

test("a list of agents without the teams, which were refused, is not all of them", async () => {
  const answers = workspace("tidewick");
  answers["/tenant/config"] = { data: { "get/brand/single": {}, "get/teams": busy } };
  fakeBackend(({ path }) => answers[path] ?? {});
  await store.dispatch(init());
  expect(Object.keys(state().auth.users)).toContain("bo");
  // The agents were answered, but the refused teams leave the list incomplete, and agentsLoad has
  // to report that as an error.
  expect(agentsLoad(state()).error).toBeTruthy();
});

test("a refusal that comes with success takes the place of no agent", async () => {
  await store.dispatch(init());
  const { users } = state().auth;
  // Comes with a successful HTTP status, so only the body shows the refusal. Its message must not
  // be read as an agent's record.
  fakeBackend(() => ({ status: false, data: { message: "Too busy" } }));
  await store.dispatch(getUsers());
  expect(state().auth.users).toBe(users);
});
