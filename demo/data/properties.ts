/*
 * Spells out the customer, conversation and order properties of the demo workspace as full
 * definitions, once, when the module loads. Each row is a short tuple of name, label, type and
 * exceptions, and define() fills in the rest. The small helpers below it supply exceptions that
 * several rows share. Customer and conversation properties are split into global and custom lists,
 * while those of orders form one flat list.
 */
import type { PropertyDefinition } from "../../src/foundation/records/workspace";

/** Every property of a kind, each with what makes it special. */
function define(common: object, ...properties: [string, string, string?, object?][]) {
  // Later spreads win: first the defaults, then what the list has in common, then the row's own
  // exceptions. So lastOrderNumber ends up with showInUCP false although its list says true. Both
  // sortOrder and createdAt follow the row's place, starting again with each list, so a row put in
  // the middle shifts those after it.
  return properties.map(
    ([propertyName, displayName, type = "text", more], index): PropertyDefinition => ({
      propertyName,
      name: propertyName,
      displayName,
      type,
      sortOrder: index + 1,
      createdAt: 1_700_000_000_000 + index,
      isAgentEditable: true,
      isComputed: false,
      isFilter: true,
      isToken: false,
      ...common,
      ...more,
    }),
  );
}

/**
 * Exceptions sit in the fourth place of a row, so a row that uses this has to spell out "text" as
 * well.
 */
const token = { isToken: true };
const computed = { isAgentEditable: false, isComputed: true };
/**
 * Serves dropdownSelect, radioSelect and multiSelect alike; the options keep the order given here.
 */
const choice = (...dropdownListOption: string[]) => ({ dropdownListOption });

/**
 * The custom rows carry no showInUCP key at all, which is not the same as false.
 */
export const PEOPLE_PROPERTIES = {
  globalAttributes: define(
    { groupName: "Customer Data", showInUCP: true, isGlobal: true },
    ["firstName", "First Name", "text", token],
    ["lastName", "Last Name", "text", token],
    ["email", "Email", "text", token],
    ["phone", "Phone", "text", token],
    ["city", "City", "text", token],
    ["country", "Country"],
    ["ordersCount", "Orders", "number", computed],
    ["ltv", "Total Spent", "number", computed],
    ["createdAt", "Customer Since", "date", computed],
    ["appClientIdList", "Stores", "list", { ...computed, showInUCP: false }],
    ["lastOrderNumber", "Last Order", "text", { ...computed, showInUCP: false }],
    ["lastOrderAppClientId", "Last Store", "text", { ...computed, showInUCP: false }],
    ["lastSeen", "Last Seen", "date", computed],
    ["instagram", "Instagram"],
  ),
  customAttributes: define(
    { groupName: "Customer Data", isGlobal: false },
    ["birthday", "Birthday", "date"],
    [
      "favouriteRoom",
      "Favourite Room",
      "dropdownSelect",
      choice("Kitchen", "Living room", "Garden"),
    ],
    ["tradeCustomer", "Trade Customer", "yesOrNo"],
    ["interests", "Interests", "multiSelect", choice("Lighting", "Rugs", "Ceramics", "Candles")],
    ["deliveryNotes", "Delivery Notes", "multiline"],
    ["contactBy", "Prefers to Hear By", "radioSelect", choice("Email", "Phone", "Text message")],
    ["roomHeight", "Room Height", "number"],
    ["documents", "Documents", "file"],
    ["wishList", "Wish List", "list", computed],
  ),
};

/**
 * deliveryNotes is also a custom property of customers above, under the same name and group, so a
 * change to one row has to be made in the other.
 */
export const CONVERSATION_PROPERTIES = {
  globalAttributes: define(
    { groupName: "Conversation Data", isGlobal: true, addInForm: true },
    [
      "reason",
      "Reason",
      "dropdownSelect",
      choice("Damaged", "Too late", "Changed mind", "Question"),
    ],
    [
      "solution",
      "Solution",
      "radioSelect",
      choice("Replacement", "Refund", "Repair", "None needed"),
    ],
    ["refundAmount", "Refund Amount", "number"],
    ["order", "Order"],
    ["product", "Products"],
  ),
  customAttributes: define(
    { groupName: "Conversation Data", isGlobal: false, addInForm: true },
    ["photos", "Photos of the Damage", "file"],
    ["callBackOn", "Call Back On", "date"],
    ["warehouseNote", "Note for the Warehouse", "multiline"],
    ["isAssembled", "Already Assembled", "yesOrNo"],
    // Of the customer, and filled in beside a conversation.
    ["deliveryNotes", "Delivery Notes", "multiline", { groupName: "Customer Data" }],
  ),
};

/**
 * Here token is common to the whole list, and rows are closed to agents without being marked as
 * computed.
 */
export const ORDER_PROPERTIES = define(
  { ...token, isAgentEditable: false },
  ["orderNumber", "Order Number"],
  ["orderStatus", "Order Status"],
  ["orderAmount", "Order Amount", "number"],
  ["orderCreatedDate", "Order Date", "date"],
  ["orderShippingStatus", "Shipping Status"],
  ["orderTrackingNumber", "Tracking Number"],
  ["orderTrackingUrl", "Tracking Link"],
  ["orderShippingSummary", "Shipping Summary"],
  ["orderShippingAddress1", "Shipping Address"],
);
