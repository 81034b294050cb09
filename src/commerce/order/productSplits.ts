import type { OrderLineItem, OrderRecord } from "@/foundation/records/order";
import { numberOf } from "./amounts";
import { refundLinesOf } from "./shopTexts";

/** The products by what has become of them. Part of a line can wait while the rest is under way. */
export function splitProducts(order: Partial<OrderRecord>, products: OrderLineItem[]) {
  const split = (countOf: (product: OrderLineItem) => number) =>
    products
      .map((product) => ({ ...product, quantity: numberOf(countOf(product)) }))
      .filter(({ quantity }) => quantity > 0);

  return {
    unfulfilledProducts: split(({ fulfillableQuantity }) => Number(fulfillableQuantity)),
    fulfilledProducts: split(
      ({ quantity, fulfillableQuantity }) => Number(quantity) - Number(fulfillableQuantity),
    ),
    removedProducts: refundLinesOf(order).map((line): OrderLineItem => {
      const product = products.find(({ id }) => Number(id) === Number(line.variantId));
      return { id: String(line.variantId), ...line, imageURL: product?.imageURL };
    }),
  };
}
