import { Image } from "expo-image";
import {
  AndroidImportance,
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  DEFAULT_ACTION_IDENTIFIER,
  dismissAllNotificationsAsync,
  getLastNotificationResponse,
  IosAuthorizationStatus,
  type NotificationRequest,
  type NotificationResponse,
  requestPermissionsAsync,
  scheduleNotificationAsync,
  setBadgeCountAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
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

/** What a pressed notification brings along. */
export type NotificationData = Record<string, unknown>;

/** app.config.ts sends the backend's pushes to the same channel. */
const CHANNEL = "default";
const PICTURE_TIMEOUT = 3000;
/** Android 13, the first that asks before an app may notify. */
const FIRST_ASKING_ANDROID = 33;

// Asked only while the app is open. The backend's pushes then tell what the app has told itself.
setNotificationHandler({
  async handleNotification({ request }) {
    const isOwn = !pushTriggerOf(request);
    return {
      shouldShowBanner: isOwn,
      shouldShowList: isOwn,
      shouldPlaySound: isOwn,
      shouldSetBadge: false,
    };
  },
});

/** The system asks the agent once and answers from memory afterwards. */
export async function askForNotifications(): Promise<boolean> {
  if (Platform.OS === "android") {
    await createChannel();
    if (Platform.Version < FIRST_ASKING_ANDROID) return true;
  }
  const { granted, ios } = await requestPermissionsAsync({
    ios: { allowAlert: true, allowBadge: true, allowSound: true },
  });
  return granted || ios?.status === IosAuthorizationStatus.PROVISIONAL;
}

export async function showNotification(notification: LocalNotification): Promise<void> {
  const { title, body, data, threadId, imageURL } = notification;
  const content = { title, body, data, sound: "default" };
  if (Platform.OS !== "android") {
    const grouping = { categoryIdentifier: "local", threadIdentifier: threadId };
    await scheduleNotificationAsync({ content: { ...content, ...grouping }, trigger: null });
    return;
  }
  await createChannel();
  const image = imageURL && (await pictureFile(imageURL));
  await scheduleNotificationAsync({
    content: { ...content, color: "#004e96", ...(image && { image }) },
    trigger: { channelId: CHANNEL },
  });
}

function createChannel() {
  return setNotificationChannelAsync(CHANNEL, {
    name: "Default Channel",
    importance: AndroidImportance.HIGH,
  });
}

/** Android shows only pictures that are on the device. A slow one must not hold the news back. */
async function pictureFile(url: string): Promise<string | undefined> {
  const tooLate = new Promise((resolve) => setTimeout(resolve, PICTURE_TIMEOUT));
  await Promise.race([Image.prefetch(url, "disk"), tooLate]);
  const path = await Image.getCachePathAsync(url);
  return path ? `file://${path}` : undefined;
}

/** Takes back what stands on the lock screen and in the tray, the backend's pushes too. */
export async function dismissNotifications(): Promise<void> {
  await dismissAllNotificationsAsync();
}

/** The number on the app's icon; 0 takes it away. Android counts its notifications by itself. */
export function setBadge(count: number): void {
  if (Platform.OS === "ios") setBadgeCountAsync(count).catch(() => {});
}

export function onNotificationPress(listener: (data: NotificationData) => void): () => void {
  const subscription = addNotificationResponseReceivedListener((response) => {
    const data = take(response);
    if (data) listener(data);
  });
  return () => subscription.remove();
}

/** The notification that started the app, or that was pressed while nobody listened. It is given once. */
export function takeLaunchNotification(): NotificationData | undefined {
  const response = getLastNotificationResponse();
  return response ? take(response) : undefined;
}

let lastPress: string | undefined;

function take({ actionIdentifier, notification }: NotificationResponse) {
  clearLastNotificationResponse();
  // The press that starts the app may come both ways: kept by the library, and as an event.
  const { request, date } = notification;
  const press = `${request.identifier} ${date}`;
  if (actionIdentifier !== DEFAULT_ACTION_IDENTIFIER || press === lastPress) return undefined;
  lastPress = press;
  // Of a push, the library puts only a part into the content; the trigger has all of it.
  const push = pushTriggerOf(request);
  return push?.payload ?? push?.remoteMessage?.data ?? request.content.data;
}

function pushTriggerOf({ trigger }: NotificationRequest) {
  return trigger && "type" in trigger && trigger.type === "push" ? trigger : undefined;
}
