import type { ScenarioRecord } from "../../src/foundation/records/topic";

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

export const ORDER_TOPICS = [
  aboutOrder("tracking", "Where is my order?", {
    responseText:
      "<p>Parcels leave our warehouse within two working days. The tracking link in your e-mail shows where yours is.</p>",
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
        advancedVisibilitySettings: {
          matchPredicate: "MATCH_ALL",
          predicates: [
            {
              attributeUnder: "order",
              attributeType: "text",
              attributeKey: "fulfillmentStatus",
              attributeOperator: "not_equal",
              attributeValue: "fulfilled",
            },
          ],
        },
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
];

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
    responseText: "<p>Free from $80. Large items are carried to your room.</p>",
    tagIds: ["tag-delivery"],
  }),
  general("subscription", "Candle subscription", { tagIds: ["tag-subscription"] }),
];

export const flatTopics = (topics: ScenarioRecord[]): ScenarioRecord[] =>
  topics.flatMap((one) => [one, ...flatTopics(one.children ?? [])]);

export const TOPIC_NAMES = Object.fromEntries(
  flatTopics([...ORDER_TOPICS, ...GENERAL_TOPICS]).map((one) => [
    one.scenarioId,
    one.scenarioName ?? "",
  ]),
);
