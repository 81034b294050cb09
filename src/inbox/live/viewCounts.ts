import type { ConversationStatus } from "@/foundation/constants";
import { debounce, oncePerBurst } from "@/foundation/debounce";
import { getPermissionFilters } from "@/foundation/filters/permissions";
import { transformFilters } from "@/foundation/filters/transformFilters";
import { getCountsByStatus, myLiveUnreadCounts } from "@/store/filters/counts";
import type { StoreApi, Thunk } from "@/store/store";
import { LIST_LAG_MS } from "../conversationMap";

/** Changes come in bursts, and every count is half a dozen requests. */
const BURST_MS = 400;

function count({ dispatch, getState }: StoreApi, status: ConversationStatus): void {
  const { auth, filters } = getState();
  if (!auth.token) return;
  dispatch(
    getCountsByStatus({
      status,
      filters: transformFilters(filters.selectedFilters),
      permissionfilters: getPermissionFilters(),
    }),
  );
  dispatch(myLiveUnreadCounts());
}

const countSoon = oncePerBurst(count, BURST_MS);
/** The service counts what it lists, and that may lack the last change yet. */
const countLater = debounce(count, LIST_LAG_MS);

let changedAt = 0;

/**
 * Has the service count the inbox again, for its tabs and for the tab bar: soon, and after a change once
 * more when it has caught up.
 */
export const refreshViewCounts =
  (status: ConversationStatus, hasChanged = false): Thunk =>
  (dispatch, getState) => {
    countSoon({ dispatch, getState }, status);
    if (hasChanged) changedAt = Date.now();
    // Also for the tab to which the agent has gone since.
    if (Date.now() - changedAt < LIST_LAG_MS) countLater({ dispatch, getState }, status);
  };
