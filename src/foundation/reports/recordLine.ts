import { MESSAGE_FROM_CUSTOMER } from "../constants";
import { reportLine } from "./botReport";
import { asText, parseRecord } from "./recordFields";

/**
 * A bot message or a shared order in a few words; nothing for any other text. A conversation does not say
 * of what kind its last message is, so the text has to tell. What a customer writes is never taken for a
 * report.
 */
export function recordLine(text: string | undefined, senderType?: string): string | undefined {
  if (typeof text !== "string" || !text.startsWith("{")) return undefined;
  const record = parseRecord(text) ?? {};
  if (senderType !== MESSAGE_FROM_CUSTOMER && text.includes('"actionName"'))
    return reportLine(record);
  const number = asText(record.orderId);
  return number ? `Shared order #${number}` : undefined;
}
