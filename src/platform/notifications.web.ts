/*
 * Shows notifications through the browser's Notification API for as long as the page is open.
 * Nothing appears until askForNotifications has run in this page load, because the flag it sets
 * starts as false even where the browser remembers an earlier grant. A click hands the
 * notification's data to the registered listeners.
 */
import type { LocalNotification, NotificationData } from "./notifications";

let isAllowed = false;
const onDesktop = new Set<Notification>();
const listeners = new Set<(data: NotificationData) => void>();

export async function askForNotifications(): Promise<boolean> {
  // Undefined in a browser without notifications, which then counts as a refusal; only "default"
  // still leads to a question.
  const known = globalThis.Notification?.permission;
  const answer = known === "default" ? await Notification.requestPermission() : known;
  isAllowed = answer === "granted";
  return isAllowed;
}

export async function showNotification(notification: LocalNotification): Promise<void> {
  if (!isAllowed) return;
  const { title, body, imageURL, data } = notification;
  const shown = new Notification(title, { body, icon: imageURL });
  onDesktop.add(shown);
  shown.onclick = () => {
    window.focus();
    for (const listener of listeners) listener(data);
    shown.close();
  };
}

export async function dismissNotifications(): Promise<void> {
  for (const shown of onDesktop) shown.close();
  onDesktop.clear();
}

export function setBadge(_: number): void {}

export function onNotificationPress(listener: (data: NotificationData) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** The notifications of a page end with it: none of them starts the app. */
export function takeLaunchNotification(): NotificationData | undefined {
  return undefined;
}
