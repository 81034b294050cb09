/*
 * Draws an optional search field, a Select All box and a list of tick boxes, and keeps no state of
 * its own. Text, options and chosen values come in as props, and a tap or a typed letter goes out
 * through a callback. A tick therefore shows only once the caller has passed a new `listExtraData`
 * back. The options are drawn from `listData` as it is given, so a caller that searches narrows it
 * beforehand.
 */
import { memo } from "react";
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { SearchBar } from "@/foundation/ui/inputs/SearchBar";
import { TickBox } from "@/foundation/ui/inputs/TickBox";
import type { LoadProgress } from "@/foundation/ui/lists/NothingFound";
import { PickerList } from "@/foundation/ui/lists/PickerList";
import type { FilterOption } from "./filterOptions";

interface ListSearchAndSelectProps {
  /** Without a text there is no search. */
  searchText?: string;
  setSearchText: (text: string) => void;
  /** "mixed" where only some are. */
  isAllChecked: boolean | "mixed";
  onPressSelectAll: (checked: boolean) => void;
  /**
   * Each value is both the key of a row and what is looked up among the chosen, so two options
   * with one value would be ticked together.
   */
  listData: FilterOption[];
  /** The chosen values. */
  listExtraData: readonly string[];
  toggleCheckbox: (checked: boolean, option: FilterOption) => void;
  load?: LoadProgress;
}

/** The list of tick boxes of every tab that has one. */
export function ListSearchAndSelect({
  searchText,
  setSearchText,
  isAllChecked,
  onPressSelectAll,
  listData,
  listExtraData,
  toggleCheckbox,
  load,
}: ListSearchAndSelectProps) {
  // A set spares every row a walk through the chosen values. With ["b"] chosen, the row of "b" is
  // ticked and that of "a" is not.
  const chosen = new Set(listExtraData);
  return (
    <View style={styles.pane}>
      {searchText !== undefined && (
        <View style={styles.search}>
          <SearchBar searchQuery={searchText} setSearchQuery={setSearchText} placeholder="Search" />
        </View>
      )}
      <View style={styles.all}>
        <TickBox checked={isAllChecked} onChange={onPressSelectAll} label="Select All" />
      </View>
      <PickerList
        items={listData}
        keyOf={({ value }) => value}
        query={searchText}
        load={load}
        renderRow={(option) => (
          <Option option={option} isChecked={chosen.has(option.value)} onToggle={toggleCheckbox} />
        )}
      />
    </View>
  );
}

interface OptionProps {
  option: FilterOption;
  isChecked: boolean;
  onToggle: ListSearchAndSelectProps["toggleCheckbox"];
}

/** A tick draws one row again and not the hundred around it, which a thumb would feel. */
const Option = memo(({ option, isChecked, onToggle }: OptionProps) => (
  <View style={styles.option}>
    <TickBox
      checked={isChecked}
      onChange={(checked) => onToggle(checked, option)}
      label={option.label}
    />
  </View>
));

const styles = StyleSheet.create({
  pane: { flex: 1 },
  search: { paddingHorizontal: spacing.md, paddingTop: spacing.md },
  all: {
    paddingHorizontal: spacing.md,
    borderBottomWidth: 1,
    borderColor: colors.divider,
  },
  option: { paddingHorizontal: spacing.md },
});
