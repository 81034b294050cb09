/*
 * Gives messages that carry a record, a form or a path a short line of plain text. The kind of the
 * message picks a function from a table, and a kind without an entry yields undefined, which tells
 * the caller to use the message's own words.
 */
import {
  CONVERSATION_MESSAGE_TYPE_BCA,
  CONVERSATION_MESSAGE_TYPE_CALL,
  MEDIA_TYPE_FILE,
  MEDIA_TYPE_FORM,
  MEDIA_TYPE_JOURNEY,
  MEDIA_TYPE_ORDER,
  MEDIA_TYPE_RATING,
} from "@/foundation/constants";
import type { TimelineMessage } from "@/foundation/records/message";
import { reportLine } from "@/foundation/reports/botReport";
import { parseRecord } from "@/foundation/reports/recordFields";
import { orderCardOf } from "./bubbles/bot/orderCard";
import { callTitle } from "./bubbles/calls/callTexts";
import { ratingOf } from "./bubbles/forms/faces";
import { labelOf, returnJourney } from "./bubbles/forms/formValues";
import { kindOf } from "./items";

const GISTS: Record<string, ((message: TimelineMessage) => string) | undefined> = {
  [CONVERSATION_MESSAGE_TYPE_BCA]: ({ mediaValue }) => reportLine(parseRecord(mediaValue) ?? {}),
  [CONVERSATION_MESSAGE_TYPE_CALL]: ({ callInfo }) =>
    callInfo ? callTitle(callInfo).replace(/ +/g, " ").trim() : "Call",
  [MEDIA_TYPE_ORDER]: ({ mediaValue }) => orderCardOf(parseRecord(mediaValue) ?? {}).title,
  // "files/7/invoice.pdf" gives "invoice.pdf". A path that ends in a slash gives an empty string,
  // which is why this falls back with || and not ??.
  [MEDIA_TYPE_FILE]: ({ mediaValue }) => mediaValue?.split("/").at(-1) || "File",
  [MEDIA_TYPE_RATING]: ({ mediaValue }) => ratingOf(mediaValue).words,
  [MEDIA_TYPE_JOURNEY]: ({ mediaFormValue }) =>
    returnJourney(mediaFormValue)?.join(" > ") || "Topic",
  // An empty form joins to an empty string and so becomes "Form" as well.
  [MEDIA_TYPE_FORM]: ({ mediaFormValue }) =>
    mediaFormValue?.map(({ name }) => labelOf(name)).join(", ") || "Form",
};

/** A few plain words for a message that holds a record or a path. Nothing for one that is words. */
export const gistOf = (message: TimelineMessage): string | undefined =>
  GISTS[kindOf(message)]?.(message);
