import type { ComponentType } from "react";
import type { OrderRecord } from "@/foundation/records/order";
import {
  CANCEL_ORDER,
  CHANGE_ADDRESS,
  type CompleteOrderDetails,
  EDIT_ORDER,
  type OrderActionType,
  REFUND_ORDER,
} from "../order/completeOrder";
import { CancelOrder } from "./CancelOrder";
import { ChangeShipping } from "./ChangeShipping";
import { EditOrder } from "./EditOrder";
import type { ActionKind } from "./orderAction";
import { RefundOrder } from "./RefundOrder";

interface OrderActionRow extends ActionKind {
  value: OrderActionType;
  label: string;
  /** Behind the button for more. */
  isFurther?: true;
  /** Whether the order does not allow it any more. */
  isForbidden: (order: Partial<OrderRecord>, restrictRefund: boolean) => boolean;
  Dialog: ComponentType<{ completeOrderData: CompleteOrderDetails }>;
}

/** Shops write the states of an order in any letter case. */
const isIn = (states: string[], state: string | undefined) =>
  states.includes(state?.toLowerCase() ?? "");

const isFulfilled = ({ fulfillmentStatus }: Partial<OrderRecord>) =>
  isIn(["fulfilled"], fulfillmentStatus);
const isCancelled = ({ status }: Partial<OrderRecord>) =>
  isIn(["cancel", "canceled", "cancelled"], status);

/** What an agent can do to an order of a Shopify store, in the order of the buttons. */
export const ORDER_ACTIONS = [
  {
    value: REFUND_ORDER,
    label: "Refund",
    event: "refund_order",
    restsOn: ["limit"],
    isForbidden: ({ paymentStatus }, restrictRefund) =>
      restrictRefund || isIn(["refunded", "refund"], paymentStatus),
    Dialog: RefundOrder,
  },
  {
    value: CANCEL_ORDER,
    label: "Cancel",
    event: "cancel_order",
    restsOn: ["limit"],
    isForbidden: (order) => isFulfilled(order) || isCancelled(order),
    Dialog: CancelOrder,
  },
  {
    value: EDIT_ORDER,
    label: "Edit",
    event: "edit_order",
    restsOn: [],
    writesAll: true,
    isForbidden: isCancelled,
    Dialog: EditOrder,
  },
  {
    value: CHANGE_ADDRESS,
    label: "Change address",
    event: "change_address",
    restsOn: ["address"],
    writesAll: true,
    isFurther: true,
    isForbidden: isFulfilled,
    Dialog: ChangeShipping,
  },
] as const satisfies readonly OrderActionRow[];
