import { MESSAGE_FROM_CUSTOMER } from "@/foundation/constants";
import {
  bcaActionName,
  bcaActionValue,
  isThereAllowedError,
  isThereErrorInBCA,
} from "@/timeline/bubbles/bot/botReport";
import { parseRecord } from "@/timeline/bubbles/bot/recordFields";

/**
 * A bot message in a few words; nothing for any other text. A conversation does not say of what kind its
 * last message is, so the text has to tell. What a customer writes is never taken for a report.
 */
export function botLine(text: string | undefined, senderType?: string): string | undefined {
  if (typeof text !== "string" || senderType === MESSAGE_FROM_CUSTOMER) return undefined;
  if (!text.startsWith("{") || !text.includes('"actionName"')) return undefined;

  const report = parseRecord(text) ?? {};
  const words = `${bcaActionName(report)} ${bcaActionValue(report)}`.replace(" :", ":").trim();
  const line = words || "Bot action";
  return isThereAllowedError(report) || isThereErrorInBCA(report) ? `Failed: ${line}` : line;
}
