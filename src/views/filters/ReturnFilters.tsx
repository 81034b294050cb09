/*
 * Shows the pane that belongs to the open tab: a radio group, a date pane, the topics, or a list
 * of tick boxes. The choices themselves belong to the caller. Every pane reports a change as a
 * function that returns just the selections it replaces. Typed searches and last seen instants are
 * kept here, above the panes, because a pane is unmounted when another tab opens.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import type { ConversationStatus } from "@/foundation/constants";
import { spacing } from "@/foundation/theme/tokens";
import { RadioGroup } from "@/foundation/ui/inputs/RadioGroup";
import { idle } from "@/store/asyncAction";
import { useAppSelector } from "@/store/hooks";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import { DatePane } from "./DatePane";
import type { Instants } from "./dateCondition";
import { type DateSelection, type FilterSelections, filterKinds, isDate } from "./filterKinds";
import { allChecked, type FilterOption, findOptions, STATUSES, tickLists } from "./filterOptions";
import { ListSearchAndSelect } from "./ListSearchAndSelect";
import { TopicsFilter } from "./TopicsFilter";

/** Is handed what is chosen at the time, and gives what is to be chosen instead. */
export type ChangeSelections = (
  change: (chosen: FilterSelections) => Partial<FilterSelections>,
) => void;

interface ReturnFiltersProps {
  /** The name of the tab that is open. */
  collectionIdx: string;
  selections: FilterSelections;
  changeSelections: ChangeSelections;
  statuses: readonly ConversationStatus[];
}

/** The choices of the open tab. What is typed in one tab is still there when the agent comes back. */
export function ReturnFilters({
  collectionIdx,
  selections,
  changeSelections,
  statuses,
}: ReturnFiltersProps) {
  // Keyed by the `search` of a tick list and not by the tab, so lists that name the same one share
  // their text.
  const [searches, setSearches] = useState<Record<string, string>>({});
  // Both dates start at the moment of the first render. The initializer is a function so that the
  // clock is read once and later renders don't move the instants.
  const [seenInstants, setSeenInstants] = useState<Record<DateSelection, Instants>>(() => {
    const now = Date.now();
    return { createdDateFilters: [now, now], closedDateFilters: [now, now] };
  });
  // The name has to match exactly; an unknown one draws nothing. The hooks stand above this return
  // because React needs them in every render.
  const kind = filterKinds.find(({ name }) => name === collectionIdx);
  if (!kind) return null;

  const { selection } = kind;
  if (selection === "statusFilters") {
    return (
      <View style={styles.statuses}>
        <RadioGroup
          label="Status"
          options={STATUSES.filter(({ value }) => statuses.includes(value))}
          value={selections.statusFilters}
          onChange={(statusFilters) => changeSelections(() => ({ statusFilters }))}
        />
      </View>
    );
  }
  // Both date tabs use the same component, so the key makes React mount a new pane when the agent
  // goes from one to the other.
  if (isDate(selection)) {
    return (
      <DatePane
        key={selection}
        condition={selections[selection]}
        onChange={(condition) => changeSelections(() => ({ [selection]: condition }))}
        seen={seenInstants[selection]}
        onSee={(instants) => setSeenInstants({ ...seenInstants, [selection]: instants })}
      />
    );
  }
  if (selection === "topicsFilters") {
    return (
      <TopicsFilter
        topicsFilters={selections.topicsFilters}
        setTopicsFilters={(topicsFilters) => changeSelections(() => ({ topicsFilters }))}
      />
    );
  }
  // Status, dates and topics have returned by now, which leaves only selections that are keys of
  // `tickLists`.
  const { search = "" } = tickLists[selection];
  return (
    <TickListPane
      key={selection}
      selection={selection}
      chosen={selections[selection]}
      changeSelections={changeSelections}
      searchText={searches[search]}
      setSearchText={(text) => setSearches({ ...searches, [search]: text })}
    />
  );
}

interface TickListPaneProps {
  selection: keyof typeof tickLists;
  /** In the order in which they were ticked. */
  chosen: string[];
  changeSelections: ChangeSelections;
  searchText?: string;
  setSearchText: (text: string) => void;
}

function TickListPane({
  selection,
  chosen,
  changeSelections,
  searchText = "",
  setSearchText,
}: TickListPaneProps) {
  const { options, search, load: loadOf = () => idle } = tickLists[selection];
  const all = useAppSelector(options);
  // A hook can't be called conditionally, so a list that loads nothing passes a function that
  // gives `idle`.
  const load = useStartupLoad(loadOf);
  const toggle = (checked: boolean, { value }: FilterOption) =>
    changeSelections((before) => {
      // Taking the value out first rules out duplicates and puts a new tick last: from ["a", "b"],
      // ticking "a" gives ["b", "a"] and unticking it gives ["b"]. It starts from `before` and not
      // from `chosen`, which may be older by the time this runs.
      const others = before[selection].filter((one) => one !== value);
      return { [selection]: checked ? [...others, value] : others };
    });
  // A list without `search` passes that undefined on, which hides the search field. Unticking
  // Select All empties the whole selection, including chosen values that have no option in `all`.
  return (
    <ListSearchAndSelect
      searchText={search && searchText}
      setSearchText={setSearchText}
      isAllChecked={allChecked(chosen, all)}
      // Also those that a search hides.
      onPressSelectAll={(checked) =>
        changeSelections(() => ({ [selection]: checked ? all.map(({ value }) => value) : [] }))
      }
      listData={search ? findOptions(all, searchText) : all}
      listExtraData={chosen}
      load={load}
      toggleCheckbox={toggle}
    />
  );
}

const styles = StyleSheet.create({ statuses: { padding: spacing.md } });
