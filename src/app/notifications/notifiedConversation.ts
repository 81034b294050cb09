import { parseJson } from "@/foundation/json";
import type { ConversationRecord } from "@/foundation/records/conversation";

/** The conversation that a notification's data names, with its workspace; nothing where it names none. */
export function notifiedConversation(data: unknown): ConversationRecord | undefined {
  // In the backend's pushes to iOS the data stands inside a record of display options.
  const nested = Object.values(recordIn(data)).map((options) => recordIn(options).data);
  return [data, ...nested]
    .map((payload): object => recordIn(recordIn(payload).conversationData))
    .find(isConversation);
}

/** On their way through the push services, records may have become JSON text. */
function recordIn(value: unknown): Record<string, unknown> {
  const parsed = parseJson(value) ?? value;
  return typeof parsed === "object" ? { ...parsed } : {};
}

function isConversation(record: object): record is ConversationRecord {
  return "id" in record && typeof record.id === "string" && record.id !== "";
}
