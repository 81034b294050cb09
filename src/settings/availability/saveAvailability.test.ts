/*
 * Runs saveAvailability against a demo service and checks three things: what was requested, what
 * the store shows and whether a toast appeared. The table covers the plain changes by workload
 * version; the tests after it cover refused writes, lost answers and quick changes in a row. All
 * of them share one signed-in store and one demo state, which beforeEach sets back, so they must
 * not run side by side.
 */
import { afterAll, beforeEach, expect, test, vi } from "vitest";
import type { AuthToken } from "@/foundation/records/session";
import { demo, signInToDemo } from "@/testing/demoSession";

vi.spyOn(console, "log").mockImplementation(() => {});
/**
 * The sign-in comes before the dynamic imports below. Static imports would be hoisted and load
 * those modules first.
 */
const { store } = await signInToDemo();
const { shownToasts } = await import("@/foundation/toasts");
const { getCurrentUser } = await import("@/store/session/workspaceData");
const { connectLiveEvents } = await import("@/store/live/connection");
const { saveAvailability } = await import("./saveAvailability");
// The connection opens right here; what the call returns is registered as the teardown.
afterAll(connectLiveEvents(store.getState().auth.token as AuthToken, store.dispatch));
// The tests count on the live events being recorded, so they wait until the demo has its listener.
await vi.waitFor(() => expect(demo.commands.listeners()).toBe(1));

const me = { operatorId: "agent-ann", tenantId: "tenant-tidewick" };
const inService = () => demo.state.workspaces[0].users["agent-ann"] ?? { id: "" };
const here = () => store.getState().auth.currentUser;
/**
 * The 0 lets the comparisons work before there has been any toast.
 */
const lastToast = () => shownToasts.get().at(-1)?.id ?? 0;

/** What went out, without reads; an event may still be on its way when the change is done. */
async function sent(count: number) {
  // A function, so that each poll filters the requests anew. The count is a minimum: whatever else
  // has been recorded by then is returned too.
  const changes = () => demo.requests.filter(({ method }) => method !== "GET");
  await vi.waitFor(() => expect(changes().length).toBeGreaterThanOrEqual(count));
  return changes().map(({ path, body }) => [path, body]);
}

type Change = Parameters<typeof saveAvailability>[0];
const save = (
  change: Omit<Change, "workloadManagementVersion">,
  workloadManagementVersion = "v2",
) => store.dispatch(saveAvailability({ ...change, workloadManagementVersion }));

const allOf = (value: boolean) => ({
  canAcceptLiveChannels: value,
  canAcceptTicketChannels: value,
});
const back = {
  agent: { status: true, ...me, assignToOthers: true },
  shouldReassignTickets: false,
  immediateActionable: true,
};
const handOver = (scope: string) => ({
  agent: { status: false, ...me, assignToOthers: true },
  shouldReassignTickets: true,
  immediateActionable: true,
  [scope]: true,
});
const reassign = { shouldReassignConversations: true };

// The order matters: the service gets its flags first, the store then reads them, and the recorded
// requests are emptied last, so a test sees only its own.
beforeEach(async () => {
  demo.commands.calm();
  Object.assign(inService(), { awayMode: false, ...allOf(true) });
  await store.dispatch(getCurrentUser());
  demo.requests.length = 0;
});

// The columns are the version, the change, the further flags that are stored with it, and the
// notice to the helpdesk service. Away mode sets both channel flags to its opposite, while a
// channel flag travels alone. "v3" stands for an unknown version: the flags are written, but no
// notice goes out.
test.each([
  ["v2", { awayMode: false }, allOf(true), back],
  ["v2", { awayMode: true }, allOf(false), undefined],
  ["v2", { awayMode: true, ...reassign }, allOf(false), handOver("forBoth")],
  ["v2", { canAcceptLiveChannels: true }, {}, back],
  ["v2", { canAcceptLiveChannels: false }, {}, undefined],
  ["v2", { canAcceptLiveChannels: false, ...reassign }, {}, handOver("forLiveChannels")],
  ["v2", { canAcceptTicketChannels: true }, {}, back],
  ["v2", { canAcceptTicketChannels: false }, {}, undefined],
  ["v2", { canAcceptTicketChannels: false, ...reassign }, {}, handOver("forTicketChannels")],
  ["v1", { awayMode: false }, allOf(true), undefined],
  [
    "v1",
    { awayMode: true },
    allOf(false),
    { agent: { status: false, ...me }, immediateActionable: true },
  ],
  ["v3", { awayMode: true }, allOf(false), undefined],
])("%s: what %o writes, tells and asks for", async (version, change, others, notice) => {
  // The wish to reassign belongs to the notice and must not show up in the stored record.
  const { shouldReassignConversations: _, ...flag } = change as Change;
  await save(change, version);
  // A change of a channel leaves awayMode undefined, so its events are expected without it.
  const away = "awayMode" in change ? { awayMode: change.awayMode } : {};
  const identity = { id: "agent-ann", userEmail: "ann@demo.test", role: "TENANT_OWNER" };
  // One write and two events make 3; a notice makes it 4.
  const asked = await sent(notice ? 4 : 3);
  // The events and the request travel on connections of their own.
  const events = asked.filter(([path]) => !String(path).includes("/"));
  // The write is first because the events wait for its success.
  expect(asked[0]).toEqual(["users/agent-ann", { ...flag, ...others, ...identity }]);
  expect(events).toEqual([
    ["OTHER_DATA_UPDATE_EVENTS", { type: "AWAY_MODE_UPDATED", data: away, ...me }],
    ["AGENT_PROPERTIES_UPDATED", { ...away, agentId: "agent-ann", ...me }],
  ]);
  // Without such a request the lookup gives undefined, which is what the rows without a notice
  // expect.
  expect(asked.find(([path]) => String(path).startsWith("helpdesk-agent"))?.[1]).toEqual(notice);
  expect(here()).toMatchObject({ ...flag, ...others });
  expect(demo.problems).toEqual([]);
});

test.each(["v1", "v2"])(
  "%s: a change that is refused goes back, and nobody is told",
  async (version) => {
    demo.commands.fault({ method: "PUT", path: "users", status: 400 });
    const before = lastToast();
    const saving = save({ awayMode: true }, version);
    // Checked before the await: the switch moves as soon as the change is dispatched, ahead of the
    // service's answer.
    expect(here().awayMode).toBe(true);
    await saving;
    expect(here()).toMatchObject({ awayMode: false, ...allOf(true) });
    expect(lastToast()).toBeGreaterThan(before);
    // Whatever it had told would arrive before what the next one tells.
    await save({ awayMode: true });
    // Two writes but only one pair of events, so the refused change told nobody.
    expect((await sent(4)).map(([path]) => path)).toEqual([
      ...["users/agent-ann", "users/agent-ann"],
      ...["OTHER_DATA_UPDATE_EVENTS", "AGENT_PROPERTIES_UPDATED"],
    ]);
  },
);

// The service takes the write and only its answer is dropped. The record that is then read back
// already holds the new flags, so the change counts as stored: no toast, and the events and the
// notice still go out.
test("after a lost answer the rest follows where the service has the change", async () => {
  demo.commands.fault({ method: "PUT", path: "users", drop: "answer" });
  const before = lastToast();
  await save({ awayMode: true, ...reassign });
  expect(here()).toMatchObject({ awayMode: true, ...allOf(false) });
  expect(lastToast()).toBe(before);
  const asked = await sent(4);
  expect(asked).toContainEqual([expect.stringContaining("agent-status"), handOver("forBoth")]);
});

// With the first read refused as well, the change counts as failed and goes back at first. The
// reload that follows is not awaited by the save, hence the polling.
test("a change whose answer got lost is shown as the service has it, once that can be read", async () => {
  demo.commands.fault({ method: "PUT", path: "users", drop: "answer" });
  demo.commands.fault({ method: "GET", path: "users", status: 400 });
  await save({ awayMode: true });
  await vi.waitFor(() => expect(here()).toMatchObject({ awayMode: true, ...allOf(false) }));
});

test("of quick changes the last one holds, also where an earlier one is refused", async () => {
  // The first write is slow on purpose. Sent side by side, the second could overtake it and away
  // mode would win.
  demo.commands.fault({ method: "PUT", path: "users", delay: 50 });
  await Promise.all([save({ awayMode: true }), save({ awayMode: false })]);
  expect([inService().awayMode, here().awayMode]).toEqual([false, false]);

  demo.commands.fault({ method: "PUT", path: "users", status: 400, times: 2 });
  // Both start before either is awaited. When the first is refused, the second is still unanswered
  // and is laid over the stored flags, so the switch stays true. The second is refused too, but
  // the record read back already has true, so it counts as stored.
  const changes = [
    save({ canAcceptTicketChannels: false }),
    save({ canAcceptTicketChannels: true }),
  ];
  await changes[0];
  expect(here().canAcceptTicketChannels).toBe(true);
  await changes[1];
  expect(here().canAcceptTicketChannels).toBe(true);
});
