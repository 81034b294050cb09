import { useEffect, useRef } from "react";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { runningTasks } from "@/foundation/unlessRunning";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { actionTask, type OrderAction, type OrderDialog, runOrderAction } from "./orderAction";

/** Whether any action on the order runs, also one whose dialog has closed. */
export function useIsActedOn(order: Pick<CompleteOrderDetails, "fullOrderDetails">): boolean {
  const task = actionTask(order);
  return useObservable(runningTasks, (tasks) => tasks.has(task));
}

/** The one way in which the dialogs of an order send. `run` never fails. */
export function useOrderAction(order: CompleteOrderDetails, action: OrderAction) {
  // While the sheet fades out, its dialog is still drawn.
  const drawn: OrderDialog = { order, action, isOpen: order.actionType !== "" };
  const dialog = useRef(drawn);
  useEffect(() => {
    dialog.current = drawn;
  });
  useEffect(
    () => () => {
      dialog.current = { ...dialog.current, isOpen: false };
    },
    [],
  );
  return { isRunning: useIsActedOn(order), run: () => runOrderAction(() => dialog.current) };
}
