import { readTime } from "@/foundation/dates";
import type { ConversationMessage, MessagesPage } from "@/foundation/records/message";
import { Message } from "./message";

const PAGE_SIZE = 10;

const NO_MORE = "No more messages to load";

/** How far back a conversation's messages are loaded. */
export interface HistoryPosition {
  /** `lastEvaluatedKey` of the next request. */
  cursor: string | null;
  isComplete: boolean;
}

export const HISTORY_START: HistoryPosition = { cursor: null, isComplete: false };

export function requestHistoryPage(
  conversationId: string,
  { cursor } = HISTORY_START,
): Promise<MessagesPage> {
  return Message.getAllMessagesPaginated({
    conversationId,
    lastEvaluatedKey: cursor,
    pageSize: PAGE_SIZE,
  });
}

/**
 * What a page adds to a timeline that holds the known ids, the newest first, and where the next page
 * begins. The last page may hold messages too.
 */
export function takeHistoryPage(
  position: HistoryPosition,
  { messages = [], message }: MessagesPage,
  known: ReadonlySet<string>,
): { position: HistoryPosition; added: ConversationMessage[] } {
  const seen = new Set(known);
  const added = [...messages].reverse().filter(({ id }) => {
    const isNew = !seen.has(id);
    seen.add(id);
    return isNew;
  });
  const [oldest] = messages;
  const cursor = oldest
    ? JSON.stringify({ createdAt: oldest.createdAt, conversationId: oldest.conversationId })
    : position.cursor;
  // Where the cursor stays, the next request would be this one again.
  const isComplete = message === NO_MORE || cursor === position.cursor;
  return { position: { cursor, isComplete }, added };
}

type Entry = Omit<ConversationMessage, "attachments">;

/**
 * What came in while the live connection was down, the oldest first, as far as the history is loaded.
 *
 * Some of what is on screen was made on this device: replies under an id of their own, and rows about
 * changes, which the history holds as activities. `known` are the ids that the service gave the replies.
 */
export function missedMessages(
  history: ConversationMessage[],
  onScreen: Entry[],
  known: ReadonlySet<string>,
  { isComplete } = HISTORY_START,
): ConversationMessage[] {
  const shown = new Set(onScreen.map(({ id }) => id));
  const isShown = ({ id }: Entry) => shown.has(id);
  const oldest = isComplete ? 0 : history.findIndex(isShown);
  if (oldest < 0) return [];

  const stored = new Set(history.map(({ id }) => id));
  const localRows = onScreen.filter(({ id }) => !stored.has(id)).map(activityOf);
  return history.filter((message, place) => {
    if (place < oldest || isShown(message) || known.has(message.id)) return false;
    if (message.type !== "activity") return true;
    const row = localRows.indexOf(activityOf(message));
    if (row >= 0) localRows.splice(row, 1);
    return row < 0;
  });
}

/** An event and the history time a change apart, and neither names the other's id. */
const ACTIVITY_LAG_MS = 60_000;

/** Whether a row that was made from a live event tells of the same change as the history. */
export const isSameActivity = (one: Entry, other: Entry): boolean =>
  activityOf(one) === activityOf(other) &&
  Math.abs(readTime(one.createdAt) - readTime(other.createdAt)) < ACTIVITY_LAG_MS;

const activityOf = ({ actor, activityType, activityValue }: Entry) =>
  [actor, activityType, activityValue].join();
