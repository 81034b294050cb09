/*
 * Checks in which places `notifiedConversation` finds the ids, and which data it turns down.
 */
import { expect, test } from "vitest";
import { notifiedConversation } from "./notifiedConversation";

const ids = { id: "c1", tenantId: "t1" };
/**
 * The extra field shows that the record is not passed on whole: `toEqual` would fail on it.
 */
const conversationData = JSON.stringify({ ...ids, email: "eve@evil.test" });

test.each([
  { conversationData },
  { aps: { alert: "Hello" }, options: { data: { conversationData } } },
  { "gcm.message_id": "1", options: JSON.stringify({ data: { conversationData } }) },
])("the conversation's ids, and nothing else, are found in %j", (data) => {
  expect(notifiedConversation(data)).toEqual(ids);
});

// Unreadable JSON, JSON without a record and a record without an id all end in undefined, not in
// an exception.
test.each([
  undefined,
  {},
  { conversationData: "{broken" },
  { conversationData: "null" },
  { conversationData: '"text"' },
  { conversationData: '{"tenantId":"t1"}' },
  { options: null },
])("%j names none", (data) => {
  expect(notifiedConversation(data)).toBeUndefined();
});
