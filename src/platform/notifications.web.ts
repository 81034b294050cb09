import type { LocalNotification } from "./notifications";

// Asking the browser takes a while, and bursts of events ask often.
let isAllowed: boolean | undefined;

/** Nobody is asked for the permission here; without it the browser shows nothing. */
export async function showNotification(notification: LocalNotification): Promise<void> {
  isAllowed ??= globalThis.Notification?.permission === "granted";
  if (!isAllowed) return;
  const { title, body, imageURL } = notification;
  new Notification(title, { body, icon: imageURL });
}
