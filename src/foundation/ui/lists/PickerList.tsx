import { type ReactElement, useEffect, useRef } from "react";
import { FlatList, StyleSheet, View } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { type LoadProgress, NothingFound } from "./NothingFound";

interface PickerListProps<Item> {
  items: Item[];
  keyOf: (item: Item) => string;
  renderRow: (item: Item) => ReactElement;
  /** What the items were found with: a new search starts at the top. */
  query?: string;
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
      ListEmptyComponent={<NothingFound load={load} />}
      keyboardShouldPersistTaps="handled"
      initialNumToRender={16}
      windowSize={7}
    />
  );
}

const Separator = () => <View style={styles.separator} />;

const styles = StyleSheet.create({
  separator: {
    height: StyleSheet.hairlineWidth,
    marginLeft: spacing.lg,
    backgroundColor: colors.divider,
  },
});
