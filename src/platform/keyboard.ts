import { Keyboard, type KeyboardEvent, Platform } from "react-native";

/**
 * Tells the keyboard's height whenever it comes or goes: 0 without it. On Android that is the height
 * above the system's bar. Gives the function that ends it.
 */
export function watchKeyboard(onChange: (height: number) => void): () => void {
  const tell = (event: KeyboardEvent, height: number) => {
    Keyboard.scheduleLayoutAnimation(event);
    onChange(height);
  };
  // Only iOS says so beforehand.
  const [shows, hides] =
    Platform.OS === "ios"
      ? (["keyboardWillShow", "keyboardWillHide"] as const)
      : (["keyboardDidShow", "keyboardDidHide"] as const);
  const listeners = [
    // A floating keyboard covers nothing, and is there all the same.
    Keyboard.addListener(shows, (event) => tell(event, Math.max(event.endCoordinates.height, 1))),
    Keyboard.addListener(hides, (event) => tell(event, 0)),
  ];
  return () => {
    for (const listener of listeners) listener.remove();
  };
}
