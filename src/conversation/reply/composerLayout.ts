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
