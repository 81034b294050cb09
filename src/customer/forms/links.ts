import type { PropertyDefinition } from "@/foundation/records/workspace";
import { fetchLinkedOrder, fetchLinkedProducts } from "../knowledge/linked/storedOrder";

// An order and products are linked to a conversation, and not kept among its properties.

/** What is linked, by the `name` of the property that shows it. */
export type Links = Partial<Record<"order" | "product", boolean>>;

type LinkName = keyof Links;

const requests: Record<LinkName, (conversationId: string) => Promise<boolean>> = {
  order: async (conversationId) => Boolean(await fetchLinkedOrder(conversationId)),
  product: async (conversationId) => (await fetchLinkedProducts(conversationId)).length > 0,
};

export const isLink = (name: string | undefined): name is LinkName =>
  name !== undefined && Object.hasOwn(requests, name);

/** Asks only for what the given properties show. Fails where the service does not tell. */
export async function fetchLinks(
  conversationId: string,
  attributes: Pick<PropertyDefinition, "name">[],
): Promise<Links> {
  const names = attributes.map(({ name }) => name).filter(isLink);
  const found = names.map(async (name) => [name, await requests[name](conversationId)] as const);
  return Object.fromEntries(await Promise.all(found));
}
