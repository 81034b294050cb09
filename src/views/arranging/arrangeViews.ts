import { isRejected } from "@reduxjs/toolkit";
import { PREFERRED_VIEWS_ORDER_KEY } from "@/foundation/constants";
import type { ViewRecord } from "@/foundation/records/view";
import { ViewsModel } from "@/services/models/viewsModel";
import { selectView } from "@/store/filters/actions";
import { getCustomViews } from "@/store/filters/customViews";
import { agentRecord } from "@/store/session/agent";
import { getUsers, modifyUser } from "@/store/session/workspaceData";
import type { Thunk } from "@/store/store";
import { ALL_OPEN_VIEW } from "@/store/views/builtInViews";
import { getViewsOrdersForUser, type ListedView, type ViewOrderField } from "../groups/viewGroups";

/** Saves the order of one group and leaves the others as they are. */
export const saveViewsOrder =
  (field: ViewOrderField, ids: string[]): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { id, userId } = agentRecord(getState()) ?? {};
    if (!id || !userId) throw new Error("The agent's record is not there yet");
    await ViewsModel.setAllViewsOrder(userId, { [field]: ids });
    // The order is stored, whether or not it can be read back.
    if (isRejected(await dispatch(getUsers()))) dispatch(modifyUser({ id, [field]: ids }));
  };

export const toggleFavourite =
  ({ id, isFavourite }: ListedView): Thunk<Promise<void>> =>
  (dispatch, getState) => {
    const { preferredViewsOrder = [] } = getViewsOrdersForUser(agentRecord(getState()));
    const others = preferredViewsOrder.filter((other) => other !== id);
    const order = isFavourite ? others : [...others, id];
    return dispatch(saveViewsOrder(PREFERRED_VIEWS_ORDER_KEY, order));
  };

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
