/*
 * Gathers what an order's card and the dialogs of its actions need into one object. A loader made
 * once per mounted card starts from the listed order, fetches the rest and publishes it through an
 * observable, from which texts, price rows, product splits and actions are derived at each render.
 * After the first load, another can come from the retry, from the followed order task or from
 * whoever calls fetchLatestOrderRelatedData. Local state covers the unfolding, the chosen action
 * and the menu.
 */
import { useEffect, useState } from "react";
import { formatTime } from "@/foundation/dates";
import { openAddress } from "@/foundation/openAddress";
import { getBgColor, getOrderId } from "@/foundation/orders/orderLabels";
import { capitalize } from "@/foundation/people";
import type { OrderRecord } from "@/foundation/records/order";
import { renderErrorToast } from "@/foundation/toasts";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { useCurrencySymbol } from "@/services/abilities/useAbilities";
import { useAppSelector } from "@/store/hooks";
import { ORDER_ACTIONS } from "../actions/orderActions";
import { getOrderAddressLine } from "../order/addresses";
import { plainAmount } from "../order/amounts";
import {
  type CompleteOrderDetails,
  OPEN_IN_STORE,
  type OrderActionEntry,
  type OrderActionType,
} from "../order/completeOrder";
import { customerSymbol } from "../order/decimals";
import { generateEditOrderURL } from "../order/editOrderUrl";
import { followOrder, orderTask } from "../order/orderTasks";
import { cardPriceRows, reportedPayments, shopifyPayments, totalOf } from "../order/priceTables";
import { splitProducts } from "../order/productSplits";
import { taxLinesOf } from "../order/shopTexts";
import { createOrderLoader, shopifyStoreName } from "./orderLoader";

interface ListedOrder {
  orderDetails: OrderRecord;
  /** The customer's. */
  creatorId?: string;
}

/** All that an order's card shows, and that it hands to the dialogs of its actions. */
export function useCompleteOrderDetails({
  orderDetails,
  creatorId,
}: ListedOrder): CompleteOrderDetails {
  const config = useAppSelector((state) => state.auth.config);
  const restrictRefund = useAppSelector((state) =>
    Boolean(state.auth.currentTenant.restrictRefund),
  );
  const workspaceSymbol = useCurrencySymbol();
  const [showMore, setShowMore] = useState(false);
  // Empty means that no action is chosen: pressing one puts its value here, and closeActionSheet
  // clears it.
  const [actionType, setActionType] = useState<OrderActionType | "">("");
  const secondary = useModalStates();

  // The initialiser runs once per mount, so a changed orderDetails prop does not reach the loader.
  // Another order needs a new mount, as a key by order id gives.
  const [loader] = useState(() => createOrderLoader(orderDetails));
  // React takes what an effect returns for its cleanup, so void drops the promise.
  useEffect(() => void loader.load(), [loader]);
  // Until the first answer this is the listed record itself, so the card can be drawn at once and
  // fills up later.
  const { fullOrderDetails: order, productDetails, ...loaded } = useObservable(loader.loaded);
  // The condition turns false while a reload runs, since the loader then reports loading.
  useRetry(loaded.loadState === "incomplete", () => void loader.load());
  const task = orderTask({ fullOrderDetails: order });
  // Uses loadChanged and not load: it marks the refund limit as coming again, unless the store was
  // already asked in vain, so a sum from before the change is not offered.
  useEffect(() => followOrder({ task, load: loader.loadChanged }), [task, loader]);

  // Undefined while the config is not there. The order then counts as not Shopify, with reported
  // payments and without the actions of the catalogue, until a later render finds its store.
  const store = config?.["get/connector"]?.[order.appClientId ?? ""];
  const isShopifyOrder = store?.connectorName === "Shopify";
  const symbol = customerSymbol(order, workspaceSymbol);
  const payments = isShopifyOrder ? shopifyPayments(order) : reportedPayments(order);
  // An empty status falls back to the fulfilment status too, which ?? would not do.
  const status = order.status || order.fulfillmentStatus;
  // The list does not name these sums, and a 0 in their place would be read as one.
  const unknownRows = [
    ...(productDetails.length || loaded.loadState === "complete" ? [] : ["Items total"]),
    ...(order.shippingAmount === undefined ? ["Taxes", "Delivery charges"] : []),
  ];

  // Splits the catalogue by the mere presence of the key: an entry with isFurther set to false
  // would still land in the menu.
  const actionsWhere = (isWanted: boolean): OrderActionEntry[] =>
    ORDER_ACTIONS.filter((action) => "isFurther" in action === isWanted).map(
      ({ value, label, isForbidden }) => ({
        value,
        label,
        allowed: isShopifyOrder,
        disabled: isForbidden(order, restrictRefund),
        onPress: () => setActionType(value),
      }),
    );
  // Opening the store is allowed for any order, the other entries just for Shopify ones, so the
  // card of another store shows this link alone.
  const primaryActionsList: OrderActionEntry[] = [
    {
      label: `Open in ${store?.connectorName || "Store"}`,
      value: OPEN_IN_STORE,
      allowed: true,
      disabled: false,
      onPress: () => void openAddress(generateEditOrderURL(order, store)),
    },
    ...actionsWhere(false),
  ];
  const secondaryActionsList = actionsWhere(true).map((entry) => ({
    ...entry,
    // A forbidden action stays pressable here and explains itself with a toast. The menu closes
    // either way. The entry is the one from before this override, so its onPress chooses the
    // action and does not call itself.
    onPress() {
      if (entry.disabled) renderErrorToast({ description: `${entry.label} not allowed` });
      else entry.onPress();
      secondary.closeModal();
    },
  }));

  // The price rows are held against unknownRows by key, so both must spell a row alike. With no
  // products and a load still running "Items total" is left out; once the load is complete it is
  // no longer held back, even for an order without products.
  return {
    ...loaded,
    ...splitProducts(order, productDetails),
    fullOrderDetails: order,
    productDetails,
    cardImage: { uri: productDetails[0]?.imageURL?.[0] || store?.connectorImageUrl },
    isShopifyOrder,
    formattedDataToRender: {
      sectionOne: {
        valueOne: getOrderId(order),
        valueTwo: formatTime(order.createdAt, "MMM D, h:mm a", ""),
        statusText: capitalize(status ?? ""),
        statusBackgroundColor: getBgColor(status).background,
      },
      sectionTwo: { firstItemHeading: "Total", firstItemValue: `${symbol}${totalOf(order)}` },
    },
    summarySectionData: {
      data: [
        { key: "Billing Address", value: getOrderAddressLine("billing", order) },
        { key: "Shipping Address", value: getOrderAddressLine("shipping", order) },
      ],
    },
    itemsSectionData: {
      tableData: cardPriceRows(
        { order, products: productDetails, isShopifyOrder },
        payments,
        symbol,
      ).filter(({ key }) => !unknownRows.includes(key)),
    },
    otherFields: order.fields?.map((field) => ({ ...field, value: field.value || "-" })),
    orderCurrencySYmbol: symbol,
    addCurrencySymbol: (value) => symbol + plainAmount(value),
    primaryActionsList,
    secondaryActionsList,
    showMore,
    onPressShowMore: () => setShowMore((isShown) => !isShown),
    actionType,
    closeActionSheet: () => setActionType(""),
    isSecondaryActionsModalOpen: secondary.isModalOpen,
    openSecondaryActionsModal: secondary.openModal,
    closeSecondaryActionsModal: secondary.closeModal,
    customerId: creatorId,
    connectorStoreNameFormatted: shopifyStoreName(config, order),
    fetchLatestOrderRelatedData: loader.load,
    paidByCustomer: payments.paid,
    refunded: payments.refunded,
    taxLines: taxLinesOf(order),
  };
}
