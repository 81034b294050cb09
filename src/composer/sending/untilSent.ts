import { closeToast } from "@/foundation/toasts";

const reasons = new Set<number>();

/** For a toast that says why a message did not leave: it goes with the next one that does. */
export const untilSent = (toast: number) => void reasons.add(toast);

export function closeReasons(): void {
  reasons.forEach(closeToast);
  reasons.clear();
}
