/*
 * Shows a heading, a search bar and the matching rows in a bottom sheet, and hands a picked item
 * to the caller. Typing sets `query`, and the render that follows fills the list with what
 * `findItems` returns for it. The caller owns `isOpen`: the close button and a pick only call
 * `onClose`, and the sheet stays open until the caller changes the flag.
 */
import { useState } from "react";
import { FlatList, Platform, StyleSheet, useWindowDimensions, View } from "react-native";
import { colors, spacing, touchTarget } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { CloseButton } from "../buttons/CloseButton";
import { Tappable } from "../buttons/Tappable";
import { SearchBar } from "../inputs/SearchBar";
import { BottomSheet } from "../overlays/BottomSheet";
import { Text } from "../Text";
import { NothingFound } from "./NothingFound";
import { findItems, type PickListItem } from "./pickList";

interface ModalListProps<Item extends PickListItem> {
  /**
   * Besides showing the sheet, this decides whether a press on a row still counts.
   */
  isOpen: boolean;
  /** Also called after a pick. */
  onClose: () => void;
  heading: string;
  /**
   * Without `onPressItem` a pick just calls `onClose`; without a list, `findItems` is handed
   * undefined.
   */
  listData?: { list?: readonly Item[]; onPressItem?: (item: Item) => void };
}

/** A searchable pick list in a sheet. It keeps its query while it is closed. */
export function ModalList<Item extends PickListItem>({
  isOpen,
  onClose,
  heading,
  listData,
}: ModalListProps<Item>) {
  const [query, setQuery] = useState("");
  // The hook renders the sheet again when the window is turned or resized, so its height keeps up.
  // In a window 900 high the content gets 450 on Android and 600 elsewhere.
  const { height } = useWindowDimensions();
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={onClose}
      label={heading}
      backgroundColor={colors.background}
    >
      <View style={[styles.content, { height: height / (Platform.OS === "android" ? 2 : 1.5) }]}>
        <View style={styles.top}>
          <Text size="xl" weight={600} accessibilityRole="header" style={styles.heading}>
            {heading}
          </Text>
          <CloseButton onPress={onClose} />
        </View>
        <View style={styles.search}>
          <SearchBar searchQuery={query} setSearchQuery={setQuery} placeholder="Search" />
        </View>
        <FlatList
          data={findItems(listData?.list, query)}
          keyExtractor={({ id }) => String(id)}
          keyboardShouldPersistTaps="handled"
          ListEmptyComponent={<NothingFound />}
          renderItem={({ item }) => (
            <Row
              item={item}
              onPress={() => {
                // The second half of a double tap finds the sheet on its way out.
                if (!isOpen) return;
                // The item goes out before the sheet is closed, so a caller that resets its state
                // in `onClose` has had the pick by then.
                listData?.onPressItem?.(item);
                onClose();
              }}
            />
          )}
        />
      </View>
    </BottomSheet>
  );
}

/**
 * Marks a selected item in three ways: `aria-selected`, a background colour and a check mark. It
 * needs no type parameter, because `onPress` takes no item: the closure in `renderItem` holds on
 * to the full one for the caller.
 */
function Row({ item, onPress }: { item: PickListItem; onPress: () => void }) {
  return (
    <Tappable
      aria-selected={item.isSelected}
      onPress={onPress}
      style={[styles.row, item.isSelected && styles.selected]}
    >
      <View style={styles.texts}>
        <Text size="xs">{item.heading}</Text>
        {item.subHeading ? (
          <Text size="xs" color={colors.placeholder}>
            {item.subHeading}
          </Text>
        ) : null}
      </View>
      {item.isSelected && <AppIcon name="check" size={18} color={colors.brand} />}
    </Tappable>
  );
}

/**
 * `content` may shrink below the height that `ModalList` sets, where the sheet has less room to
 * give.
 */
const styles = StyleSheet.create({
  content: { flexShrink: 1 },
  top: { flexDirection: "row", alignItems: "center", paddingHorizontal: spacing.lg },
  heading: { flex: 1 },
  search: { paddingHorizontal: spacing.lg, paddingVertical: spacing.sm },
  row: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  selected: { backgroundColor: colors.selected },
  texts: { flex: 1 },
});
