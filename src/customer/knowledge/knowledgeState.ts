import type { ConversationRecord } from "@/foundation/records/conversation";
import type { Amount, OrderRecord } from "@/foundation/records/order";
import type { ScenarioRecord } from "@/foundation/records/topic";
import type { Change } from "./changes";

/** What the topic browser can show: a topic, or a page that gathers topics. */
export interface TrailEntry extends ScenarioRecord {
  /** The order that the agent has picked on the way, which the topics below are read for. */
  orderId?: string;
}

/**
 * A product that is, or is about to be, linked to a conversation: a line of an order or what the search
 * of a store has found.
 */
export interface LinkableProduct {
  id?: number | string;
  name?: string;
  price?: Amount;
  /** The first picture is the one shown. */
  imageURL?: string[] | string;
  productId?: number | string;
  /** The service gives linked products back under the names that it saved them by. */
  itemId?: number | string;
  itemLabel?: string;
}

/** The topics, the customer's orders, and the order and the products that are linked. */
export type KnowledgePart = "topics" | "orders" | "order" | "product";

/** For an answer that does not come: notes what is unread, and yields nothing. */
export const missed = (unread: Set<KnowledgePart>, part: KnowledgePart) => (): undefined => {
  unread.add(part);
};

/** An order with its values for the tokens of topics, by property name. */
export interface TopicsOrder {
  order: OrderRecord;
  values?: Record<string, unknown>;
}

/** What is kept of the topics. */
export interface TopicsData {
  /** Until the first load has ended, with or without success. */
  loading: boolean;
  /** What the service did not tell: there may be more of it than is shown. */
  unread: KnowledgePart[];
  /** Every visible topic once, each before those below it. */
  allScenarios: ScenarioRecord[];
  agentFavouritesScenarios: ScenarioRecord[];
  /** Topic browser and pickers share it. */
  searchQuery: string;
  /** The way through the topic browser; the last entry is on screen. */
  breadCrumb: TrailEntry[];
  /** The conversation's topic is being set or removed. */
  updatingScenario: boolean;
}

/** What is kept of the order and the products of a conversation, and of those to choose from. */
export interface OrderData {
  /** The order that is linked to the conversation. Absent where none is, whatever the customer has ordered. */
  linkedOrder?: OrderRecord;
  /** What the topics are read for: the linked order, or else the customer's first. */
  topicsOrder?: TopicsOrder;
  /** It was linked or changed, and could not be read after that. The next load brings it. */
  isOrderUnread?: boolean;
  /** An order is being linked or unlinked. */
  updatingOrder: boolean;
  /** The customer's orders, as far as they are loaded. */
  allOrdersDetails: OrderRecord[];
  allOrdersCount: number;
  isFetchingOrders: boolean;
  /** The products that are linked to the conversation, named by `id` and `name`. */
  conversationProducts: LinkableProduct[];
  isSavingProducts: boolean;
}

/** The topics of a brand for one open conversation, and the topic, order and products linked to it. */
export interface KnowledgeBaseState
  extends TopicsData,
    Omit<OrderData, "topicsOrder">,
    TopicOperations,
    OrderOperations {
  conversationDetails: Partial<ConversationRecord>;
  /** The conversation's topic; empty where there is none, or none that is visible. */
  selectedScenario: ScenarioRecord | "";
  /** The general topics that are about a tag of the conversation. */
  suggestedScenarios: ScenarioRecord[];
  searchResults: ScenarioRecord[];
  /** Those of the search results that are about no order. */
  generaltopics: ScenarioRecord[];
  /** Those of the search results that are about an order. */
  orderTopics: ScenarioRecord[];
  /** The order that the topics are read for. */
  conversationOrderDetails: OrderRecord | "";
  orderValues?: TopicsOrder["values"];
  /** `conversationOrderDetails`, or else the first of the listed orders. */
  firstOrder?: OrderRecord;
  /** Those whose number holds the search text. */
  filteredOrders: OrderRecord[];
}

export interface TopicOperations {
  setSearchQuery: (text: string) => void;
  /** Opens a topic or a page in the topic browser. */
  onPressScenarioItem: (entry: TrailEntry) => void;
  onPressBackButton: () => void;
  onPressHomeButton: () => void;
  onPressBreadCrumbItem: (index: number) => void;
  /** Clears the search and goes to the topic, with the topics above it on the way. */
  onPressSearchResultItem: (topic: ScenarioRecord) => void;
  insertScenarioDataInEditor: (html: string) => void;
  selectScenario: (topic: ScenarioRecord) => Change;
  removeScenario: () => Change;
  /** Before the agent changes the topic: nobody tells of a colleague's. */
  catchUpTopic: () => Change;
}

export interface OrderOperations {
  loadMoreOrders: () => void;
  changeConversationOrder: (order: OrderRecord) => Change;
  removeConversationOrder: () => Change;
  /** The same for the linked order. */
  catchUpOrder: () => Change;
  /** Takes the whole new list, and what was linked when the agent began to choose. */
  updateConversationProducts: (products: LinkableProduct[], opened?: LinkableProduct[]) => Change;
}
