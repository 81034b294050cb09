/*
 * Looks up a customer's Retextion subscriptions by the three values it is given and spreads the
 * hook's result over the shared card container.
 */
import { RETEXTION_WIDGET } from "@/foundation/constants";
import { OrderCardContainer } from "../compactCards/OrderCardContainer";
import { type RetextionCustomer, useRetextionData } from "./useRetextionData";

/** What a customer has subscribed to through Retextion. */
export function RetextionWidget({ creatorId, email, appClientId }: RetextionCustomer) {
  const data = useRetextionData({ creatorId, email, appClientId });
  return <OrderCardContainer heading={RETEXTION_WIDGET} {...data} />;
}
