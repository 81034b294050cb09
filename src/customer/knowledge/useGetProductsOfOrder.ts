import { fetchOrderProducts } from "@/commerce/order/orderServices";
import type { OrderRecord } from "@/foundation/records/order";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";

/** The products of an order, loaded when its card first shows. */
export function useGetProductsOfOrder(order: OrderRecord) {
  const { isLoading, hasFailed, result } = useFirstLoad(() => fetchOrderProducts(order));
  return { loading: isLoading, hasFailed, productsList: result || [] };
}
