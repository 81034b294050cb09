/*
 * Checks the labelled fields made from the key and value entries of reviews and of the replies to
 * them. The item helper builds a chat item from such entries, and read flattens the resulting
 * fields into "label: value" texts, so that one comparison covers labels, values and order.
 */
import { expect, test } from "vitest";
import type { ChatItem } from "@/foundation/records/message";
import { type Field, replyFieldsOf, reviewOf } from "./reviewFields";

/**
 * Entries come as pairs and not as an object, so that a test can give one key twice.
 */
function item(kind: string, ...entries: [keyName: string, value: string][]): ChatItem {
  const props = entries.map(([keyName, value]) => ({ keyName, value }));
  const yotpoData = { type: `yotpo-${kind}`, props };
  const otherDetails = { id: "m", conversationId: "c", type: "text", yotpoData };
  return { _id: "m", type: "text", user: { _id: 2 }, otherDetails };
}
/**
 * A missing value reads as an empty text, so a field without a value still shows up as "Review
 * Title: ". A missing list stays undefined.
 */
const read = (fields?: Field[]) => fields?.map(({ label, value = "" }) => `${label}: ${value}`);

const WRITTEN = { reviewTitle: "Good", reviewBody: "Very", orderId: "7" };

// The score is text, so "0" is truthy and keeps the rating and the body. An empty score drops the
// rating, the body and the related order, even though WRITTEN supplies the last two.
test.each([
  [
    "review",
    { ...WRITTEN, reviewScore: "5", customerName: "Ada", customerEmail: "a@b.test" },
    "Customer: Ada (a@b.test)|Rating: 5 star|Review Title: Good|Review Body: Very|Related Order: #7",
  ],
  ["review", { reviewScore: "0" }, "Rating: 0 star|Review Title: |Review Body: "],
  ["review", { ...WRITTEN, reviewScore: "" }, "Review Title: Good"],
  ["question", { reviewTitle: "Why?", customerName: "Ada" }, "Customer: Ada|Question: Why?"],
  ["answer", { reviewTitle: "So", customerEmail: "a@b.test" }, "Customer: a@b.test|Answer: So"],
])("a customer's %s with %j", (kind, values, shown) => {
  expect(read(reviewOf(item(kind, ...Object.entries(values)))?.fields)?.join("|")).toBe(shown);
});

test("of two entries with one key the later is shown", () => {
  const review = reviewOf(item("review", ["reviewTitle", "Old"], ["reviewTitle", "New"]));
  expect(read(review?.fields)).toEqual(["Review Title: New"]);
});

// An answer labels only canPublish, and the comments around it keep their places with an empty
// label. A kind without an entry gives undefined and not an empty list.
test.each([
  ["review", ["Public Reply: a", "Published: b", "Direct Reply: c"]],
  ["question", ["Public Reply: a", "Sent for past shoppers: b", "Direct Reply: c"]],
  ["answer", [": a", "Approved Answer: b", ": c"]],
  ["poll", undefined],
])("the reply to a %s keeps its order", (kind, shown) => {
  const reply = item(kind, ["publicComment", "a"], ["canPublish", "b"], ["privateComment", "c"]);
  expect(read(replyFieldsOf(reply))).toEqual(shown);
});

test("a reply is text, and loses only its spare lines", () => {
  // Four line breaks in a row become two and those at the ends go, while "&copy" and "<b>" must
  // come through as typed, neither decoded nor stripped.
  const reply = item("review", ["publicComment", "\n?a=1&copy=2\n\n\n\n<b>Ann\n"]);
  expect(replyFieldsOf(reply)?.[0]?.value).toBe("?a=1&copy=2\n\n<b>Ann");
});
