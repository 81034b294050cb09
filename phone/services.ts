/** The phone's services for notifications, links and updates, as far as their libraries show them. */
import { jest } from "@jest/globals";
import type { NotificationHandler } from "expo-notifications";

/**
 * Listeners sit in a Set: adding the same function twice keeps one entry, and removing it through
 * either handle ends both. A call to emit runs them synchronously, in the order they were added.
 */
function createEvent<Value>() {
  const listeners = new Set<(value: Value) => void>();
  return {
    listen(listener: (value: Value) => void) {
      listeners.add(listener);
      return { remove: () => listeners.delete(listener) };
    },
    emit(value: Value) {
      for (const listener of listeners) listener(value);
    },
  };
}

const presses = createEvent<object>();
const links = createEvent<{ url: string }>();
const downloads = createEvent<{ context: object }>();
let lastPress: object | null = null;
let lastLink: string | null = null;
let pressCount = 0;
/**
 * The token's text is made from this count, "firebase-1" at first and "firebase-2" after one
 * discard. A changed token is therefore how a test sees that the old one was given up.
 */
let tokenCount = 1;

/** What a test does to the phone, and sees of it. */
export const phone = {
  foregroundHandler: undefined as NotificationHandler | undefined,
  isOnline: true,
  pushToken: () => `firebase-${tokenCount}`,
  pressNotification(request: { content: object; trigger: object | null }) {
    // The count rises before it is read, so the first press is "1". The request is spread last, so
    // an identifier of its own would win.
    const notification = { date: 0, request: { identifier: `${++pressCount}`, ...request } };
    // Kept before it is emitted: an app that is not mounted has no listener and finds the press
    // through getLastNotificationResponse, and a listener that clears it leaves it cleared.
    lastPress = { actionIdentifier: "default", notification };
    presses.emit(lastPress);
  },
  openLink(url: string) {
    lastLink = url;
    links.emit({ url });
  },
  download: (downloadProgress: number) =>
    downloads.emit({ context: { isDownloading: true, downloadProgress } }),
};

async function discardToken() {
  // Throwing before the count rises keeps the old token current while the phone is offline.
  if (!phone.isOnline) throw new Error("Firebase cannot be reached");
  tokenCount += 1;
}

export const notifications = {
  AndroidImportance: { HIGH: 6 },
  IosAuthorizationStatus: { PROVISIONAL: 3 },
  DEFAULT_ACTION_IDENTIFIER: "default",
  scheduleNotificationAsync: jest.fn(async (_: { content: object; trigger: object | null }) => ""),
  setBadgeCountAsync: jest.fn(async (_: number) => true),
  dismissAllNotificationsAsync: jest.fn(async () => {}),
  setNotificationChannelAsync: async () => null,
  setNotificationHandler(handler: NotificationHandler) {
    phone.foregroundHandler = handler;
  },
  requestPermissionsAsync: jest.fn(async () => ({ granted: true })),
  getDevicePushTokenAsync: async () => ({
    data: process.env.EXPO_OS === "ios" ? "apple" : phone.pushToken(),
  }),
  // On iOS this resolves to true and leaves the count alone; elsewhere it rejects while the phone
  // is offline.
  unregisterForNotificationsAsync: async () => process.env.EXPO_OS === "ios" || discardToken(),
  addNotificationResponseReceivedListener: presses.listen,
  getLastNotificationResponse: () => lastPress,
  clearLastNotificationResponse() {
    lastPress = null;
  },
};

export const messagingToken = { exchange: async () => phone.pushToken(), discard: discardToken };

export const linking = {
  addEventListener: (_: "url", listener: (event: { url: string }) => void) =>
    links.listen(listener),
  getLinkingURL: () => lastLink,
  clearInitialURL() {
    lastLink = null;
  },
};

export const updates = {
  isEnabled: true,
  checkForUpdateAsync: jest.fn(async () => ({ isAvailable: false })),
  addUpdatesStateChangeListener: downloads.listen,
  fetchUpdateAsync: jest.fn(async () => ({ isNew: true })),
  reloadAsync: jest.fn(async () => {}),
};
