import type { ConversationRecord } from "../../src/foundation/records/conversation";
import type { ConversationMessage } from "../../src/foundation/records/message";
import { STORIES } from "./stories.ts";

const HOUR = 3_600_000;

/** Those that name no facts of a customer. */
const LINES = STORIES.flatMap(({ lines }) => lines).filter((line) => !line.includes("{"));

/** Messages of both sides, an hour apart, each under its number: "No. 1." is the oldest. */
export function longHistory(
  { id: conversationId, creatorId }: ConversationRecord,
  length: number,
  now: number,
): ConversationMessage[] {
  return Array.from({ length }, (_, place) => {
    const line = LINES[place % LINES.length] ?? "";
    const isAgent = line.startsWith("> ");
    return {
      id: `${conversationId}-no-${place + 1}`,
      conversationId,
      createdAt: now - (length - 1 - place) * HOUR,
      type: "text",
      mediaType: "text",
      mediaValue: `No. ${place + 1}. ${line.replace(/^> /, "")}`,
      senderId: isAgent ? "agent-ann" : creatorId,
      senderType: isAgent ? "operator" : "customer",
    };
  });
}
