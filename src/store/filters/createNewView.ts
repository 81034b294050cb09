import type { ViewRecord } from "@/foundation/records/view";
import { ViewsModel, type ViewToSave } from "@/services/models/viewsModel";
import { loadAction } from "../asyncAction";
import type { RootState } from "../store";
import { selectView } from "./actions";
import { getCustomViews } from "./customViews";

/** A new view on its way to the service, whose answer may get lost. */
export interface SentView {
  view: ViewToSave;
  /** The views that were there before. */
  known: readonly ViewRecord[];
}

/** It, if it stands in the list by now. */
export const arrivedView =
  ({ view, known }: SentView) =>
  ({ filters: { customViews } }: RootState): ViewRecord | undefined =>
    customViews.find(
      (one) => one.id === view.id || (!known.some(({ id }) => id === one.id) && isSaved(view, one)),
    );

/** Saves a custom view, new or changed, and shows it. Nothing changes where the service refuses it. */
export const createNewView = loadAction(
  "filters/createNewView",
  async ({ dispatch, getState, isCurrent }, view: ViewToSave): Promise<void> => {
    const { customViews, selectedView } = getState().filters;
    const create = () =>
      ViewsModel.createView(view).catch(async (failure) => {
        if (!isCurrent()) throw failure;
        // Perhaps only the answer got lost: the next press would make a second view.
        await dispatch(getCustomViews());
        const arrived = arrivedView({ view, known: customViews })(getState());
        if (!arrived) throw failure;
        return arrived;
      });
    const saved = await (view.id ? ViewsModel.updateView(view) : create());
    if (!isCurrent()) return;
    await dispatch(getCustomViews());
    if (!saved || !isCurrent()) return;
    // An agent who has given up waiting may have chosen another view.
    const { id } = getState().filters.selectedView;
    if (id === selectedView.id || id === saved.id) dispatch(selectView(saved));
  },
);

function isSaved(view: ViewToSave, { name, emoji, filters, sharing }: ViewRecord): boolean {
  const contents = [view.name, view.emoji, view.filters, view.sharing.type];
  return JSON.stringify(contents) === JSON.stringify([name, emoji, filters, sharing?.type]);
}
