/*
 * Turns chat items whose own text is JSON, a file path or otherwise not for reading into plain
 * lines and a list of files. A table gives each kind an optional tag and optional functions for
 * its lines and files, and plainContent picks the entry, runs them and escapes the outcome. The
 * helpers above the table accept broken or missing data and yield empty parts for it, and those
 * parts are dropped before the lines are joined.
 */
import dayjs from "dayjs";
import { escapeHtml } from "@/foundation/html/cleanHtml";
import { parseJson } from "@/foundation/json";
import { capitalize } from "@/foundation/people";
import type { ChatItem, FormValue } from "@/foundation/records/message";

interface Kind {
  /**
   * A kind with only a tag leaves the item as it came.
   */
  tag?: string;
  /** Plain text, for a kind whose own text is not there to be read. */
  lines?: (item: ChatItem) => unknown[];
  /**
   * What this returns takes the place of the item's own attachments, even when it is an empty
   * list.
   */
  files?: (item: ChatItem) => string[];
}

/**
 * Object() turns null and undefined into an empty object, so reading a property of the result
 * cannot throw.
 */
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

/**
 * Empty parts and objects are dropped together with the separator: "Order" and 12 give "Order:
 * 12", but "Order edit" with { a: 1 } gives "Order edit". A value of 0 is dropped as well.
 */
const labelled = (label: string, value: unknown) =>
  [label, value].filter((part) => part && typeof part !== "object").join(": ");

const fieldsOf = ({ otherDetails }: ChatItem) => otherDetails?.mediaFormValue ?? [];

/** Dates and files come as JSON text. */
function formLine({ name, value, dataType }: FormValue): string {
  // For a file the second part is false, so only the label is written; the path itself goes out
  // through the files of the form kind.
  if (dataType !== "date") return labelled(name, dataType !== "file" && value);
  const date = dayjs(Number(recordOf(value).formattedValue));
  // A value that is no number makes an invalid date, and then the label stands alone.
  return labelled(name, date.isValid() && date.format("MMMM D, YYYY"));
}

const textsOf = (list: unknown): string[] =>
  Array.isArray(list) ? list.filter((one) => typeof one === "string") : [];

/**
 * The item's own text serves only where the props are missing; an empty list of props gives no
 * lines.
 */
const review = ({ otherDetails, text }: ChatItem) =>
  otherDetails?.yotpoData?.props?.map(({ keyName, value }) =>
    labelled(inWords(keyName), value),
  ) ?? [text];

/** By an item's media type, or else its type. */
const KINDS: Record<string, Kind> = {
  file: { lines: () => [], files: ({ text }) => textsOf([text]) },
  form: {
    tag: "Form",
    lines: (item) => fieldsOf(item).map(formLine),
    files: (item) =>
      fieldsOf(item).flatMap(({ value, dataType }) =>
        dataType === "file" ? textsOf(recordOf(value).formattedValue) : [],
      ),
  },
  scenario: {
    tag: "Topic",
    // Only the first field is read, and its value is a JSON list of titles: ["A","B"] becomes "A ›
    // B".
    lines: (item) => [textsOf(parseJson(fieldsOf(item)[0]?.value)).join(" › ")],
  },
  rating: { tag: "Rating", lines: ({ text }) => [`${text} of 5`] },
  order: {
    tag: "Order",
    lines: ({ text }) => [
      labelled("Order", recordOf(text).orderId),
      inWords(recordOf(text).status),
    ],
  },
  bca: {
    // The action's name becomes the label, so "TAG_ADD_TO_COVERSATION" with "VIP" reads "Tag add
    // to conversation: VIP". An apiMessage follows on a line of its own.
    lines({ text }) {
      const { actionName, value, apiMessage } = recordOf(text);
      return [labelled(inWords(actionName), value), apiMessage];
    },
  },
  call: {
    tag: "Call",
    lines({ otherDetails }) {
      const { direction, rawDigits, missedCallReason, comments } = otherDetails?.callInfo ?? {};
      // Any reason for a missed call outweighs the direction, and the reason itself is not shown.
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
  const { mediaType = "", type } = item;
  // The media type goes first, and the item's type counts only where the media type has no entry.
  const { tag, lines, files } = KINDS[mediaType] ?? KINDS[type] ?? {};
  // Here the text is neither escaped nor changed, and the very same item is handed back.
  if (!lines) return { tag, shown: item };
  // Each line is escaped by itself, since names and values may hold markup characters. Whatever is
  // not a non-empty string is skipped, so no blank lines arise from missing parts.
  const html = lines(item)
    .flatMap((line) => (line && typeof line === "string" ? escapeHtml(line) : []))
    .join("\n");
  return { tag, shown: { ...item, text: html, attachments: files?.(item) ?? item.attachments } };
}
