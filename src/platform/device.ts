import * as Application from "expo-application";
import Constants from "expo-constants";
import { Platform } from "react-native";

let agent = `Velmarion/${Application.nativeApplicationVersion} (${Platform.OS} ${Platform.Version})`;

// The web view's own text takes a moment; the first requests may go out before it is known.
Constants.getWebViewUserAgentAsync().then(
  (text) => {
    agent = text || agent;
  },
  () => {},
);

export function userAgent(): string {
  return agent;
}

/** Stays the same for this installation; empty when the device does not tell. */
export async function deviceId(): Promise<string> {
  if (Platform.OS === "android") return Application.getAndroidId() ?? "";
  return (await Application.getIosIdForVendorAsync()) ?? "";
}
