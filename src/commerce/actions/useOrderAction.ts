import { useEffect, useEffectEvent, useRef } from "react";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { runningTasks } from "@/foundation/unlessRunning";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { actionTask, type OrderAction, type OrderDialog, runOrderAction } from "./orderAction";

/** Whether any action on the order runs, also one whose dialog has closed. */
export function useIsActedOn(order: Pick<CompleteOrderDetails, "fullOrderDetails">): boolean {
  const task = actionTask(order);
  return useObservable(runningTasks, (tasks) => tasks.has(task));
}

/**
 * An action loads the order anew for the card that it came from. A card that is drawn while it runs,
 * because the agent has left and come back, loads its order again when it has ended.
 */
export function useReloadAfterAction(
  order: Pick<CompleteOrderDetails, "fullOrderDetails">,
  reload: () => unknown,
): void {
  const isActedOn = useIsActedOn(order);
  const isDue = useRef(isActedOn);
  const load = useEffectEvent(reload);
  useEffect(() => {
    if (isActedOn || !isDue.current) return;
    isDue.current = false;
    load();
  }, [isActedOn]);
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
