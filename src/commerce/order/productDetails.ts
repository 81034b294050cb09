import { parseJson } from "@/foundation/json";
import type { OrderLineItem } from "@/foundation/records/order";

export interface PropertyRow {
  name: string;
  value: string;
  /** Stands before the value. */
  prefix?: string;
}

/** The shop's whole record of a product. It comes from the shop as it is: nothing in it is certain. */
export type CompleteProduct = Record<string, unknown>;

export function completeProductOf({
  completeProduct,
}: Pick<Partial<OrderLineItem>, "completeProduct">): CompleteProduct | undefined {
  const product = parseJson(completeProduct);
  return product && typeof product === "object" ? (product as CompleteProduct) : undefined;
}

/** The text of a plain value that is neither empty nor 0. */
function textOf(value: unknown): string {
  return value && (typeof value === "string" || typeof value === "number") ? String(value) : "";
}

/** What "Product Info" lists of a product. */
export function getProductProperties(
  product: CompleteProduct | undefined,
  currencySymbol?: string,
): PropertyRow[] {
  if (!product) return [];
  const { productId, id, sku, optionSku, optionName, price, quantity } = product;
  const rows: PropertyRow[] = [
    { name: "Id", value: textOf(productId) },
    { name: "Variant Id", value: textOf(id) },
    { name: "SKU", value: textOf(sku) && (textOf(optionSku) || textOf(optionName) || textOf(sku)) },
    { name: "Price", value: textOf(price), prefix: currencySymbol },
    { name: "Quantity", value: textOf(quantity) },
  ];
  return rows.filter(({ value }) => value);
}
