import { getAllOrdersPaginated } from "@/commerce/order/orderServices";
import { insertInComposer } from "@/composer/inserts/embedPayload";
import { getBrandIdAndDetails } from "@/foundation/brands/brands";
import { createTurns } from "@/foundation/newestRequest";
import { createObservable, type ReadonlyObservable } from "@/foundation/observable";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { OrderRecord } from "@/foundation/records/order";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { Conversation } from "@/services/models/conversation";
import type { StoreApi } from "@/store/store";
import { fetchLinkedOrder, fetchLinkedProducts } from "../forms/links";
import { loadKnowledge, loadLinkedOrder, UNREAD_ORDER } from "./firstLoad";
import type {
  KnowledgeBaseOperations,
  KnowledgeBaseState,
  KnowledgePart,
  LinkableProduct,
} from "./knowledgeState";
import {
  linkedOrderBody,
  linkedProductsBody,
  linkedProductsOf,
  maxOrderPage,
  UNLINKED_ORDER_BODY,
} from "./orders";
import { takeNewerProducts } from "./productChoice";
import { FIRST_TRAIL, trailTo } from "./trail";

/** What is kept. The rest of `KnowledgeBaseState` follows from it. */
export type KnowledgeData = Pick<
  KnowledgeBaseState,
  | "loading"
  | "unread"
  | "allScenarios"
  | "agentFavouritesScenarios"
  | "searchQuery"
  | "breadCrumb"
  | "updatingScenario"
  | "linkedOrder"
  | "conversationOrderDetails"
  | "orderValues"
  | "updatingOrder"
  | "allOrdersDetails"
  | "allOrdersCount"
  | "isFetchingOrders"
  | "conversationProducts"
  | "isSavingProducts"
>;

type Flag = "updatingScenario" | "updatingOrder" | "isSavingProducts";

export type ConversationTopic = Pick<ConversationRecord, "scenarioId" | "scenarioName">;

/** The open conversation, as far as the knowledge base needs it. */
export interface KnowledgeHost extends StoreApi {
  conversationDetails: () => ConversationRecord;
  /** Shows a topic that the service has accepted. */
  showTopic: (topic: ConversationTopic) => void;
  /** Yields whether the order, or the products, are saved. */
  saveOrder: (orderData: string) => Promise<boolean>;
}

/**
 * The topics of a brand, and the topic, order and products of one open conversation. It outlives the
 * panels that show it, and changes without the chat being drawn again.
 */
export class KnowledgeBase implements ReadonlyObservable<KnowledgeData> {
  private readonly data = createObservable<KnowledgeData>({
    loading: true,
    unread: [],
    allScenarios: [],
    agentFavouritesScenarios: [],
    searchQuery: "",
    breadCrumb: FIRST_TRAIL,
    updatingScenario: false,
    conversationOrderDetails: "",
    updatingOrder: false,
    allOrdersDetails: [],
    allOrdersCount: 0,
    isFetchingOrders: false,
    conversationProducts: [],
    isSavingProducts: false,
  });
  private readonly host: KnowledgeHost;
  private isAskedFor = false;
  private readonly changes: Partial<Record<Flag, Promise<boolean>>> = {};
  /** The last page of orders that has come. */
  private page = 0;
  private readonly loadTurns = createTurns();
  // What the agent links during the first load is newer than what that brings.
  private readonly orderTurns = createTurns();
  private readonly productTurns = createTurns();

  constructor(host: KnowledgeHost) {
    this.host = host;
  }

  get = (): KnowledgeData => this.data.get();

  subscribe = (listener: () => void): (() => void) => this.data.subscribe(listener);

  /** Loads everything, once. After an outage the next call asks again. */
  async load(): Promise<void> {
    if (this.isAskedFor) return;
    this.isAskedFor = true;
    this.set({ loading: true });
    const { getState, conversationDetails } = this.host;
    const record = conversationDetails();
    const { auth, channels } = getState();
    const isNewest = this.loadTurns();
    const isNewestOrder = this.orderTurns();
    const products = this.loadProducts(this.get().conversationProducts);
    let unread: KnowledgePart[] = ["topics", "orders", "order"];
    try {
      const brand = getBrandIdAndDetails(record, auth.config, channels);
      const {
        unread: missed,
        linkedOrder,
        conversationOrderDetails,
        orderValues,
        ...loaded
      } = await loadKnowledge(record, brand);
      if (!isNewest()) return;
      unread = missed;
      this.page = loaded.allOrdersDetails.length || !loaded.allOrdersCount ? 1 : 0;
      this.set(loaded);
      // What was linked between two outages stays.
      const isKnown = !unread.length || !this.get().linkedOrder;
      if (isNewestOrder() && isKnown) {
        this.set({ linkedOrder, conversationOrderDetails, orderValues });
      }
    } catch (failure) {
      // What is there is shown.
      console.error(failure);
    }
    // Who chooses products starts from those that are linked.
    if (!(await products)) unread = [...unread, "product"];
    if (!isNewest()) return;
    this.isAskedFor = !unread.length;
    this.set({ loading: false, unread });
  }

  /** The conversation has gone to another customer: nothing of the orders before may stay. */
  async changeCustomer(): Promise<void> {
    if (!this.isAskedFor) return;
    this.isAskedFor = false;
    const nothing = { linkedOrder: undefined, orderValues: undefined, allOrdersDetails: [] };
    this.set({ ...nothing, conversationOrderDetails: "", allOrdersCount: 0 });
    await this.load();
  }

  /** Reads the order of the topics anew, after a change. Until then their texts have no values of it. */
  async refreshOrder(): Promise<void> {
    const { conversationOrderDetails: order } = this.get();
    if (!order) return;
    this.set({ orderValues: undefined });
    const read = await loadLinkedOrder(order).catch(() => UNREAD_ORDER);
    const { conversationOrderDetails, linkedOrder, allOrdersDetails } = this.get();
    if (conversationOrderDetails !== order) return;
    const latest = read.conversationOrderDetails;
    if (latest) {
      this.set({
        ...read,
        linkedOrder: linkedOrder && latest,
        allOrdersDetails: allOrdersDetails.map((one) => (one.id === latest.id ? latest : one)),
      });
    } else this.isAskedFor = false;
  }

  readonly operations: KnowledgeBaseOperations = {
    setSearchQuery: (searchQuery) => this.set({ searchQuery }),

    onPressScenarioItem: (entry) => this.set({ breadCrumb: [...this.get().breadCrumb, entry] }),
    onPressBackButton: () => this.keepTrail(this.get().breadCrumb.length - 1),
    onPressHomeButton: () => this.keepTrail(1),
    onPressBreadCrumbItem: (index) => this.keepTrail(index + 1),
    onPressSearchResultItem: ({ scenarioId }) => {
      const { breadCrumb, allScenarios } = this.get();
      this.set({ searchQuery: "", breadCrumb: trailTo(breadCrumb, allScenarios, scenarioId) });
    },

    insertScenarioDataInEditor: (value) => {
      const { dispatch, conversationDetails } = this.host;
      dispatch(insertInComposer(conversationDetails().id, { embedType: "text", value }));
      renderSuccessToast({ description: "Topic content inserted in editor" });
    },

    selectScenario: ({ scenarioId, scenarioName = "" }) =>
      this.saveTopic({ scenarioId, scenarioName }, "Topic updated"),
    removeScenario: () => this.saveTopic({ scenarioId: "", scenarioName: "" }, "Topic removed"),

    changeConversationOrder: (order) => this.linkOrder(order),
    removeConversationOrder: () => this.linkOrder(),
    updateConversationProducts: (products, opened) => this.linkProducts(products, opened),
    loadMoreOrders: () => void this.loadNextOrders(),
  };

  private set(fields: Partial<KnowledgeData>): void {
    this.data.set({ ...this.get(), ...fields });
  }

  private keepTrail(length: number): void {
    const { breadCrumb } = this.get();
    if (breadCrumb.length > 1) this.set({ breadCrumb: breadCrumb.slice(0, Math.max(1, length)) });
  }

  /** Yields whether the change is saved. A second press gets the outcome of the first. */
  private change(flag: Flag, save: () => Promise<void>): Promise<boolean> {
    this.changes[flag] ??= this.run(flag, save);
    return this.changes[flag];
  }

  /** Runs a change that the agent has asked for, and tells of its failure. */
  private async run(flag: Flag, save: () => Promise<void>): Promise<boolean> {
    this.set({ [flag]: true });
    try {
      await save();
      return true;
    } catch {
      renderErrorToast();
      return false;
    } finally {
      this.changes[flag] = undefined;
      this.set({ [flag]: false });
    }
  }

  private async saveOrder(orderData: string): Promise<void> {
    if (!(await this.host.saveOrder(orderData))) throw new Error("The order could not be saved");
  }

  private saveTopic(topic: Required<ConversationTopic>, told: string): Promise<boolean> {
    return this.change("updatingScenario", async () => {
      const { id } = this.host.conversationDetails();
      await Conversation.updateConversationScenario({ id, ...topic });
      this.host.showTopic(topic);
      renderSuccessToast({ description: told });
    });
  }

  private linkOrder(order?: OrderRecord): Promise<boolean> {
    return this.change("updatingOrder", async () => {
      const { getState, conversationDetails } = this.host;
      const { auth, channels } = getState();
      const brand = getBrandIdAndDetails(conversationDetails(), auth.config, channels);
      await this.saveOrder(
        order ? linkedOrderBody(order, brand.brandDetails) : UNLINKED_ORDER_BODY,
      );
      const isNewest = this.orderTurns();
      const read = order ? await loadLinkedOrder(order).catch(() => UNREAD_ORDER) : UNREAD_ORDER;
      if (isNewest()) this.set({ linkedOrder: read.conversationOrderDetails || order, ...read });
    });
  }

  private linkProducts(
    products: LinkableProduct[],
    opened = this.get().conversationProducts,
  ): Promise<boolean> {
    return this.change("isSavingProducts", async () => {
      // They are saved with the order that is linked: never with the one before it.
      await this.changes.updatingOrder;
      const { id, appClientId } = this.host.conversationDetails();
      const [latest, linkedOrder] = await Promise.all([
        fetchLinkedProducts(id),
        fetchLinkedOrder(id),
      ]);
      const all = takeNewerProducts(opened, products, latest);
      await this.saveOrder(linkedProductsBody(all, appClientId, linkedOrder));
      await this.loadProducts(all);
    });
  }

  /** A list that does not come back leaves what is known. Yields whether the service has answered. */
  private async loadProducts(known: LinkableProduct[]): Promise<boolean> {
    const isNewest = this.productTurns();
    const { id } = this.host.conversationDetails();
    const served = await fetchLinkedProducts(id).catch(() => undefined);
    const conversationProducts = served?.length ? served : linkedProductsOf(known);
    if (isNewest()) this.set({ conversationProducts });
    return served !== undefined;
  }

  private async loadNextOrders(): Promise<void> {
    const { loading, isFetchingOrders, allOrdersCount } = this.get();
    const customerId = this.host.conversationDetails().creator?.id;
    if (loading || isFetchingOrders) return;
    if (this.page >= maxOrderPage(allOrdersCount) || !customerId) {
      renderSuccessToast({ description: "No more orders to load" });
      return;
    }
    this.set({ isFetchingOrders: true });
    // A page that has failed is asked for again at the next press.
    const orders = await getAllOrdersPaginated(customerId, this.page + 1).catch(() => {
      renderErrorToast();
      return [];
    });
    if (orders.length) this.page++;
    this.set({
      allOrdersDetails: [...this.get().allOrdersDetails, ...orders],
      isFetchingOrders: false,
    });
  }
}
