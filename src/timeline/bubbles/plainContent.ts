import { escapeHtml } from "@/foundation/html/cleanHtml";
import { parseJson } from "@/foundation/json";
import { capitalize } from "@/foundation/people";
import type { ChatItem } from "@/foundation/records/message";

interface Kind {
  tag?: string;
  /** Plain text, for a kind whose own text is not there to be read. */
  lines?: (item: ChatItem) => unknown[];
}

const recordOf = (text?: string): Record<string, unknown> => Object(parseJson(text));

/** "CONVERSATION_CLOSED" and "reviewTitle" as words. */
const inWords = (name: unknown) =>
  capitalize(
    String(name ?? "")
      .replace(/([a-z])([A-Z])/g, "$1 $2")
      .replaceAll("_", " ")
      .replace("COVERSATION", "conversation")
      .toLowerCase(),
  );

/** Dates, files and topics come as JSON text. */
function labelled(label: string, value: unknown): string {
  const data = parseJson(value);
  const shown = Array.isArray(data) ? data : [typeof data === "object" ? "" : value];
  const text = shown.filter((one) => typeof one !== "object").join(" › ");
  return [label, text].filter(Boolean).join(": ");
}

const form = ({ otherDetails }: ChatItem) =>
  (otherDetails?.mediaFormValue ?? []).map(({ name, value }) => labelled(inWords(name), value));

const review = ({ otherDetails, text }: ChatItem) =>
  otherDetails?.yotpoData?.props?.map(({ keyName, value }) =>
    labelled(inWords(keyName), value),
  ) ?? [text];

/** By an item's media type, or else its type. */
const KINDS: Record<string, Kind> = {
  file: { lines: () => [] },
  form: { tag: "Form", lines: form },
  scenario: { tag: "Topic", lines: form },
  rating: { tag: "Rating", lines: ({ text }) => [`${text} of 5`] },
  order: {
    tag: "Order",
    lines: ({ text }) => [
      labelled("Order", recordOf(text).orderId),
      inWords(recordOf(text).status),
    ],
  },
  bca: {
    lines({ text }) {
      const { actionName, value, apiMessage } = recordOf(text);
      return [labelled(inWords(actionName), value), apiMessage];
    },
  },
  call: {
    tag: "Call",
    lines({ otherDetails }) {
      const { direction, rawDigits, missedCallReason, comments } = otherDetails?.callInfo ?? {};
      const title = inWords(missedCallReason ? "missed" : direction);
      return [labelled(title, rawDigits), ...(comments ?? [])];
    },
  },
  logACall: { tag: "Call log" },
  forward_conversation: { tag: "Forwarded" },
  campaign: { tag: "Campaign" },
  fb_comment: { tag: "Comment" },
  fb_post: { tag: "Post", lines: ({ text }) => [text] },
  insta_post: { tag: "Post", lines: ({ text }) => [text] },
  "yotpo-review": { tag: "Review", lines: review },
  "yotpo-question": { tag: "Question", lines: review },
  "yotpo-answer": { tag: "Answer", lines: review },
  "yotpo-agent-reply": { tag: "Reply", lines: review },
};

/** What kind of item it is, and the item with a text and files that can be shown as they are. */
export function plainContent(item: ChatItem): { tag?: string; shown: ChatItem } {
  const { mediaType = "", type, text } = item;
  const { tag, lines } = KINDS[mediaType] ?? KINDS[type] ?? {};
  if (!lines) return { tag, shown: item };
  const html = lines(item)
    .flatMap((line) => (line && typeof line === "string" ? escapeHtml(line) : []))
    .join("\n");
  const attachments = mediaType === "file" && text ? [text] : item.attachments;
  return { tag, shown: { ...item, text: html, attachments } };
}
