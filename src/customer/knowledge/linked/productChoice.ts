import { isSameValue, takeNewerList } from "@/foundation/takeNewer";
import type { LinkableProduct } from "../knowledgeState";

/** A number in one answer of the service may be a text in another. */
const idOf = ({ id, itemId }: LinkableProduct) => String(id || itemId || "");

export const isChosen = (chosen: LinkableProduct[], product: LinkableProduct): boolean =>
  chosen.some((one) => idOf(one) === idOf(product));

export const areSameProducts = (one: LinkableProduct[], other: LinkableProduct[]): boolean =>
  isSameValue(one.map(idOf), other.map(idOf));

/** What the agent has chosen, with what colleagues have linked and unlinked since the choice was `opened`. */
export function takeNewerProducts(
  opened: LinkableProduct[],
  chosen: LinkableProduct[],
  linked: LinkableProduct[],
): LinkableProduct[] {
  // An empty list may only be late: what is known stays.
  const newest = linked.length ? linked : opened;
  const ids = takeNewerList(opened.map(idOf), chosen.map(idOf), newest.map(idOf));
  return ids.flatMap((id) => [...chosen, ...newest].find((one) => idOf(one) === id) ?? []);
}

export interface ProductChoice {
  /** Each product as it was before the agent's last tap on it: one that is put back is a change, too. */
  opened: LinkableProduct[];
  chosen: LinkableProduct[];
}

export function tapProduct(
  { opened, chosen }: ProductChoice,
  product: LinkableProduct,
): ProductChoice {
  const isAsOpened = isChosen(opened, product) === isChosen(chosen, product);
  return {
    opened: isAsOpened ? opened : toggleProduct(opened, product),
    chosen: toggleProduct(chosen, product),
  };
}

/** Takes a chosen product out, and puts any other at the end. */
export function toggleProduct(
  chosen: LinkableProduct[],
  product: LinkableProduct,
): LinkableProduct[] {
  return isChosen(chosen, product)
    ? chosen.filter((one) => idOf(one) !== idOf(product))
    : [...chosen, product];
}
