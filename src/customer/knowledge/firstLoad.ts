/*
 * Gathers what the knowledge part of a conversation starts with: orders, topics and favourites.
 * loadKnowledge first sends the requests that do not depend on each other, then reads one order in
 * full, and only then filters the order topics, which need that order's values. A request that
 * fails along the way leaves its part in `unread` while the others still count. loadLinkedOrder
 * reads a linked order on its own and lets failures through.
 */
import {
  fetchAllOrdersCount,
  getAllOrdersPaginated,
  getFullOrderDetails,
  getStoreOrderData,
} from "@/commerce/order/orderServices";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { OrderRecord } from "@/foundation/records/order";
import type { BrandRecord } from "@/foundation/records/workspace";
import { fetchLinkedOrder } from "../forms/links";
import type { KnowledgeBaseState, KnowledgePart } from "./knowledgeState";
import { getAgentFavoriteScenarios, getAllScenarios } from "./scenarioServices";
import { filterScenariosByRules, getMembers, getVisibleAgentFavourites } from "./topics";

type Loaded<Field extends keyof KnowledgeBaseState> = Pick<KnowledgeBaseState, Field>;

/** The customer's orders, and the one that the topics are read for. */
export type LoadedOrders = Loaded<
  "allOrdersDetails" | "allOrdersCount" | "linkedOrder" | "conversationOrderDetails" | "orderValues"
>;

type LoadedTopics = Loaded<"allScenarios" | "agentFavouritesScenarios" | "unread">;

interface Brand {
  brandId: string;
  brandDetails?: BrandRecord;
}

export async function loadKnowledge(
  { id, creator }: ConversationRecord,
  { brandId, brandDetails }: Brand,
): Promise<LoadedOrders & LoadedTopics> {
  const customerId = creator?.id;
  // A set, because several requests share a part: if catalogue and favourites both fail, "topics"
  // is still listed once.
  const unread = new Set<KnowledgePart>();
  // Turns a failure into undefined, so that one rejected request does not make Promise.all reject
  // and lose the other answers.
  const orMissed = <Result>(part: KnowledgePart, answer: Promise<Result>) =>
    answer.catch(() => {
      unread.add(part);
      return undefined;
    });
  // Without a customer the list is empty and the count 0 with no request made, so neither marks
  // "orders" as unread.
  const [catalogue, favourites, linkedOrder, firstOrders, allOrdersCount] = await Promise.all([
    orMissed("topics", getAllScenarios(brandDetails, brandId)),
    orMissed("topics", getAgentFavoriteScenarios(brandId)),
    orMissed("order", fetchLinkedOrder(id)),
    customerId ? orMissed("orders", getAllOrdersPaginated(customerId, 1)) : [],
    customerId ? orMissed("orders", fetchAllOrdersCount(customerId)) : 0,
  ]);
  const allOrdersDetails = firstOrders ?? [];
  // The linked order goes before the first of the list. That first one also steps in when the link
  // could not be read.
  const { conversationOrderDetails, orderValues } =
    (await orMissed(
      "orders",
      linkedOrder ? loadLinkedOrder(linkedOrder) : withValues(allOrdersDetails[0]),
    )) ?? UNREAD_ORDER;

  const { ORDER = [], HELPANDSUPPORT = [] } = catalogue?.LIVE ?? {};
  // Without order values no order topic is offered, and only those under `HELPANDSUPPORT` remain.
  const visible = orderValues
    ? await filterScenariosByRules({ scenariosData: ORDER, orderProperties: orderValues, creator })
    : [];
  const allScenarios = [...visible, ...HELPANDSUPPORT].flatMap(getMembers);
  return {
    allOrdersDetails,
    // The count may fail alone.
    allOrdersCount: Math.max(allOrdersCount || 0, allOrdersDetails.length),
    linkedOrder: conversationOrderDetails && linkedOrder ? conversationOrderDetails : linkedOrder,
    conversationOrderDetails,
    orderValues,
    allScenarios,
    agentFavouritesScenarios: getVisibleAgentFavourites(allScenarios, favourites),
    unread: [...unread],
  };
}

type ReadOrder = Loaded<"conversationOrderDetails" | "orderValues">;

/**
 * Stands both for an order that could not be read and for having none.
 */
export const UNREAD_ORDER: ReadOrder = { conversationOrderDetails: "", orderValues: undefined };

/**
 * The whole record of an order that is linked, with what the tokens of topics say of it. Fails where the
 * service does not tell.
 */
export async function loadLinkedOrder({ id, appClientId = "" }: OrderRecord): Promise<ReadOrder> {
  return withValues((await getFullOrderDetails(id, appClientId)) || undefined);
}

async function withValues(order?: OrderRecord): Promise<ReadOrder> {
  // No order is not a failure: it yields UNREAD_ORDER without a request.
  if (!order?.id) return UNREAD_ORDER;
  const tokens = (await getStoreOrderData(order.id, order.appClientId ?? "")) || {};
  const { remainingData } = tokens;
  // Later spreads win: a field in `remainingData` replaces the same one in `tokens`, which
  // replaces the order's own.
  return {
    conversationOrderDetails: order,
    orderValues: { ...order, ...tokens, ...remainingData },
  };
}
