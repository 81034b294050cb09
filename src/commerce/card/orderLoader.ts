import { SHOPIFY_CONNECTOR_ID } from "@/foundation/constants";
import { createTurns } from "@/foundation/newestRequest";
import { createObservable, type ReadonlyObservable } from "@/foundation/observable";
import type { OrderLineItem, OrderRecord } from "@/foundation/records/order";
import type { WorkspaceConfig } from "@/foundation/records/workspace";
import { getWorkspaceConfig } from "@/foundation/storeAccess";
import { Order } from "@/services/models/order";
import { limitOf } from "../actions/refund";
import type { CompleteOrderDetails } from "../order/completeOrder";

type Loaded = Pick<
  CompleteOrderDetails,
  "fullOrderDetails" | "productDetails" | "refundAmount" | "loadState"
>;

/** What one request brings; nothing when the service has no answer. */
type Found = Partial<Omit<Loaded, "loadState">> | undefined;

export interface OrderLoader {
  loaded: ReadonlyObservable<Loaded>;
  load: CompleteOrderDetails["fetchLatestOrderRelatedData"];
  /** After the agent's own change: what could be refunded before it no longer counts. */
  loadChanged: () => Promise<unknown>;
}

/** The order's Shopify store as its connector wants it named; empty for any other store. */
export function shopifyStoreName(
  config: WorkspaceConfig | undefined,
  { appClientId }: Partial<OrderRecord>,
): string {
  const store = Object.values(config?.["get/connector"] ?? {}).find(
    (one) => one.connectorId === SHOPIFY_CONNECTOR_ID && one.appClientId === appClientId,
  );
  return store?.name?.replace("https://", "") ?? "";
}

const requests = {
  async order({ id, appClientId }: OrderRecord): Promise<Found> {
    const fullOrderDetails = await Order.getOne(id, appClientId ?? "");
    return fullOrderDetails ? { fullOrderDetails } : undefined;
  },
  async products(order: OrderRecord): Promise<Found> {
    const productDetails: OrderLineItem[] | null = await Order.getProductsInOrder(order);
    return productDetails?.length ? { productDetails } : {};
  },
  /** Where it is not told, none is known: an older one would name a sum that is not paid back. */
  async limit(_: OrderRecord, current: OrderRecord): Promise<Found> {
    const config = getWorkspaceConfig();
    // Right after the start nobody knows the stores' names yet: a dialog asks once more.
    if (!config?.["get/connector"]) return { refundAmount: { isComing: true } };
    const answer = await Order.fetchMaximumRefundableAmount({
      id: current.orderDbKey ?? "",
      name: shopifyStoreName(config, current),
      currency: current.presentmentCurrency?.trim(),
    }).catch(() => undefined);
    const refundAmount = answer?.data?.response ?? {};
    return { refundAmount: limitOf(refundAmount) === undefined ? {} : refundAmount };
  },
};
type Part = keyof typeof requests;

/**
 * Loads the rest of an order that a list has shown. Of two loads the one that was asked for last
 * holds: an order that has been refunded never looks unrefunded again.
 */
export function createOrderLoader(listed: OrderRecord): OrderLoader {
  const loaded = createObservable<Loaded>({
    fullOrderDetails: listed,
    productDetails: [],
    refundAmount: { isComing: true },
    loadState: "loading",
  });
  const turns = { order: createTurns(), products: createTurns(), limit: createTurns() };
  const missing = new Set<Part>(["order", "products"]);
  let running = 0;
  /** The store has been asked for its limit in vain: nobody waits for that again. */
  let isLimitKept = false;

  const take = (found: Found) => {
    const loadState = running ? "loading" : missing.size ? "incomplete" : "complete";
    loaded.set({ ...loaded.get(), ...found, loadState });
  };

  const loadPart = async (part: Part, current: OrderRecord): Promise<Found> => {
    const isNewest = turns[part]();
    const found = await requests[part](listed, current).catch(() => undefined);
    if (isNewest()) {
      if (part === "limit") {
        const { amount, isComing } = found?.refundAmount ?? {};
        isLimitKept = amount === undefined && !isComing;
      }
      if (found) missing.delete(part);
      else missing.add(part);
      take(found);
    }
    return found;
  };

  const loader: OrderLoader = {
    loaded,
    loadChanged() {
      if (!isLimitKept) take({ refundAmount: { isComing: true } });
      return loader.load(false);
    },
    async load(waitsForLimit = true) {
      running++;
      take(undefined);
      const current = loaded.get().fullOrderDetails;
      const limit = loadPart("limit", current);
      const found = await Promise.all([loadPart("order", current), loadPart("products", current)]);
      running--;
      take(undefined);
      const all: Loaded = Object.assign(
        {},
        loaded.get(),
        ...found,
        waitsForLimit && !isLimitKept && (await limit),
      );
      return { ...all, isComplete: found.every(Boolean) };
    },
  };
  return loader;
}
