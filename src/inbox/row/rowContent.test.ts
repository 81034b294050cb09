/*
 * Pins down what a conversation row shows, by calling `rowContent` on small records and comparing
 * the fields under test. The agents and the team are loaded into the shared `Assignees` store
 * before the first test, since the names in the rows come from there and not from an argument. The
 * later tests turn to what is remembered between calls: the texts depend on the record alone,
 * while the names may change once agents arrive.
 */
import { beforeAll, expect, test } from "vitest";
import { Assignees } from "@/foundation/assignees";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { WorkspaceConfig } from "@/foundation/records/workspace";
import { rowContent } from "./rowContent";

/**
 * Only messenger counts as a live channel here, so the same record is live as `messenger` and not
 * as `email`.
 */
const config: WorkspaceConfig = {
  "get/brand/single": {
    brandId: "own",
    brandName: "Harbour",
    brandColor: "240,144,109",
    liveChannelsList: ["messenger"],
  },
};

beforeAll(() => {
  // `operatorId` is what turns "Bo" into "You" in the rows: messages sent by `me` are expected to
  // begin with "You: ", those of the other user with her first name.
  Assignees.load({
    operatorId: "me",
    users: {
      me: { id: "me", firstName: "Bo", lastName: "Day" },
      anna: { id: "anna", firstName: "Anna", lastName: "Berg", imageURL: "anna.png" },
    },
    teams: [{ teamId: "returns", name: "Returns and repairs" }],
  });
});

/**
 * Exactly as long as a preview may be, so it is shown whole, and one more character brings the
 * dots.
 */
const FORTY = "1234567890".repeat(4);
/**
 * Months count from zero, so 2 is March. The ISO string in the table names the same moment.
 */
const FIFTH_OF_MARCH = Date.UTC(2023, 2, 5, 15, 7);

// The emoji case joins 39 digits and a character of two UTF-16 units, which makes 41. The cut at
// 40 would fall inside the emoji, and the expected text shows that it is then dropped whole
// instead of leaving half a character.
test.each<[Partial<ConversationRecord>, Partial<ReturnType<typeof rowContent>>]>([
  [{ creator: { type: "user", email: "a@b.test" } }, { customerName: "a@b.test" }],
  [{ creator: { type: "user" } }, { customerName: "Visitor", userType: "CUSTOMER" }],
  [{ creator: { type: "lead" } }, { userType: "VISITOR" }],
  [{ creator: undefined }, { customerName: "Visitor", userType: "VISITOR" }],

  [{ subject: FORTY }, { subject: FORTY }],
  [{ subject: `<b>${FORTY}</b>1` }, { subject: `${FORTY}...` }],
  [{ subject: `${FORTY.slice(1)}😍` }, { subject: `${FORTY.slice(1)}...` }],
  [{ subject: undefined }, { subject: "" }],

  [{ lastMessageText: "   Hello" }, { lastMessagesText: "Hello" }],
  [{ lastMessageText: "Hi,<br>\nthanks &amp; bye" }, { lastMessagesText: "Hi, thanks & bye" }],
  [{ lastMessageText: `  ${FORTY}56789` }, { lastMessagesText: `${FORTY}...` }],

  [
    { lastMessageSenderType: "operator", lastMessageSenderId: "me" },
    { lastMessageSenderName: "You: ", awaitingReply: false },
  ],
  [
    { lastMessageSenderType: "operator", lastMessageSenderId: "anna" },
    { lastMessageSenderName: "Anna: " },
  ],
  [
    { lastMessageSenderType: "customer", lastMessageSenderId: "someone", type: "messenger" },
    { lastMessageSenderName: "", awaitingReply: true, isLiveChannel: true },
  ],
  [{ type: "email" }, { isLiveChannel: false, brandName: "Harbour" }],

  [{ lastMessageTime: FIFTH_OF_MARCH }, { time: FIFTH_OF_MARCH }],
  [{ lastMessageTime: String(FIFTH_OF_MARCH) }, { time: FIFTH_OF_MARCH }],
  [{ lastMessageTime: "2023-03-05T15:07:00.000Z" }, { time: FIFTH_OF_MARCH }],
  [{ lastMessageTime: undefined }, { time: Number.NaN }],

  [
    { agentUnReadMessagesCount: 0, draftSenderIds: [] },
    { hasUnreadMessages: false, hasDraft: false },
  ],
  [
    { agentUnReadMessagesCount: 3, draftSenderIds: ["me"], priority: "HIGH" },
    { hasUnreadMessages: true, hasDraft: true, isHighPriority: true },
  ],

  [{ assignee: "" }, { assigneeName: "Unassigned", assigneeImage: "" }],
  [{ assignee: "anna" }, { assigneeName: "Anna", assigneeImage: "anna.png" }],
  [{ assignee: "returns" }, { assigneeName: "Returns and repairs" }],
  [{ assignee: "somebody who has left" }, { assigneeName: "Agent" }],
])("%o shows %o", (conversation, shown) => {
  // The case is spread over a bare record, and `toMatchObject` looks only at the fields that the
  // case names, so a new field in the row breaks none of them.
  expect(rowContent({ id: "1", ...conversation }, config, undefined)).toMatchObject(shown);
});

test("a workspace whose configuration is missing still has rows", () => {
  // Without a configuration the list of live channels is empty, so even messenger is not live. The
  // colour is a fallback that happens to equal the brand colour above.
  expect(rowContent({ id: "1", type: "messenger" }, undefined, undefined)).toMatchObject({
    isLiveChannel: false,
    brandName: "",
    brandColor: "rgba(240,144,109,0.7)",
  });
});

// Stored actions become readable lines, even when the JSON breaks off in the middle. The last case
// is the counterpart: a customer who types the same JSON gets it shown as plain text.
test.each([
  ['{"actionName":"TAG_ADD_TO_COVERSATION","value":"Damaged"}', "operator", "Add Tag Damaged"],
  ['{"value":7,"actionName":"UNABLE_TO_ORDER_CANCEL"}', "bot", "Failed: Order #7: Cancel"],
  ['{"actionName":"SOMETHING_NEW","apiError":true}', "bot", "Failed: Bot action"],
  ['{"actionName":"TAG_ADD_TO_COVE', "operator", "Bot action"],
  ['{"orderLabel":"Order","orderId":42}', "customer", "Shared order #42"],
  ['{"actionName":"ORDER_REFUND"}', "customer", '{"actionName":"ORDER_REFUND"}'],
])("%s from %s reads %s", (lastMessageText, lastMessageSenderType, line) => {
  const record = { id: "c", lastMessageText, lastMessageSenderType };
  expect(rowContent(record, config, {}).lastMessagesText).toBe(line);
});

// The getter counts each access to the text, which shows whether a preview was worked out anew or
// remembered.
test("long texts are read once for each record, whatever else its row hangs on", () => {
  let reads = 0;
  const conversation: ConversationRecord = {
    id: "c1",
    get lastMessageText() {
      reads++;
      return "<p>Hello</p>";
    },
  };
  rowContent(conversation, undefined, undefined);
  // The first drawing may read the property more than once, so the test takes its count as the
  // measure instead of expecting 1.
  const once = reads;
  // Each `{}` is another object and so another key for `rowContent`, which runs again all three
  // times. The texts still come from their own memory, keyed by the record.
  for (const channels of [{}, {}, {}]) {
    expect(rowContent(conversation, config, channels).lastMessagesText).toBe("Hello");
  }
  expect(reads).toBe(once);
});

test("a row that was drawn before the agents came names them afterwards", () => {
  const conversation = { id: "late", assignee: "late" };
  expect(rowContent(conversation, config, {}, []).assigneeName).toBe("Agent");
  // `load` hands back the list of agents, which goes in as the fourth argument so that the row is
  // not answered from memory.
  const agents = Assignees.load({ users: { late: { id: "late", firstName: "Lea" } } });
  expect(rowContent(conversation, config, {}, agents).assigneeName).toBe("Lea");
});
