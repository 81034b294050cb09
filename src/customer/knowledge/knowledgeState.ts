import type { ConversationRecord } from "@/foundation/records/conversation";
import type { Amount, OrderRecord } from "@/foundation/records/order";
import type { ScenarioRecord } from "@/foundation/records/topic";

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

/** The topics of a brand for one open conversation, and the topic, order and products linked to it. */
export interface KnowledgeBaseState extends KnowledgeBaseOperations {
  /** Until the first load has ended, with or without success. */
  loading: boolean;
  /** What the service did not tell: there may be more of it than is shown. */
  unread: KnowledgePart[];
  /** Every visible topic once, each before those below it. */
  allScenarios: ScenarioRecord[];
  agentFavouritesScenarios: ScenarioRecord[];
  /** The general topics that are about a tag of the conversation. */
  suggestedScenarios: ScenarioRecord[];
  /** Topic browser and pickers share it. */
  searchQuery: string;
  searchResults: ScenarioRecord[];
  /** Those of the search results that are about no order. */
  generaltopics: ScenarioRecord[];
  /** Those of the search results that are about an order. */
  orderTopics: ScenarioRecord[];
  /** The way through the topic browser; the last entry is on screen. */
  breadCrumb: TrailEntry[];

  /** The conversation's topic; empty where there is none, or none that is visible. */
  selectedScenario: ScenarioRecord | "";
  /** The conversation's topic is being set or removed. */
  updatingScenario: boolean;

  conversationDetails: Partial<ConversationRecord>;
  /** The order that is linked to the conversation. Absent where none is, whatever the customer has ordered. */
  linkedOrder?: OrderRecord;
  /** The order that the topics are read for: the linked one, or else the customer's first. */
  conversationOrderDetails: OrderRecord | "";
  /** The values of that order for the tokens of topics, by property name. */
  orderValues?: Record<string, unknown>;
  /** `conversationOrderDetails`, or else the first of the listed orders. */
  firstOrder?: OrderRecord;
  /** An order is being linked or unlinked. */
  updatingOrder: boolean;
  /** The customer's orders, as far as they are loaded. */
  allOrdersDetails: OrderRecord[];
  allOrdersCount: number;
  /** Those whose number holds the search text. */
  filteredOrders: OrderRecord[];
  isFetchingOrders: boolean;

  /** The products that are linked to the conversation, named by `id` and `name`. */
  conversationProducts: LinkableProduct[];
  isSavingProducts: boolean;
}

export interface KnowledgeBaseOperations {
  setSearchQuery: (text: string) => void;
  /** Opens a topic or a page in the topic browser. */
  onPressScenarioItem: (entry: TrailEntry) => void;
  onPressBackButton: () => void;
  onPressHomeButton: () => void;
  onPressBreadCrumbItem: (index: number) => void;
  /** Clears the search and goes to the topic, with the topics above it on the way. */
  onPressSearchResultItem: (topic: ScenarioRecord) => void;
  insertScenarioDataInEditor: (html: string) => void;
  loadMoreOrders: () => void;

  /**
   * These never fail: toasts tell the agent. Each yields whether the change is saved; after a failure
   * the state is as it was.
   */
  selectScenario: (topic: ScenarioRecord) => Promise<boolean>;
  removeScenario: () => Promise<boolean>;
  changeConversationOrder: (order: OrderRecord) => Promise<boolean>;
  removeConversationOrder: () => Promise<boolean>;
  /** Takes the whole new list, and what was linked when the agent began to choose. */
  updateConversationProducts: (
    products: LinkableProduct[],
    opened?: LinkableProduct[],
  ) => Promise<boolean>;
}
