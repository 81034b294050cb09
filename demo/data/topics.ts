/*
 * Builds the trees of help topics for orders and for general questions, and an index of their
 * names. One function makes a builder for each kind, and the lists are nested calls of these
 * builders. Everything is put together once, when the module loads, so the placeholder constants
 * must stand above the lists that use them. createWorkspace clones the lists for each shop and
 * hands the index to createConversation.
 */
import type { ScenarioRecord, VisibilityPredicate } from "../../src/foundation/records/topic";
import { property } from "./macros.ts";

/**
 * The first call fixes the blockType, the second makes a record: topic("ORDER")("address", "Change
 * the address") gets the scenarioId "topic-address" and an empty children list. Because about is
 * spread last, its fields win over these defaults, which is how a parent gets its children.
 */
const topic =
  (blockType: "ORDER" | "HELPANDSUPPORT") =>
  (id: string, scenarioName: string, about: Partial<ScenarioRecord> = {}): ScenarioRecord => ({
    scenarioId: `topic-${id}`,
    scenarioName,
    blockType,
    children: [],
    ...about,
  });
const aboutOrder = topic("ORDER");
const general = topic("HELPANDSUPPORT");

/**
 * property runs here, before there is any customer, so the answers hold what it returns for the
 * field and not a person's name.
 */
const firstName = property("person", "firstName", "First Name");
const orderNumber = property("order", "orderNumber", "Order Number");
const trackingNumber = property("order", "orderTrackingNumber", "Tracking Number");

/**
 * Returns an object to spread into about, so that a rule can stand beside the text and tags. For
 * the cancel topic its one predicate is fulfillmentStatus is_not fulfilled.
 */
const onlyIf = (predicate: VisibilityPredicate, matchPredicate = "MATCH_ALL") => ({
  advancedVisibilitySettings: { matchPredicate, predicates: [predicate] },
});

/**
 * KIDS_TOPICS uses this very array, and structuredClone keeps such sharing within one call. In a
 * workspace, topics.ORDER and the children's brand therefore hold the same records, and a change
 * through one shows in the other.
 */
export const ORDER_TOPICS = [
  aboutOrder("tracking", "Where is my order?", {
    responseText: `<p>Hi ${firstName},</p><p>order #${orderNumber} is on its way. With the number ${trackingNumber} you can see where it is.</p>`,
    internalNotes: "No scan for five days: open a search with the carrier.",
    tagIds: ["tag-where"],
  }),
  aboutOrder("change", "Change my order", {
    children: [
      aboutOrder("address", "Change the address", {
        responseText: "<p>We can change the address until the parcel is packed.</p>",
        tagIds: ["tag-address"],
      }),
      aboutOrder("cancel", "Cancel the order", {
        responseText:
          "<p>We can stop an order until it is packed. After that, please return it.</p>",
        tagIds: ["tag-cancel"],
        ...onlyIf({
          attributeUnder: "order",
          attributeType: "text",
          attributeKey: "fulfillmentStatus",
          attributeOperator: "is_not",
          attributeValue: "fulfilled",
        }),
      }),
    ],
  }),
  aboutOrder("problem", "Something is wrong with it", {
    children: [
      aboutOrder("damaged", "It arrived damaged", {
        responseText: "<p>We are sorry! Send us a photo, and a new one is on its way.</p>",
        internalNotes: "Up to $100 no return is needed.",
        tagIds: ["tag-damaged"],
      }),
      aboutOrder("wrong-item", "I got the wrong item", { tagIds: ["tag-wrong-item"] }),
      aboutOrder("parts", "Parts are missing", { tagIds: ["tag-parts"] }),
    ],
  }),
  aboutOrder("regulars", "A gift for regulars", {
    responseText: `<p>Thank you for staying with us, ${firstName}! A candle is in your next parcel.</p>`,
    ...onlyIf({
      attributeUnder: "people",
      attributeType: "date",
      attributeKey: "createdAt",
      attributeOperator: "more_than",
      attributeValue: "90",
    }),
  }),
  // Nobody sees it: there is no such group of properties.
  aboutOrder("broken", "A rule that nobody understands", {
    ...onlyIf({ attributeUnder: "message", attributeType: "text", attributeKey: "subject" }),
  }),
];

/**
 * The candle subscription has to stay at the top level: KIDS_TOPICS drops it with a filter that
 * looks at top-level ids only, so as a child of another topic it would remain.
 */
export const GENERAL_TOPICS = [
  general("money", "Returns and payment", {
    children: [
      general("returns", "How do returns work?", {
        responseText: "<p>You have 60 days. We send you a prepaid label.</p>",
        tagIds: ["tag-return"],
      }),
      general("refunds", "When do I get my refund?", {
        responseText: "<p>Three to ten working days after your parcel has reached us.</p>",
        tagIds: ["tag-refund"],
      }),
      general("payment", "A payment went wrong", { tagIds: ["tag-payment"] }),
    ],
  }),
  general("products", "Products", {
    children: [
      general("care", "Care instructions", {
        responseText: "<p>Lukewarm water, wool detergent, no bleach.</p>",
        tagIds: ["tag-advice"],
      }),
      general("stock", "Back in stock", { tagIds: ["tag-stock"] }),
      general("repair", "Warranty and repair", { tagIds: ["tag-repair"] }),
    ],
  }),
  general("delivery", "Delivery times and costs", {
    responseText: `<p>Hi ${firstName},</p><p>delivery is free from $80 and takes two to five days. The number of your parcel is ${trackingNumber}.</p>`,
    tagIds: ["tag-delivery", "tag-where"],
  }),
  general("subscription", "Candle subscription", { tagIds: ["tag-subscription"] }),
];

/** The brand for children's rooms sells no candles, and is asked what no other is. */
export const KIDS_TOPICS = {
  ORDER: ORDER_TOPICS,
  HELPANDSUPPORT: [
    general("safety", "Is it safe for my baby?", {
      children: [
        general("paint", "Paint and varnish", {
          responseText: "<p>All our paints are made for toys: a bite does no harm.</p>",
        }),
        general("wall", "Fixing furniture to the wall"),
      ],
    }),
    ...GENERAL_TOPICS.filter(({ scenarioId }) => scenarioId !== "topic-subscription"),
  ],
};

/**
 * Walks depth first and puts a parent before its children: the "change" branch yields
 * topic-change, topic-address, topic-cancel. An empty or absent children list ends the descent.
 */
export const flatTopics = (topics: ScenarioRecord[]): ScenarioRecord[] =>
  topics.flatMap((one) => [one, ...flatTopics(one.children ?? [])]);

/**
 * Ids must differ across both lists, as a second topic with the same id would overwrite the name
 * of the first.
 */
export const TOPIC_NAMES = Object.fromEntries(
  flatTopics([...ORDER_TOPICS, ...GENERAL_TOPICS]).map((one) => [
    one.scenarioId,
    one.scenarioName ?? "",
  ]),
);
