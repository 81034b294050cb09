/*
 * Pins down when each snooze option ends, how that end is worded, and what the sheet opens on for
 * a stored snooze. The first table switches the time zone, since the ends follow the local clock;
 * the other tests build their dates from local parts and so do not depend on the machine's zone.
 */
import { afterEach, expect, test, vi } from "vitest";
import {
  currentChoice,
  endOfOption,
  getSnoozedTill,
  type SnoozeOption,
  snoozeFor,
} from "./snoozeTimes";

afterEach(() => {
  vi.unstubAllEnvs();
});

// The present time has no offset and is read in the row's zone, while the end is in UTC. "one"
// keeps the clock time: noon in New York on 7 March ends at noon on the 8th, 16:00Z, which is 23
// hours later, and over 31 October it is 25. Adding 24 hours would miss both. "tomorrow" is 09:00
// local on the next date, so 23:50 and 00:30 on the 4th both give the 5th.
test.each<[zone: string, now: string, option: SnoozeOption, snoozedTill: string]>([
  ["Asia/Kolkata", "2026-05-04T14:30:05.250", "one", "2026-05-05T09:00:05.250Z"],
  ["Asia/Kolkata", "2026-05-04T23:50", "tomorrow", "2026-05-05T03:30:00.000Z"],
  ["Asia/Kolkata", "2026-05-04T00:30", "tomorrow", "2026-05-05T03:30:00.000Z"],
  ["Asia/Kolkata", "2026-05-04T23:50", "one", "2026-05-05T18:20:00.000Z"],
  // The clocks go forward in the night to the 8th of March and back in that to the 1st of November.
  ["America/New_York", "2026-03-07T12:00", "one", "2026-03-08T16:00:00.000Z"],
  ["America/New_York", "2026-03-07T23:50", "tomorrow", "2026-03-08T13:00:00.000Z"],
  ["America/New_York", "2026-10-31T12:00", "one", "2026-11-01T17:00:00.000Z"],
  ["America/New_York", "2026-10-31T12:00", "two", "2026-11-02T17:00:00.000Z"],
  ["Europe/Berlin", "2026-12-31T23:50", "tomorrow", "2027-01-01T08:00:00.000Z"],
  ["Europe/Berlin", "2026-12-30T10:00", "two", "2027-01-01T09:00:00.000Z"],
  ["Europe/Berlin", "2026-12-31T23:50", "till_customer_replies", "0"],
])("in %s at %s, %s ends at %s", (zone, now, option, snoozedTill) => {
  // Has to come before the date is parsed, as that already uses the zone.
  vi.stubEnv("TZ", zone);
  expect(snoozeFor(option, new Date(now)).snoozedTill).toBe(snoozedTill);
});

test("a picked time counts in place of the present one", () => {
  // Months count from 0, so this is 8 July.
  const picked = new Date(2026, 6, 8, 17, 15);
  const { snoozedTill, told } = snoozeFor("custom", new Date(), picked);
  expect(snoozedTill).toBe(picked.toISOString());
  expect(told).toMatch(/^till .*2026.*:15/);
});

test("the rows that need no picking name their end", () => {
  const now = new Date(2026, 4, 1, 15, 42);
  const options: SnoozeOption[] = ["till_customer_replies", "tomorrow", "one", "two", "custom"];
  // "tomorrow" moves to nine o'clock, while "one" and "two" keep the 15:42 of the present time.
  expect(options.map((option) => endOfOption(option, now))).toEqual([
    undefined,
    "Saturday, May 2nd, 09:00 AM",
    "Saturday, May 2nd, 15:42 PM",
    "Sunday, May 3rd, 15:42 PM",
    undefined,
  ]);
});

const END = new Date(2026, 6, 8, 17, 15);
const NOW = new Date(2026, 6, 1);

// A snooze without a readable end opens on the custom option at the present time. A conversation
// that is not snoozed has no option chosen, and an end left over from before is not offered as the
// picked time, though its label can still be read.
test.each<[status: string, till: string | undefined, label: string, opensOn: object]>([
  ["SNOOZED", "0", "customer replies", { option: "till_customer_replies", picked: NOW }],
  ["SNOOZED", END.toISOString(), "Jul 08, 2026, 05:15\u00A0PM", { option: "custom", picked: END }],
  ["SNOOZED", undefined, "", { option: "custom", picked: NOW }],
  ["SNOOZED", "soon", "", { option: "custom", picked: NOW }],
  ["OPEN", END.toISOString(), "Jul 08, 2026, 05:15\u00A0PM", { picked: NOW }],
  ["OPEN", "", "", { picked: NOW }],
])("%s till %j reads %j", (status, snoozedTill, label, opensOn) => {
  expect(getSnoozedTill(snoozedTill)).toBe(label);
  const isSnoozed = status === "SNOOZED";
  expect(currentChoice({ status, snoozedTill }, NOW)).toEqual({ isSnoozed, ...opensOn });
});
