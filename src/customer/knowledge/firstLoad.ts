import {
  fetchAllOrdersCount,
  getAllOrdersPaginated,
  getConversationOrderData,
  getFullOrderDetails,
  getStoreOrderData,
} from "@/commerce/order/orderServices";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { OrderRecord } from "@/foundation/records/order";
import type { BrandRecord } from "@/foundation/records/workspace";
import type { KnowledgeBaseState } from "./knowledgeState";
import { linkedOrderOf } from "./orders";
import { getAgentFavoriteScenarios, getAllScenarios } from "./scenarioServices";
import { filterScenariosByRules, getMembers, getVisibleAgentFavourites } from "./topics";

type Loaded<Field extends keyof KnowledgeBaseState> = Pick<KnowledgeBaseState, Field>;

/** The customer's orders, and the one that the topics are read for. */
export type LoadedOrders = Loaded<
  "allOrdersDetails" | "allOrdersCount" | "linkedOrder" | "conversationOrderDetails" | "orderValues"
>;

type LoadedTopics = Loaded<"allScenarios" | "agentFavouritesScenarios">;

interface Brand {
  brandId: string;
  brandDetails?: BrandRecord;
}

export async function loadKnowledge(
  { id, creator }: ConversationRecord,
  { brandId, brandDetails }: Brand,
): Promise<LoadedOrders & LoadedTopics> {
  const customerId = creator?.id;
  const [catalogue, favourites, stored, allOrdersDetails, allOrdersCount] = await Promise.all([
    getAllScenarios(brandDetails, brandId),
    getAgentFavoriteScenarios(brandId),
    getConversationOrderData(id),
    customerId ? getAllOrdersPaginated(customerId, 1) : [],
    customerId ? fetchAllOrdersCount(customerId) : 0,
  ]);
  const linkedOrder = linkedOrderOf(stored || undefined);
  const { conversationOrderDetails, orderValues } = linkedOrder
    ? await loadLinkedOrder(linkedOrder)
    : await withValues(allOrdersDetails[0]);

  const { ORDER = [], HELPANDSUPPORT = [] } = catalogue?.data?.LIVE ?? {};
  const visible = orderValues
    ? await filterScenariosByRules({ scenariosData: ORDER, orderProperties: orderValues, creator })
    : [];
  const allScenarios = [...visible, ...HELPANDSUPPORT].flatMap(getMembers);
  return {
    allOrdersDetails,
    allOrdersCount,
    linkedOrder: conversationOrderDetails && linkedOrder ? conversationOrderDetails : linkedOrder,
    conversationOrderDetails,
    orderValues,
    allScenarios,
    agentFavouritesScenarios: getVisibleAgentFavourites(allScenarios, favourites),
  };
}

type ReadOrder = Loaded<"conversationOrderDetails" | "orderValues">;

/** The whole record of an order that is linked, with what the tokens of topics say of it. */
export async function loadLinkedOrder({ id, appClientId = "" }: OrderRecord): Promise<ReadOrder> {
  return withValues((await getFullOrderDetails(id, appClientId)) || undefined);
}

async function withValues(order?: OrderRecord): Promise<ReadOrder> {
  if (!order?.id) return { conversationOrderDetails: "", orderValues: undefined };
  const tokens = (await getStoreOrderData(order.id, order.appClientId ?? "")) || {};
  const { remainingData } = tokens;
  return {
    conversationOrderDetails: order,
    orderValues: { ...order, ...tokens, ...remainingData },
  };
}
