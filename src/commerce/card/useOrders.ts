import type { OrderRecord } from "@/foundation/records/order";
import { Order } from "@/services/models/order";
import { useCommonDataForOrders } from "../useCommonDataForOrders";

/** A customer's orders, two a page; the service cuts the pages. */
export function useOrders({ creatorId: uid }: { creatorId?: string }) {
  const { orders, orderCount, orderPage, maxOrderPage, initialLoading, ...common } =
    useCommonDataForOrders<OrderRecord>((page, isFirst) => {
      if (!uid) return [];
      const shown = Order.getAll({ page, uid }).then((data) => ({ data: data ?? [] }));
      return isFirst ? [shown, Order.getCount({ uid }).then((count) => ({ count }))] : [shown];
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
