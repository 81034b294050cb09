/*
 * Feeds a list of draft orders: it tells the shared order-list hook how to fetch a page, and
 * returns what a card needs for its picture, texts and press.
 */
import type { OrderRecord } from "@/foundation/records/order";
import { Order } from "@/services/models/order";
import { useCommonDataForOrders } from "../useCommonDataForOrders";
import { draftCard } from "./draftTexts";

/** A customer's draft orders, two a page; the service cuts the pages. */
export function useDraftOrders({ creatorId: uid }: { creatorId?: string }) {
  const { pages, config, navigation, currencySymbol } = useCommonDataForOrders<OrderRecord>(
    (page) => {
      // Without a customer there is nothing to ask for, so no request is made.
      if (!uid) return [];
      // The drafts and their number come from two requests, each resolving to its own part of the
      // page.
      return [
        Order.getAllDrfatOrders({ page, uid }).then((data) => ({ data: data ?? [] })),
        Order.getDraftOrdersCount({ uid }).then((count) => ({ count })),
      ];
    },
  );
  return {
    pages,
    // The dialog gets a copy of the draft that also carries its id as orderDbId.
    onPressOrderCard: (draft: OrderRecord) =>
      navigation.navigate("DraftOrderModal", { orderDetails: { ...draft, orderDbId: draft.id } }),
    getCardImage: ({ appClientId = "" }: OrderRecord) => ({
      uri: config?.["get/connector"]?.[appClientId]?.connectorImageUrl,
    }),
    getFormattedData: (draft: OrderRecord) => draftCard(draft, currencySymbol),
  };
}
