import {
  MESSAGE_FROM_CUSTOMER,
  SORTING_TYPE_WAITING_LONGEST_VALUE,
  type SortingType,
  sortBy,
} from "@/foundation/constants";
import { readTime } from "@/foundation/dates";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { Conversations, InboxConversation } from "../conversationMap";

/** Each ends with the id: in an order without ties a conversation has one place. */
const ORDERS = {
  newest: sortBy({ name: "lastMessageTime", primer: readTime, reverse: true }, "id"),
  oldest: sortBy({ name: "lastMessageTime", primer: readTime }, "id"),
  updated: sortBy({ name: "updatedAt", primer: readTime, reverse: true }, "id"),
  waiting_longest: sortBy(
    { name: "lastMessageSenderType", primer: (sender) => sender !== MESSAGE_FROM_CUSTOMER },
    { name: "lastUserMessageTime", primer: readTime },
    "id",
  ),
  priority_first: sortBy(
    "priority",
    { name: "lastMessageTime", primer: readTime, reverse: true },
    "id",
  ),
} satisfies Record<SortingType, Order>;

type Order = (a: InboxConversation, b: InboxConversation) => number;

/**
 * The rows of a list, in their order. A change costs what has changed, not what is loaded: the
 * function that this gives moves the changed conversations to their places and leaves the others.
 */
export function createRows(sorting: SortingType, isShown: (one: InboxConversation) => boolean) {
  const order: Order = ORDERS[sorting];
  const shown = new Map<string, InboxConversation>();
  let rows: InboxConversation[] = [];

  return (conversations: Conversations, changed: Iterable<string>): InboxConversation[] => {
    const next = [...rows];
    let isSame = true;
    for (const id of changed) {
      const before = shown.get(id);
      const after = conversations[id];
      if (before === after) continue;
      if (before) next.splice(placeOf(before, next, order), 1);
      shown.delete(id);
      if (after && isShown(after)) {
        next.splice(placeOf(after, next, order), 0, after);
        shown.set(id, after);
      } else if (!before) continue;
      isSame = false;
    }
    if (!isSame) rows = next;
    return rows;
  };
}

/** How far the service's list has been read: the last conversation of it, in the order of the rows. */
export interface Edge {
  last: ConversationRecord;
  sorting: SortingType;
}

/** Nothing where the service has another order: a reply moves a row down here that stays in place there. */
export function edgeAfter(
  edge: Edge | undefined,
  page: readonly ConversationRecord[],
  sorting: SortingType,
): Edge | undefined {
  if (sorting === SORTING_TYPE_WAITING_LONGEST_VALUE) return undefined;
  const order = ORDERS[sorting];
  return page.reduce(
    (known, last) => (known && order(last, known.last) < 0 ? known : { last, sorting }),
    edge,
  );
}

/**
 * What live events have brought from further down would stand right behind what has been read, and an
 * agent who reads on would miss all that belongs between.
 */
export function rowsUpTo(
  edge: Edge | undefined,
  rows: readonly InboxConversation[],
): readonly InboxConversation[] {
  if (!edge) return rows;
  const place = placeOf(edge.last, rows, ORDERS[edge.sorting]);
  const length = rows[place]?.id === edge.last.id ? place + 1 : place;
  return length < rows.length ? rows.slice(0, length) : rows;
}

function placeOf(one: InboxConversation, rows: readonly InboxConversation[], order: Order): number {
  let from = 0;
  let to = rows.length;
  while (from < to) {
    const middle = (from + to) >> 1;
    const other = rows[middle];
    if (other && order(other, one) < 0) from = middle + 1;
    else to = middle;
  }
  return from;
}
