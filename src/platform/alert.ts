import { Alert } from "react-native";

export interface AlertButton {
  text: string;
  /** Marks the button that declines. */
  style?: "cancel";
  onPress?: () => void;
}

export interface AlertOptions {
  /** A tap beside it or the back button closes it without a choice. Only Android has either. */
  cancelable?: boolean;
  onDismiss?: () => void;
}

/** Without buttons it has a plain "OK". Of two buttons the first is the one that declines. */
export function showAlert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
): void {
  Alert.alert(title, message, buttons, options);
}
