/** A browser has no keyboard to watch. A phone's would go with a tap that leaves nothing to type in. */
export function watchKeyboard(onChange: (height: number) => void): () => void {
  const onClick = () => {
    if (!document.activeElement?.matches("iframe, input, textarea")) onChange(0);
  };
  document.addEventListener("click", onClick, true);
  return () => document.removeEventListener("click", onClick, true);
}
