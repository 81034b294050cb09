import { parseJson } from "@/foundation/json";

export interface NotifiedConversation {
  id: string;
  tenantId?: string;
}

/**
 * The conversation that a notification's data names, with its workspace; nothing where it names none. The
 * data holds the whole record, but other apps can send notifications too: theirs would say who gets the reply.
 */
export function notifiedConversation(data: unknown): NotifiedConversation | undefined {
  // In the backend's pushes to iOS the data stands inside a record of display options.
  const nested = Object.values(recordIn(data)).map((options) => recordIn(options).data);
  const records = [data, ...nested].map((payload) => recordIn(recordIn(payload).conversationData));
  const [named] = records.flatMap(({ id, tenantId }) => {
    if (typeof id !== "string" || !id) return [];
    return { id, tenantId: typeof tenantId === "string" ? tenantId : undefined };
  });
  return named;
}

/** On their way through the push services, records may have become JSON text. */
function recordIn(value: unknown): Record<string, unknown> {
  const parsed = parseJson(value) ?? value;
  return typeof parsed === "object" ? { ...parsed } : {};
}
