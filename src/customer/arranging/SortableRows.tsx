import type { Dispatch, SetStateAction } from "react";
import { StyleSheet, View } from "react-native";
import { useAnimatedRef } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import Sortable from "react-native-sortables";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Animated } from "@/foundation/ui/animated";
import { Checkbox } from "@/foundation/ui/inputs/Checkbox";
import { Text } from "@/foundation/ui/Text";
import { type ArrangedItem, dropInOrder, type Keyed, toggleVisible } from "./arrangement";

interface SortableRowsProps<Item extends ArrangedItem> {
  items: Keyed<Item>[];
  setItems: Dispatch<SetStateAction<Keyed<Item>[]>>;
  hideCheckBox: boolean;
}

/** Rows that are dragged by their handles. The library is large: only an open dialog draws this. */
export function SortableRows<Item extends ArrangedItem>({
  items,
  setItems,
  hideCheckBox,
}: SortableRowsProps<Item>) {
  const insets = useSafeAreaInsets();
  const scroller = useAnimatedRef<Animated.ScrollView>();
  return (
    <Animated.ScrollView
      ref={scroller}
      contentContainerStyle={{ paddingBottom: insets.bottom + spacing.lg }}
    >
      <Sortable.Grid
        data={items}
        keyExtractor={({ key }) => key}
        renderItem={({ item }) => (
          <Row
            item={item}
            hideCheckBox={hideCheckBox}
            onToggle={() => setItems((before) => toggleVisible(before, item.key))}
          />
        )}
        // A mere tap on a handle comes here too, with the order as it was.
        onDragEnd={({ indexToKey }) => setItems((before) => dropInOrder(before, indexToKey))}
        scrollableRef={scroller}
        customHandle
        overDrag="vertical"
        // On its handle a row follows at once, also a thumb that is quicker than the first frame.
        dragActivationDelay={0}
        dragActivationFailOffset={100}
        activeItemScale={1.03}
        inactiveItemOpacity={1}
      />
    </Animated.ScrollView>
  );
}

interface RowProps {
  item: ArrangedItem;
  hideCheckBox: boolean;
  onToggle: () => void;
}

function Row({ item: { label, visible }, hideCheckBox, onToggle }: RowProps) {
  return (
    <View style={[styles.row, hideCheckBox && styles.unmarked]}>
      {!hideCheckBox && <Checkbox isChecked={visible} toggleCheckbox={onToggle} label={label} />}
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <Sortable.Handle>
        <View accessible accessibilityLabel={`Move ${label}`} style={styles.handle}>
          <AppIcon name="reorder-three-outline" color={colors.placeholder} />
        </View>
      </Sortable.Handle>
    </View>
  );
}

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
  handle: {
    width: touchTarget + spacing.lg,
    height: touchTarget,
    alignItems: "center",
    justifyContent: "center",
  },
});
