import {
  getAllOrdersPaginated,
  getFullOrderDetails,
  getStoreOrderData,
} from "@/commerce/order/orderServices";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { OrderRecord } from "@/foundation/records/order";
import type { BrandRecord } from "@/foundation/records/workspace";
import { Order } from "@/services/models/order";
import { fetchLinkedOrder } from "../forms/links";
import type { KnowledgeBaseState } from "./knowledgeState";
import { getAgentFavoriteScenarios, getAllScenarios } from "./scenarioServices";
import { filterScenariosByRules, getMembers, getVisibleAgentFavourites } from "./topics";

type Loaded<Field extends keyof KnowledgeBaseState> = Pick<KnowledgeBaseState, Field>;

/** The customer's orders, and the one that the topics are read for. */
export type LoadedOrders = Loaded<
  "allOrdersDetails" | "allOrdersCount" | "linkedOrder" | "conversationOrderDetails" | "orderValues"
>;

interface LoadedTopics extends Loaded<"allScenarios" | "agentFavouritesScenarios"> {
  /** Nothing is missing because the service did not answer. */
  hasAll: boolean;
}

interface Brand {
  brandId: string;
  brandDetails?: BrandRecord;
}

export async function loadKnowledge(
  { id, creator }: ConversationRecord,
  { brandId, brandDetails }: Brand,
): Promise<LoadedOrders & LoadedTopics> {
  const customerId = creator?.id;
  let hasAll = true;
  const orMissed = <Result>(answer: Promise<Result>) =>
    answer.catch(() => {
      hasAll = false;
      return undefined;
    });
  const [catalogue, favourites, linkedOrder, allOrdersDetails, allOrdersCount] = await Promise.all([
    getAllScenarios(brandDetails, brandId),
    getAgentFavoriteScenarios(brandId),
    orMissed(fetchLinkedOrder(id)),
    customerId ? getAllOrdersPaginated(customerId, 1) : [],
    customerId ? orMissed(Order.getCount({ uid: customerId })) : 0,
  ]);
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
    // The count may fail alone.
    allOrdersCount: Math.max(allOrdersCount || 0, allOrdersDetails.length),
    linkedOrder: conversationOrderDetails && linkedOrder ? conversationOrderDetails : linkedOrder,
    conversationOrderDetails,
    orderValues,
    allScenarios,
    agentFavouritesScenarios: getVisibleAgentFavourites(allScenarios, favourites),
    hasAll: hasAll && catalogue !== undefined,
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
