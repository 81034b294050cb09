import type { LocalNotification } from "./notifications";

/** Nobody is asked for the permission here; without it the browser shows nothing. */
export async function showNotification(notification: LocalNotification): Promise<void> {
  if (globalThis.Notification?.permission !== "granted") return;
  const { title, body, imageURL } = notification;
  new Notification(title, { body, icon: imageURL });
}
