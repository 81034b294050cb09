/*
 * Lets the agent edit a draft of the inbox's filters and writes the list to the store only on
 * apply. The draft starts from the filters applied before, is changed through FilterColumns, and
 * is turned back into a list by handleFilterSave. The status travels apart from that list, through
 * setStatusTypeState. Clearing returns the draft to the view's own filters and leaves the screen
 * open.
 */
import { useState } from "react";
import { Platform, StyleSheet, View } from "react-native";
import { type ConversationStatus, OPEN, SNOOZED_CLOSED_TAB_TYPE } from "@/foundation/constants";
import { useGoBack } from "@/foundation/navigation/navigationRef";
import type { FilterCondition } from "@/foundation/records/view";
import { colors, spacing } from "@/foundation/theme/tokens";
import { setFilters, toggleHasCustomFilters } from "@/store/filters/actions";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { determineStatusType, statusesOf } from "@/store/views/viewStatuses";
import { ActionButtons } from "../form/ActionButtons";
import { FilterColumns } from "./FilterColumns";
import { FiltersPage } from "./FiltersPage";
import { buildFilterList, isSameFilterList, readFilterList } from "./filterList";

interface InboxFiltersProps {
  /** What the inbox was filtered by. */
  applied: FilterCondition[];
  statusTypeState?: ConversationStatus;
  setStatusTypeState?: (status: ConversationStatus) => void;
}

/** Narrows the selected view, until the agent selects one again. */
export function InboxFilters({
  applied,
  statusTypeState = OPEN,
  setStatusTypeState,
}: InboxFiltersProps) {
  const dispatch = useAppDispatch();
  const goBack = useGoBack();
  const view = useAppSelector(({ filters }) => filters.selectedView);
  const tabType = useAppSelector(({ auth }) => auth.currentUser.activeTabFilterType);
  const shownStatus = determineStatusType(view, statusTypeState);
  // The status is set last, so the one on screen wins over any that the list yields.
  const read = (list: FilterCondition[]) => ({
    list,
    selections: { ...readFilterList(list), statusFilters: shownStatus },
  });
  // Read once, on the first render: later changes of applied do not overwrite the draft. The list
  // stays beside the selections because buildFilterList needs both.
  const [{ list, selections }, setChoice] = useState(() => read(applied));

  const own = view.filters ?? [];
  const handleFilterSave = () => {
    const chosen = buildFilterList(selections, list);
    // Compared by content, which also notices when the agent has chosen the view's own filters
    // again by hand.
    const isOwn = isSameFilterList(chosen, own);
    // The same list in another copy would load the inbox again.
    dispatch(setFilters(isOwn ? own : chosen));
    dispatch(toggleHasCustomFilters(!isOwn));
    // Left alone, it is not the agent's choice for other views.
    const { statusFilters } = selections;
    // With OPEN shown and CLOSED chosen the setter is called; with OPEN left as it was it is not.
    if (statusFilters !== shownStatus) setStatusTypeState?.(statusFilters);
    goBack();
  };
  const resetFilters = () => {
    // Goes back to what the view was saved with, which need not be empty. The flag changes at
    // once, the filters on apply.
    setChoice(read(own));
    dispatch(toggleHasCustomFilters(false));
  };
  return (
    <FiltersPage>
      {Platform.OS === "ios" && <View style={styles.grabBar} />}
      <View style={styles.filters}>
        <FilterColumns
          selections={selections}
          changeSelections={(change) =>
            setChoice((choice) => ({
              ...choice,
              selections: { ...choice.selections, ...change(choice.selections) },
            }))
          }
          // Else the inbox's own tabs offer them.
          statuses={tabType === SNOOZED_CLOSED_TAB_TYPE ? [] : statusesOf(view)}
        />
      </View>
      <ActionButtons
        mode="filters"
        goBack={goBack}
        onPressClearFilters={resetFilters}
        onPressCreateOrApply={handleFilterSave}
      />
    </FiltersPage>
  );
}

const styles = StyleSheet.create({
  grabBar: {
    width: 40,
    height: 4,
    alignSelf: "center",
    marginVertical: spacing.sm,
    borderRadius: 2,
    backgroundColor: colors.border,
  },
  filters: { flex: 1, borderTopWidth: 1, borderColor: colors.divider },
});
