/*
 * Checks the date helpers against a frozen clock and under several time zones. Each test starts at
 * the same local moment, and afterwards real timers and the environment return, so a stubbed zone
 * cannot leak into the next test. The zone cases lie on both sides of UTC, because an error in the
 * calendar day often shows on one side alone.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import {
  formatTime,
  getLocaleDateString,
  getLocaleDateStringDateMed,
  getUTCDate,
  parseDateTime,
  readDay,
  storedDay,
} from "./dates";

beforeEach(() => {
  vi.useFakeTimers();
  // Months count from 0, so this is 12 June 2024, 15:30 local time.
  vi.setSystemTime(new Date(2024, 5, 12, 15, 30));
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

// The limits are exclusive: midnight today is not after the start of today, so it reads "Jun 12",
// and the year's first moment gets the full date.
test.each([
  ["half past midnight today", new Date(2024, 5, 12, 0, 30), "12:30 AM"],
  ["noon today", new Date(2024, 5, 12, 12), "12:00 PM"],
  ["a later year", new Date(2025, 0, 1, 21, 5), "09:05 PM"],
  ["this day's first moment", new Date(2024, 5, 12), "Jun 12"],
  ["earlier this year", new Date(2024, 2, 3, 21, 5).getTime(), "Mar 03"],
  ["this year's first moment", new Date(2024, 0, 1), "01-Jan-2024"],
  ["years ago", new Date(2022, 2, 3), "03-Mar-2022"],
  ["0", 0, ""],
  ["nothing", undefined, ""],
  ["no valid date", new Date("never"), ""],
])("labels %s", (_, time, label) => {
  expect(parseDateTime(time)).toBe(label);
});

const noon = new Date(2024, 2, 5, 12);
test.each([
  ["a day", noon.getTime(), "5th Mar, 24"],
  ["digits", String(noon.getTime()), "5th Mar, 24"],
  ["ISO 8601", noon.toISOString(), "5th Mar, 24"],
  ["nothing", undefined, "--"],
  ["null", null, "--"],
  ["0", 0, "--"],
  ["the empty text", "", "--"],
  ["a word", "soon", "--"],
])("writes %s by a pattern", (_, time, text) => {
  expect(formatTime(time, "Do MMM, YY")).toBe(text);
});

test("writes a medium date, or nothing where there is none", () => {
  // The month's short word comes from the same locale as the result, so the test doesn't expect
  // English.
  const month = new Intl.DateTimeFormat(undefined, { month: "short" }).format(
    new Date(2023, 10, 4),
  );
  const date = getLocaleDateStringDateMed(new Date(2023, 10, 4, 23, 30).getTime());
  expect(date).toContain(month);
  expect(date).toMatch(/\b4\b.*2023/);
  expect([0, Number.NaN, undefined].map(getLocaleDateStringDateMed)).toEqual(["", "", ""]);

  // 1e17 exceeds the largest time a Date can hold, 8.64e15, so formatting throws; the helper logs
  // that once and returns the empty text.
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  expect(getLocaleDateStringDateMed(1e17)).toBe("");
  expect(log).toHaveBeenCalledOnce();
});

describe.each(["Pacific/Auckland", "America/Los_Angeles"])("in %s", (zone) => {
  test("the local calendar day counts", () => {
    vi.stubEnv("TZ", zone);
    // Proves that the stubbed zone took effect; under UTC the checks below would pass without
    // testing anything.
    expect(new Date().getTimezoneOffset()).not.toBe(0);
    // In Los Angeles this is already 07:30 on 6 March in UTC, so reading UTC fields would give the
    // wrong day.
    const lateEvening = new Date(2024, 2, 5, 23, 30).getTime();
    expect(getLocaleDateString(lateEvening)).toBe("2024-03-05");
    expect(getUTCDate(lateEvening)).toBe(Date.UTC(2024, 2, 5));
    expect(formatTime("2024-03-05", "MMM D, YYYY")).toBe("Mar 5, 2024");
    expect(getUTCDate("2024-03-05")).toBe(Date.UTC(2024, 2, 5));
  });
});

test("gives no UTC date for nothing and not-a-number for nonsense", () => {
  expect(getUTCDate(undefined)).toBeUndefined();
  expect(getUTCDate("never")).toBeNaN();
});

test.each([
  ["Pacific/Auckland", "America/St_Johns"],
  ["America/St_Johns", "Pacific/Kiritimati"],
])("a day picked in %s is that day there and in %s", (there, elsewhere) => {
  vi.stubEnv("TZ", there);
  // The day in 1962 lies before 1970, so its stored number is negative and its remainder is minus
  // half a day; `readDay` must accept that sign too.
  const stored = [storedDay(new Date(1962, 2, 9, 0, 30)), storedDay(new Date(2024, 0, 1, 23, 59))];
  for (const zone of [there, elsewhere]) {
    vi.stubEnv("TZ", zone);
    const days = stored.map((day) => getLocaleDateString(readDay(day).getTime()));
    expect(days).toEqual(["1962-03-09", "2024-01-01"]);
  }
  // One second past noon in UTC is no stored day, so it must come back unchanged.
  const now = Date.UTC(2024, 0, 1, 12, 0, 1);
  expect(readDay(now).getTime()).toBe(now);
});
