import type { ConversationMessage } from "@/foundation/records/message";
import type { MessagesPage } from "./message";

export const HISTORY_PAGE_SIZE = 10;

const NO_MORE = "No more messages to load";

/** How far back a conversation's messages are loaded. */
export interface HistoryPosition {
  /** `lastEvaluatedKey` of the next request. */
  cursor: string | null;
  isComplete: boolean;
}

export const HISTORY_START: HistoryPosition = { cursor: null, isComplete: false };

/**
 * What a page adds to a timeline that holds the known ids, the newest first, and where the next page
 * begins. The last page may hold messages too.
 */
export function takeHistoryPage(
  position: HistoryPosition,
  { messages = [], message }: MessagesPage,
  known: ReadonlySet<string>,
): { position: HistoryPosition; added: ConversationMessage[] } {
  const [oldest] = messages;
  const { createdAt, conversationId } = oldest ?? {};
  return {
    position: {
      cursor: oldest ? JSON.stringify({ createdAt, conversationId }) : position.cursor,
      isComplete: message === NO_MORE,
    },
    added: messages.filter(({ id }) => !known.has(id)).reverse(),
  };
}

/**
 * What came in while the live connection was down, the oldest first.
 *
 * It follows the newest message that the service knows of those on screen as the connection came
 * back: rows made on this device, and the agent's replies under the device's own ids, are not in the
 * history. `known` holds what is there by now, with the ids that the service gave those replies.
 */
export function missedMessages(
  history: ConversationMessage[],
  onScreen: ReadonlySet<string>,
  known: ReadonlySet<string>,
): ConversationMessage[] {
  const last = history.findLastIndex(({ id }) => onScreen.has(id));
  return last < 0 ? [] : history.slice(last + 1).filter(({ id }) => !known.has(id));
}
