/*
 * Feeds sample bot reports to the functions that word them and flag their outcome, then checks how
 * damaged input is handled. The table holds an action name, the expected label, the value text and
 * a look: "red" for a failure, "retry" for one that can be tried again, empty for neither.
 */
import { expect, test } from "vitest";
import {
  bcaActionName,
  bcaActionValue,
  isPerformingBCA,
  isThereAllowedError,
  isThereErrorInBCA,
} from "./botReport";
import { parseRecord } from "./recordFields";

/**
 * Repeated here because `botReport` does not export it; a new wording has to be made in both
 * places.
 */
const NO_PAYMENT = "No payment captured for this order.";

// The row "constructor" shows that a name which every plain object inherits is still treated as an
// unknown action.
test.each([
  ["TAG_ADD_TO_COVERSATION", "Add Tag", "7", ""],
  ["CONVERSATION_ASSIGNED_TO_ASSIGNEE", "Assigned to", "7", ""],
  ["HTTP_TARGET_TRIGGERED_TO_COVERSATION", "", "Http targets triggered: 7", ""],
  ["CONVERSATION_CLOSED", "Conversation Status", "Closed", ""],
  ["CONVERSATION_PRIORITY_CHANGED", "Priority", "7", ""],
  ["CONVERSATION_PRIORITY_ALREADY_SAME", "Priority", "7", ""],
  ["CONVERSATION_PRIORITY_ERROR", "Priority", "7", "red"],
  ["ORDER_CANCEL", "Order #7", ": Cancel", ""],
  ["ORDER_SHIPPING_REFUND", "Order #7", ": Refund shipping", ""],
  ["ORDER_REFUND", "Order #7", ": Full amount refund", ""],
  ["UNABLE_TO_ORDER_CANCEL", "Order #7", ": Cancel", "retry"],
  ["UNABLE_TO_ORDER_SHIPPING_REFUND", "Order #7", ": Refund shipping", "retry"],
  ["UNABLE_TO_ORDER_REFUND", "Order #7", "Full amount refund (#7)", "retry"],
  [
    "ORDER_REFUND_WITH_NO_AMOUNT",
    "Order #7",
    `Full amount refund (#7). \n Can’t refund order. ${NO_PAYMENT}`,
    "red",
  ],
  [
    "ORDER_SHIPPING_REFUND_WITH_NO_AMOUNT",
    "Order #7",
    `Refund shipping (#7). \n Can’t refund shipping amount. ${NO_PAYMENT}`,
    "red",
  ],
  ["constructor", "", "", ""],
])("%s", (actionName, label, valueText, look) => {
  // A number on purpose: `asText` has to turn 7 into "7" before it reaches the words.
  const report = { actionName, value: 7 };
  expect([bcaActionName(report), bcaActionValue(report)]).toEqual([label, valueText]);
  expect(isThereAllowedError(report)).toBe(look === "red");
  expect(isThereErrorInBCA(report)).toBe(look === "retry");
  // An `apiError` alone marks any report as failed, even one whose action is unknown.
  expect(isThereAllowedError({ ...report, apiError: { status: 422 } })).toBe(true);
});

test("what a report lacks, or holds in another shape, is left out", () => {
  // None of these is a text or a number, so `asText` gives an empty string and only "Order #" is
  // left.
  for (const value of [undefined, null, { number: 7 }]) {
    expect(bcaActionName({ actionName: "ORDER_CANCEL", value })).toBe("Order #");
  }
  const flags = [undefined, null, {}, { performingAction: true }];
  expect(flags.map((extraProps) => isPerformingBCA({ extraProps }))).toEqual([
    false,
    false,
    false,
    true,
  ]);
});

// "null", "5" and "[]" are valid JSON, but `isRecord` turns them down.
test.each([undefined, "Tag added", '{"actionName":', "null", "5", "[]"])(
  "%j is no record",
  (text) => {
    expect(parseRecord(text)).toBeUndefined();
  },
);
