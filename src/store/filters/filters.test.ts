/*
 * Runs the filters state through the real store against a faked backend: a test signs an agent in,
 * dispatches loads or actions, and reads what the reducer made of them. One store serves all the
 * tests, so the sign-in before each has to put back what the last one left; the exact counts
 * expected further down depend on it. Several tests hold answers back to settle the order in which
 * they arrive. The rest give ready answers, as a list taken in the order of the requests or as a
 * function of the request.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { FilterCondition } from "@/foundation/records/view";
import { fakeBackend, type SentRequest } from "@/testing/fakeBackend";
import { toggleConversationSelection } from "../screens/conversationListSlice";
import { login } from "../session/signIn";
import { getConfig } from "../session/workspaceData";
import { store } from "../store";
import { modifyCount, selectView, setFilters, setSortBy, toggleHasCustomFilters } from "./actions";
import { getCounts, getCountsByStatus, myLiveUnreadCounts } from "./counts";
import { getCustomViews } from "./customViews";

// Vitest moves this call above the imports, so the store already finds the fake storage when its
// module loads. Writes go nowhere, and nothing passes from one run to the next.
vi.mock("@/platform/storage", () => ({ storage: { get: async () => "", set: async () => {} } }));

const permissionfilters = { agentIds: ["ann"] };
const view = { id: "vip", filters: [{ property: "tags", values: ["vip"] }] };
/**
 * Asked anew at each use, since a state object taken before a dispatch goes on showing the old
 * values.
 */
const filters = () => store.getState().filters;

/**
 * Hands the store the fulfilled actions of both loads directly, so signing in sends no request
 * that would use up an answer of the fake backend.
 */
function signIn(operatorId: string) {
  const token = {
    operatorId,
    operatorEmail: "",
    operatorName: "",
    operatorRole: "",
    userPoolId: "",
    tenantId: "tidewick",
    isOperatorAuthenticated: true,
    deviceKey: "",
    token: "",
    access: "",
    refresh: "",
  } as const;
  store.dispatch(login.fulfilled(token, "", { fromGoogleSignIn: true, accessToken: "" }));
  // The tests of the live tab and of the unread sum look for "messenger" in the conditions that
  // are sent, and this list is where it comes from.
  const config = { "get/brand/single": { brandId: "b", liveChannelsList: ["messenger"] } };
  store.dispatch(getConfig.fulfilled(config, "", undefined));
}

beforeEach(() => signIn("ann"));

/** A backend whose answers come when the test says so, in the order in which it says so. */
function patientBackend() {
  // The resolvers stand in the order of the requests: index 0 answers the first one sent, whatever
  // the order in which the test calls them.
  const waiting: ((answer: unknown) => void)[] = [];
  fakeBackend(() => new Promise((resolve) => waiting.push(resolve)));
  return waiting;
}

test("an answer that a newer one has overtaken changes nothing", async () => {
  const answers = patientBackend();
  const older = store.dispatch(getCounts({ permissionfilters }));
  const newer = store.dispatch(getCounts({ permissionfilters }));
  // Both requests have to be out before either is answered, otherwise `answers[1]` would be
  // undefined and the optional call would pass over it silently.
  await vi.waitFor(() => expect(answers).toHaveLength(2));

  answers[1]?.({ data: { vip: 5 } });
  await newer;
  // The older load gets its 3 after the newer one has stored 5. Taking answers as they arrive
  // would end with 3.
  answers[0]?.({ data: { vip: 3 } });
  await older;
  expect(filters().counts).toEqual({ vip: 5 });
});

test("answers still come through while newer ones are awaited", async () => {
  const answers = patientBackend();
  const older = store.dispatch(getCounts({ permissionfilters }));
  // Stays unanswered to the end of the test: the older answer has to show without waiting for this
  // one.
  store.dispatch(getCounts({ permissionfilters }));
  await vi.waitFor(() => expect(answers).toHaveLength(2));

  answers[0]?.({ data: { vip: 3 } });
  await older;
  expect(filters().counts).toEqual({ vip: 3 });
});

test("the tabs never show the numbers of a view that was left", async () => {
  const answers = patientBackend();
  const counting = store.dispatch(
    getCountsByStatus({ filters: [], status: "OPEN", permissionfilters }),
  );
  // One request for each of the four tabs, all sent before the view changes.
  await vi.waitFor(() => expect(answers).toHaveLength(4));
  // Selecting the view replaces the filters, which sets the numbers back to the defaults while the
  // four answers are still under way.
  store.dispatch(selectView(view));
  // All four tabs get 9, so a late answer that was taken after all would show as 9 in place of 0.
  for (const answer of answers) answer({ buckets: [{ key: "OPEN", doc_count: 9 }] });
  await counting;
  expect(filters().currentViewCounts.OPEN?.doc_count).toBe(0);
});

test("the tabs are counted with their own conditions", async () => {
  const closed = { property: "status", values: ["CLOSED"] };
  const tabOf = ({ body }: SentRequest) => body as { filters: FilterCondition[]; status: string };
  // Tells the requests apart by what they ask rather than by their order, so the test holds in
  // whatever order the tabs are counted.
  fakeBackend((request) => {
    const { filters, status } = tabOf(request);
    const types = filters.find(({ property }) => property === "type")?.values;
    const isLive = Array.isArray(types) && types.includes("messenger");
    const isMine = filters.some(({ property }) => property === "assignee");
    // The condition that the caller passes has to go along with the request of every tab, beside
    // the tab's own.
    expect(filters).toContainEqual(closed);
    // Gives each tab a number of its own: 1 for the plain count, 2 with the live channel types, 3
    // with types that lack "messenger", 4 with an assignee. Conditions that got mixed up would
    // show as a 0 or as a number in the wrong place.
    const count = { OPEN: isMine ? 4 : 1, live: isLive ? 2 : 0, tickets: types && !isLive ? 3 : 0 };
    return { buckets: [{ key: "OPEN", doc_count: count[status as keyof typeof count] }] };
  });
  await store.dispatch(getCountsByStatus({ filters: [closed], status: "OPEN", permissionfilters }));

  const { currentViewCounts, liveChannelsCounts, ticketChannelsCounts, myConversationCounts } =
    filters();
  const tabs = [currentViewCounts, liveChannelsCounts, ticketChannelsCounts, myConversationCounts];
  expect(tabs.map((tab) => tab?.OPEN?.doc_count)).toEqual([1, 2, 3, 4]);
  // The answers name OPEN alone; a status without a bucket has to read 0 and not be absent.
  expect(tabs.map((tab) => tab?.CLOSED?.doc_count)).toEqual([0, 0, 0, 0]);
});

test("views that name a status are counted apart, and an empty one loses its number", async () => {
  const fetchByStatusList = [{ id: "closed_view", filters: [] }];
  // The first answer goes to the count of the ordinary views, the second to the view that is
  // counted by status.
  const count = async (...answers: unknown[]) => {
    fakeBackend(answers);
    await store.dispatch(getCounts({ permissionfilters, fetchByStatusList }));
  };
  await count({ data: { vip: 2 } }, { buckets: [{ key: "CLOSED", doc_count: 7 }] });
  expect(filters().counts).toEqual({ vip: 2, closed_view: 7 });
  // One of the two requests fails, and with it the whole load: the 3 that did arrive is not taken,
  // and `vip` stays at 2.
  await count({ data: { vip: 3 } }, new Response("", { status: 400 }));
  expect(filters().counts).toEqual({ vip: 2, closed_view: 7 });
  // No bucket means that the number goes away rather than turning into 0. `vip` is missing from
  // this answer and keeps its 2, because counts are merged into those known. `toEqual` treats an
  // undefined field like an absent one, so what is proved here is that the 7 is gone.
  await count({ data: { mine: 1 } }, { buckets: [] });
  expect(filters().counts).toEqual({ vip: 2, mine: 1, closed_view: undefined });
});

test("a new conversation is added where a number is known", async () => {
  fakeBackend([{ data: { "all-open": 2 } }]);
  await store.dispatch(getCounts({ permissionfilters }));
  // Sent three times. The first raises "all-open" from 2 to 3 and OPEN to 1. The second raises
  // OPEN to 2 but makes no entry for the unknown id. The third has another operation than "+" and
  // changes nothing.
  const change = { count: 1, operation: "+", currentViewCountsKey: "OPEN" };
  store.dispatch(modifyCount({ ...change, customViewsid: "all-open" }));
  store.dispatch(modifyCount({ ...change, customViewsid: "unknown" }));
  store.dispatch(modifyCount({ ...change, operation: "-" }));
  expect(filters().counts).toEqual({ "all-open": 3 });
  expect(filters().currentViewCounts.OPEN?.doc_count).toBe(2);
});

test("the agent's live conversations that want attention are the sum of two counts", async () => {
  const requests = fakeBackend([{ count: 2 }, { count: 3 }]);
  await store.dispatch(myLiveUnreadCounts());
  expect(filters().myLiveUnreadCounts).toEqual({ count: 5, loading: false, error: null });
  const live = { property: "type", values: ["messenger"] };
  const mine = { filterBy: "agent", property: "assignee", values: ["ann"] };
  // Both requests must carry both conditions; `arrayContaining` leaves room for others and for any
  // order.
  for (const { body } of requests)
    expect(body).toMatchObject({ filters: expect.arrayContaining([mine, live]) });
});

test("a view that the service lists twice stands once, with its later record", async () => {
  // `again` has the id of `first`. A Map keeps the place of a key's first entry and the value of
  // its last, hence the order `again`, `second`.
  const [first, second, again] = [{ id: "a" }, { id: "b" }, { id: "a", name: "Returns" }];
  fakeBackend([[first, second, again]]);
  await store.dispatch(getCustomViews());
  expect(filters().customViews).toEqual([again, second]);
});

test("another agent starts with all conversations", () => {
  store.dispatch(selectView(view));
  store.dispatch(setSortBy("oldest"));
  // Belongs to another slice, which has to react to the new session as well.
  store.dispatch(toggleConversationSelection("c1"));
  signIn("ben");
  // The view and its conditions go back to the start, while the chosen sort order outlives the
  // change of agent.
  expect(filters()).toMatchObject({
    selectedView: { id: "all-open" },
    selectedFilters: [],
    sortBy: "oldest",
  });
  expect(store.getState().conversationList.selectedConversations).toEqual([]);
});

test("the inbox follows a view that a colleague has changed, but not over filters of the agent's own", async () => {
  const load = async (name: string, values: string[]) => {
    const filters = [{ property: "tags", values }];
    // The outer list holds the backend's answers, the inner one is the single answer: a list with
    // one view.
    fakeBackend([[{ id: "vip", name, filters }]]);
    await store.dispatch(getCustomViews());
    const { selectedView, selectedFilters } = store.getState().filters;
    return [selectedView.name, selectedFilters];
  };
  store.dispatch(selectView({ id: "vip", name: "Vip", filters: [] }));
  const changed = [{ property: "tags", values: ["gold"] }];
  expect(await load("Gold", ["gold"])).toEqual(["Gold", changed]);
  // From here on the conditions count as the agent's own. The next load still brings the new name
  // "Silver", but the conditions stay at "gold".
  store.dispatch(toggleHasCustomFilters(true));
  expect(await load("Silver", ["silver"])).toEqual(["Silver", changed]);
});

test("a view that a colleague has deleted leaves the inbox with all conversations", async () => {
  store.dispatch(selectView(view));
  store.dispatch(setFilters([{ property: "priority", values: ["HIGH"] }]));
  // Filters of the agent's own do not keep a deleted view open: conditions and flag both go with
  // it.
  store.dispatch(toggleHasCustomFilters(true));
  fakeBackend([[{ id: "another" }]]);
  await store.dispatch(getCustomViews());
  expect(filters()).toMatchObject({
    selectedView: { id: "all-open" },
    selectedFilters: [],
    hasCustomFilters: false,
  });
});

test.each([
  ["a view that has stayed as it was", view, { ...view }],
  [
    "the service's record of a built-in view",
    { id: "closed_view", filters: [{ property: "status", values: ["CLOSED"] }] },
    { id: "closed_view", system: true },
  ],
])("%s leaves the inbox as it is", async (_, shown, stored) => {
  // The flag is cleared before the view is selected, so that the conditions shown are the view's
  // own and the reducer would be free to replace them.
  store.dispatch(toggleHasCustomFilters(false));
  store.dispatch(selectView(shown));
  // Kept for a comparison by identity: an equal copy in its place would already count as a change
  // to whatever reads the view.
  const before = filters().selectedView;
  fakeBackend([[stored]]);
  await store.dispatch(getCustomViews());
  expect(filters().selectedView).toBe(before);
  expect(filters().selectedFilters).toEqual(shown.filters);
});

test("views stay where the service refuses the list with success, and go where it has none", async () => {
  const load = async (answer: unknown) => {
    fakeBackend([answer]);
    await store.dispatch(getCustomViews());
    return filters().customViews.map(({ id }) => id);
  };
  expect(await load([{ id: "vip", name: "Vip" }])).toEqual(["vip"]);
  // A success without a list in it is no empty list, and the views loaded before stay. The empty
  // list of the next step is a real answer and clears them.
  expect(await load({ status: false })).toEqual(["vip"]);
  expect(await load([])).toEqual([]);
});
