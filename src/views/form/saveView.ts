import { isAnswerLost } from "@/services/http/transport";
import { arrivedView, createNewView } from "@/store/filters/createNewView";
import { getCustomViews } from "@/store/filters/customViews";
import { agentOf } from "@/store/session/agent";
import type { RootState, Thunk } from "@/store/store";
import { type ViewDraft, type ViewEdit, viewToSave } from "./viewDraft";

/** A view as the list has it by now. */
export const listedView = (id: string | undefined) => (state: RootState) =>
  state.filters.customViews.find((view) => view.id === id);

/**
 * Saves what stands in the form, and shows it in the inbox. Says so where the view has been deleted. What
 * `note` is handed of a new one belongs to the draft: the next attempt looks for it, and makes no second one.
 */
export const saveView =
  (edit: ViewEdit, note: (sent: ViewDraft["sent"]) => void): Thunk<Promise<"saved" | "deleted">> =>
  async (dispatch, getState) => {
    const { sent } = edit.draft;
    let { view } = edit;
    if (view || sent) {
      await dispatch(getCustomViews()).unwrap();
      view = (sent ? arrivedView(sent) : listedView(view?.id))(getState());
      if (!view && !sent) return "deleted";
    }
    const { operatorId } = agentOf(getState());
    const toSave = viewToSave({ ...edit, view }, operatorId);
    if (!edit.view) note({ view: toSave, known: getState().filters.customViews });
    try {
      await dispatch(createNewView(toSave)).unwrap();
    } catch (failure) {
      if (!isAnswerLost(failure)) note(sent);
      throw failure;
    }
    return "saved";
  };
