import { getPermissionFilters } from "@/foundation/filters/permissions";
import { getCounts, myLiveUnreadCounts } from "@/store/filters/counts";
import { useAppDispatch } from "@/store/hooks";
import type { Thunk } from "@/store/store";
import type { BuiltInView } from "@/store/views/builtInViews";
import type { ViewGroups } from "../groups/viewGroups";
import { viewsToCount } from "./viewsToCount";

/** Has the service count the views, and the agent's conversations that wait for them. */
const countViews =
  (groups: Partial<ViewGroups>, allSystemViews?: BuiltInView[]): Thunk =>
  (dispatch, getState) => {
    const { config, token } = getState().auth;
    // Before the teams are known the agent's rights are not.
    if (token && config?.["get/teams"]) {
      const permissionfilters = getPermissionFilters();
      dispatch(getCounts({ ...viewsToCount(groups, allSystemViews), permissionfilters }));
    }
    dispatch(myLiveUnreadCounts());
  };

export function useFetchViewsCounts() {
  const dispatch = useAppDispatch();
  return {
    fetchViewsCounts(groups: Partial<ViewGroups>, allSystemViews?: BuiltInView[]) {
      dispatch(countViews(groups, allSystemViews));
    },
  };
}
