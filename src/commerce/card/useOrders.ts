/*
 * Feeds a paged list with a customer's orders: each page requests its rows, and the first call
 * asks for the total count as well.
 */
import type { OrderRecord } from "@/foundation/records/order";
import { usePagedLoad } from "@/foundation/ui/lists/usePagedLoad";
import { fetchAllOrdersCount, getAllOrdersPaginated } from "../order/orderServices";

/** A customer's orders, two a page; the service cuts the pages. */
export function useOrders({ creatorId: uid }: { creatorId?: string }) {
  return usePagedLoad<OrderRecord>((page, isFirst) => {
    // Without a customer nothing is requested.
    if (!uid) return [];
    const shown = getAllOrdersPaginated(uid, page).then((data) => ({ data }));
    return isFirst ? [shown, fetchAllOrdersCount(uid).then((count) => ({ count }))] : [shown];
  });
}
