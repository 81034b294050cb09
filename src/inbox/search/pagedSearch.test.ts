/*
 * Checks the paged search with answers that arrive in an order the test chooses. `setUp` records
 * each request and holds its promise open; `answer` settles one by its number and returns what the
 * search showed last. That makes the races repeatable: late answers, pages that overlap a new
 * search, and empty or failed pages.
 */
import { expect, test, vi } from "vitest";
import { createPagedSearch, type Found } from "./pagedSearch";

/** Answers come when the test says so: the rows, or a failure. */
function setUp() {
  const asked: string[] = [];
  // The place in the list is the number of the request, counted from 0 over searches and pages
  // alike.
  const answers: ((rows: string[] | Error) => void)[] = [];
  let found: Found<string> | undefined;
  const search = createPagedSearch<{ id: string }>(
    (text, count) => {
      asked.push(`${text} ${count}`);
      return new Promise((resolve, reject) => {
        answers.push((ids) =>
          ids instanceof Error ? reject(ids) : resolve(ids.map((id) => ({ id }))),
        );
      });
    },
    (now) => {
      // Rows are reduced to their ids, to keep the expectations short.
      found = { ...now, rows: now.rows.map(({ id }) => id) };
    },
  );
  const answer = async (request: number, rows: string[] | Error) => {
    answers[request]?.(rows);
    // A timer runs after the promise callbacks that are waiting, so the search has dealt with the
    // answer before `found` is read.
    await new Promise((resolve) => setTimeout(resolve));
    return found;
  };
  return { search, asked, answer };
}

test("the text that was submitted last wins, whatever answer comes last", async () => {
  const { search, answer } = setUp();
  const first = search.search("ro");
  search.search("rosa");
  expect(await answer(1, ["Rosa"])).toMatchObject({ rows: ["Rosa"], isSearching: false });
  expect(await answer(0, ["Robert"])).toMatchObject({ text: "rosa", rows: ["Rosa"] });
  // The overtaken search reports false although its request succeeded, which keeps callers from
  // remembering it.
  expect(await first).toBe(false);
});

test("pages are of the text of the rows, one at a time, and none comes after a new search", async () => {
  vi.spyOn(console, "log").mockImplementation(() => {});
  const { search, asked, answer } = setUp();
  // Asks for nothing, as there are no rows yet. The call during the search and the second of the
  // two calls in a row below are dropped as well.
  search.loadMore();
  search.search("rosa");
  search.loadMore();
  await answer(0, ["a", "b"]);
  search.loadMore();
  search.loadMore();
  expect(await answer(1, ["c"])).toMatchObject({ rows: ["a", "b", "c"], isLoadingMore: false });

  search.search("omar");
  expect(await answer(2, new Error("No network"))).toMatchObject({ hasFailed: true, text: "omar" });
  // The failed search for "omar" left the rows of "rosa" in place, so the next page is theirs:
  // "rosa 3", after 2 and 1 rows.
  search.loadMore();
  expect(asked).toEqual(["rosa 0", "rosa 2", "omar 0", "rosa 3"]);

  search.search("mia");
  await answer(4, ["Mia"]);
  // The page for "rosa" was still under way when "mia" was submitted, so it is dropped.
  expect(await answer(3, ["d"])).toMatchObject({ rows: ["Mia"], isLoadingMore: false });
});

test("a result that two pages bring is shown once, and counted twice", async () => {
  const { search, asked, answer } = setUp();
  search.search("rosa");
  await answer(0, ["a", "b"]);
  search.loadMore();
  expect(await answer(1, ["b", "c"])).toMatchObject({ rows: ["a", "b", "c"] });
  search.loadMore();
  await answer(2, ["b", "c"]);
  // The page before brought only rows that are shown already, so the search counts as exhausted
  // and no fourth request follows. The last offset is 4 with three rows shown: 2 and 2 were given,
  // and the repeated "b" counts.
  search.loadMore();
  expect(asked).toEqual(["rosa 0", "rosa 2", "rosa 4"]);
});

test("results that were cleared away do not come back", async () => {
  const { search, answer } = setUp();
  search.search("rosa");
  search.clear();
  expect(await answer(0, ["Rosa"])).toMatchObject({ rows: [], isSearching: false });
});

test.each([
  ["an empty", []],
  ["a failed", new Error("No network")],
])("after %s page the next is asked for when the agent comes to the end again", async (_, page) => {
  const { search, asked, answer } = setUp();
  // The window is 700 high, so at 800 its lower edge reaches 1500, the end of the content.
  const scrollTo = (y: number, height = 1500) =>
    search.onScroll({
      nativeEvent: {
        contentOffset: { x: 0, y },
        contentSize: { width: 390, height },
        layoutMeasurement: { width: 390, height: 700 },
      },
    });
  search.search("rosa");
  await answer(0, ["a", "b"]);
  scrollTo(800);
  search.loadMore();
  // The spinner comes and goes.
  scrollTo(800, 1584);
  await answer(1, page);
  scrollTo(800);
  search.loadMore();
  // Leaves 500 below the window, so the agent has left the end, and the next arrival counts as
  // new.
  scrollTo(300);
  expect(asked).toEqual(["rosa 0", "rosa 2"]);

  // Only 10 are left, which is near enough. The request repeats offset 2, because neither an empty
  // nor a failed page adds to the count.
  scrollTo(790);
  await answer(2, page);
  scrollTo(800);
  expect(asked).toEqual(["rosa 0", "rosa 2", "rosa 2"]);

  search.search("omar");
  await answer(3, ["c"]);
  // A new search lifts the exhaustion, so its pages load without leaving the end first.
  search.loadMore();
  expect(asked.at(-1)).toBe("omar 1");
});
