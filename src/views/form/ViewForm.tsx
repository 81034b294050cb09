import { useNavigation } from "@react-navigation/native";
import { isRejected } from "@reduxjs/toolkit";
import { useState } from "react";
import { Keyboard } from "react-native";
import { Assignees } from "@/foundation/assignees";
import { EmojiPicker } from "@/foundation/emoji/EmojiPicker";
import { navigate, returnToTabs } from "@/foundation/navigation/navigationRef";
import type { ViewRecord } from "@/foundation/records/view";
import { renderErrorToast, renderToast } from "@/foundation/toasts";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { Pager } from "@/foundation/ui/lists/Pager";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import { createNewView } from "@/store/filters/createNewView";
import { useAppDispatch } from "@/store/hooks";
import { FilterColumns } from "../filters/FilterColumns";
import { FiltersPage } from "../filters/FiltersPage";
import { STATUS_FILTERS } from "../filters/filterKinds";
import { buildFilterList, readFilterList } from "../filters/filterList";
import { ActionButtons } from "./ActionButtons";
import { CreateViewHeader } from "./CreateViewHeader";
import { CreateViewLandingPage } from "./CreateViewLandingPage";
import { SearchAssignees } from "./SearchAssignees";
import { draftOf, type ViewDraft, viewToSave, withVisibility } from "./viewDraft";

const SAVING = "save a view";

/** Makes a custom view, or changes one: its name and who sees it, then what it shows. */
export function ViewForm({ viewData }: { viewData?: ViewRecord }) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const [currentPage, setCurrentPage] = useState(0);
  const [draft, setDraft] = useState(() => draftOf(viewData));
  const [selections, setSelections] = useState(() => readFilterList(viewData?.filters));
  const [isPickingEmoji, setIsPickingEmoji] = useState(false);
  const [isSharing, setIsSharing] = useState(false);
  const isCreatingView = useObservable(runningTasks, (tasks) => tasks.has(SAVING));

  const editMode = Boolean(viewData?.id);
  const myId = Assignees.getMyId() ?? "";
  const change = (fields: Partial<ViewDraft>) => setDraft((before) => ({ ...before, ...fields }));
  const turnTo = (page: number) => {
    Keyboard.dismiss();
    setCurrentPage(page);
  };

  const submitViewForm = async () => {
    if (!draft.name) {
      turnTo(0);
      renderToast("View name cannot be blank", 1000);
      return;
    }
    const filters = buildFilterList(selections, viewData?.filters);
    const view = viewToSave(draft, filters, myId, viewData?.id);
    const outcome = await unlessRunning(SAVING, () => dispatch(createNewView(view)));
    if (!outcome) return;
    if (isRejected(outcome)) renderErrorToast();
    else if (navigation.isFocused()) {
      returnToTabs();
      navigate("Inbox");
    }
  };
  return (
    <FiltersPage>
      <CreateViewHeader
        headerText={editMode ? "Edit View" : "Create View"}
        goBack={navigation.goBack}
      />
      <Pager page={currentPage} onChange={turnTo}>
        <CreateViewLandingPage
          viewEmoji={draft.emoji}
          setEmojiPickerVisible={setIsPickingEmoji}
          viewName={draft.name}
          setViewName={(name) => change({ name })}
          visibility={draft.visibility}
          setvisibility={(visibility) => setDraft(withVisibility(draft, visibility, myId))}
          shareViewWith={draft.sharedWith}
          setOpenBottomSheet={setIsSharing}
        />
        <FilterColumns
          selections={selections}
          changeSelections={(chosen) =>
            setSelections((before) => ({ ...before, ...chosen(before) }))
          }
          hidden={STATUS_FILTERS}
        />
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
        shareViewWith={draft.sharedWith}
        setShareViewWith={(sharedWith) => change({ sharedWith })}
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
