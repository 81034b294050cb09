import type { LinkableProduct } from "./knowledgeState";

/** A number in one answer of the service may be a text in another. */
const idOf = ({ id, itemId }: LinkableProduct) => String(id || itemId || "");

export const isChosen = (chosen: LinkableProduct[], product: LinkableProduct): boolean =>
  chosen.some((one) => idOf(one) === idOf(product));

/** Takes a chosen product out, and puts any other at the end. */
export function toggleProduct(
  chosen: LinkableProduct[],
  product: LinkableProduct,
): LinkableProduct[] {
  return isChosen(chosen, product)
    ? chosen.filter((one) => idOf(one) !== idOf(product))
    : [...chosen, product];
}
