import { Image } from "expo-image";
import {
  AndroidImportance,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
} from "expo-notifications";
import { Platform } from "react-native";

export interface LocalNotification {
  title: string;
  body: string;
  /** The address of a picture; only Android shows it. */
  imageURL?: string;
  /** Comes back when the notification is pressed. */
  data: Record<string, string>;
  /** Notifications with the same one are shown as a group. */
  threadId: string;
}

const CHANNEL = "default";
const PICTURE_TIMEOUT = 3000;

export async function showNotification(notification: LocalNotification): Promise<void> {
  const { title, body, data, threadId, imageURL } = notification;
  const content = { title, body, data, sound: "default" };
  if (Platform.OS !== "android") {
    const grouping = { categoryIdentifier: "local", threadIdentifier: threadId };
    await scheduleNotificationAsync({ content: { ...content, ...grouping }, trigger: null });
    return;
  }
  await setNotificationChannelAsync(CHANNEL, {
    name: "Default Channel",
    importance: AndroidImportance.HIGH,
  });
  const image = imageURL && (await pictureFile(imageURL));
  await scheduleNotificationAsync({
    content: { ...content, color: "#004e96", ...(image && { image }) },
    trigger: { channelId: CHANNEL },
  });
}

/** Android shows only pictures that are on the device. A slow one must not hold the news back. */
async function pictureFile(url: string): Promise<string | undefined> {
  const tooLate = new Promise((resolve) => setTimeout(resolve, PICTURE_TIMEOUT));
  await Promise.race([Image.prefetch(url, "disk"), tooLate]);
  const path = await Image.getCachePathAsync(url);
  return path ? `file://${path}` : undefined;
}
