/*
 * Draws a view's row for arranging: its icon and name, then the buttons to delete, edit and pin
 * it, with a drag handle in between where reordering is allowed. The row keeps no state of its
 * own. A press hands the whole view to the matching callback from the props, and the pin shows a
 * change once a new `item` arrives.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import type { GlyphName } from "@/foundation/ui/AppIcon";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { DragHandle } from "@/foundation/ui/lists/SortableList";
import type { ListedView } from "../groups/viewGroups";
import { ROW_HEIGHT } from "./rowHeight";
import { ViewName } from "./ViewName";

export interface ViewActions {
  toggleFavourite: (view: ListedView) => void;
  editSingleView: (view: ListedView) => void;
  deleteView: (view: ListedView) => void;
}

interface DragListItemProps extends ViewActions {
  item: ListedView;
  /** Shows the handle. */
  allowReordering: boolean;
}

/** A view to arrange. */
export function DragListItem(props: DragListItemProps) {
  return (
    <View style={styles.row}>
      <ViewName item={props.item} />
      <DragActions {...props} />
    </View>
  );
}

/** A disabled button lets half of its ground through: this shows as "#E5E5E5". */
const INERT = "#CBCBCB";

function DragActions({
  item,
  toggleFavourite,
  editSingleView,
  deleteView,
  allowReordering,
}: DragListItemProps) {
  // The empty default keeps the word "undefined" out of the button labels, and a view without a
  // `system` mark counts as a custom one.
  const { name = "", system = false, isFavourite } = item;
  // Builds the Delete and Edit buttons, which a system view shows greyed and disabled. The pin is
  // built apart from them because it works for system views too.
  const change = (verb: string, icon: GlyphName, onPress: (view: ListedView) => void) => (
    <IconButton
      icon={icon}
      label={`${verb} ${name}`}
      size={18}
      color={system ? INERT : colors.text}
      disabled={system}
      onPress={() => onPress(item)}
    />
  );
  return (
    <View style={styles.actions}>
      {change("Delete", "trash-outline", deleteView)}
      {change("Edit", "pencil", editSingleView)}
      {allowReordering && <DragHandle of={name} />}
      <IconButton
        icon={isFavourite ? "pin" : "pin-outline"}
        label={`${isFavourite ? "Unpin" : "Pin"} ${name}`}
        size={20}
        color={colors.text}
        onPress={() => toggleFavourite(item)}
        style={styles.pin}
      />
    </View>
  );
}

/**
 * The pin is turned by 45 degrees in both of its states, so only the glyph tells them apart.
 */
const styles = StyleSheet.create({
  row: {
    height: ROW_HEIGHT,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingLeft: spacing.lg,
    paddingRight: spacing.xs,
    backgroundColor: colors.background,
  },
  actions: { flexDirection: "row" },
  pin: { transform: [{ rotate: "45deg" }] },
});
