import type { SwipeableMethods } from "react-native-gesture-handler/ReanimatedSwipeable";

/** The row that shows its swipe actions: one at a time. */
export interface OpenRow {
  open(row: SwipeableMethods | null): void;
  close(): void;
  /** The list gives the row to another conversation: it closes at once. */
  reuse(row: SwipeableMethods | null): void;
}

export function createOpenRow(): OpenRow {
  let current: SwipeableMethods | null = null;
  return {
    open(row) {
      if (row !== current) current?.close();
      current = row;
    },
    close() {
      current?.close();
      current = null;
    },
    reuse(row) {
      if (row !== current) return;
      current?.reset();
      current = null;
    },
  };
}
