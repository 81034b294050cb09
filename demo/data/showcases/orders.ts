/*
 * Makes the messages in which the bot reports what it did, and the cards that show an order. Both
 * carry their content as text in mediaValue: botReport() and sharedOrder() write it with record(),
 * while the entries that are cut off pass a broken string directly. orderCard() is also used by
 * the main list of showcases, so a change to its defaults shows in conversation 64 as well as in
 * 220.
 */
import { inlined } from "../attachments.ts";
import { type Fields, record, type Showcase, showcase } from "./showcase.ts";

/**
 * Takes the finished text rather than an object, so that a report can also be cut off halfway.
 */
const fromBot = (mediaValue: string): Fields => ({ type: "bca", senderId: "operator", mediaValue });

/**
 * What is given in more comes last: it can add an apiMessage or replace the empty extraProps, as
 * the report that is under way does with performingAction.
 */
const botReport = (actionName: string, value?: unknown, more?: object): Fields =>
  fromBot(record({ actionName, value, extraProps: {}, ...more }));

/**
 * Puts nothing in by itself, so an order can lack most of its fields or have them in the wrong
 * shape.
 */
const sharedOrder = (order: object): Fields => ({ mediaType: "order", mediaValue: record(order) });

/**
 * calculatedPrice is for the whole line, not for one piece: three mugs at 19.99 make 59.97.
 */
const line = (itemLabel: string, selectedCount: number, price: number) => ({
  itemLabel,
  selectedCount,
  calculatedPrice: selectedCount * price,
});

/**
 * The default figures agree with each other: 64.5 for the vase and 59.97 for the mugs make 124.47,
 * and 1 + 3 pieces make 4. Fields are replaced whole, not merged, so a new amount has to bring its
 * label along, and selectedItems: undefined takes the items off the card. Whoever changes the
 * lines must adjust amount and qty by hand.
 */
export const orderCard = (fields?: object): Fields =>
  sharedOrder({
    storeLogoURL: inlined("logo.png"),
    orderLabel: "Order",
    orderId: 10311,
    createdAt: Date.UTC(2024, 2, 5, 12),
    status: "fulfilled",
    currency: "USD",
    orderDbId: "order-10311",
    appClientId: "store-little-tide",
    amount: { label: "AMT", value: 124.47 },
    qty: { label: "ITEMS", value: 4 },
    selectedItems: {
      header: "Selected items",
      items: [line("Pebble vase", 1, 64.5), line("Harbour mug", 3, 19.99)],
    },
    ...fields,
  });

/** Every report of the bot, and orders of every look. Some of each are broken. */
export const ORDER_SHOWCASES: Record<number, Showcase> = {
  255: showcase(
    "",
    ["Please cancel my orders, I have moved abroad."],
    ["> Of course, {name}. One moment."],
    ["> Priority", botReport("CONVERSATION_PRIORITY_ERROR", "high")],
    ["> Priority", botReport("CONVERSATION_PRIORITY_CHANGED", "high")],
    ["> Priority", botReport("CONVERSATION_PRIORITY_ALREADY_SAME", "high")],
    ["> Assignee", botReport("CONVERSATION_ASSIGNED_TO_ASSIGNEE", "Ben Okafor")],
    ["> Tag", botReport("TAG_ADD_TO_COVERSATION", "<b>Moved</b>")],
    ["> Targets", botReport("HTTP_TARGET_TRIGGERED_TO_COVERSATION", "Warehouse, Accounting")],
    ["> Cut off", fromBot('{"actionName":"ORDER_CAN')],
    ["> Cancelled", botReport("ORDER_CANCEL", 1041)],
    ["> Refunded", botReport("ORDER_REFUND", "1041")],
    ["> Refunded", botReport("ORDER_SHIPPING_REFUND", "1041")],
    ["And the two others?"],
    [
      "> Refused",
      botReport("UNABLE_TO_ORDER_CANCEL", "1042", {
        apiError: { status: 422 },
        apiMessage: "The order has left the warehouse.",
      }),
    ],
    ["> Refused", botReport("UNABLE_TO_ORDER_REFUND", "1042")],
    [
      "> Under way",
      botReport("UNABLE_TO_ORDER_SHIPPING_REFUND", "1042", {
        extraProps: { performingAction: true },
      }),
    ],
    ["> Unpaid", botReport("ORDER_REFUND_WITH_NO_AMOUNT", "1043")],
    ["> Unpaid", botReport("ORDER_SHIPPING_REFUND_WITH_NO_AMOUNT", "1043")],
    ["> Unknown", botReport("POINTS_ADDED", 20, { apiMessage: "20 points were added." })],
    ["> Misshapen", botReport("TAG_ADD_TO_COVERSATION", { id: 7 }, { apiMessage: { code: 7 } })],
    ["> Closed", botReport("CONVERSATION_CLOSED", "closed")],
    ["Thank you for trying!"],
  ),
  220: showcase(
    "",
    ["Which of my orders has the mugs?"],
    ["Order", orderCard()],
    ["> That one. These are your others:"],
    [
      "> Order",
      orderCard({
        storeLogoURL: "data:image/png;base64,",
        orderId: "EU-2024-000010312-B",
        createdAt: "2024-04-18T12:00:00Z",
        status: "partially refunded",
        currency: "EUR",
        amount: { label: "AMT", value: "12480.5" },
        selectedItems: {
          header: "Selected items",
          items: [line("Hand-woven Saltmarsh rug, extra large, in oatmeal and slate", 2, 6240.25)],
        },
      }),
    ],
    ["> Order", orderCard({ orderId: 10313, status: "SHIPPED", selectedItems: undefined })],
    ["> Order", sharedOrder({ orderLabel: "Order", orderId: 10314, status: "pending" })],
    ["> Cut off", { mediaType: "order", mediaValue: '{"orderId":103' }],
    ["> Misshapen", sharedOrder({ createdAt: "soon", amount: [], selectedItems: { items: 2 } })],
    ["> This message was deleted", { mediaType: "order", isDeleted: true, deletedBy: "agent-ben" }],
    ["Found it, thanks!"],
  ),
};
