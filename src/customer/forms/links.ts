import { parseJson } from "@/foundation/json";
import type { FormattedOrderData } from "@/foundation/orders/formattedOrder";
import type { PropertyDefinition } from "@/foundation/records/workspace";
import { Conversation } from "@/services/models/conversation";
import type { LinkableProduct } from "../knowledge/knowledgeState";
import { linkedOrderOf, linkedProductsOf } from "../knowledge/orders";

// An order and products are linked to a conversation, and not kept among its properties.

/** What is linked, by the `name` of the property that shows it. */
export type Links = Partial<Record<"order" | "product", boolean>>;

type LinkName = keyof Links;

const requests: Record<LinkName, (conversationId: string) => Promise<boolean>> = {
  async order(conversationId) {
    const linked = await Conversation.fetchOrderDetailsByConversationId({ conversationId });
    const order = linked?.isAvaialble && parseJson(linked.orderData);
    return Boolean(order && linkedOrderOf(order as FormattedOrderData));
  },
  product: async (conversationId) => (await fetchLinkedProducts(conversationId)).length > 0,
};

/** Fails where the service does not tell. */
export async function fetchLinkedProducts(conversationId: string): Promise<LinkableProduct[]> {
  const linked = await Conversation.fetchProductsDetailsByConversationId({ conversationId });
  return linked?.isAvailable ? linkedProductsOf(parseJson(linked.productsData)) : [];
}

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
