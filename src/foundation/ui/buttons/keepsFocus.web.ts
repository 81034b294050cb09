/** A browser moves the focus when the pointer goes down, long before the press counts. */
export const keepsFocus = { onMouseDown: (event: Event) => event.preventDefault() };
