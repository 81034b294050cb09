import type { NativeScrollEvent } from "react-native";
import { createTurns } from "@/foundation/newestRequest";

export interface Found<Row> {
  /** The text that was submitted last; nothing before the first search. */
  text?: string;
  /** Those of the last search that succeeded. */
  rows: readonly Row[];
  isSearching: boolean;
  isLoadingMore: boolean;
  hasFailed: boolean;
}

export const nothingYet: Found<never> = {
  text: undefined,
  rows: [],
  isSearching: false,
  isLoadingMore: false,
  hasFailed: false,
};

/** So near is at the end. It is more than the spinner's height, whose coming and going is no scrolling. */
const END = 120;

type Scroll = Pick<NativeScrollEvent, "contentOffset" | "contentSize" | "layoutMeasurement">;

/**
 * A search whose results come page by page. The text that was submitted last wins: answers for an
 * earlier one are dropped, and rows only ever get further pages of their own text.
 */
export function createPagedSearch<Row extends { id?: string }>(
  request: (text: string, count: number) => Promise<readonly Row[]>,
  show: (found: Found<Row>) => void,
) {
  const begin = createTurns();
  let found: Found<Row> = nothingYet;
  let textOfRows = "";
  /** How many the service has given for it. */
  let count = 0;
  /** The last page brought nothing. The lists tell their end at every drawing, and are not heard. */
  let isExhausted = false;
  let wasAtEnd = false;
  const set = (change: Partial<Found<Row>>) => {
    found = { ...found, ...change };
    show(found);
  };

  async function loadMore(): Promise<void> {
    if (isExhausted || found.isSearching || found.isLoadingMore || !found.rows.length) return;
    const isNewest = begin();
    set({ isLoadingMore: true });
    const page = await request(textOfRows, count).catch(() => []);
    if (!isNewest()) return;
    count += page.length;
    // What has come in at the top meanwhile pushes rows of the last page into this one.
    const shown = new Set(found.rows.map(({ id }) => id));
    const added = page.filter(({ id }) => !id || !shown.has(id));
    isExhausted = !added.length;
    set({ rows: isExhausted ? found.rows : [...found.rows, ...added], isLoadingMore: false });
  }

  return {
    /** True once the results are shown; false when they did not come or another search came after. */
    async search(text: string): Promise<boolean> {
      const isNewest = begin();
      set({ text, isSearching: true, isLoadingMore: false, hasFailed: false });
      try {
        const rows = await request(text, 0);
        if (!isNewest()) return false;
        textOfRows = text;
        count = rows.length;
        isExhausted = false;
        set({ rows, isSearching: false });
        return true;
      } catch (failure) {
        console.log("The search failed", failure);
        if (isNewest()) set({ isSearching: false, hasFailed: true });
        return false;
      }
    },

    loadMore,

    /** After an empty or failed page, it is the agent who asks again: by coming to the end anew. */
    onScroll({ nativeEvent: scroll }: { nativeEvent: Scroll }): void {
      const seen = scroll.contentOffset.y + scroll.layoutMeasurement.height;
      const isAtEnd = scroll.contentSize.height - seen <= END;
      if (isExhausted && isAtEnd && !wasAtEnd) {
        isExhausted = false;
        loadMore();
      }
      wasAtEnd = isAtEnd;
    },

    /** Changes the rows that are shown. */
    update(change: (rows: readonly Row[]) => readonly Row[]): void {
      set({ rows: change(found.rows) });
    },

    /** Forgets the results, also those that are still to come. */
    clear(): void {
      begin();
      set(nothingYet);
    },
  };
}
