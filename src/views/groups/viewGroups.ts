/*
 * Sorts an agent's views into the groups of the tab and puts each group in order. The saved id
 * lists are read from the agent's record first, then combined with the custom and built-in views
 * into one list per group, where each view is a copy that carries its favourite mark. The table of
 * groups ties a group's name, heading, order key and record field together, and the types are
 * derived from it, so a new row there changes them too. The search by name is a separate step on a
 * finished group. The lists passed in are left unchanged.
 */
import {
  CHANNEL_VIEWS_ORDER_KEY,
  CHATS_TICKETS_TAB_TYPE,
  DEFAULT_VIEWS_ORDER_KEY,
  PREFERRED_VIEWS_ORDER_KEY,
  PRIVATE_VIEWS_ORDER_KEY,
  SHARED_VIEWS_ORDER_KEY,
  SHARING_TYPE_PRIVATE,
} from "@/foundation/constants";
import { isViewShared } from "@/foundation/filters/permissions";
import type { ViewRecord } from "@/foundation/records/view";
import type { UserRecord } from "@/foundation/records/workspace";
import {
  AWAITING_REPLY_VIEW,
  CLOSED_VIEW,
  FETCH_BY_STATUS_VIEWS,
  SNOOZED_VIEW,
} from "@/store/views/builtInViews";
import type { returnAllViews } from "@/store/views/viewList";

/** The groups of the tab from the top. `field` is where the agent's record keeps a group's order. */
export const VIEW_GROUPS = [
  {
    group: "preferredViews",
    heading: "Favourites",
    order: "preferredViewsOrder",
    field: PREFERRED_VIEWS_ORDER_KEY,
  },
  {
    group: "defaultViews",
    heading: "Default",
    order: "defaultViewsOrder",
    field: DEFAULT_VIEWS_ORDER_KEY,
  },
  {
    group: "channelViews",
    heading: "Channels",
    order: "channelViewsOrder",
    field: CHANNEL_VIEWS_ORDER_KEY,
  },
  {
    group: "sharedViews",
    heading: "Shared Views",
    order: "sharedViewsOrder",
    field: SHARED_VIEWS_ORDER_KEY,
  },
  {
    group: "privateViews",
    heading: "Private Views",
    order: "privateViewsOrder",
    field: PRIVATE_VIEWS_ORDER_KEY,
  },
] as const;

type Row = (typeof VIEW_GROUPS)[number];
export type ViewGroupName = Row["group"];
export type ViewOrderField = Row["field"];
/**
 * A missing key means that the agent has no saved order. For the shared views this differs from an
 * empty list, which switches off their resting order as well.
 */
export type ViewsOrders = Partial<Record<Row["order"], string[]>>;
export type ListedView = ViewRecord & { isFavourite: boolean };
export type ViewGroups = Record<ViewGroupName, ListedView[]>;

/** The orders that the agent's record holds. */
export function getViewsOrdersForUser(user: UserRecord | undefined): ViewsOrders {
  const orders: ViewsOrders = {};
  for (const { order, field } of VIEW_GROUPS) {
    const ids = user?.[field];
    // Anything but an array leaves the key out, so that the defaults further down apply. A null
    // stored here would get past the default parameters, which stand in for undefined alone.
    if (Array.isArray(ids)) orders[order] = ids;
  }
  return orders;
}

export function addIsFavouriteData(views: ViewRecord[] = [], ids: string[] = []): ListedView[] {
  return views.map((view) => ({ ...view, isFavourite: ids.includes(view.id) }));
}

/** Without an order of the agent's own, Closed, Snoozed and Awaiting Reply end the shared views. */
const SHARED_VIEWS_AT_REST = [CLOSED_VIEW.id, SNOOZED_VIEW.id, AWAITING_REPLY_VIEW.id];
const CHATS_AND_TICKETS = ["all-chats", "all-tickets"];

interface ViewsToGroup {
  viewsOrders: ViewsOrders;
  customViews: ViewRecord[];
  allSystemAndDefaultViews: ReturnType<typeof returnAllViews>;
  currentUser: UserRecord | undefined;
}

export function getFinalViewsList({
  viewsOrders,
  customViews,
  allSystemAndDefaultViews: { allSystemViews, defaultViews, channelViews },
  currentUser,
}: ViewsToGroup): ViewGroups {
  // This comes before the grouping, so a view dropped here can turn up neither among the
  // favourites nor in the shared or private group.
  const custom = customViews.filter((view) => !isOfOthersAlone(view));
  const favourites = viewsOrders.preferredViewsOrder;
  const listed = (views: ViewRecord[]) => addIsFavouriteData(views, favourites);

  const tabType = currentUser?.activeTabFilterType || CHATS_TICKETS_TAB_TYPE;
  const shownAsTabs =
    tabType === CHATS_TICKETS_TAB_TYPE ? CHATS_AND_TICKETS : FETCH_BY_STATUS_VIEWS;
  const sharedOrder = viewsOrders.sharedViewsOrder ?? SHARED_VIEWS_AT_REST;
  // The sort works on the array that the filters made, not on `customViews`. With the order [b,
  // a], the views a, b, c have the places 1, 0, -1 and come out as c, b, a. Views with equal
  // places keep the order they came in.
  const shared = custom
    .filter((view) => view.system || !isPrivate(view))
    .filter((view) => isViewShared(view) && !shownAsTabs.includes(view.id))
    // What the order does not name has the place -1 and comes first.
    .sort((one, other) => sharedOrder.indexOf(one.id) - sharedOrder.indexOf(other.id));

  const privateOrder = viewsOrders.privateViewsOrder ?? [];
  // Private views that the order does not name go last, unlike the shared ones: with the order
  // [p2], the views p1, p2, p3 are listed as p2, p1, p3.
  const unnamed = custom.filter((view) => isPrivate(view) && !privateOrder.includes(view.id));

  return {
    preferredViews: listed(named(favourites, [...custom, ...allSystemViews])),
    defaultViews: listed(arranged(defaultViews, viewsOrders.defaultViewsOrder)),
    channelViews: listed(arranged(channelViews, viewsOrders.channelViewsOrder)),
    sharedViews: listed(shared),
    privateViews: listed([...named(privateOrder, custom), ...unnamed]),
  };
}

const isPrivate = ({ sharing }: ViewRecord) => sharing?.type === SHARING_TYPE_PRIVATE;

/** The service lists everybody's private views. */
function isOfOthersAlone(view: ViewRecord): boolean {
  // A private view with no `sharedWith` entries stays in the list. It is dropped only if it names
  // somebody and `isViewShared` is false.
  return isPrivate(view) && Boolean(view.sharing?.sharedWith?.length) && !isViewShared(view);
}

/** The views of the ids, in their order. Of two views with one id it gives the later. */
function named(ids: string[] = [], views: ViewRecord[]): ViewRecord[] {
  const byId = new Map(views.map((view) => [view.id, view]));
  // The Set keeps the first place of a repeated id, and an id without a view becomes an empty
  // array that `flatMap` removes: [a, x, a] with no view x gives just a.
  return [...new Set(ids)].flatMap((id) => byId.get(id) ?? []);
}

function arranged(views: ViewRecord[], order: string[] = []): ViewRecord[] {
  // An order that holds ids also selects, since `named` returns only what it names. An empty or
  // missing one gives all the views as they came.
  return order.length > 0 ? named(order, views) : views;
}

export function filterViews<View extends ViewRecord>(views: View[] = [], query: string): View[] {
  // An empty query returns the same array, nameless views included. With any other query a view
  // without a name is left out.
  if (query === "") return views;
  const wanted = query.toLowerCase();
  return views.filter(({ name }) => name?.toLowerCase().includes(wanted));
}
