import { showAlert } from "./alert";

/** Asks before something that cannot be taken back. */
export const askFirst = (question: string, onYes: () => void): void =>
  showAlert(
    question,
    "",
    [
      { text: "Cancel", style: "cancel" },
      { text: "Yes", onPress: onYes },
    ],
    { cancelable: true },
  );
