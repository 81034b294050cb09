/*
 * Draws one row of the topics list and hands its record back when pressed. What a press does is
 * decided by the caller; the row only shows whether it is a folder, with a chevron, or a topic,
 * with a tick. A record without a name draws nothing.
 */
import { StyleSheet } from "react-native";
import type { ScenarioRecord } from "@/foundation/records/topic";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { runQuietly } from "@/foundation/ui/buttons/runQuietly";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

interface TopicItemProps {
  item?: ScenarioRecord;
  alreadySelected: boolean;
  onPress: (item: ScenarioRecord) => void;
}

/** A topic that can be ticked, or a folder of topics that opens. */
export function TopicItem({ item, alreadySelected, onPress }: TopicItemProps) {
  if (!item?.scenarioName) return null;
  // An empty `children` counts as none, so such a record is drawn as a topic. `press` in
  // TopicsFilter makes the same distinction and has to agree with this one.
  const isFolder = !!item.children?.length;
  // Everything but "HELPANDSUPPORT" is labelled Order, also a record without a `blockType`.
  const kind = item.blockType === "HELPANDSUPPORT" ? "General" : "Order";
  return (
    <Tappable
      accessibilityRole={isFolder ? "button" : "checkbox"}
      aria-checked={isFolder ? undefined : alreadySelected}
      onPress={() => runQuietly(() => onPress(item))}
      style={styles.row}
    >
      {!isFolder && (
        <AppIcon
          name={alreadySelected ? "checkmark-circle" : "ellipse-outline"}
          size={20}
          color={alreadySelected ? colors.accent : colors.placeholder}
        />
      )}
      <Text size="xs" style={styles.label}>
        {item.scenarioName} ({kind} Topic)
      </Text>
      {isFolder && <AppIcon name="chevron-forward" size={16} color={colors.icon} />}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xs,
    borderWidth: 1,
    borderColor: colors.divider,
    borderRadius: radii.md,
  },
  label: { flex: 1 },
});
