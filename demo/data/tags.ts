/*
 * Defines the tags by id and, separately, the tree in which they are ordered. `tag` and `node` add
 * the same "tag-" prefix, which is what makes an entry of the one match the other, and the stories
 * refer to the same full ids.
 */
import type { TagOrderNode, TagRecord } from "../../src/foundation/records/tag";

const tag = (id: string, name: string, isArchived = false): TagRecord => ({
  tagId: `tag-${id}`,
  name,
  label: name,
  isArchived,
});

export const TAGS = [
  tag("delivery", "Delivery"),
  tag("where", "Where is my order"),
  tag("carrier", "Lost by the carrier"),
  tag("address", "Address change"),
  tag("return", "Return"),
  tag("refund", "Refund"),
  tag("wrong-item", "Wrong item"),
  tag("damaged", "Damaged"),
  tag("parts", "Missing parts"),
  tag("repair", "Repair"),
  tag("cancel", "Cancellation"),
  tag("payment", "Payment"),
  tag("invoice", "Invoice"),
  tag("discount", "Discount"),
  tag("stock", "Back in stock"),
  tag("advice", "Product advice"),
  tag("gift", "Gift"),
  tag("loyalty", "Loyalty points"),
  tag("subscription", "Subscription"),
  tag("trade", "Trade customer"),
  tag("review", "Review"),
  tag("complaint", "Complaint"),
  tag("showroom", "Showroom visit", true),
];

/**
 * Without children `subTags` is an empty array, not undefined. Do not hand `node` straight to
 * `map`: the index and the array would arrive as sub-tags.
 */
const node = (id: string, ...subTags: TagOrderNode[]) => ({ tagId: `tag-${id}`, subTags });

/** The last tags are missing from the order, as after somebody has just made them. */
export const TAGS_ORDER: TagOrderNode[] = [
  node("delivery", node("where", node("carrier")), node("address")),
  node("return", node("refund"), node("wrong-item")),
  node("damaged", node("parts"), node("repair")),
  ...["cancel", "payment", "invoice", "discount", "stock", "advice", "gift", "loyalty"].map((id) =>
    node(id),
  ),
];
