import { ViewsModel, type ViewToSave } from "@/services/models/viewsModel";
import { loadAction } from "../asyncAction";
import { selectView } from "./actions";
import { getCustomViews } from "./customViews";

/** Saves a custom view, new or changed, and shows it. Nothing changes where the service refuses it. */
export const createNewView = loadAction(
  "filters/createNewView",
  async ({ dispatch, isCurrent }, view: ViewToSave): Promise<void> => {
    const saved = await (view.id ? ViewsModel.updateView(view) : ViewsModel.createView(view));
    if (!isCurrent()) return;
    await dispatch(getCustomViews());
    if (saved && isCurrent()) dispatch(selectView(saved));
  },
);
