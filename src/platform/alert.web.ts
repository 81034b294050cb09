import type { AlertButton } from "./alert";

/** The browser words the buttons itself: "OK" is the last one, "Cancel" the first of several. */
export function showAlert(title: string, message?: string, buttons: AlertButton[] = []): void {
  const text = message ? `${title}\n\n${message}` : title;
  if (buttons.length > 1) {
    const pressed = window.confirm(text) ? buttons.at(-1) : buttons[0];
    pressed?.onPress?.();
  } else {
    window.alert(text);
    buttons[0]?.onPress?.();
  }
}
