import { getRechargeClientIDs } from "@/foundation/brands/connectors";
import type { SubscriptionRecord } from "@/foundation/records/subscription";
import { getWorkspaceConfig } from "@/foundation/storeAccess";
import { Subscription } from "@/services/models/subscription";
import { useCommonDataForOrders } from "../useCommonDataForOrders";
import { rechargeCard } from "./cardTexts";
import { rechargeLogoXml } from "./logos";

/** The service sends the whole list each time; the widget cuts its page. */
export function useRechargeData({ creatorId: uid }: { creatorId?: string }) {
  const { pages, navigation, currencySymbol } = useCommonDataForOrders<SubscriptionRecord>(() => {
    if (!uid) return [];
    const appClientIdList = getRechargeClientIDs(getWorkspaceConfig());
    const request = Subscription.fetchRechargeSubscription({ uid, appClientIdList });
    return [request.then((data) => (data ? { data, count: data.length } : {}))];
  });
  return {
    pages,
    onPressOrderCard: (subscription: SubscriptionRecord) =>
      navigation.navigate("RechargeModal", {
        orderDetails: { ...subscription, orderDbId: subscription.id },
      }),
    getCardImage: () => ({ source: rechargeLogoXml }),
    getFormattedData: (subscription: SubscriptionRecord) =>
      rechargeCard(subscription, currencySymbol),
    manualPagination: true,
  };
}
