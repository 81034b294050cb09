import { STATUS_TYPE_SNOOZED_VALUE } from "@/foundation/constants";
import { formatTime, readTime } from "@/foundation/dates";
import type { ConversationRecord } from "@/foundation/records/conversation";

export type SnoozeOption = "till_customer_replies" | "tomorrow" | "one" | "two" | "custom";

interface SnoozeChoice {
  label: string;
  /** Ends the text that confirms the snooze. */
  told: string;
  end: (now: Date, picked: Date) => Date | undefined;
}

/** What the service takes for "till the customer replies". */
const TILL_CUSTOMER_REPLIES = "0";

/** By the calendar: the clock shows the same time although a day may have 23 or 25 hours. */
function daysLater(now: Date, days: number): Date {
  const day = new Date(now);
  day.setDate(day.getDate() + days);
  return day;
}

/** In the order in which they are offered. */
export const snoozeOptions: Record<SnoozeOption, SnoozeChoice> = {
  till_customer_replies: {
    label: "Till Customer Replies",
    told: "till customer replies",
    end: () => undefined,
  },
  tomorrow: {
    label: "Tomorrow",
    told: "till tomorrow",
    end: (now) => new Date(daysLater(now, 1).setHours(9, 0, 0, 0)),
  },
  one: { label: "One Day", told: "for a day", end: (now) => daysLater(now, 1) },
  two: { label: "Two Days", told: "for two days", end: (now) => daysLater(now, 2) },
  custom: { label: "Custom", told: "till", end: (_, picked) => picked },
};

const toTheMinute = {
  year: "numeric",
  month: "short",
  day: "numeric",
  hour: "numeric",
  minute: "2-digit",
} as const;

export interface Snooze {
  /** ISO 8601, or `TILL_CUSTOMER_REPLIES`. */
  snoozedTill: string;
  told: string;
}

/** What an option means when it is chosen at `now`, where the device is. */
export function snoozeFor(option: SnoozeOption, now: Date, picked = now): Snooze {
  const { told, end } = snoozeOptions[option];
  return {
    snoozedTill: end(now, picked)?.toISOString() ?? TILL_CUSTOMER_REPLIES,
    told: option === "custom" ? `${told} ${picked.toLocaleString(undefined, toTheMinute)}` : told,
  };
}

/** When an option that needs no picking would end. The hours count to 23 although "PM" follows. */
export function endOfOption(option: SnoozeOption, now: Date): string | undefined {
  const end = option !== "custom" && snoozeOptions[option].end(now, now);
  return end ? formatTime(end, "dddd, MMMM Do, HH:mm A") : undefined;
}

/** Follows "Snoozed till ". Empty for what names no end. A line does not break before "PM". */
export function getSnoozedTill(snoozedTill: string | undefined): string {
  if (snoozedTill === TILL_CUSTOMER_REPLIES) return "customer replies";
  return formatTime(snoozedTill, "MMM DD, YYYY, hh:mm\u00A0A", "");
}

export type SnoozeState = Pick<ConversationRecord, "status" | "snoozedTill">;

/** What the sheet opens on. A conversation that is open again may still carry its last end. */
export function currentChoice(
  { status, snoozedTill }: SnoozeState,
  now: Date,
): { isSnoozed: boolean; option?: SnoozeOption; picked: Date } {
  if (status !== STATUS_TYPE_SNOOZED_VALUE) return { isSnoozed: false, picked: now };
  const option = snoozedTill === TILL_CUSTOMER_REPLIES ? "till_customer_replies" : "custom";
  return { isSnoozed: true, option, picked: new Date(readTime(snoozedTill) || now) };
}
