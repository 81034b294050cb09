import type { InboxConversation } from "../conversationMap";

type Rows = readonly InboxConversation[];

/** The rows of a list. It holds on to the key of the one at its upper edge. */
export interface KeyedRows {
  rows: Rows;
  /** Two rows that have each other's key. */
  swapped?: readonly [string, string];
  /** An item without a height ends the list, which else would have as many as before. */
  hasFiller?: boolean;
}

export function keyOf({ swapped: [one, other] = ["", ""] }: KeyedRows, row: InboxConversation) {
  const own = ownKey(row);
  if (own === one) return other;
  return own === other ? one : own;
}

/** A row that a new message has moved is another item: the list must not follow it up. */
const ownKey = ({ id, lastMessageTime }: InboxConversation) => `${id} ${lastMessageTime}`;

/**
 * The rows that follow, for a list that shows the old ones from the first of these places to the last.
 * Rows may have come in above or left, also the one at the upper edge: its key goes to the row that has
 * to stand there now for those under the thumb to keep their places. It looks for that key among all items
 * only when their number changes, so a filler comes or goes where as many rows come as leave.
 */
export function followRows(before: KeyedRows, rows: Rows, first: number, last: number): KeyedRows {
  const edge = before.rows[first];
  const hasFiller = rows.length === before.rows.length + Number(before.hasFiller ?? false);
  for (let place = Math.ceil((first + last) / 2); edge && place <= last; place++) {
    const held = before.rows[place];
    const heir = held && rows.includes(held) && rows[rows.indexOf(held) - place + first];
    if (heir) return { rows, swapped: [ownKey(heir), keyOf(before, edge)], hasFiller };
  }
  return { ...before, rows, hasFiller };
}
