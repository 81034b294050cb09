import { createAction } from "@reduxjs/toolkit";
import type { OrderRecord } from "@/foundation/records/order";
import { ConversationProperties } from "@/services/models/conversationProperties";
import { Order } from "@/services/models/order";
import { SourcePerson } from "@/services/models/sourcePerson";
import { idle, type LoadApi, type LoadState, loadAction, trackLoad } from "../asyncAction";
import { getPersonsProperties } from "../catalogue/catalogue";
import { loadNewer } from "../loadNewer";
import { errorText, listIn } from "../workspace/failures";
import { workspaceReducer } from "../workspace/workspaceReducer";

/** Values by property name. */
type Values = Record<string, unknown>;

/** A load of one entry of a map. Its result and its failure both name the entry. */
const entryLoad = <Key extends object, Loaded extends object>(
  type: string,
  request: (key: Key, api: LoadApi) => Promise<Loaded>,
) =>
  loadAction(type, async (api, key: Key) => {
    try {
      return { ...key, ...(await request(key, api)) };
    } catch (failure) {
      throw { ...key, error: errorText(failure) };
    }
  });

const errorOf = (failure: unknown): unknown => Reflect.get(Object(failure), "error");

/** The entry of a key; the first time that it is asked for it is made like `first`. */
function entryOf<Entry extends object>(entries: Record<string, Entry>, key: string, first: Entry) {
  entries[key] ??= { ...first };
  return entries[key];
}

/** A conversation's values; none where the service keeps none for it. */
type ConversationEntry = LoadState & { attributes?: Values };
const newConversation: ConversationEntry = idle;

export const fetchCurrentConversationProperties = entryLoad(
  "conversationAttributes/fetchCurrentConversationProperties",
  async ({ id }: { id: string }, api) => ({
    attributes: await loadNewer(
      api,
      `conversation ${id}`,
      ({ conversationAttributes }) => conversationAttributes[id]?.attributes,
      async () => {
        const { data } = await ConversationProperties.getConversationProperties({ id });
        return data ? listIn(data)[0] : {};
      },
    ),
  }),
);

/** Follows a change that the service has accepted. */
export const updateConversationProperty = createAction<{
  id: string;
  name: string;
  value: unknown;
}>("conversationAttributes/updateConversationProperty");

export const conversationAttributesReducer = workspaceReducer<Record<string, ConversationEntry>>(
  {},
  (builder) => {
    builder.addCase(updateConversationProperty, (state, { payload: { id, name, value } }) => {
      const values = state[id]?.attributes;
      if (values) values[name] = value;
    });
    trackLoad(
      builder,
      fetchCurrentConversationProperties,
      (state, { id }) => entryOf(state, id, newConversation),
      (state, { id, attributes }) => {
        entryOf(state, id, newConversation).attributes = attributes;
      },
      errorOf,
    );
  },
);

/** The values that a customer or visitor has for the properties of the workspace. */
type CreatorEntry = LoadState & { data?: Values };
const newCreator: CreatorEntry = idle;

/** Until the values have come once, one that seems to be missing may be stored all the same. */
export function areUnseen(entry: (CreatorEntry & ConversationEntry) | undefined): boolean {
  if (!entry) return true;
  return !entry.data && !entry.attributes && (entry.loading || Boolean(entry.error));
}

export const getCreatorProperties = entryLoad(
  "creatorProperties/getCreatorProperties",
  async ({ id, type }: { id: string; type?: string }, api) => {
    const { getState, dispatch } = api;
    // A push opens a conversation before the start has come to them, and an empty answer to an empty
    // question would pass for a customer without values.
    if (Array.isArray(getState().personProperties.data)) {
      await dispatch(getPersonsProperties()).unwrap();
    }
    const { globalAttributes = [], customAttributes = [] } = getState().personProperties.data;
    const names = [...globalAttributes, ...customAttributes].map((one) => one.propertyName);
    const data = await loadNewer(
      api,
      `customer ${id}`,
      ({ creatorProperties }) => creatorProperties[id]?.data,
      () => SourcePerson.getPersonProperties(id, type, names),
    );
    return { data };
  },
);

/** Follows a change that the service has accepted. */
export const updateCreatorProperty = createAction<{
  creatorId: string;
  name: string;
  value: unknown;
}>("creatorProperties/updateCreatorProperty");

export const creatorPropertiesReducer = workspaceReducer<Record<string, CreatorEntry>>(
  {},
  (builder) => {
    builder.addCase(updateCreatorProperty, (state, { payload: { creatorId, name, value } }) => {
      const values = state[creatorId]?.data;
      if (values) values[name] = value;
    });
    trackLoad(
      builder,
      getCreatorProperties,
      (state, { id }) => entryOf(state, id, newCreator),
      (state, { id, data }) => {
        entryOf(state, id, newCreator).data = data;
      },
      errorOf,
    );
  },
);

interface OrderKey {
  /** The order's number. */
  id: string | number;
  appClientId: string;
}

/** An order's values for the tokens of replies, or the order itself. */
type OrderEntry = LoadState & { data?: Values };
const newOrder: OrderEntry = idle;

/** By shop connection, then by order number: two shops may give the same. */
type OrderEntries = Record<string, Record<string, OrderEntry>>;

export const fetchOrderTokens = entryLoad(
  "orderTokenAttributes/fetchOrderTokens",
  async ({ id, appClientId }: OrderKey) => ({
    data: (await Order.getFormattedOrderTokensData(id, appClientId)) ?? undefined,
  }),
);

/** Keeps an order that was loaded elsewhere. */
export const setOrderData = createAction<{
  orderId: string | number;
  appClientId: string;
  orderDetails: OrderRecord;
}>("orderTokenAttributes/setOrderData");

export const orderTokenAttributesReducer = workspaceReducer<OrderEntries>({}, (builder) => {
  const orderOf = (state: OrderEntries, { id, appClientId }: OrderKey) =>
    entryOf(entryOf(state, appClientId, {}), String(id), newOrder);

  builder.addCase(setOrderData, (state, { payload }) => {
    const { orderId, appClientId, orderDetails } = payload;
    const entry = orderOf(state, { id: orderId, appClientId });
    Object.assign(entry, { data: orderDetails, ...idle });
  });
  trackLoad(
    builder,
    fetchOrderTokens,
    orderOf,
    (state, loaded) => {
      orderOf(state, loaded).data = loaded.data;
    },
    errorOf,
  );
  // Amounts and delivery may have changed: an old value must not get into a reply.
  builder.addMatcher(fetchOrderTokens.pending.match, (state, { meta }) => {
    orderOf(state, meta.arg).data = undefined;
  });
});
