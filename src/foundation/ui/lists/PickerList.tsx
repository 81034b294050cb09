import { type ReactElement, useEffect, useRef } from "react";
import { FlatList, StyleSheet, View } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { Spinner } from "../loaders/Spinner";
import { LoadFailure } from "../widgets/parts";
import { type LoadProgress, NothingFound } from "./NothingFound";

interface PickerListProps<Item> {
  items: Item[];
  keyOf: (item: Item) => string;
  renderRow: (item: Item) => ReactElement;
  /** What the items were found with: a new search starts at the top. */
  query?: string;
  /** How those are coming that are not among the items yet. */
  load?: LoadProgress;
}

/** No `FlashList`: that throws when a row reports its size after a search has taken it away. */
export function PickerList<Item>({ items, keyOf, renderRow, query, load }: PickerListProps<Item>) {
  const list = useRef<FlatList<Item>>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the query is the reason to scroll
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [query]);
  return (
    <FlatList
      ref={list}
      data={items}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderRow(item)}
      ItemSeparatorComponent={Separator}
      ListHeaderComponent={items.length && load ? <Missing {...load} /> : undefined}
      ListEmptyComponent={<NothingFound load={load} />}
      keyboardShouldPersistTaps="handled"
      initialNumToRender={16}
      windowSize={7}
    />
  );
}

/** Stands above the first rows, which would pass for all of them. */
function Missing({ isLoading, hasFailed }: LoadProgress) {
  if (isLoading) return <Spinner style={styles.missing} />;
  return hasFailed ? (
    <View style={styles.missing}>
      <LoadFailure />
    </View>
  ) : null;
}

const Separator = () => <View style={styles.separator} />;

const styles = StyleSheet.create({
  missing: { paddingHorizontal: spacing.lg, paddingVertical: spacing.sm },
  separator: {
    height: StyleSheet.hairlineWidth,
    marginLeft: spacing.lg,
    backgroundColor: colors.divider,
  },
});
