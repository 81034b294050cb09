import {
  fetchAllOrdersCount,
  getAllOrdersPaginated,
  getFullOrderDetails,
  getStoreOrderData,
} from "@/commerce/order/orderServices";
import { createTurns } from "@/foundation/newestRequest";
import { createObservable, type ReadonlyObservable } from "@/foundation/observable";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { OrderRecord } from "@/foundation/records/order";
import type { BrandRecord } from "@/foundation/records/workspace";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { type Change, catchUp, createChanges } from "../changes";
import {
  type KnowledgePart,
  type LinkableProduct,
  missed,
  type OrderData,
  type OrderOperations,
  type TopicsOrder,
} from "../knowledgeState";
import { maxOrderPage } from "../orders";
import { areSameProducts, takeNewerProducts } from "./productChoice";
import {
  fetchLinkedOrder,
  fetchLinkedProducts,
  linkedOrderBody,
  linkedProductsBody,
  linkedProductsOf,
  UNLINKED_ORDER_BODY,
} from "./storedOrder";

/** The open conversation, as far as its order needs it. */
interface OrderHost {
  conversationDetails: () => ConversationRecord;
  brandDetails: () => BrandRecord | undefined;
  /** Yields whether the order, or the products, are saved. */
  saveOrder: (orderData: string) => Promise<boolean>;
}

/**
 * The order and the products that are linked to one open conversation, and the customer's orders, from
 * which they are chosen.
 */
export class ConversationOrder implements ReadonlyObservable<OrderData> {
  private readonly data = createObservable<OrderData>({
    updatingOrder: false,
    allOrdersDetails: [],
    allOrdersCount: 0,
    isFetchingOrders: false,
    conversationProducts: [],
    isSavingProducts: false,
  });
  private readonly host: OrderHost;
  private readonly changes = createChanges<"updatingOrder" | "isSavingProducts">(
    (flag, isRunning) => this.set({ [flag]: isRunning }),
  );
  /** The last page of orders that has come; none while the first is on its way. */
  private page?: number;
  private readonly pageTurns = createTurns();
  // What the agent links during the first load is newer than what that brings.
  private readonly orderTurns = createTurns();
  private readonly productTurns = createTurns();
  private readonly linkTurns = createTurns();

  constructor(host: OrderHost) {
    this.host = host;
  }

  get = (): OrderData => this.data.get();

  subscribe = (listener: () => void): (() => void) => this.data.subscribe(listener);

  readonly operations: OrderOperations = {
    changeConversationOrder: (order) => this.linkOrder(order),
    removeConversationOrder: () => this.linkOrder(),
    catchUpOrder: () => this.catchUp(),
    updateConversationProducts: (products, opened) => this.linkProducts(products, opened),
    loadMoreOrders: () => void this.loadNextOrders(),
  };

  /** Yields the order that the topics are to be read for, and notes in `unread` what did not come. */
  async load(unread: Set<KnowledgePart>): Promise<TopicsOrder | undefined> {
    this.page = undefined;
    this.set({ isOrderUnread: false });
    const isNewestPage = this.pageTurns();
    const isNewestOrder = this.orderTurns();
    const { id, creator } = this.host.conversationDetails();
    const customerId = creator?.id;
    const [linkedOrder, allOrdersDetails = [], count = 0] = await Promise.all([
      fetchLinkedOrder(id).catch(missed(unread, "order")),
      customerId ? getAllOrdersPaginated(customerId, 1).catch(missed(unread, "orders")) : [],
      customerId ? fetchAllOrdersCount(customerId).catch(missed(unread, "orders")) : 0,
      this.loadProducts(this.get().conversationProducts, unread),
    ]);
    // While nobody knows which one is linked, the newest must not speak in its place.
    const topicsOrder = unread.has("order")
      ? this.get().topicsOrder
      : await (linkedOrder ? readOrder(linkedOrder) : withValues(allOrdersDetails[0])).catch(
          missed(unread, "orders"),
        );
    if (!isNewestPage()) return topicsOrder;
    // The count may fail alone.
    const allOrdersCount = Math.max(count, allOrdersDetails.length);
    this.page = allOrdersDetails.length || !allOrdersCount ? 1 : 0;
    this.set({ allOrdersDetails, allOrdersCount });
    // What was linked between two outages stays.
    const isSure = !unread.has("order") && !unread.has("orders");
    if (isNewestOrder() && (isSure || !this.get().linkedOrder)) {
      this.set({ linkedOrder, topicsOrder });
    }
    return topicsOrder;
  }

  /** Before the orders of another customer are loaded. */
  forget(): void {
    const nothing = { linkedOrder: undefined, topicsOrder: undefined };
    this.set({ ...nothing, allOrdersDetails: [], allOrdersCount: 0 });
  }

  /** Reads the order of the topics anew. Until then their texts have no values of it. */
  async refresh(): Promise<void> {
    const order = this.get().topicsOrder?.order;
    if (!order) return;
    this.set({ topicsOrder: { order } });
    const latest = await readOrder(order).catch(() => undefined);
    const { topicsOrder, allOrdersDetails } = this.get();
    // Another has taken its place.
    if (topicsOrder?.order !== order) return;
    if (!latest) return this.set({ isOrderUnread: true });
    const newest = (one: OrderRecord) => (one.id === latest.order.id ? latest.order : one);
    this.set({ topicsOrder: latest, allOrdersDetails: allOrdersDetails.map(newest) });
  }

  private set(fields: Partial<OrderData>): void {
    this.data.set({ ...this.get(), ...fields });
  }

  private async save(orderData: string, isSaved: () => Promise<boolean>): Promise<void> {
    // Perhaps only the answer got lost.
    if (!(await this.host.saveOrder(orderData)) && !(await isSaved()))
      throw new Error("The order could not be saved");
  }

  private linkOrder(linkedOrder?: OrderRecord): Change {
    return this.changes.run("updatingOrder", async () => {
      this.linkTurns();
      const { id } = this.host.conversationDetails();
      await this.save(
        linkedOrder ? linkedOrderBody(linkedOrder, this.host.brandDetails()) : UNLINKED_ORDER_BODY,
        async () => (await fetchLinkedOrder(id))?.id === linkedOrder?.id,
      );
      await this.showLinked(linkedOrder);
    });
  }

  private async showLinked(linkedOrder?: OrderRecord): Promise<void> {
    const isNewest = this.orderTurns();
    const topicsOrder = linkedOrder && (await readOrder(linkedOrder).catch(() => undefined));
    const isOrderUnread = Boolean(linkedOrder && !topicsOrder);
    if (isNewest()) this.set({ linkedOrder, topicsOrder, isOrderUnread });
  }

  private catchUp(): Change {
    return this.changes.run("updatingOrder", async () => {
      const isNewest = this.linkTurns();
      await catchUp(fetchLinkedOrder(this.host.conversationDetails().id), async (stored) => {
        if (isNewest() && stored?.id !== this.get().linkedOrder?.id) await this.showLinked(stored);
      });
    });
  }

  private linkProducts(
    products: LinkableProduct[],
    opened = this.get().conversationProducts,
  ): Change {
    return this.changes.run("isSavingProducts", async () => {
      // They are saved with the order that is linked: never with the one before it.
      await this.changes.running.updatingOrder;
      const { id, appClientId } = this.host.conversationDetails();
      const [latest, linkedOrder] = await Promise.all([
        fetchLinkedProducts(id),
        fetchLinkedOrder(id),
      ]);
      const all = takeNewerProducts(opened, products, latest);
      await this.save(linkedProductsBody(all, appClientId, linkedOrder), async () =>
        areSameProducts(all, await fetchLinkedProducts(id)),
      );
      await this.loadProducts(all);
    });
  }

  /** A list that does not come back leaves what is known. */
  private async loadProducts(
    known: LinkableProduct[],
    unread = new Set<KnowledgePart>(),
  ): Promise<void> {
    const isNewest = this.productTurns();
    const { id } = this.host.conversationDetails();
    const served = await fetchLinkedProducts(id).catch(missed(unread, "product"));
    const conversationProducts = served?.length ? served : linkedProductsOf(known);
    if (isNewest()) this.set({ conversationProducts });
  }

  private async loadNextOrders(): Promise<void> {
    const { isFetchingOrders, allOrdersCount } = this.get();
    if (this.page === undefined || isFetchingOrders) return;
    const next = this.page + 1;
    const customerId = this.host.conversationDetails().creator?.id;
    if (next > maxOrderPage(allOrdersCount) || !customerId) {
      renderSuccessToast({ description: "No more orders to load" });
      return;
    }
    const isNewest = this.pageTurns();
    this.set({ isFetchingOrders: true });
    // A page that has failed is asked for again at the next press.
    const orders = await getAllOrdersPaginated(customerId, next).catch(() => {
      renderErrorToast();
      return [];
    });
    this.set({ isFetchingOrders: false });
    if (!orders.length || !isNewest()) return;
    this.page = next;
    this.set({ allOrdersDetails: [...this.get().allOrdersDetails, ...orders] });
  }
}

/** The whole record of an order, with its values. Fails where the service does not tell. */
async function readOrder({ id, appClientId = "" }: OrderRecord) {
  return withValues((await getFullOrderDetails(id, appClientId)) || undefined);
}

async function withValues(order?: OrderRecord): Promise<TopicsOrder | undefined> {
  if (!order?.id) return undefined;
  const tokens = (await getStoreOrderData(order.id, order.appClientId ?? "")) || {};
  return { order, values: { ...order, ...tokens, ...tokens.remainingData } };
}
