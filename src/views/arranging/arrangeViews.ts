import { isRejected } from "@reduxjs/toolkit";
import { PREFERRED_VIEWS_ORDER_KEY } from "@/foundation/constants";
import { inTime } from "@/foundation/inTime";
import type { ViewRecord } from "@/foundation/records/view";
import { takeNewerList } from "@/foundation/takeNewer";
import { ViewsModel } from "@/services/models/viewsModel";
import { selectView } from "@/store/filters/actions";
import { getCustomViews } from "@/store/filters/customViews";
import { agentRecord } from "@/store/session/agent";
import { getCurrentUser, getUsers, modifyUser } from "@/store/session/workspaceData";
import type { RootState, Thunk } from "@/store/store";
import { ALL_OPEN_VIEW } from "@/store/views/builtInViews";
import type { ListedView, ViewOrderField } from "../groups/viewGroups";

/** The ids that the agent's record holds for a group. */
const orderOf = (state: RootState, field: ViewOrderField): string[] => {
  const ids = agentRecord(state)?.[field];
  return Array.isArray(ids) ? ids : [];
};

/** Changes the order of one group, as another phone may have left it, and no other. */
const changeOrder =
  (field: ViewOrderField, change: (newest: string[]) => string[]): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    // The screen is covered until the newest order is known.
    await inTime(dispatch(getCurrentUser()).unwrap());
    const { id, userId } = agentRecord(getState()) ?? {};
    if (!id || !userId) throw new Error("The agent's record is not there yet");
    const ids = change(orderOf(getState(), field));
    await ViewsModel.setAllViewsOrder(userId, { [field]: ids });
    // The order is stored: nobody waits until it is read back, nor misses it where that fails.
    dispatch(modifyUser({ id, [field]: ids }));
    dispatch(getUsers());
  };

/** Saves the order in which a group has been dragged. */
export const saveViewsOrder =
  (field: ViewOrderField, ids: string[]): Thunk<Promise<void>> =>
  (dispatch, getState) => {
    // A view that could not be loaded is missing among the dragged ones, and keeps its pin.
    const known = orderOf(getState(), field).filter((id) => ids.includes(id));
    return dispatch(changeOrder(field, (newest) => takeNewerList(known, ids, newest)));
  };

export const toggleFavourite = ({ id, isFavourite }: ListedView): Thunk<Promise<void>> =>
  changeOrder(PREFERRED_VIEWS_ORDER_KEY, (newest) => {
    const others = newest.filter((other) => other !== id);
    return isFavourite ? others : [...others, id];
  });

/** Deletes a custom view. The inbox goes back to all conversations. */
export const deleteView =
  ({ id }: ViewRecord): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const failure = await ViewsModel.delete(id).then(
      () => undefined,
      (thrown: unknown) => ({ thrown }),
    );
    const reloaded = await dispatch(getCustomViews());
    // A colleague may have deleted it before, or the answer got lost: then it is gone all the same.
    const isGone = !getState().filters.customViews.some((view) => view.id === id);
    if (failure && !isGone) throw failure.thrown;
    dispatch(selectView(ALL_OPEN_VIEW));
    if (isRejected(reloaded)) throw new Error("The deleted view is still listed");
  };
