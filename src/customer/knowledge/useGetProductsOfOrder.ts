import { fetchOrderProducts } from "@/commerce/order/orderServices";
import { useFirstLoad } from "@/commerce/useFirstLoad";
import type { OrderRecord } from "@/foundation/records/order";

/** The products of an order, loaded when its card first shows. */
export function useGetProductsOfOrder(order: OrderRecord) {
  const { isLoading, result } = useFirstLoad(() => fetchOrderProducts(order));
  return { loading: isLoading, productsList: result || [] };
}
