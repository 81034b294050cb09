import dayjs from "dayjs";
import advancedFormat from "dayjs/plugin/advancedFormat";
import relativeTime from "dayjs/plugin/relativeTime";
import type { Time } from "./records/conversation";

dayjs.extend(relativeTime);
dayjs.extend(advancedFormat);

/** Milliseconds, however a service or event wrote the time: also as digits or in ISO 8601. */
export function readTime(time: Date | Time | null | undefined): number {
  const milliseconds = Number(time);
  return Number.isNaN(milliseconds) ? Date.parse(String(time)) : milliseconds;
}

/** The time by a pattern such as "Do MMM, YY", which gives "5th Mar, 24"; `missing` for what is no time. */
export function formatTime(
  time: Date | Time | null | undefined,
  pattern: string,
  missing = "--",
): string {
  // A day without an hour is that day wherever the device is, not the midnight of London.
  const isDay = typeof time === "string" && /^\d{4}-\d\d-\d\d$/.test(time);
  const date = dayjs(isDay ? time : readTime(time) || Number.NaN);
  return date.isValid() ? date.format(pattern) : missing;
}

const NOON = 12 * 60 * 60 * 1000;

/** What is stored for a day that somebody has picked: its noon in UTC, which is that day nearly everywhere. */
export const storedDay = (picked: Date): number =>
  Date.UTC(picked.getFullYear(), picked.getMonth(), picked.getDate()) + NOON;

/** A stored day as that day here, also where the clocks are half a day ahead. Any other time stays. */
export function readDay(stored: number): Date {
  const date = new Date(stored);
  if (Math.abs(stored % (2 * NOON)) !== NOON) return date;
  return new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate(), 12);
}

/**
 * "2 hours ago", or the span alone. Empty for what is no time. A time of a service whose clock is
 * ahead of the device's is now, not "in a few seconds".
 */
export function timeAgo(time: Time | undefined, withoutSuffix = false): string {
  const date = dayjs(Math.min(readTime(time) || Number.NaN, Date.now()));
  return date.isValid() ? date.fromNow(withoutSuffix) : "";
}

/** The last midnight where the device is. */
export const startOfToday = (): number => new Date().setHours(0, 0, 0, 0);

/** The time label of a list row: the hour today, the day this year, the full date before. */
export function parseDateTime(
  time: Date | number | null | undefined,
  today = startOfToday(),
): string {
  const date = dayjs(time || Number.NaN);
  if (!date.isValid()) return "";
  if (date.isAfter(today)) return date.format("hh:mm A");
  if (date.isAfter(dayjs(today).startOf("year"))) return date.format("MMM DD");
  return date.format("DD-MMM-YYYY");
}

/** The date as the device's locale writes it, with the month as a short word. */
export function getLocaleDateStringDateMed(milliseconds: number | null | undefined): string {
  if (!milliseconds) return "";
  try {
    return new Intl.DateTimeFormat(undefined, {
      year: "numeric",
      month: "short",
      day: "numeric",
    }).format(milliseconds);
  } catch (error) {
    console.error(error);
    return "";
  }
}

export function getLocaleDateString(milliseconds: number): string {
  return dayjs(milliseconds).format("YYYY-MM-DD");
}

/** UTC midnight of the calendar day that the value falls on where the device is. */
export function getUTCDate(value: Date | number | string | null | undefined): number | undefined {
  if (!value) return undefined;
  const date = dayjs(value);
  return Date.UTC(date.year(), date.month(), date.date());
}
