/*
 * Draws a view's icon and its name on one line, in a heavier weight when the view is selected.
 */
import { StyleSheet, View } from "react-native";
import type { ViewRecord } from "@/foundation/records/view";
import { spacing } from "@/foundation/theme/tokens";
import { ViewIcon } from "@/foundation/ui/marks/ViewIcon";
import { Text } from "@/foundation/ui/Text";
import { viewImage } from "../icons/viewEmoji";

interface ViewNameProps {
  item: ViewRecord;
  isThisViewSelected?: boolean;
}

export function ViewName({ item, isThisViewSelected = false }: ViewNameProps) {
  // A system view brings its own icon and shows none if it lacks one. A custom view's emoji goes
  // through `viewImage`, which falls back to the default drawing.
  const icon = item.system ? item.icon : { xml: viewImage(item) };
  return (
    <View style={styles.view}>
      {icon && <ViewIcon icon={icon} />}
      <Text size="xs" weight={isThisViewSelected ? 600 : 400} numberOfLines={1} style={styles.name}>
        {item.name ?? ""}
      </Text>
    </View>
  );
}

/**
 * The block takes the free width of the row, and a long name shrinks and is cut off instead of
 * pushing its neighbours out.
 */
const styles = StyleSheet.create({
  view: { flex: 1, flexDirection: "row", alignItems: "center", gap: spacing.md },
  name: { flexShrink: 1 },
});
