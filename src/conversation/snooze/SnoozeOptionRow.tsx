/*
 * Draws one choice of the snooze list and reports a press. It keeps no state: the parent says
 * which row is chosen and which is busy. In the tray form it adds an icon and the time at which
 * the option would end; otherwise it shows the label alone.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";
import { endOfOption, type SnoozeOption, snoozeOptions } from "./snoozeTimes";

interface SnoozeOptionRowProps {
  name: SnoozeOption;
  isInTray: boolean;
  isChosen: boolean;
  /**
   * Puts a spinner in place of the icon at the end. It does not block presses; the parent has to
   * ignore those.
   */
  isBusy: boolean;
  onPress: () => void;
}

/**
 * Being a full record, this fails to compile when an option is added without its glyph.
 */
const icons: Record<SnoozeOption, GlyphName> = {
  till_customer_replies: "people-outline",
  tomorrow: "alarm-outline",
  one: "timer-outline",
  two: "calendar-outline",
  custom: "today-outline",
};

export function SnoozeOptionRow({
  name,
  isInTray,
  isChosen,
  isBusy,
  onPress,
}: SnoozeOptionRowProps) {
  // Only these two stay chosen; the others mean another time tomorrow.
  const isMarked = isChosen && (name === "till_customer_replies" || name === "custom");
  // Counts only for a marked row; the others show chevron-forward. Outside the tray a chosen
  // custom row points down to the picker under the list.
  const mark = name === "custom" && !isInTray ? "chevron-down" : "check";
  const color = isMarked ? colors.accent : colors.text;
  // False outside the tray and undefined for options without a fixed end; neither draws a second
  // line.
  const end = isInTray && endOfOption(name, new Date());
  return (
    <Tappable aria-selected={isChosen} onPress={onPress} style={styles.option}>
      {isInTray && (
        <AppIcon name={icons[name]} size={22} color={isMarked ? colors.accent : colors.icon} />
      )}
      <View style={styles.texts}>
        <Text size="md" color={color}>
          {snoozeOptions[name].label}
        </Text>
        {end && (
          <Text size={13} color={colors.textMuted}>
            {end}
          </Text>
        )}
      </View>
      {isBusy ? (
        <Spinner size="small" />
      ) : (
        <AppIcon name={isMarked ? mark : "chevron-forward"} size={20} color={color} />
      )}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  option: {
    minHeight: touchTarget + spacing.xs,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  texts: { flex: 1 },
});
