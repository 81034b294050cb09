/** A browser has no keyboard to watch. A phone's would go with a tap that leaves nothing to type in. */
export function watchKeyboard(onChange: (height: number) => void): () => void {
  const onClick = ({ detail }: MouseEvent) => {
    // A press of a key makes a click too, of no pointer.
    if (detail > 0 && !document.activeElement?.matches("iframe, input, textarea")) onChange(0);
  };
  document.addEventListener("click", onClick, true);
  return () => document.removeEventListener("click", onClick, true);
}
