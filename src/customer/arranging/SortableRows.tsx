/*
 * Renders rows that can be dragged into another order and, unless the check boxes are hidden,
 * marked as visible or not. The items belong to the caller. A toggle or a drop passes setItems a
 * function that works on the newest list, so two changes between renders do not undo each other.
 */
import type { Dispatch, SetStateAction } from "react";
import { StyleSheet, View } from "react-native";
import { useAnimatedRef } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { Checkbox } from "@/foundation/ui/inputs/Checkbox";
import { DragHandle, SortableList } from "@/foundation/ui/lists/SortableList";
import { Text } from "@/foundation/ui/Text";
import { type ArrangedItem, dropInOrder, type Keyed, toggleVisible } from "./arrangement";

interface SortableRowsProps<Item extends ArrangedItem> {
  items: Keyed<Item>[];
  setItems: Dispatch<SetStateAction<Keyed<Item>[]>>;
  /**
   * Leaves rows that can be put in order but not marked.
   */
  hideCheckBox: boolean;
}

/**
 * Outside the component, so it stays the same function from render to render.
 */
const keyOf = ({ key }: { key: string }) => key;

/** The rows of the dialog, dragged by their handles. */
export function SortableRows<Item extends ArrangedItem>({
  items,
  setItems,
  hideCheckBox,
}: SortableRowsProps<Item>) {
  // The lower inset is added to the content, so the last row can be scrolled clear of the screen's
  // edge.
  const insets = useSafeAreaInsets();
  // Shared with SortableList, which needs the scroll view that it lies in.
  const scroller = useAnimatedRef<Animated.ScrollView>();
  return (
    <Animated.ScrollView
      ref={scroller}
      contentContainerStyle={{ paddingBottom: insets.bottom + spacing.lg }}
    >
      <SortableList
        items={items}
        keyOf={keyOf}
        renderRow={(item) => (
          <Row
            item={item}
            hideCheckBox={hideCheckBox}
            onToggle={() => setItems((before) => toggleVisible(before, item.key))}
          />
        )}
        onDrop={(keys) => setItems((before) => dropInOrder(before, keys))}
        scroller={scroller}
      />
    </Animated.ScrollView>
  );
}

interface RowProps {
  item: ArrangedItem;
  hideCheckBox: boolean;
  onToggle: () => void;
}

/**
 * Gets the toggle ready bound to its key, so it knows nothing of the list.
 */
function Row({ item: { label, visible }, hideCheckBox, onToggle }: RowProps) {
  return (
    <View style={[styles.row, hideCheckBox && styles.unmarked]}>
      {!hideCheckBox && <Checkbox isChecked={visible} toggleCheckbox={onToggle} label={label} />}
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <DragHandle of={label} width={touchTarget + spacing.lg} />
    </View>
  );
}

/**
 * In a style array the later entry wins, so unmarked replaces the narrow left padding where no
 * check box stands. A minimum height instead of a fixed one lets a row grow with larger text.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: "row",
    alignItems: "center",
    // The mark stands in the middle of its touch target.
    paddingLeft: spacing.xs,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
    backgroundColor: colors.sheet,
  },
  unmarked: { paddingLeft: spacing.lg },
  label: { flex: 1 },
});
