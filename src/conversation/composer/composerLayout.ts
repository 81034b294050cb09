import { spacing } from "@/foundation/theme/tokens";
import { calcTopHeight } from "../popoverPosition";

export const COLLAPSED_HEIGHT = 50;
const MOST_HEIGHT = 180;

/** The editor's height where it does not fill the screen: it grows with its text while in use. */
export function editorViewHeight(editorHeight: number, isExpanded: boolean): number {
  if (!isExpanded) return COLLAPSED_HEIGHT;
  return Math.min(Math.max(editorHeight, COLLAPSED_HEIGHT), MOST_HEIGHT);
}

/** What the keyboard or the system's bar takes below the composer. No window shrinks for either. */
export function roomBelow(keyboardHeight: number, bottomInset: number, system: string): number {
  // Android's keyboard is measured from the top of that bar.
  return system === "android"
    ? keyboardHeight + bottomInset
    : Math.max(keyboardHeight, bottomInset);
}

interface Caret {
  isFull: boolean;
  editorTopBound: number;
  isReply: boolean;
  windowHeight: number;
}

/** Where the insert popover begins, from the composer's top, and the way that it opens from there. */
export function popoverPlace({ isFull, editorTopBound, isReply, windowHeight }: Caret) {
  if (!isFull) return { top: -spacing.xs, opensUpwards: true };
  return {
    top: calcTopHeight(editorTopBound, isReply, windowHeight),
    opensUpwards: editorTopBound > windowHeight / 4,
  };
}
