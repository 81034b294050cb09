import { createNewView } from "@/store/filters/createNewView";
import { getCustomViews } from "@/store/filters/customViews";
import { agentOf } from "@/store/session/agent";
import type { RootState, Thunk } from "@/store/store";
import { type ViewEdit, viewToSave } from "./viewDraft";

/** A view as the list has it by now. */
export const listedView = (id: string | undefined) => (state: RootState) =>
  state.filters.customViews.find((view) => view.id === id);

/** Saves what stands in the form, and shows it in the inbox. Says so where the view has been deleted. */
export const saveView =
  (edit: ViewEdit): Thunk<Promise<"saved" | "deleted">> =>
  async (dispatch, getState) => {
    let { view } = edit;
    if (view) {
      await dispatch(getCustomViews()).unwrap();
      view = listedView(view.id)(getState());
      if (!view) return "deleted";
    }
    const { operatorId } = agentOf(getState());
    await dispatch(createNewView(viewToSave({ ...edit, view }, operatorId))).unwrap();
    return "saved";
  };
