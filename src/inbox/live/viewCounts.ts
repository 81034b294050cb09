import type { ConversationStatus } from "@/foundation/constants";
import { oncePerBurst } from "@/foundation/debounce";
import { getPermissionFilters } from "@/foundation/filters/permissions";
import { transformFilters } from "@/foundation/filters/transformFilters";
import { getCountsByStatus, myLiveUnreadCounts } from "@/store/filters/counts";
import type { StoreApi, Thunk } from "@/store/store";

/** Changes come in bursts, and every count is half a dozen requests. */
const BURST_MS = 400;

const count = oncePerBurst(({ dispatch, getState }: StoreApi, status: ConversationStatus) => {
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
}, BURST_MS);

/** Has the service count the inbox again, for its tabs and for the tab bar: once per burst. */
export const refreshViewCounts =
  (status: ConversationStatus): Thunk =>
  (dispatch, getState) =>
    count({ dispatch, getState }, status);
