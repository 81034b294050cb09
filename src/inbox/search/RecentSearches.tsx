/*
 * Lists the earlier searches from the store and hands the one that is tapped to the caller. It
 * starts no search itself, so the screen decides what repeating means. Clearing the history
 * empties the store, and the list then falls back to its hint.
 */
import { FlashList } from "@shopify/flash-list";
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { ListNotice } from "@/foundation/ui/lists/ListNotice";
import { Span, Text } from "@/foundation/ui/Text";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { type PreviousSearch, resetPreviousSearch } from "@/store/screens/searchSlice";

/** What the agent has searched for, the oldest first. */
export function RecentSearches({ onPress }: { onPress: (search: PreviousSearch) => void }) {
  const dispatch = useAppDispatch();
  // Read straight from the store and shown in its order, so a search that is remembered elsewhere
  // appears without being passed in.
  const searches = useAppSelector(({ search }) => search.previousSearches);
  // The header and the hint exclude each other: with no searches there is nothing to clear, so
  // only the hint is drawn. A row gives its whole entry to `onPress`, as the caller needs the type
  // as well as the query; a type of "CONVERSATIONS" reads "in conversations". Taps count while the
  // keyboard is up, which would otherwise take the first one to close itself.
  return (
    <FlashList
      data={searches}
      keyExtractor={(_, index) => String(index)}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      ItemSeparatorComponent={Divider}
      ListEmptyComponent={
        <ListNotice icon="search" text="Search by customer, subject or message" />
      }
      ListHeaderComponent={
        searches.length === 0 ? null : (
          <View style={styles.header}>
            <Text weight={600} accessibilityRole="header">
              Recent Searches
            </Text>
            <Tappable onPress={() => dispatch(resetPreviousSearch())} style={styles.clear}>
              <Text size="xs" color={colors.textMuted}>
                Clear history
              </Text>
              <AppIcon name="close-circle-outline" size={16} color={colors.textMuted} />
            </Tappable>
          </View>
        )
      }
      renderItem={({ item }) => (
        <Tappable onPress={() => onPress(item)} style={styles.row}>
          <Text numberOfLines={1} style={styles.query}>
            {item.query} <Span color={colors.textMuted}>in {item.type.toLowerCase()}</Span>
          </Text>
          <View style={styles.arrow}>
            <AppIcon name="arrow-up" size={18} color={colors.textMuted} />
          </View>
        </Tappable>
      )}
    />
  );
}

/**
 * Defined outside the component so that it stays the same component type. Written inline, it would
 * be a new one at each drawing, and the lines would be mounted anew.
 */
const Divider = () => <View style={styles.divider} />;

/**
 * The header and the rows share their horizontal padding, so the title lines up with the queries
 * below it.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    paddingHorizontal: spacing.lg,
  },
  clear: { flexDirection: "row", alignItems: "center", gap: spacing.xs, minHeight: touchTarget },
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    minHeight: touchTarget,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
  },
  query: { flex: 1 },
  /** Points into the search box. */
  arrow: { transform: [{ rotate: "-45deg" }] },
  divider: { height: 1, backgroundColor: colors.divider },
});
