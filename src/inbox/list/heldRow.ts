import type { InboxConversation } from "../conversationMap";

type Rows = readonly InboxConversation[];

/** The rows of a list. It holds on to the key of the one at its upper edge. */
export interface KeyedRows {
  rows: Rows;
  /** Two rows that have each other's key. */
  swapped?: readonly [string, string];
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
 * to stand there now for those under the thumb to keep their places.
 */
export function followRows(before: KeyedRows, rows: Rows, first: number, last: number): KeyedRows {
  const edge = before.rows[first];
  for (let place = Math.ceil((first + last) / 2); edge && place <= last; place++) {
    const held = before.rows[place];
    const heir = held && rows.includes(held) && rows[rows.indexOf(held) - place + first];
    if (heir) return { rows, swapped: [ownKey(heir), keyOf(before, edge)] };
  }
  return { ...before, rows };
}
