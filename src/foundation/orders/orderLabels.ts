import type { OrderRecord } from "../records/order";

const STATUS_COLORS = new Map(
  Object.entries({
    "#d3e4fd": [
      "processing",
      "processed",
      "shipped",
      "delivered",
      "packed",
      "confirmed",
      "unfulfilled",
    ],
    "#ffefd5": ["on-hold", "pending"],
    "#ffd5df": ["cancelled", "failed"],
    "#B5F6B7": ["active", "fulfilled", "completed"],
  }).flatMap(([color, statuses]) => statuses.map((status) => [status, color])),
);

/** The colour behind a status of an order, a payment, a shipment or a subscription. */
export function getBgColor(status: unknown): { background: string } {
  if (typeof status !== "string" || !status) return { background: "#fff" };
  return { background: STATUS_COLORS.get(status.toLowerCase()) ?? "#EAEAEC" };
}

/** What an agent calls the order. */
export function getOrderId(
  order: Partial<Pick<OrderRecord, "orderName" | "orderNumber" | "id" | "orderDbKey">>,
): string | undefined {
  if (order.orderName) return order.orderName;
  if (order.orderNumber) return `#${order.orderNumber}`;
  return order.id || order.orderDbKey?.toString();
}
