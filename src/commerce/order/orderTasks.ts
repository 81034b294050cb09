import { runningTasks } from "@/foundation/unlessRunning";

/** How the names of all tasks begin that change an order. */
export const ORDER_TASK = "change order ";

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
