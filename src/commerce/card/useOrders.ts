import type { OrderRecord } from "@/foundation/records/order";
import { fetchAllOrdersCount, getAllOrdersPaginated } from "../order/orderServices";
import { useCommonDataForOrders } from "../useCommonDataForOrders";

/** A customer's orders, two a page; the service cuts the pages. */
export function useOrders({ creatorId: uid }: { creatorId?: string }) {
  const { orders, orderCount, orderPage, maxOrderPage, initialLoading, ...common } =
    useCommonDataForOrders<OrderRecord>((page, isFirst) => {
      if (!uid) return [];
      const shown = getAllOrdersPaginated(uid, page).then((data) => ({ data }));
      return isFirst ? [shown, fetchAllOrdersCount(uid).then((count) => ({ count }))] : [shown];
    });
  return {
    initialLoading,
    isMissing: common.isMissing,
    orders,
    orderCount,
    orderPage,
    onPressPrevious: common.onPressPrevious,
    onPressNext: common.onPressNext,
    maxOrderPage,
    manualPagination: false,
  };
}
