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

/**
 * A search whose results come page by page. The text that was submitted last wins: answers for an
 * earlier one are dropped, and rows only ever get further pages of their own text.
 */
export function createPagedSearch<Row>(
  request: (text: string, count: number) => Promise<readonly Row[]>,
  show: (found: Found<Row>) => void,
) {
  const begin = createTurns();
  let found: Found<Row> = nothingYet;
  let textOfRows = "";
  const set = (change: Partial<Found<Row>>) => {
    found = { ...found, ...change };
    show(found);
  };

  return {
    /** True once the results are shown; false when they did not come or another search came after. */
    async search(text: string): Promise<boolean> {
      const isNewest = begin();
      set({ text, isSearching: true, isLoadingMore: false, hasFailed: false });
      try {
        const rows = await request(text, 0);
        if (!isNewest()) return false;
        textOfRows = text;
        set({ rows, isSearching: false });
        return true;
      } catch (failure) {
        console.log("The search failed", failure);
        if (isNewest()) set({ isSearching: false, hasFailed: true });
        return false;
      }
    },

    async loadMore(): Promise<void> {
      if (found.isSearching || found.isLoadingMore || !found.rows.length) return;
      const isNewest = begin();
      set({ isLoadingMore: true });
      // One that failed is asked for again when the agent comes to the end again.
      const page = await request(textOfRows, found.rows.length).catch(() => []);
      if (isNewest()) set({ rows: [...found.rows, ...page], isLoadingMore: false });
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
