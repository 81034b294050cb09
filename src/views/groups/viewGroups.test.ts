/*
 * Checks how built-in and custom views fall into groups for the agent "ann", and how the search by
 * name picks views. Each case names a group, the part of the user's record that matters and the
 * expected ids as one string with a star before favourites, so order, omissions and duplicates are
 * compared at once.
 */
import { beforeAll, expect, test } from "vitest";
import { Assignees } from "@/foundation/assignees";
import type { ViewRecord } from "@/foundation/records/view";
import type { UserRecord } from "@/foundation/records/workspace";
import { returnAllViews } from "@/store/views/viewList";
import {
  filterViews,
  getFinalViewsList,
  getViewsOrdersForUser,
  type ViewGroupName,
} from "./viewGroups";

// `void` keeps the result of `load` from Vitest, which would run a returned function as cleanup.
beforeAll(() => void Assignees.load({ operatorId: "ann" }));

const view = (id: string, type: string, ...sharedWith: string[]): ViewRecord => ({
  id,
  sharing: { type, sharedWith },
});

/**
 * For ann, "theirs" and "bens" must stay hidden, as they name only ben. "old" is private with an
 * empty list and still counts as hers.
 */
const customViews: ViewRecord[] = [
  { id: "closed_view", system: true },
  { id: "all-tickets", system: true },
  view("urgent", "PUBLIC"),
  view("theirs", "SHARED", "ben"),
  view("ours", "SHARED", "ben", "ann"),
  view("mine", "PRIVATE", "ann"),
  view("bens", "PRIVATE", "ben"),
  view("old", "PRIVATE"),
];

/** The ids of a group for an agent with such a record. */
function idsOf(group: ViewGroupName, record: Partial<UserRecord> = {}): string {
  const currentUser = { id: "ann", ...record };
  const groups = getFinalViewsList({
    viewsOrders: getViewsOrdersForUser(currentUser),
    customViews,
    allSystemAndDefaultViews: returnAllViews({ tenantId: "t", operatorId: "ann" }),
    currentUser,
  });
  return groups[group].map(({ id, isFavourite }) => (isFavourite ? `*${id}` : id)).join(" ");
}

/**
 * Expected whenever the record gives no order, be it null or an empty list.
 */
const CHANNELS =
  "emails_view messenger_view facebook_view instagram_view whatsapp_view aircall_view sms_view attentive_view";

// In the favourites "gone" matches no view and "bens" is a colleague's, so both drop out, and the
// second "urgent" adds nothing. Views that an order leaves out come first among the shared ones
// but last among the private ones.
test.each<[string, ViewGroupName, Partial<UserRecord>, string]>([
  ["no favourites", "preferredViews", {}, ""],
  [
    "favourites in their order, built-in before custom, once each, and none of a colleague",
    "preferredViews",
    { viewOrder: ["urgent", "closed_view", "gone", "bens", "sms_view", "urgent"] },
    "*urgent *closed_view *sms_view",
  ],
  ["no order", "channelViews", { channelViewOrder: null }, CHANNELS],
  ["an empty order", "channelViews", { channelViewOrder: [] }, CHANNELS],
  [
    "an order shows only what it names",
    "channelViews",
    { channelViewOrder: ["sms_view", "gone", "emails_view"], viewOrder: ["sms_view"] },
    "*sms_view emails_view",
  ],
  ["the views that end the shared ones", "sharedViews", {}, "urgent ours closed_view"],
  [
    "an empty order of shared views",
    "sharedViews",
    { sharedViewOrder: [] },
    "closed_view urgent ours",
  ],
  [
    "what an order of shared views does not name comes first",
    "sharedViews",
    { sharedViewOrder: ["urgent", "closed_view"] },
    "ours urgent closed_view",
  ],
  [
    "tabs for the statuses hide other views",
    "sharedViews",
    { activeTabFilterType: "open+snoozed+closed" },
    "all-tickets urgent ours",
  ],
  ["private views", "privateViews", {}, "mine old"],
  [
    "a private view made after the last drag, and a shared one that was dragged",
    "privateViews",
    { privateViewOrder: ["old", "urgent", "bens"] },
    "old urgent mine",
  ],
])("%s", (_, group, record, ids) => {
  expect(idsOf(group, record)).toBe(ids);
});

test.each([
  ["", "My Inbox, Sinbad, "],
  ["INB", "My Inbox, Sinbad"],
  [" in", "My Inbox"],
  ["in ", ""],
])("the search for %j", (query, names) => {
  // The query is not trimmed: " in" finds the word start in "My Inbox" but not the middle of
  // "Sinbad". The view without a name passes only an empty query, which leaves the trailing comma.
  const views = [{ id: "1", name: "My Inbox" }, { id: "2", name: "Sinbad" }, { id: "3" }];
  const found = filterViews<ViewRecord>(views, query).map(({ name = "" }) => name);
  expect(found.join(", ")).toBe(names);
});
