/** Names of the profile's widgets, and their headings. */
export const CUSTOMER_PROFILE_WIDGET = "Customer Profile";
/**
 * These texts serve as both name and heading, so rewording one changes the identifier as well.
 */
export const CONVERSATIONS_WIDGET = "Conversations";
export const ORDERS_WIDGET = "Orders";
export const KNOWLEDGE_BASE_WIDGET = "Knowledge Base";
export const RECHARGE_WIDGET = "Recharge";
export const RETEXTION_WIDGET = "Retextion";
export const SMILE_WIDGET = "Smile";
export const DRAFT_ORDERS_WIDGET = "Draft Orders";
export const SUMMARY_WIDGET = "Summary";
export const NOTES_WIDGET = "Notes";
/**
 * This name and the next belong to `WidgetName` but are absent from `DEFAULT_WIDGETS`.
 */
export const PRODUCT_INTERACTION_WIDGET = "Product Interactions";
/**
 * The text is singular although the constant's name is plural; comparisons need the exact text.
 */
export const QUALIFICATIONS_WIDGET = "Qualification";

/**
 * A union of the literal texts. `DEFAULT_WIDGETS` is typed as plain strings, so the compiler does
 * not check its entries against this type.
 */
export type WidgetName =
  | typeof CUSTOMER_PROFILE_WIDGET
  | typeof CONVERSATIONS_WIDGET
  | typeof ORDERS_WIDGET
  | typeof KNOWLEDGE_BASE_WIDGET
  | typeof RECHARGE_WIDGET
  | typeof RETEXTION_WIDGET
  | typeof SMILE_WIDGET
  | typeof DRAFT_ORDERS_WIDGET
  | typeof SUMMARY_WIDGET
  | typeof NOTES_WIDGET
  | typeof PRODUCT_INTERACTION_WIDGET
  | typeof QUALIFICATIONS_WIDGET;

/** The widgets that the profile can draw, in their usual order. */
export const DEFAULT_WIDGETS: readonly string[] = [
  CUSTOMER_PROFILE_WIDGET,
  CONVERSATIONS_WIDGET,
  ORDERS_WIDGET,
  KNOWLEDGE_BASE_WIDGET,
  RECHARGE_WIDGET,
  RETEXTION_WIDGET,
  SMILE_WIDGET,
  DRAFT_ORDERS_WIDGET,
  SUMMARY_WIDGET,
  NOTES_WIDGET,
];

export const Ios_Chevron_Forward_Sharp = "ios-chevron-forward-sharp";
export const Close_outline = "close-outline";
