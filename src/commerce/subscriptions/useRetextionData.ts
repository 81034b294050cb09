/*
 * Supplies a widget of compact cards with one customer's Retextion subscriptions, in the same
 * shape as the hook for Recharge. The request goes out by email address and store, and its answer
 * is turned into rows and a count for the shared hook. The store is also passed on to the modal
 * that a pressed card opens.
 */
import type { RetextionSubscriptionRecord } from "@/foundation/records/subscription";
import { Subscription } from "@/services/models/subscription";
import { useCommonDataForOrders } from "../useCommonDataForOrders";
import { retextionCard } from "./cardTexts";
import { retextionLogoXml } from "./logos";

export interface RetextionCustomer {
  creatorId?: string;
  /** Retextion knows its customers by their addresses. */
  email?: string;
  /** The store that the conversation is about. */
  appClientId?: string;
}

/** The service sends the whole list each time; the widget cuts its page. */
export function useRetextionData({ creatorId, email, appClientId }: RetextionCustomer) {
  const { pages, navigation, currencySymbol } = useCommonDataForOrders<RetextionSubscriptionRecord>(
    () => {
      // The creator's id only decides whether to load; the request itself is made with the email,
      // so both must be there.
      if (!creatorId || !email) return [];
      const request = Subscription.fetchRetextionSubscriptions({ id: email, appClientId });
      // The count is the service's own total, not the length of the rows.
      return [
        request.then((found) => (found ? { data: found.data ?? [], count: found.total ?? 0 } : {})),
      ];
    },
  );
  return {
    pages,
    onPressOrderCard: (subscription: RetextionSubscriptionRecord) =>
      navigation.navigate("RetextionModal", {
        orderDetails: { ...subscription, orderDbId: subscription.id },
        appClientId,
      }),
    getCardImage: () => ({ source: retextionLogoXml }),
    getFormattedData: (subscription: RetextionSubscriptionRecord) =>
      retextionCard(subscription, currencySymbol),
    manualPagination: true,
  };
}
