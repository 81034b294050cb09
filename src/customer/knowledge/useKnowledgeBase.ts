/*
 * Joins two observables, the knowledge base and the conversation's order, with the tags in the
 * store into the one state that the panels read. Searching and picking the selected topic happen
 * here on every render, from the query and the topics as they are then. The operations of both
 * sources are passed along, so a panel needs nothing but this result.
 */
import { LayoutAnimation } from "react-native";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
import { useAppSelector } from "@/store/hooks";
import type { KnowledgeBase } from "./knowledgeBase";
import type { KnowledgeBaseState, KnowledgePart } from "./knowledgeState";
import type { ConversationOrder } from "./linked/conversationOrder";
import { filterOrders } from "./orders";
import {
  filterTopics,
  findScenario,
  GENERAL_BLOCK,
  getSuggestedScenarios,
  ORDER_BLOCK,
} from "./topics";

interface KnowledgeBaseProps {
  knowledgeBase: KnowledgeBase;
  order: ConversationOrder;
  conversationDetails?: Partial<ConversationRecord>;
}

/** The knowledge base and the order of the open conversation, for the panels that show them. */
export function useKnowledgeBase({
  knowledgeBase,
  order,
  conversationDetails = {},
}: KnowledgeBaseProps): KnowledgeBaseState {
  const topics = useObservable(knowledgeBase);
  // The order the topics are read for is held back from the spread, since the result exposes its
  // parts under names of their own.
  const { topicsOrder, ...orders } = useObservable(order);
  // A new array is made so that the one inside the observed state is not changed.
  const unread: KnowledgePart[] = orders.isOrderUnread
    ? [...topics.unread, "orders"]
    : topics.unread;
  // Nothing is asked for while a load is running or once every part has been read.
  useRetry(!topics.loading && unread.length > 0, () => knowledgeBase.load());
  const allTags = useAppSelector((state) => state.conversationTags.allTags);
  const { allScenarios, searchQuery } = topics;
  const { linkedOrder, allOrdersDetails } = orders;
  const { scenarioId = "", tags } = conversationDetails;

  // This prepares the animation of the next layout change, so it runs when an update starts or
  // ends.
  const ease = () => LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
  useOnChange(orders.updatingOrder, ease);
  useOnChange(topics.updatingScenario, ease);

  // The query is applied here once for all kinds. The two lists by kind below start from these
  // results, so only the kind narrows them further.
  const searchResults = filterTopics(allScenarios, searchQuery);
  const found = findScenario(allScenarios, scenarioId);
  // Later keys win, so the entries after the spreads must stay below them: unread and linkedOrder
  // replace the values of the same name that the sources bring.
  return {
    ...topics,
    ...orders,
    ...knowledgeBase.operations,
    ...order.operations,
    unread,
    conversationDetails,
    suggestedScenarios: getSuggestedScenarios(allScenarios, allTags, tags ?? []),
    selectedScenario: found ? found.scenario : "",
    searchResults,
    generaltopics: filterTopics(searchResults, searchQuery, GENERAL_BLOCK),
    orderTopics: filterTopics(searchResults, searchQuery, ORDER_BLOCK),
    filteredOrders: filterOrders(allOrdersDetails, searchQuery),
    // The conversation knows little of it. What the topics are read for is the same one in full.
    linkedOrder: linkedOrder && (topicsOrder?.order ?? linkedOrder),
    conversationOrderDetails: topicsOrder?.order ?? "",
    orderValues: topicsOrder?.values,
    firstOrder: topicsOrder?.order ?? allOrdersDetails[0],
  };
}
