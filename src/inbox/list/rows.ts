import { MESSAGE_FROM_CUSTOMER, type SortingType, sortBy } from "@/foundation/constants";
import { readTime } from "@/foundation/dates";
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

function placeOf(one: InboxConversation, rows: InboxConversation[], order: Order): number {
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
