import { LayoutAnimation } from "react-native";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
import { useAppSelector } from "@/store/hooks";
import type { KnowledgeBase } from "./knowledgeBase";
import type { KnowledgeBaseState } from "./knowledgeState";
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
  conversationDetails?: Partial<ConversationRecord>;
}

/** The knowledge base of the open conversation, for the panels that show it. */
export function useKnowledgeBase({
  knowledgeBase,
  conversationDetails = {},
}: KnowledgeBaseProps): KnowledgeBaseState {
  const data = useObservable(knowledgeBase);
  useRetry(!data.loading && data.unread.length > 0, () => knowledgeBase.load());
  const allTags = useAppSelector((state) => state.conversationTags.allTags);
  const { allScenarios, allOrdersDetails, searchQuery, conversationOrderDetails } = data;
  const { scenarioId = "", tags } = conversationDetails;

  const ease = () => LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
  useOnChange(data.updatingOrder, ease);
  useOnChange(data.updatingScenario, ease);

  const searchResults = filterTopics(allScenarios, searchQuery);
  const found = findScenario(allScenarios, scenarioId);
  return {
    ...data,
    ...knowledgeBase.operations,
    conversationDetails,
    suggestedScenarios: getSuggestedScenarios(allScenarios, allTags, tags ?? []),
    selectedScenario: found ? found.scenario : "",
    searchResults,
    generaltopics: filterTopics(searchResults, searchQuery, GENERAL_BLOCK),
    orderTopics: filterTopics(searchResults, searchQuery, ORDER_BLOCK),
    filteredOrders: filterOrders(allOrdersDetails, searchQuery),
    firstOrder: conversationOrderDetails || allOrdersDetails[0],
  };
}
