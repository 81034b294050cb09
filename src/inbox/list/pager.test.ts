/*
 * Drives the pager against a fake service and looks at the conversation map and at the requests
 * that went out. Where a test uses `list`, each request stays open until the test answers it by
 * number, so answers can come late, out of order or not at all. Changes through `map.update` count
 * as fresh news, while `map.updateFromLists` puts in what a list once said, and the two weigh
 * differently against a later page. The other tests have a backend that answers at once, for the
 * most part with slices of an array that changes between requests.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { setStore } from "@/foundation/storeAccess";
import { closeAllToasts, shownToasts } from "@/foundation/toasts";
import { fakeBackend } from "@/testing/fakeBackend";
import { createConversationMap } from "../conversationMap";
import type { ConversationListQuery } from "../listQuery";
import { createPager, type Paging, type Scope } from "./pager";

const OPEN: Scope = { status: "OPEN", tab: "all", filters: [], sortBy: "newest" };

/**
 * The ids run on from `from`: `records(2, 8)` gives c8 and c9. Overlapping ranges therefore mean
 * the same conversations.
 */
const records = (count: number, from = 0, status = "OPEN"): ConversationRecord[] =>
  Array.from({ length: count }, (_, i) => ({ id: `c${from + i}`, status }));

/** A list whose requests wait for the test to answer them. */
function list() {
  const map = createConversationMap();
  // In the order in which the requests went out; the place in this array is the number that
  // `answer` takes.
  const asked: { query: ConversationListQuery["filters"]; answer: (body: unknown) => void }[] = [];
  fakeBackend(({ body }) => {
    const { filters } = body as ConversationListQuery;
    return new Promise((answer) => asked.push({ query: filters, answer }));
  });
  let paging: Paging | undefined;
  const pager = createPager(map, (next) => {
    paging = next;
  });
  return {
    map,
    pager,
    asked,
    // A function, because a plain property would keep the value from before the first report.
    paging: () => paging,
    // Counts conversations of any status, so closed ones that stay in the map are in it too.
    ids: () => Object.keys(map.get()),
    /** Answers the request of that number, once it is there. */
    async answer(number: number, body: unknown) {
      // A request may go out some turns after the call that causes it.
      await vi.waitFor(() => expect(asked.length).toBeGreaterThan(number));
      asked[number]?.answer(body);
    },
  };
}

/**
 * A new one for each use, since the body of a response can be read only once.
 */
const failure = () => new Response("{}", { status: 400 });
/**
 * A timer runs after the promise callbacks that are already waiting, so an answer has been worked
 * in by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  // What is put off to the next frame runs within the call instead, and the tests need not wait
  // for frames.
  vi.stubGlobal("requestAnimationFrame", (frame: () => void) => frame());
  // Toasts outlive a test, and one of the tests below expects an exact list of them.
  closeAllToasts();
});

// The call for more during the opening sends nothing of its own: only two requests are there in
// the end. The second page brings just c8, which is known, and so the third call asks for nothing.
test("pages follow one another until one brings nothing new", async () => {
  const { map, pager, asked, answer, ids } = list();
  const opening = pager.open(OPEN);
  pager.loadMore(0);
  await answer(0, records(9));
  await opening;
  const more = pager.loadMore(9);
  await answer(1, records(1, 8));
  await more;
  await pager.loadMore(9);

  // The second page starts on the last row read, at place 8, and asks for one more than a page:
  // with 9 rows there, 8 + 11 still reaches 10 new ones.
  expect(asked.map(({ query: { count, size } }) => [count, size])).toEqual([
    [0, 10],
    [8, 11],
  ]);
  expect(ids()).toHaveLength(9);

  // One has been closed meanwhile: there may be another to take its place.
  map.update((conversations) => {
    conversations.c0 = { id: "c0", status: "CLOSED" };
  });
  // Fewer rows than at the last call, so the end that was found no longer holds and a request goes
  // out.
  pager.loadMore(8);
  await answer(2, records(2, 8));
  await vi.waitFor(() => expect(ids()).toContain("c9"));
});

test("a page counts only for what it was asked for, and the next choice gets its own", async () => {
  const { pager, asked, answer, ids } = list();
  pager.open(OPEN);
  await answer(0, records(10));
  await settled();
  pager.loadMore(10);
  // The request for c9 to c19 is still open here. Its answer belongs to the old order and must
  // leave no trace in the new list.
  pager.open(undefined);
  pager.open({ ...OPEN, sortBy: "oldest" });
  await answer(1, records(11, 9));
  await answer(2, records(3, 50));
  await settled();

  expect(asked.map(({ query }) => [query.count, query.sortOrder])).toEqual([
    [0, "desc"],
    [9, "desc"],
    [0, "asc"],
  ]);
  // The ten rows of the first order are gone as well, not only the late page.
  expect(ids()).toEqual(["c50", "c51", "c52"]);
});

test("a list that is gone takes nothing and asks for nothing", async () => {
  const { pager, asked, answer, ids } = list();
  pager.open(OPEN);
  pager.open(undefined);
  await answer(0, records(10));
  await settled();
  expect([asked.length, ids().length]).toEqual([1, 0]);
});

// Of the rows known beforehand, the closed c20 and c21 stay, for this list says nothing about
// their status. The open c30 goes, because it came from a list and the new page does not have it.
test("a page leaves newer knowledge and other statuses alone", async () => {
  const { map, pager, answer } = list();
  map.updateFromLists((conversations) => {
    for (const record of records(2, 20, "CLOSED")) conversations[record.id] = record;
    for (const record of records(1, 30)) conversations[record.id] = record;
  });
  pager.open(OPEN);
  // A live event, while the page is on its way.
  map.update((conversations) => {
    conversations.c0 = { id: "c0", status: "OPEN", lastMessageText: "Just now" };
  });
  await answer(0, records(2));
  await settled();
  expect(Object.keys(map.get()).sort()).toEqual(["c0", "c1", "c20", "c21"]);
  expect(map.get().c0?.lastMessageText).toBe("Just now");
});

test("a page has the last word on a status that nobody has told of, but not on a newer one", async () => {
  const { map, pager, answer } = list();
  // Told before the page was asked for, so the page may overrule it. The closing of c1 below comes
  // after the request, and there the page has to give way.
  map.update((conversations) => {
    for (const record of records(2, 0, "SNOOZED")) conversations[record.id] = record;
  });
  pager.open(OPEN);
  map.update((conversations) => {
    conversations.c1 = { id: "c1", status: "CLOSED" };
  });
  await answer(0, records(3));
  await settled();
  const { c0, c1, c2 } = map.get();
  expect([c0, c1, c2].map((one) => one?.status)).toEqual(["OPEN", "CLOSED", "OPEN"]);
});

test("what has just been closed stays so where the service's lists lag behind", async () => {
  const { map, pager, answer } = list();
  const page = records(3);
  pager.open(OPEN);
  await answer(0, page);
  await settled();
  map.update(({ c0, c1 }) => {
    for (const one of [c0, c1]) if (one) one.status = "CLOSED";
  });
  const shown = () =>
    Object.values(map.get()).flatMap(({ id, status }) => (status === "OPEN" ? [id] : []));

  // The customer of the second has written again, and nobody has told of that.
  const [first = {}, second = {}, third = {}] = page;
  // The later customer message is the sign that the service knows something newer about c1 than
  // the closing. The record of c0 is the same as before the closing, so it proves nothing and c0
  // stays closed.
  const late = [first, { ...second, lastUserMessageTime: 6 }, third];
  pager.open({ ...OPEN, tab: "tickets" });
  await answer(1, late);
  await settled();
  expect(shown().sort()).toEqual(["c1", "c2"]);
  // The same answer once more, since a refresh must weigh it just as the opening of another tab
  // does.
  const refreshing = pager.refresh(2);
  await answer(2, late);
  await refreshing;
  expect(shown().sort()).toEqual(["c1", "c2"]);
});

test("what has just been answered and assigned stays so where the service's lists lag behind", async () => {
  const { map, pager, answer } = list();
  // Both fields belong to one message: when c0 is answered, text and sender change together.
  const waiting = { lastMessageText: "Hello?", lastMessageSenderType: "customer" };
  const page = records(3).map((one) => ({ ...one, ...waiting, assignee: "unassigned" }));
  pager.open(OPEN);
  await answer(0, page);
  await settled();
  map.update(({ c0, c1 }) => {
    if (c0) Object.assign(c0, { lastMessageText: "Yes", lastMessageSenderType: "operator" });
    if (c1) c1.assignee = "ben";
  });
  // A second change on purpose: c1 has now gone from "unassigned" to "ben" to "ann", and a lagging
  // list may be at either of the earlier steps.
  map.update(({ c1 }) => {
    if (c1) c1.assignee = "ann";
  });
  const rows = () =>
    records(3).map(({ id }) => {
      const { lastMessageText, priority, assignee } = map.get()[id] ?? {};
      return [lastMessageText, priority, assignee].join();
    });

  // The lists know what nobody has told of, and only half of the rest.
  const late = (assignee: string) =>
    page.map((one) => ({ ...one, priority: "HIGH", ...(one.id === "c1" && { assignee }) }));
  // The list is one step behind with c1. "ben" is a value that c1 has already left, so "ann"
  // stays, while the priority, of which no event told, is taken over.
  const refreshing = pager.refresh(3);
  await answer(1, late("ben"));
  await refreshing;
  const latest = ["Yes,HIGH,unassigned", "Hello?,HIGH,ann", "Hello?,HIGH,unassigned"];
  expect(rows()).toEqual(latest);
  pager.open({ ...OPEN, tab: "tickets" });
  // Now it is two steps behind, and in answer to another tab; the outcome has to be the same.
  await answer(2, late("unassigned"));
  await settled();
  expect(rows()).toEqual(latest);

  // A colleague has taken it meanwhile, and nobody has told of that either.
  const again = pager.refresh(3);
  // "mia" is none of the values c1 has had here, so it cannot be an old state and the list is
  // believed.
  await answer(3, late("mia"));
  await again;
  expect(rows()[1]).toBe("Hello?,HIGH,mia");
});

test("what has just come into a list stays there where the service's lists lag behind", async () => {
  const { map, pager, answer, ids } = list();
  const filters = [{ property: "assignee", values: ["ann"] }];
  map.updateFromLists((conversations) => {
    for (const record of records(3)) conversations[record.id] = { ...record, assignee: "ann" };
  });
  // Three kinds of change: one conversation is new, c0 leaves the filter, and c1 changes while it
  // stays inside.
  map.update((conversations) => {
    conversations.started = { id: "started", status: "OPEN", assignee: "ann" };
    conversations.c0 = { id: "c0", status: "OPEN", assignee: "ben" };
    conversations.c1 = { id: "c1", status: "OPEN", assignee: "ann", priority: "HIGH" };
  });
  // With this c0 comes back into the filter, which makes it an arrival as `started` is.
  map.update(({ c0 }) => {
    if (c0) c0.assignee = "ann";
  });
  pager.open({ ...OPEN, filters });
  await answer(0, []);
  await settled();
  // An empty page removes c1 and c2. The priority of c1 is fresh, but it did not bring c1 into the
  // list, so it gives no reason to keep it.
  expect(ids().sort()).toEqual(["c0", "started"]);
  const refreshing = pager.refresh(2);
  await answer(1, []);
  await refreshing;
  expect(ids().sort()).toEqual(["c0", "started"]);
});

test("what a lagging list still has takes nothing out of the right one", async () => {
  const { map, pager, answer } = list();
  // A colleague has opened it again.
  map.update((conversations) => {
    conversations.c0 = { id: "c0", status: "OPEN" };
  });
  pager.open({ ...OPEN, status: "CLOSED" });
  // The closed list still has c0 from before it was opened again. Were that status taken over, c0
  // would be missing from the open list.
  await answer(0, records(1, 0, "CLOSED"));
  await settled();
  pager.open(OPEN);
  await answer(1, records(1));
  await settled();
  expect(map.get().c0?.status).toBe("OPEN");
});

test("a list does not wait for the answer that the one before still lacks", async () => {
  const { pager, answer, ids, paging } = list();
  pager.open(OPEN);
  // Lets the first request go out, so that it is number 0 and the next list's is number 1.
  await settled();
  pager.open({ ...OPEN, tab: "tickets" });
  await answer(1, records(2, 50));
  await settled();
  expect([ids(), paging()?.isLoading]).toEqual([["c50", "c51"], false]);
  // The failure belongs to a list that has been left, so the present one must not show it.
  await answer(0, failure());
  await settled();
  expect([ids(), paging()?.hasFailed]).toEqual([["c50", "c51"], false]);
});

test("a failure is told, keeps the rows, and the same page can be asked for again", async () => {
  const { pager, asked, answer, paging, ids } = list();
  pager.open(OPEN);
  await answer(0, records(10));
  await settled();
  pager.loadMore(10);
  await answer(1, failure());
  await vi.waitFor(() => expect(paging()).toMatchObject({ isLoading: false, hasFailed: true }));
  // The whole list of toasts is compared: one failure gives one message.
  expect(shownToasts.get().map(({ description }) => description)).toEqual([
    "Error fetching conversations. Please try again later",
  ]);
  expect(ids()).toHaveLength(10);

  pager.loadMore(10);
  await answer(2, records(11, 9));
  await vi.waitFor(() => expect(paging()).toMatchObject({ isLoading: false, hasFailed: false }));
  // The failed page has not moved the place to read from. It starts on c9, the last known row, and
  // so 11 records bring 10 new ones.
  expect(asked[2]?.query).toEqual(asked[1]?.query);
  expect(ids()).toHaveLength(20);
});

// The size follows the number of rows within 10 and 50: 3 is raised to 10, 37 stays, and 73 is cut
// to 50 for the first request.
test.each([
  [0, 10],
  [3, 10],
  [37, 37],
  [73, 50],
])("with %i rows a refresh asks for %i", async (rows, size) => {
  const { pager, asked, answer } = list();
  pager.open(OPEN);
  // The map stays empty, which shows that the size comes from the number handed to `refresh`.
  await answer(0, []);
  pager.refresh(rows);
  await answer(1, []);
  expect([asked[1]?.query.count, asked[1]?.query.size]).toEqual([0, size]);
});

test("a refresh brings all rows again, below those that have come and still come in", async () => {
  const listed = records(130);
  const requests = fakeBackend(({ body }) => {
    const { count, size = 0 } = (body as ConversationListQuery).filters;
    // Three more stand at the top before each answer, so every later page finds the rows pushed
    // further down. The number of requests so far keeps their ids apart.
    listed.unshift(...records(3, 1000 + 3 * requests.length));
    return listed.slice(count, count + size);
  });
  const map = createConversationMap();
  const pager = createPager(map, () => {});
  await pager.open(OPEN);
  map.update((conversations) => {
    for (const record of records(120)) conversations[record.id] = record;
  });
  listed.unshift(...records(25, 2000));
  // The map has 123 rows by now, but c119 is at place 150 when the first page is cut. A refresh
  // that stopped after 123 places would lose the last rows.
  await pager.refresh(Object.keys(map.get()).length);
  expect(records(120).filter(({ id }) => !map.get()[id])).toEqual([]);
});

test("a refresh leaves what it brings and what has come since it was asked for", async () => {
  const { map, pager, answer, ids } = list();
  pager.open(OPEN);
  await answer(0, records(10));
  await settled();
  // Kept to compare the object itself, not just its contents.
  const before = map.get().c5;

  const refreshing = pager.refresh(10);
  map.update((conversations) => {
    conversations.new = { id: "new", status: "OPEN" };
  });
  // Of the ten rows only c4 to c6 are listed again and the others go. `new` was not there when the
  // refresh was asked for, so its absence says nothing.
  await answer(1, records(3, 4));
  await refreshing;
  expect(ids().sort()).toEqual(["c4", "c5", "c6", "new"]);
  // Nothing new about it, so nothing to draw.
  expect(map.get().c5).toBe(before);

  const refused = pager.refresh(4);
  // No list at all, in contrast to the empty one below: the refresh is refused and the four rows
  // stay.
  await answer(2, null);
  await expect(refused).rejects.toThrow();
  expect(ids()).toHaveLength(4);

  // Colleagues have closed them all, and the list may not know the new one yet.
  const empty = pager.refresh(4);
  await answer(3, []);
  await empty;
  expect(ids()).toEqual(["new"]);
});

test("a refresh that fails halfway shows what has come, and keeps the rows behind it", async () => {
  const { map, pager, answer, ids } = list();
  pager.open(OPEN);
  await answer(0, records(10));
  map.update((conversations) => {
    for (const record of records(50, 10)) conversations[record.id] = record;
  });
  const refreshing = pager.refresh(60);
  // One new row and 49 old ones fill the first page of 50, so a second request has to follow for
  // the rest.
  await answer(1, [{ id: "new", status: "OPEN" }, ...records(49)]);
  await answer(2, failure());
  await expect(refreshing).rejects.toBeDefined();
  // The rows from c49 on were never confirmed, but neither were they denied: only a complete
  // refresh may remove what it has not brought.
  expect(ids().sort()).toEqual(["new", ...records(60).map(({ id }) => id)].sort());
});

test("of two refreshes the later one counts", async () => {
  const { pager, answer, ids } = list();
  pager.open(OPEN);
  await answer(0, records(1));
  await settled();
  const refreshing = [pager.refresh(1), pager.refresh(1)];
  // The later refresh is answered first. The earlier one then still resolves, but its c100 must
  // not replace c200.
  await answer(2, records(1, 200));
  await answer(1, records(1, 100));
  await Promise.all(refreshing);
  expect(ids()).toEqual(["c200"]);
});

test("what happens while a refresh is on its way outlasts its answer", async () => {
  const { map, pager, answer } = list();
  pager.open(OPEN);
  await answer(0, records(4));
  await settled();

  const refreshing = pager.refresh(4);
  map.update((conversations) => {
    for (const id of ["c0", "c3"])
      Object.assign(conversations[id] ?? {}, { lastMessageText: "Now" });
    // A removal is news too: the answer still lists c1 and must not bring it back.
    delete conversations.c1;
  });
  const older = { lastMessageText: "Before", priority: "HIGH" };
  await answer(
    1,
    records(3).map((record) => ({ ...record, ...older })),
  );
  await refreshing;
  // Each field is weighed by itself: c0 keeps its newer text and still takes the priority. The
  // answer lacks c3, which stays because it has changed since the refresh was asked for.
  expect({ ...map.get() }).toEqual({
    c0: { id: "c0", status: "OPEN", lastMessageText: "Now", priority: "HIGH" },
    c2: { id: "c2", status: "OPEN", ...older },
    c3: { id: "c3", status: "OPEN", lastMessageText: "Now" },
  });
});

interface World {
  /** The service's list, to be changed in place. */
  listed: ConversationRecord[];
  /** A live event. */
  hear: (...records: ConversationRecord[]) => void;
}

/**
 * Takes places 2 to 4 out of the service's list and tells of each, so the rows behind them move up
 * by three and the map knows why.
 */
const close = ({ listed, hear }: World) => {
  for (const { id } of listed.splice(2, 3)) hear({ id, status: "CLOSED" });
};

// Each case shifts the service's list against what has been read, so that the number of rows here
// is no longer the place to read on from. The third value marks changes that strike while a page
// is under way.
test.each<[string, (world: World) => void, isInFlight?: true]>([
  ["rows come that the service does not list", ({ hear }) => hear(...records(3, 100))],
  ["rows come from further down", ({ hear }) => hear(...records(3, 30))],
  [
    "more than a page comes at the top",
    ({ listed, hear }) => {
      listed.unshift(...records(25, 100));
      hear(...records(25, 100));
    },
  ],
  [
    "rows stay that the service lists no more",
    ({ listed, hear }) => hear(...listed.splice(0, 3).map((one) => ({ ...one, assignee: "ben" }))),
  ],
  ["a whole page comes twice", ({ listed }) => listed.unshift(...records(10))],
  ["rows are closed", close],
  ["rows are closed while the next page is on its way", close, true],
  ["rows go, and no event tells of it", ({ listed }) => listed.splice(2, 3)],
  ["all that was read goes", ({ listed }) => listed.splice(0, 10)],
  [
    "the last that were read move further down",
    ({ listed }) => {
      // Takes c7 to c9 and puts them behind c14. The rows that follow slide up into places already
      // read, and the new time makes the moved ones differ from the records known here.
      const moved = listed.splice(7, 3).map((one) => ({ ...one, lastMessageTime: 1 }));
      listed.splice(12, 0, ...moved);
    },
    true,
  ],
])("no conversation is skipped when %s", async (_, happen, isInFlight) => {
  const map = createConversationMap();
  const listed = records(45);
  const hear: World["hear"] = (...heard) =>
    map.update((conversations) => {
      for (const record of heard) conversations[record.id] = record;
    });
  const requests = fakeBackend(({ body }) => {
    // The list changes just before the page is cut from it, so the place was chosen by the old
    // order and the answer follows the new one.
    if (isInFlight && requests.length === 2) happen({ listed, hear });
    const { count, size = 0 } = (body as ConversationListQuery).filters;
    return listed.slice(count, count + size);
  });
  // Closed conversations stay in the map and must not count as rows.
  const rows = () => Object.values(map.get()).filter(({ status }) => status === "OPEN").length;
  const pager = createPager(map, () => {});
  await pager.open(OPEN);
  if (!isInFlight) happen({ listed, hear });

  // The list comes to its end again only when it has grown.
  for (let before = 0; before !== rows(); await pager.loadMore(before)) before = rows();
  // Extra rows in the map are allowed; what counts is that none of the listed ones is missing.
  expect(listed.filter(({ id }) => !map.get()[id])).toEqual([]);
});

test("a service that sends the same page for ever is not asked for ever", async () => {
  const requests = fakeBackend(() => records(11));
  const pager = createPager(createConversationMap(), () => {});
  await pager.open(OPEN);
  await pager.loadMore(11);
  await pager.loadMore(11);
  // One request for the opening and two more for both calls: a page without news ends the search.
  expect(requests).toHaveLength(3);
});

test("a page counts by the rights that the agent has when it comes", async () => {
  const ann = { id: "ann", role: "TENANT_AGENT_LIMITED" };
  // `getState` hands out the same `ann` object each time, so a role set on it later is what gets
  // read from then on.
  setStore({
    getState: () => ({ auth: { token: { operatorId: "ann" }, users: { ann } } }),
  } as never);
  // The first ten are ann's and fill the first page exactly; from c10 on they are ben's.
  const listed = records(40).map((one, place) => ({
    ...one,
    assignee: place < 10 ? "ann" : "ben",
  }));
  const requests = fakeBackend(({ body }) => {
    const { count, size = 0 } = (body as ConversationListQuery).filters;
    return listed.slice(count, count + size);
  });
  const pager = createPager(createConversationMap(), () => {});
  await pager.open(OPEN);
  ann.role = "TENANT_OWNER";
  await pager.loadMore(10);
  // The second page is ben's but for c9. As an owner's rows they count, and no further request is
  // needed to find some.
  expect(requests).toHaveLength(2);
});
