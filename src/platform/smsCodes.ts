import { startSmsHandling } from "@eabdullazyanov/react-native-sms-user-consent";
import { Platform } from "react-native";

/**
 * Hands over the codes of arriving SMS until what it returns is called. Android asks the agent
 * about each message, so the app needs no permission; iOS offers the code above the keyboard.
 */
export function listenForSmsCodes(digits: number, onCode: (code: string) => void): () => void {
  if (Platform.OS !== "android") return () => {};
  return startSmsHandling((event) => {
    const code = event?.sms?.match(/\d+/g)?.find((number) => number.length === digits);
    if (code) onCode(code);
  });
}
