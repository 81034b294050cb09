import { createContext, useContext, useEffect, useRef, useState } from "react";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { runningTasks } from "@/foundation/unlessRunning";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { orderTask } from "../order/orderTasks";
import { type ActionKind, type OrderAction, type OrderDialog, runOrderAction } from "./orderAction";

/** Whether any action on the order runs, also one whose dialog has closed. */
export function useIsActedOn(order: Pick<CompleteOrderDetails, "fullOrderDetails">): boolean {
  const task = orderTask(order);
  return useObservable(runningTasks, (tasks) => tasks.has(task));
}

/**
 * The order that a dialog shows. Once the store has accepted a change, the dialog only waits and fades
 * out: it stays as it was, while the card behind it already shows what has become of the order.
 */
export function useShownOrder(order: CompleteOrderDetails) {
  const [changed, setChanged] = useState<CompleteOrderDetails>();
  return { shown: changed ?? order, onAccepted: () => setChanged(order) };
}

/** Tells a dialog which action it is for. */
export const OpenAction = createContext<ActionKind | undefined>(undefined);

/** The one way in which the dialogs of an order send. `run` never fails. */
export function useOrderAction(
  order: CompleteOrderDetails,
  given: Omit<OrderAction, keyof ActionKind>,
) {
  const kind = useContext(OpenAction);
  if (!kind) throw new Error("A dialog of an order stands in the sheet of its action");
  const action = { ...kind, ...given };
  // While the sheet fades out, its dialog is still drawn.
  const isOpen = order.actionType !== "";
  const dialog = useRef<OrderDialog>({ order, action, isOpen, seen: order, isSpent: false });
  useEffect(() => {
    Object.assign(dialog.current, { order, action, isOpen });
  });
  useEffect(() => {
    const { current } = dialog;
    return () => {
      current.isOpen = false;
    };
  }, []);
  return { isRunning: useIsActedOn(order), run: () => runOrderAction(dialog.current) };
}
