import { runningTasks } from "@/foundation/unlessRunning";
import type { CompleteOrderDetails } from "./completeOrder";

/** How the names of all tasks begin that change an order. */
const ORDER_TASK = "change order ";

type Order = Pick<CompleteOrderDetails, "fullOrderDetails">;

/** One name for all actions: two different ones at once would each work on what the other changes. */
export const orderTask = ({ fullOrderDetails: { appClientId, orderDbKey, id } }: Order) =>
  `${ORDER_TASK}${orderDbKey || id} of store ${appClientId}`;

const isChanging = () => [...runningTasks.get()].some((task) => task.startsWith(ORDER_TASK));

/** Tells whenever the agent's changes of orders have ended, however that was. Gives what stops it. */
export function onOrdersChanged(tell: () => void): () => void {
  let wasChanging = isChanging();
  return runningTasks.subscribe(() => {
    const hasEnded = wasChanging && !isChanging();
    wasChanging = isChanging();
    if (hasEnded) tell();
  });
}

interface Card {
  task: string;
  load: () => Promise<unknown>;
}

/** Those on all screens: one order can have several, as in two conversations of its customer. */
const cards = new Set<Card>();

/** For a card as long as it is there: whoever changes its order here, `load` follows. Gives what ends it. */
export function followOrder(card: Card): () => void {
  cards.add(card);
  return () => void cards.delete(card);
}

/** Loads an order anew on all of its cards. What fails there says nothing about the change itself. */
export const reloadCards = (changed: string) =>
  Promise.allSettled([...cards].map(({ task, load }) => task === changed && load()));
