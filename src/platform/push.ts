import { requireNativeModule } from "expo";
import { getDevicePushTokenAsync, unregisterForNotificationsAsync } from "expo-notifications";
import { Platform } from "react-native";

/** `modules/messaging-token`, on iOS only. */
interface MessagingToken {
  exchange(appleToken: string): Promise<string>;
  discard(): Promise<void>;
}

const messagingToken = () => requireNativeModule<MessagingToken>("MessagingToken");

/**
 * The address of this phone at Firebase Cloud Messaging, through which the backend sends its pushes.
 * Android gives that at once; iOS gives Apple's own token, which Firebase exchanges.
 */
export async function readPushToken(): Promise<string | undefined> {
  const { data } = await getDevicePushTokenAsync();
  return Platform.OS === "ios" ? messagingToken().exchange(data) : data;
}

/** Pushes to the present token arrive no more, and the next one read is a new one. */
export function discardPushToken(): Promise<void> {
  return Platform.OS === "ios" ? messagingToken().discard() : unregisterForNotificationsAsync();
}
