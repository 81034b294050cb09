import type { ChatItem } from "@/foundation/records/message";

/**
 * The first entry, which is no row. When rows come in, the list holds on to the entry at its lower
 * edge: further up that is a row, and nothing moves under the eye; at the newest end it is this one,
 * and the new rows show.
 */
export const NEWEST_END = "newest end";
export const NEWEST_END_HEIGHT = 16;

/** An entry and not the list's header: only the growth of an entry is made up for. */
export const TYPING = "typing";

export interface Row {
  currentMessage: ChatItem;
  /** The older neighbour. */
  previousMessage?: ChatItem;
  /** The newer neighbour. */
  nextMessage?: ChatItem;
}

export type Entry = typeof NEWEST_END | typeof TYPING | Row;

const rows = new WeakMap<ChatItem, Row>();

/** What the list draws. A row stays the same record, and undrawn, until it or a neighbour changes. */
export function entriesOf(messages: ChatItem[]): Entry[] {
  const rowOf = (currentMessage: ChatItem, place: number): Row => {
    const [nextMessage, previousMessage] = [messages[place - 1], messages[place + 1]];
    const known = rows.get(currentMessage);
    if (known && known.nextMessage === nextMessage && known.previousMessage === previousMessage) {
      return known;
    }
    const row = { currentMessage, previousMessage, nextMessage };
    rows.set(currentMessage, row);
    return row;
  };
  return [NEWEST_END, TYPING, ...messages.map(rowOf)];
}

export function keyOf(entry: Entry): string {
  if (typeof entry === "string") return entry;
  const { _id, createdAt } = entry.currentMessage;
  return `${_id}_${createdAt?.getTime() ?? "noDate"}`;
}

/** The list asks for the types of hundreds of rows ahead, each time that one comes into view. */
const types = new WeakMap<ChatItem, string>();

/** The list reuses a row for another of the same kind and side. */
export function typeOf(entry: Entry): string {
  if (typeof entry === "string") return entry;
  const item = entry.currentMessage;
  let type = types.get(item);
  if (!type) {
    type = `${item.type} ${item.mediaType ?? ""} ${item.user._id}`;
    types.set(item, type);
  }
  return type;
}
