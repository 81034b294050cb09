/** How far down the window the insert popover points while the composer fills the screen. */
export function calcTopHeight(editorTopBound: number, isReply: boolean, height: number): number {
  const caret = (editorTopBound || 34) + (isReply ? 60 : 0);
  return caret + (caret > height / 5 ? 50 : 60);
}
