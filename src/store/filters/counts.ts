/*
 * Asks the service how many conversations there are per view, per inbox tab and among the agent's
 * own live ones. The three actions are built by `countAction`, which lets late answers resolve to
 * undefined instead of passing on old numbers. Whoever handles a fulfilled action must therefore
 * expect a missing payload.
 */
import { defaultCounts, LIVE, OPEN, TICKETS } from "@/foundation/constants";
import { getAgentFilters, getLiveChannelsFilters } from "@/foundation/filters/inboxTabs";
import { getPermissionFilters } from "@/foundation/filters/permissions";
import type { FilterCondition, PermissionFilters } from "@/foundation/records/view";
import { type StatusCountBucket, ViewsModel } from "@/services/models/viewsModel";
import { loadAction } from "../asyncAction";
import type { RootState, StoreApi } from "../store";
import {
  AWAITING_REPLY_FILTER,
  NOT_AWAITING_REPLY_FILTER,
  UNREAD_COUNTS_FILTER,
} from "../views/builtInViews";

/** Conversations per status. */
export type StatusCounts = Record<string, StatusCountBucket>;

/**
 * Screens ask for counts in bursts. An answer brings nothing once a newer one is there, or once
 * `subject`, the part of the state that it was asked for, is another.
 */
function countAction<Counts, Argument = void>(
  type: string,
  count: (api: StoreApi, argument: Argument) => Promise<Counts>,
  subject: (state: RootState) => unknown = () => undefined,
) {
  // Both counters belong to one action, so a burst of one kind of count does not overtake another
  // kind.
  let asked = 0;
  let answered = 0;
  return loadAction<Counts | undefined, Argument>(type, async (api, argument) => {
    const turn = ++asked;
    const about = subject(api.getState());
    // If request 2 is answered before request 1, `answered` is 2 and the answer to 1 is dropped,
    // as 1 < 2. In the usual order both get through. The subject is compared by identity: a new
    // array with equal filters counts as a change.
    const isOvertaken = () => turn < answered || subject(api.getState()) !== about;
    try {
      const counts = await count(api, argument);
      if (isOvertaken()) return undefined;
      // Set on success only: where request 2 fails, a later answer to request 1 still counts.
      answered = turn;
      return counts;
    } catch (failure) {
      // A failure that no longer matters is not reported either.
      if (isOvertaken()) return undefined;
      throw failure;
    }
  });
}

interface ViewFilters {
  id: string;
  filters: FilterCondition[];
}

interface CountsRequest {
  viewsList?: ViewFilters[];
  /** Views that name a status themselves; they are counted one by one. */
  fetchByStatusList?: ViewFilters[];
  permissionfilters: PermissionFilters;
}

/** Conversations per view. */
export const getCounts = countAction(
  "filters/getcounts",
  async (_, { viewsList = [], fetchByStatusList = [], permissionfilters }: CountsRequest) => {
    const countOne = async ({ id, filters }: ViewFilters) => {
      const { buckets } = await ViewsModel.getCountByStatus(filters, OPEN, permissionfilters);
      return [id, buckets?.[0]?.doc_count] as const;
    };
    // One failed request fails the whole count, so no partial numbers are passed on.
    const [{ data }, counted] = await Promise.all([
      ViewsModel.getMultipleViewsCounts(viewsList, permissionfilters),
      Promise.all(fetchByStatusList.map(countOne)),
    ]);
    if (!data) throw new Error("The service sent no counts");
    // The views counted singly come last and win where both answers name the same id.
    return { ...data, ...Object.fromEntries(counted) };
  },
);

interface StatusCountsRequest {
  filters: FilterCondition[];
  status: string;
  permissionfilters: PermissionFilters;
}

/** The numbers of the inbox's tabs. */
export const getCountsByStatus = countAction(
  "filters/getcountsByStatus",
  async (_, { filters, status, permissionfilters }: StatusCountsRequest) => {
    const count = async (conditions: FilterCondition[], tab: string): Promise<StatusCounts> => {
      const { buckets } = await ViewsModel.getCountByStatus(conditions, tab, permissionfilters);
      if (!buckets) throw new Error("The service sent no counts");
      // A status that the service leaves out keeps its default entry.
      return { ...defaultCounts, ...Object.fromEntries(buckets.map((one) => [one.key, one])) };
    };
    // The names follow the order of the calls below. Only the first uses the requested status; the
    // others set their own.
    const [currentViewCounts, liveChannelsCounts, ticketChannelsCounts, myConversationCounts] =
      await Promise.all([
        count(filters, status),
        count([...filters, getLiveChannelsFilters(LIVE)], LIVE),
        count([...filters, getLiveChannelsFilters(TICKETS)], TICKETS),
        count([...filters, getAgentFilters()], OPEN),
      ]);
    return { currentViewCounts, liveChannelsCounts, ticketChannelsCounts, myConversationCounts };
  },
  ({ filters }) => filters.selectedFilters,
);

/** The agent's live conversations that wait for an answer or have not been read. */
export const myLiveUnreadCounts = countAction(
  "filters/myLiveUnreadCounts",
  async ({ getState }) => {
    if (!getState().auth.config?.["get/brand/single"]) throw new Error("The brand is not loaded");
    const mine = [getAgentFilters(), getLiveChannelsFilters(LIVE)];
    const count = (...more: FilterCondition[]) =>
      ViewsModel.getCount([...mine, ...more], getPermissionFilters());
    // The second filter keeps a conversation from counting twice: with 3 awaiting a reply and 4
    // unread, 2 of them in both groups, the sum is 3 + 2 = 5.
    const [awaitingReply, unread] = await Promise.all([
      count(AWAITING_REPLY_FILTER),
      count(UNREAD_COUNTS_FILTER, NOT_AWAITING_REPLY_FILTER),
    ]);
    return (awaitingReply.count ?? 0) + (unread.count ?? 0);
  },
);
