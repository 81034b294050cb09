/*
 * Checks the words and files that plainContent makes of messages of different kinds. Each case
 * gives only the message fields that matter, and the shown helper builds the chat item around them
 * and flattens the result into one list, the text first and the attachments after it.
 */
import { expect, test } from "vitest";
import type { TimelineMessage } from "@/foundation/records/message";
import { plainContent } from "./plainContent";

/**
 * The mediaValue becomes the item's text. The default media type "text" has no entry among the
 * kinds, so a case that gives only a type is looked up by that type.
 */
function shown({ type = "text", mediaType = "text", ...fields }: Partial<TimelineMessage>) {
  const otherDetails = { id: "1", conversationId: "c", type, ...fields };
  const item = { _id: "1", type, mediaType, text: fields.mediaValue, otherDetails };
  const { text, attachments = [] } = plainContent({ ...item, user: { _id: 2 } }).shown;
  return [text, ...attachments];
}

const json = (value: object) => JSON.stringify(value);
/**
 * Noon in local time on March 5, as months count from 0.
 */
const day = new Date(2024, 2, 5, 12).getTime();

// The logged call keeps its markup because its kind has no lines of its own, while the form's
// "<b>" is escaped. The cut-off JSON of the last row must end in an empty text and not in an
// error.
test.each<[Partial<TimelineMessage>, unknown[]]>([
  [{ type: "logACall", mediaValue: "<p>Rang</p>" }, ["<p>Rang</p>"]],
  [{ mediaType: "file", mediaValue: "a/b/c.pdf" }, ["", "a/b/c.pdf"]],
  [
    {
      mediaType: "form",
      mediaFormValue: [
        { name: "Name", value: "<b>", dataType: "text" },
        { name: "Day", value: json({ formattedValue: String(day) }), dataType: "date" },
        { name: "Photo", value: json({ formattedValue: ["a/b/c.png"] }), dataType: "file" },
      ],
    },
    ["Name: &lt;b&gt;\nDay: March 5, 2024\nPhoto", "a/b/c.png"],
  ],
  [{ mediaType: "scenario", mediaFormValue: [{ name: "", value: json(["A", "B"]) }] }, ["A › B"]],
  [{ mediaType: "order", mediaValue: json({ orderId: 12, status: "PAID" }) }, ["Order: 12\nPaid"]],
  [
    { type: "bca", mediaValue: json({ actionName: "TAG_ADD_TO_COVERSATION", value: "VIP" }) },
    ["Tag add to conversation: VIP"],
  ],
  [
    { type: "bca", mediaValue: json({ actionName: "ORDER_EDIT", value: { a: 1 } }) },
    ["Order edit"],
  ],
  [{ type: "bca", mediaValue: '{"actionName":' }, [""]],
])("shows %j in words", (message, content) => {
  expect(shown(message)).toEqual(content);
});
