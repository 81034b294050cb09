/*
 * Checks how a message becomes a timeline item and how an activity becomes a sentence. A signed-in
 * demo session and a started store come first, because the sentences take the names of agents from
 * there. `format` fills in the fields that a case leaves out and passes the message on; given a
 * page, it also lets activities fold into that page.
 */
import { describe, expect, test, vi } from "vitest";
import type { ChatItem, TimelineMessage } from "@/foundation/records/message";
import { signInToDemo } from "@/testing/demoSession";

const { store } = await signInToDemo();
const { init } = await import("@/store/startup/startup");
const { getActivityMessageSummary } = await import("./activitySummary");
const { messageFormatter } = await import("./messageFormatter");
await store.dispatch(init());

const conversationDetails = { id: "conversation" };
const message = (fields: Partial<TimelineMessage>): TimelineMessage => ({
  id: "message",
  conversationId: "conversation",
  type: "text",
  ...fields,
});
const format = (fields: Partial<TimelineMessage>, existingList?: ChatItem[]) =>
  messageFormatter(message(fields), {
    existingList,
    conversationDetails,
    // Puts both arguments into the name, so a case shows which kind of sender and which id the
    // formatter has chosen.
    getSenderName: (senderType, senderId) => `${senderType} ${senderId}`,
  });

describe("the item of a message", () => {
  // Each candidate has a value of its own: "sender" or "author" tells where the name came from,
  // "value" or "text" where the body did.
  const fromCustomer = {
    senderType: "customer",
    senderId: "sender",
    operatorId: "author",
    mediaValue: "value",
    text: "text",
    attachments: ["a.png"],
  };
  // In alphabetical order, as the cases list them too. `status` also speaks for `isPending`, which
  // is set along with it.
  const all = "attachments conversationDetails status";

  // The columns are the message's type and media type, then the item's media type, side, sender
  // name, text and optional fields.
  test.each([
    ["text", "text", "text", 2, "customer sender", "value", all],
    ["text", "campaign", "campaign", 2, "customer sender", "value", all],
    ["logACall", "text", "text", 1, "operator sender", "value", all],
    ["forward_conversation", "file", "text", 1, "operator sender", "value", all],
    ["text", "form", "form", 2, "customer sender", "value", ""],
    ["bca", "text", "text", 1, "customer sender", "value", "status"],
    ["text", "yotpo-agent-reply", "yotpo-agent-reply", 2, "customer sender", "value", "status"],
    ["text", "yotpo-question", "yotpo-question", 2, "customer sender", "value", ""],
    ["text", "yotpo-answer", "yotpo-answer", 2, "customer sender", "value", ""],
    ["text", "yotpo-review", "yotpo-review", 2, "customer sender", "value", ""],
    ["text", "rating", "rating", 1, "customer sender", "value", ""],
    ["text", "file", "file", 2, "customer sender", "value", ""],
    ["text", "order", "order", 2, "customer sender", "value", "conversationDetails"],
    ["text", "scenario", "scenario", 2, "customer sender", "value", ""],
    ["text", "fb_comment", "fb_comment", 2, "customer sender", "value", all],
    ["note", "text", undefined, 1, "operator author", "text", all],
    ["call", "text", undefined, 2, "customer author", "value", ""],
    ["draft", undefined, "text", 1, "operator author", "text", all],
  ])("%s of %s", (type, mediaType, itemMedia, side, name, text, further) => {
    // A rule that lists no media takes any and sets the item's media type itself: a forwarded
    // "file" becomes "text", and a note gets undefined. The "bca" case stands on side 1 yet keeps
    // the customer's name, since its rule fixes the side but does not claim an agent wrote it.
    const item = format({ ...fromCustomer, type, mediaType });
    expect(item).toMatchObject({ type, mediaType: itemMedia, text, user: { _id: side, name } });
    // Looks for the key, not for a value, so a field that is present but undefined would count.
    expect(
      all
        .split(" ")
        .filter((field) => item && field in item)
        .join(" "),
    ).toBe(further);
  });

  test("stands on the side of an agent who has sent it, unless it is a form", () => {
    // Without a side in the rule the sender type decides, and "operator" gives 1. The rule for
    // forms fixes side 2, which goes before the sender.
    const sideOf = (mediaType: string) => format({ senderType: "operator", mediaType })?.user._id;
    expect(["text", "file", "fb_comment", "form"].map(sideOf)).toEqual([1, 1, 1, 2]);
  });

  // A missing media type is read as an empty string, which no rule for texts lists.
  test.each(["gif", "sticker", "rating_form", "instagram_comment", undefined])(
    "is none for a text of %s",
    (mediaType) => expect(format({ mediaType })).toBeUndefined(),
  );

  test("counts as sent unless the message says otherwise", () => {
    expect(format({ mediaType: "text" })).toMatchObject({ isPending: false, status: "success" });
    const pending = { isPending: true, status: "pending" };
    expect(format({ mediaType: "text", ...pending })).toMatchObject(pending);
  });

  // A number, the same number as digits and an ISO string give one instant. A time that cannot be
  // read leaves the item without a date but does not drop it.
  test.each([
    [1_700_000_000_000, new Date(1_700_000_000_000)],
    ["1700000000000", new Date(1_700_000_000_000)],
    ["2023-11-14T22:13:20Z", new Date(1_700_000_000_000)],
    ["yesterday", undefined],
    [undefined, undefined],
  ])("reads the time %s", (createdAt, date) => {
    expect(format({ mediaType: "text", createdAt })?.createdAt).toEqual(date);
  });
});

// The page runs from the newest to the oldest. A3 follows the text T and is pushed. A2 then
// replaces it in the page and takes it as a child, and A1 replaces A2, with A3 and A2 as children.
// A4 stays alone because T stands between.
test("activities that follow each other in a page are folded under the oldest", () => {
  const page: ChatItem[] = [];
  for (const id of ["A4", "T", "A3", "A2", "A1"]) {
    // Folding changes `page` itself and returns nothing, so there is nothing to push for A2 and
    // A1.
    const item = format({ id, type: id === "T" ? "text" : "activity", mediaType: "text" }, page);
    if (item) page.push(item);
  }
  const shape = ({ _id, children = [] }: ChatItem): unknown[] => [_id, ...children.map(shape)];
  expect(page.map(shape)).toEqual([["A4"], ["T"], ["A1", ["A3"], ["A2"]]]);
});

describe("the sentence of an activity", () => {
  const [ann, ben] = ["agent-ann", "agent-ben"];

  // The agent signed in is Ann, so her id reads "You". Ids that the directory does not know still
  // give a sentence: "gone" as actor becomes "User", "left" as assignee "a former teammate".
  test.each([
    [ben, "status", "OPEN", "Ben Okafor opened this conversation"],
    ["customer", "status", "SNOOZED", "Customer closed this conversation"],
    [ben, "assignment", ann, "Ben Okafor assigned this conversation to you"],
    [ann, "assignment", ann, "You assigned this conversation to yourself"],
    [ben, "assignment", ben, "Ben Okafor assigned this conversation to themselves"],
    [ann, "assignment", ben, "You assigned this conversation to Ben Okafor"],
    [ann, "assignment", "unassigned", "You assigned this conversation to Unassigned"],
    ["gone", "assignment", "left", "User assigned this conversation to a former teammate"],
    ["operator", "priority", "HIGH", "Task Bot raised the priority"],
    [ann, "priority", "LOW", "You lowered the priority"],
    [ann, "archive", "archive", "You archived the conversation"],
    [ann, "archive", "unarchive", "You unarchived the conversation"],
    [ann, "general-log", "ran <b>Refunds</b>", "You ran <b>Refunds</b>"],
  ])("%s, %s, %s", (actor, activityType, activityValue, sentence) => {
    expect(getActivityMessageSummary(message({ actor, activityType, activityValue }))).toBe(
      sentence,
    );
  });

  test("names the brand's bot and the feature, as text", () => {
    const log = message({ actor: "operator", actingFeature: "<Rules>", activityValue: "ran" });
    // The name and the feature are escaped, while the markup of an activity value stays, as in the
    // "Refunds" case above.
    expect(getActivityMessageSummary(log, "Wick & Co")).toBe("Wick &amp; Co (&lt;Rules&gt;) ran");
  });

  test("gives the year only if it is another", () => {
    // Fixes today to June 2024, so that 2024 is the current year whenever the test runs. Only
    // `Date` is replaced.
    vi.useFakeTimers({ now: new Date(2024, 5, 1), toFake: ["Date"] });
    const inYear = (year: number) => {
      // Month 2 is March, and the parts are read in local time, so the expected hour holds in any
      // time zone.
      const createdAt = new Date(year, 2, 5, 16, 7).getTime();
      return getActivityMessageSummary(message({ actor: ann, activityValue: "ran", createdAt }));
    };
    expect([2023, 2024].map(inYear)).toEqual([
      "You ran on Mar 05, 2023, 04:07 PM",
      "You ran on Mar 05, 04:07 PM",
    ]);
    vi.useRealTimers();
  });
});
