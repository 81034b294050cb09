/*
 * Supplies a widget of compact cards with one customer's Recharge subscriptions: the loaded pages,
 * each card's picture and texts, and the modal that a press opens. The load goes to the shared
 * hook, which also hands back the navigation and the currency symbol used here. Without a customer
 * it gets an empty list of requests, so nothing is fetched.
 */
import { getRechargeClientIDs } from "@/foundation/brands/connectors";
import type { SubscriptionRecord } from "@/foundation/records/subscription";
import { getWorkspaceConfig } from "@/foundation/storeAccess";
import { Subscription } from "@/services/models/subscription";
import { useAppDispatch } from "@/store/hooks";
import { requireConfig } from "@/store/session/authSlice";
import { useCommonDataForOrders } from "../useCommonDataForOrders";
import { rechargeCard } from "./cardTexts";
import { rechargeLogoXml } from "./logos";

/** The service sends the whole list each time; the widget cuts its page. */
export function useRechargeData({ creatorId: uid }: { creatorId?: string }) {
  const dispatch = useAppDispatch();
  const load = async (uid: string) => {
    // Awaited first, because the next line reads the workspace config synchronously to find the
    // client ids.
    await dispatch(requireConfig("get/connector"));
    const appClientIdList = getRechargeClientIDs(getWorkspaceConfig());
    const data = await Subscription.fetchRechargeSubscription({ uid, appClientIdList });
    // An empty list is truthy and gives a count of 0; only a missing answer leaves out both
    // fields.
    return data ? { data, count: data.length } : {};
  };
  const { pages, navigation, currencySymbol } = useCommonDataForOrders<SubscriptionRecord>(() =>
    uid ? [load(uid)] : [],
  );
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
