/*
 * Checks the two judgements behind a live list: whether a record rules itself out against filter
 * conditions, and whether it has a place in a list. Both tables start from one sample email
 * conversation and spread each row's changes over it, so a row names only what differs. The
 * conditions come from two small builders or from the built-in views.
 */
import { expect, test } from "vitest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { FilterCondition } from "@/foundation/records/view";
import { AWAITING_REPLY_VIEW, TRASH_VIEW, UNASSIGNED_VIEW } from "@/store/views/builtInViews";
import { contradicts, placeIn } from "./listMembership";

const DAY = 86_400_000;
/**
 * Its age of three days matters to the range rows: "today" reaches back two days and rules it out,
 * "last-7-days" reaches back eight and keeps it.
 */
const mail: ConversationRecord = {
  ...{ id: "c", type: "email", status: "OPEN", assignee: "ben", priority: "LOW", tags: ["vip"] },
  ...{ appClientId: "shop", email: "hello@shop.test", creator: { type: "lead" } },
  ...{ lastMessageSenderType: "operator", lastMessageSenderId: "ben" },
  createdAt: String(Date.now() - 3 * DAY),
};
/**
 * Several values are alternatives: one match is enough, unless the operator is "not_equal".
 */
const is = (property: string, ...values: unknown[]): FilterCondition => ({ property, values });
/**
 * The range travels as the first value, an object with its own operator, and is read that way only
 * when valueType is "range".
 */
const span = (operator: string, ...values: number[]): FilterCondition => ({
  ...is("createdAt", { operator, values }),
  valueType: "range",
});

// True means ruled out. An undefined in the changes still overwrites the sample's field: unknown
// tags count as met, while an empty list fails.
test.each<[string, boolean, FilterCondition[], Partial<ConversationRecord>?]>([
  ["every condition is met", false, [is("type", "sms", "email"), is("tags", "new", "vip")]],
  ["another channel", true, [is("type", "email"), is("type", "messenger")]],
  ["an excluded tag", true, [{ ...is("tags", "vip"), operator: "not_equal" }]],
  ["no tag", true, [is("tags", "vip")], { tags: [] }],
  ["a record without its tags", false, [is("tags", "vip")], { tags: undefined }],
  ["a property that nobody knows", false, [is("new", "x")]],
  ["nobody's draft", true, [is("draftSenderIds.keyword", "ann")]],
  ["somebody else's", true, UNASSIGNED_VIEW.filters],
  ["nobody's", false, UNASSIGNED_VIEW.filters, { assignee: undefined }],
  ["everybody's", false, [is("assignee", "all")]],
  ["a customer", true, [is("creatorInfo.userType", "customer")]],
  ["a brand by its address", false, [is("appClientId", "x"), is("email", "hello@shop.test")]],
  ["neither store nor address", true, [is("appClientId", "x"), is("email", "y")]],
  ["a chat of another store", true, [is("appClientId", "x"), is("email", "y")], { email: "" }],
  ["answered", true, AWAITING_REPLY_VIEW.filters],
  ["waiting", false, AWAITING_REPLY_VIEW.filters, { lastMessageSenderType: "customer" }],
  ["not in the trash", true, TRASH_VIEW.filters],
  ["too old", true, [span("today")]],
  ["within a week", false, [span("last-7-days")]],
  ["before a time", false, [span("before", Date.now())]],
  ["after a time", true, [span("after", Date.now())]],
  ["between two times", false, [span("between", 0, Date.now())]],
])("ruled out: %s", (_, isRuledOut, conditions, changes) => {
  expect(contradicts({ ...mail, ...changes }, conditions)).toBe(isRuledOut);
});

// Rows without filters get an empty list, so status and archiving decide.
test.each<[string, boolean, Partial<ConversationRecord>, FilterCondition[]?]>([
  ["as the view wants it", true, {}],
  ["closed", false, { status: "CLOSED" }],
  ["archived", false, { isArchived: true }],
  ["archived, in the trash", true, { isArchived: true }, TRASH_VIEW.filters],
  ["not archived, in the trash", false, {}, TRASH_VIEW.filters],
  ["answered while it waited", false, {}, AWAITING_REPLY_VIEW.filters],
])("a place in the list: %s", (_, hasPlace, changes, filters = []) => {
  expect(placeIn({ status: "OPEN", tab: "all", filters })({ ...mail, ...changes })).toBe(hasPlace);
});
