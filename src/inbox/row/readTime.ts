import type { Time } from "@/foundation/records/conversation";

/** Milliseconds, however a service or event wrote the time: also as digits or in ISO 8601. */
export function readTime(time: Time | undefined): number {
  const milliseconds = Number(time);
  return Number.isNaN(milliseconds) ? Date.parse(String(time)) : milliseconds;
}
