import type { AlertButton } from "./alert";

/** The browser words the buttons itself: "OK" is the last one, "Cancel" the first of several. */
export function showAlert(title: string, message?: string, buttons: AlertButton[] = []): void {
  const text = message ? `${title}\n\n${message}` : title;
  let pressed = buttons[0];
  if (buttons.length < 2) window.alert(text);
  else if (window.confirm(text)) pressed = buttons.at(-1);
  coverPage();
  pressed?.onPress?.();
}

/** The second half of a double click would hit the page. Where the browser's button was, nobody tells. */
function coverPage(): void {
  const cover = document.createElement("div");
  cover.style.cssText = "position: fixed; inset: 0; z-index: 10000";
  document.body.append(cover);
  setTimeout(() => cover.remove(), 350);
}
