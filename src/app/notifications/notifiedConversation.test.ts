import { expect, test } from "vitest";
import { notifiedConversation } from "./notifiedConversation";

const record = { id: "c1", tenantId: "t1" };
const conversationData = JSON.stringify(record);

test.each([
  { conversationData },
  { aps: { alert: "Hello" }, options: { data: { conversationData } } },
  { "gcm.message_id": "1", options: JSON.stringify({ data: { conversationData } }) },
])("the conversation is found in %j", (data) => {
  expect(notifiedConversation(data)).toEqual(record);
});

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
