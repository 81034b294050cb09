/*
 * Shows a sheet with a search field and a list of agents to tick. The agents come from the store
 * and the typed text is local state, while the chosen ids belong to the caller, who gets a whole
 * new list on each tick. Closing the sheet and pressing "Done" call the same handler, so there is
 * no way to cancel: every tick has already taken effect.
 */
import { useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import type { AssigneeEntry } from "@/foundation/assignees";
import { colors, spacing } from "@/foundation/theme/tokens";
import { GenericButton } from "@/foundation/ui/buttons/GenericButton";
import { SearchBar } from "@/foundation/ui/inputs/SearchBar";
import { TickBox } from "@/foundation/ui/inputs/TickBox";
import { PickerList } from "@/foundation/ui/lists/PickerList";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { SheetTitle } from "@/foundation/ui/overlays/SheetTitle";
import { useAppSelector } from "@/store/hooks";
import { agentsLoad } from "@/store/session/authSlice";
import { useStartupLoad } from "@/store/startup/useStartupLoad";

interface SearchAssigneesProps {
  isOpen: boolean;
  onPressDoneAssigneesList: () => void;
  /** The ids of the chosen agents, in the order in which they were ticked. */
  shareViewWith: string[];
  setShareViewWith: (ids: string[]) => void;
}

/** The sheet in which the agent chooses who sees a view. */
export function SearchAssignees({
  isOpen,
  onPressDoneAssigneesList,
  shareViewWith,
  setShareViewWith,
}: SearchAssigneesProps) {
  const { height } = useWindowDimensions();
  const [assigneeSearchVal, setAssigneeSearchVal] = useState("");
  const assignees = useAppSelector(({ auth }) => auth.assignees);
  const load = useStartupLoad(agentsLoad);
  // Works on the whole list of chosen ids, not on the rows in sight, so agents whom the search
  // hides stay chosen.
  const toggle = (id: string, checked: boolean) => {
    // The id is taken out in either case, so a tick cannot enter it twice. From ben and mia,
    // ticking ann gives ben, mia, ann, and unticking ben gives mia.
    const others = shareViewWith.filter((one) => one !== id);
    setShareViewWith(checked ? [...others, id] : others);
  };
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={onPressDoneAssigneesList}
      label="Share with"
      backgroundColor={colors.background}
    >
      <SheetTitle text="Share with" />
      <View style={[styles.content, { height: height * 0.7 }]}>
        <View style={styles.search}>
          <SearchBar
            searchQuery={assigneeSearchVal}
            setSearchQuery={setAssigneeSearchVal}
            placeholder="Search"
          />
        </View>
        <PickerList
          items={findTeamMates(assignees, assigneeSearchVal)}
          keyOf={({ id }) => id}
          query={assigneeSearchVal}
          load={load}
          renderRow={({ id, name, email = "" }) => (
            <View style={styles.row}>
              <TickBox
                checked={shareViewWith.includes(id)}
                onChange={(checked) => toggle(id, checked)}
                label={name || email}
              />
            </View>
          )}
        />
        <View style={styles.done}>
          <GenericButton buttonText="Done" onPress={onPressDoneAssigneesList} />
        </View>
      </View>
    </BottomSheet>
  );
}

/** By name or address. */
function findTeamMates(assignees: AssigneeEntry[], text: string): AssigneeEntry[] {
  // An empty text is part of every string, so without a search all agents pass this test.
  const wanted = text.toLowerCase();
  // Entries with the image name "teams" are left out whatever is typed. A missing address counts
  // as empty text, so such an agent is still found by name.
  return assignees.filter(
    ({ imageName, name, email = "" }) =>
      imageName !== "teams" && [name, email].some((one) => one.toLowerCase().includes(wanted)),
  );
}

const styles = StyleSheet.create({
  content: { flexShrink: 1 },
  search: { paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
  row: { paddingHorizontal: spacing.lg },
  done: { padding: spacing.lg },
});
