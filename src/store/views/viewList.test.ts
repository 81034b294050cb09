/*
 * Pins the ids and the order of both view lists for one sample agent. Since toEqual compares
 * arrays position by position, a renamed, added, dropped or moved view fails here, which protects
 * the orders that agents have already saved.
 */
import { expect, test } from "vitest";
import { returnAllViews } from "./viewList";

test("the ids are those that agents' saved view orders hold", () => {
  const { defaultViews, channelViews } = returnAllViews({ tenantId: "t", operatorId: "ann" });
  expect(defaultViews.map(({ id }) => id)).toEqual([
    "assigned-to-t-ann",
    "mentions-t-ann",
    "all-open",
    "unassigned",
    "drafts-t-ann",
    "closed_view",
    "snoozed_view",
    "awaiting-reply",
    "trash",
    "all-chats",
    "all-tickets",
  ]);
  expect(channelViews.map(({ id }) => id)).toEqual([
    "emails_view",
    "messenger_view",
    "facebook_view",
    "instagram_view",
    "whatsapp_view",
    "aircall_view",
    "sms_view",
    "attentive_view",
  ]);
});
