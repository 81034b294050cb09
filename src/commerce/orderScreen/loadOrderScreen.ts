import type { FulfillmentRecord, OrderLineItem, OrderRecord } from "@/foundation/records/order";
import { Order } from "@/services/models/order";
import { Shipment } from "@/services/models/shipment";

export interface LoadedOrderScreen {
  order: Partial<OrderRecord>;
  products: OrderLineItem[];
  shipments: FulfillmentRecord[];
  isLoading: boolean;
}

/** Hands on each part as it comes. What fails stays as it was. */
export async function loadOrderScreen(
  orderId: string,
  appId: string,
  take: (found: Partial<LoadedOrderScreen>) => void,
): Promise<void> {
  try {
    if (!orderId) throw new Error("The message names no order.");
    const order = await Order.getOne(orderId, appId);
    Shipment.getFulfillmentDetailsByOrderId({ orderId, appId })
      .then((shipments) => shipments?.length && take({ shipments }))
      .catch(() => {});
    if (order) {
      const products = await Order.getProductsInOrder(order).catch(() => []);
      take({ order, products: products ?? [] });
    }
  } catch {
    // The screen says itself that it has nothing.
  }
  take({ isLoading: false });
}
