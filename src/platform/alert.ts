import { Alert } from "react-native";

export interface AlertButton {
  text: string;
  onPress?: () => void;
}

/** Without buttons it has a plain "OK". Of two buttons the first is the one that declines. */
export function showAlert(title: string, message?: string, buttons?: AlertButton[]): void {
  Alert.alert(title, message, buttons);
}
