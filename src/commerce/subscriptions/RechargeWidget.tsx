import { RECHARGE_WIDGET } from "@/foundation/constants";
import { OrderCardContainer } from "../compactCards/OrderCardContainer";
import { useRechargeData } from "./useRechargeData";

/** What a customer has subscribed to through Recharge. */
export function RechargeWidget({ creatorId }: { creatorId?: string }) {
  return <OrderCardContainer heading={RECHARGE_WIDGET} {...useRechargeData({ creatorId })} />;
}
