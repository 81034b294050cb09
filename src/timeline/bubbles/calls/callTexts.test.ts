/*
 * Pins down the wording of call titles and the clock format of call lengths.
 */
import { expect, test } from "vitest";
import type { CallInfo } from "@/foundation/records/message";
import { callLength, callTitle } from "./callTexts";

test.each<[CallInfo, string]>([
  [{ direction: "inbound", rawDigits: "+1 555" }, "Incoming call  +1 555"],
  [{ direction: "inbound", rawDigits: "+1 555", missedCallReason: "busy" }, "Missed call  +1 555"],
  [{ direction: "outbound", rawDigits: "7", missedCallReason: "busy" }, "Outgoing call  7"],
  [{}, "Outgoing call  "],
])("the title of %j", (call, title) => {
  expect(callTitle(call)).toBe(title);
});

// Lengths wrap after a day: 86,401 % 86,400 leaves 1 second. Negative numbers and NaN fail the
// test for more than 0 and read as zero.
test.each([
  [75.9, "00:01:15"],
  [3725, "01:02:05"],
  [86_401, "00:00:01"],
  [-1, "00:00:00"],
  [Number.NaN, "00:00:00"],
])("%d seconds read %s", (seconds, length) => {
  expect(callLength(seconds)).toBe(length);
});
