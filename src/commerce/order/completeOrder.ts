import type { Amount, OrderField, OrderLineItem, OrderRecord } from "@/foundation/records/order";

export const OPEN_IN_STORE = "open_in_store";
export const REFUND_ORDER = "refund";
export const CANCEL_ORDER = "cancel";
export const EDIT_ORDER = "edit_order";
export const CHANGE_ADDRESS = "change_shipping_address";

export type OrderActionType =
  | typeof OPEN_IN_STORE
  | typeof REFUND_ORDER
  | typeof CANCEL_ORDER
  | typeof EDIT_ORDER
  | typeof CHANGE_ADDRESS;

/** A row of an order's price table. */
export interface OrderPriceRow {
  key: string;
  /** Small, under the key. */
  subtitle?: string;
  value: string;
  doNotDisplay?: boolean;
  isBold?: boolean;
}

export interface OrderActionEntry {
  label: string;
  value: OrderActionType;
  /** Still shown, but a press only says that it is not possible. */
  disabled: boolean;
  /** The card shows only these. */
  allowed: boolean;
  onPress: () => void;
}

/** A picture's address, or the text of an SVG. */
export interface PictureSource {
  uri?: string;
  source?: string;
}

/** A line item in a dialog. */
export type ChosenLineItem = OrderLineItem & {
  /** What the agent has chosen there. */
  updatedQuantity: number;
};

/** Whatever a dialog shows with a stepper: a line item, or a variant that the agent adds. */
export interface ChosenProduct {
  title?: string;
  name?: string;
  presentmentPrice?: Amount;
  price?: Amount;
  /** One address, or a list. */
  imageURL?: unknown;
  updatedQuantity: number;
}

/** An order as its card holds it and hands it to the dialogs of its actions. */
export interface CompleteOrderDetails {
  /** As listed until the whole order has come. */
  fullOrderDetails: OrderRecord;
  productDetails: OrderLineItem[];
  cardImage: PictureSource;
  isShopifyOrder: boolean;
  formattedDataToRender: {
    sectionOne?: {
      valueOne?: string;
      valueTwo?: string;
      statusText?: string;
      statusBackgroundColor?: string;
    };
    sectionTwo?: { firstItemHeading?: string; firstItemValue?: string };
  };
  summarySectionData: { data: { key: string; value: string }[] };
  itemsSectionData: { tableData: OrderPriceRow[] };
  otherFields?: OrderField[];
  orderCurrencySYmbol: string;
  addCurrencySymbol: (value: unknown) => string;
  primaryActionsList: OrderActionEntry[];
  secondaryActionsList: OrderActionEntry[];
  showMore: boolean;
  onPressShowMore: () => void;
  /** The action whose sheet is open. */
  actionType: OrderActionType | "";
  closeActionSheet: () => void;
  isSecondaryActionsModalOpen: boolean;
  openSecondaryActionsModal: () => void;
  closeSecondaryActionsModal: () => void;
  /**
   * `amount` is the most that can still be refunded; absent while that is not known. `isComing` while the
   * store is being asked.
   */
  refundAmount: { amount?: number | string; isComing?: true };
  customerId?: string;
  /** The order's Shopify store, as its connector wants it named; empty for any other store. */
  connectorStoreNameFormatted: string;
  /**
   * Loads all of it anew and never fails. Says whether everything has come, with the figures as they are
   * now: the fields of this record belong to an earlier drawing. The store itself says what can be
   * refunded, and takes its time: `waitsForLimit` is false for who does not need that.
   */
  fetchLatestOrderRelatedData: (waitsForLimit?: boolean) => Promise<LoadedOrder>;
  /** "incomplete" without the whole order or its products. The sheet waits before it draws a dialog. */
  loadState: "loading" | "complete" | "incomplete";
  unfulfilledProducts: OrderLineItem[];
  fulfilledProducts: OrderLineItem[];
  removedProducts: OrderLineItem[];
  paidByCustomer: number;
  /** What has been paid back. */
  refunded: number;
  /** `rate` is the fraction of the taxable amount. */
  taxLines: { rate?: number | string }[];
}

/** What a reload has brought. */
export interface LoadedOrder
  extends Pick<CompleteOrderDetails, "fullOrderDetails" | "productDetails" | "refundAmount"> {
  /** The order and its products have come. */
  isComplete: boolean;
}
