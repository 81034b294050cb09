/*
 * Runs a form of two pages: page 0 for name, emoji and visibility, page 1 for the filters. What
 * the agent touches is held apart from the stored record, so the pages show both merged while a
 * save hands over the touched fields and the latest record. On mount the list of views is fetched
 * again, to notice a deletion early. A submit checks the name, runs `saveView` as a named task,
 * settles both drafts on success and leads to the inbox.
 */
import { useNavigation } from "@react-navigation/native";
import { useEffect, useEffectEvent, useState } from "react";
import { Keyboard } from "react-native";
import { Assignees } from "@/foundation/assignees";
import { EmojiPicker } from "@/foundation/emoji/EmojiPicker";
import { navigate, returnToTabs } from "@/foundation/navigation/navigationRef";
import type { ViewRecord } from "@/foundation/records/view";
import { renderErrorToast, renderToast } from "@/foundation/toasts";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useTouched } from "@/foundation/ui/hooks/useTouched";
import { Pager } from "@/foundation/ui/lists/Pager";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import { ownerOf } from "@/store/editor/owner";
import { getCustomViews } from "@/store/filters/customViews";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { FilterColumns } from "../filters/FilterColumns";
import { FiltersPage } from "../filters/FiltersPage";
import { readFilterList } from "../filters/filterList";
import { ActionButtons } from "./ActionButtons";
import { CreateViewHeader } from "./CreateViewHeader";
import { CreateViewLandingPage } from "./CreateViewLandingPage";
import { SearchAssignees } from "./SearchAssignees";
import { listedView, saveView } from "./saveView";
import { draftOf, type ViewDraft, visibilityChange } from "./viewDraft";

/**
 * Key in the shared set of running tasks. The save runs under it and the spinner watches it, so
 * both must use the same text.
 */
const SAVING = "save a view";

/** Makes a custom view, or changes one: its name and who sees it, then what it shows. */
export function ViewForm({ viewData }: { viewData?: ViewRecord }) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const [currentPage, setCurrentPage] = useState(0);
  // The list that the agent came from may be hours old.
  const view = useAppSelector(listedView(viewData?.id)) ?? viewData;
  // Tells drafts apart by owner and view, with an empty id for a new view. The filters get a key
  // of their own below it.
  const place = `${useAppSelector(ownerOf)}/view/${viewData?.id ?? ""}`;
  const draft = useTouched(draftOf(view), place);
  const selections = useTouched(readFilterList(view?.filters), `${place}/filters`);
  const { name, emoji, visibility, sharedWith } = draft.values;
  const [isPickingEmoji, setIsPickingEmoji] = useState(false);
  const [isSharing, setIsSharing] = useState(false);
  // Read from the shared tasks and not from local state, so a form opened while a save is still
  // running shows it as well.
  const isCreatingView = useObservable(runningTasks, (tasks) => tasks.has(SAVING));

  const editMode = viewData !== undefined;
  const myId = Assignees.getMyId() ?? "";
  const change = (fields: Partial<ViewDraft>) => draft.touch(() => fields);

  const leaveDeleted = () => {
    // A fetch or a save may end after the agent has gone elsewhere. Without this check `goBack`
    // would then close some other screen.
    if (!navigation.isFocused()) return;
    renderErrorToast({ description: "This view has been deleted." });
    navigation.goBack();
  };
  const catchUp = useEffectEvent(async () => {
    if (!viewData) return;
    const load = await dispatch(getCustomViews());
    // Only a fetch that succeeded can prove a deletion. After a failed one the form stays open
    // with the record it has.
    const isDeleted =
      getCustomViews.fulfilled.match(load) && !load.payload.some(({ id }) => id === viewData.id);
    if (isDeleted) leaveDeleted();
  });
  // `void` drops the promise, since an effect may return nothing but a cleanup function.
  useEffect(() => void catchUp(), []);
  const turnTo = (page: number) => {
    Keyboard.dismiss();
    setCurrentPage(page);
  };

  const submitViewForm = async () => {
    // Checked before the task starts. The field is on page 0, so the form turns back to it for the
    // agent to see what is missing.
    if (!name) {
      turnTo(0);
      renderToast("View name cannot be blank", 1000);
      return;
    }
    const edit = { view, draft: draft.touched, selections: selections.touched };
    // `sent` goes into the draft, so that another try can find a view whose answer got lost. A
    // failure shows a toast and leaves `outcome` undefined, so the drafts are not settled and the
    // agent can press again.
    const outcome = await unlessRunning(SAVING, () =>
      dispatch(saveView(edit, (sent) => change({ sent }))).catch(() => void renderErrorToast()),
    );
    if (outcome === "deleted") leaveDeleted();
    // Both drafts are settled even if the agent has left the screen in the meantime. Only the
    // navigation below depends on the focus.
    if (outcome === "saved") {
      draft.settle();
      selections.settle();
    }
    if (outcome !== "saved" || !navigation.isFocused()) return;
    returnToTabs();
    navigate("Inbox");
  };
  return (
    <FiltersPage>
      <CreateViewHeader
        headerText={editMode ? "Edit View" : "Create View"}
        goBack={navigation.goBack}
      />
      <Pager page={currentPage} onChange={turnTo}>
        <CreateViewLandingPage
          viewEmoji={emoji}
          setEmojiPickerVisible={setIsPickingEmoji}
          viewName={name}
          setViewName={(typed) => change({ name: typed })}
          visibility={visibility}
          setvisibility={(chosen) => change(visibilityChange(chosen, myId))}
          shareViewWith={sharedWith}
          setOpenBottomSheet={setIsSharing}
        />
        <FilterColumns selections={selections.values} changeSelections={selections.touch} />
      </Pager>
      <ActionButtons
        mode="new-view"
        editMode={editMode}
        currentPage={currentPage}
        isCreatingView={isCreatingView}
        goBack={navigation.goBack}
        onPressBackButton={() => turnTo(0)}
        onPressCreateOrApply={currentPage === 0 ? () => turnTo(1) : submitViewForm}
      />
      <SearchAssignees
        isOpen={isSharing}
        onPressDoneAssigneesList={() => setIsSharing(false)}
        shareViewWith={sharedWith}
        setShareViewWith={(chosen) => change({ sharedWith: chosen })}
      />
      <EmojiPicker
        isOpen={isPickingEmoji}
        onClose={() => setIsPickingEmoji(false)}
        onPick={({ character }) => change({ emoji: character })}
        hasSearch
      />
    </FiltersPage>
  );
}
