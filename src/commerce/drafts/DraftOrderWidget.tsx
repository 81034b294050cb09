import { DRAFT_ORDERS_WIDGET } from "@/foundation/constants";
import { OrderCardContainer } from "../compactCards/OrderCardContainer";
import { useDraftOrders } from "./useDraftOrders";

/** What a shop has prepared for a customer and not yet completed. */
export function DraftOrderWidget({ creatorId }: { creatorId?: string }) {
  return <OrderCardContainer heading={DRAFT_ORDERS_WIDGET} {...useDraftOrders({ creatorId })} />;
}
