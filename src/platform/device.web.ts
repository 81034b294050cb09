/** Browsers send their own text and let nobody change it. */
export function userAgent(): string {
  return globalThis.navigator?.userAgent ?? "";
}

const KEY = "device-id";

export async function deviceId(): Promise<string> {
  const known = localStorage.getItem(KEY);
  if (known) return known;
  const id = crypto.randomUUID();
  localStorage.setItem(KEY, id);
  return id;
}
