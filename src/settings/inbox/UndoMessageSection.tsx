/*
 * Draws the row that turns undo on or off for email. The whole row is the switch, for touch as
 * well as for screen readers, and the pill at its end merely shows the state. Nothing is
 * remembered here: a tap reports the opposite of the current value, and the row changes when the
 * parent passes the new one.
 */
import { StyleSheet } from "react-native";
import { CHANNEL_TYPE_EMAIL } from "@/foundation/constants";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { GetConversationIcon } from "@/foundation/ui/marks/GetConversationIcon";
import { Text } from "@/foundation/ui/Text";
import { SwitchPill } from "../kit/Switch";

interface UndoMessageSectionProps {
  /**
   * Missing counts as off, so the first tap then reports true.
   */
  undoMessage?: boolean;
  onToggle: (undoMessage: boolean) => void;
}

/** The channels on which a sent message can be taken back. */
export const UndoMessageSection = ({ undoMessage = false, onToggle }: UndoMessageSectionProps) => (
  <Tappable
    accessibilityRole="switch"
    accessibilityLabel="Email"
    aria-checked={undoMessage}
    onPress={() => onToggle(!undoMessage)}
    style={styles.card}
  >
    <GetConversationIcon conversationType={CHANNEL_TYPE_EMAIL} size={24} color={colors.icon} />
    <Text size={16} weight={600} style={styles.label}>
      Email
    </Text>
    <SwitchPill isOn={undoMessage} color={colors.success} />
  </Tappable>
);

/**
 * The label takes the free width, which pushes the pill to the far end of the row.
 */
const styles = StyleSheet.create({
  card: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    marginBottom: spacing.lg,
    padding: spacing.lg,
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
  label: { flex: 1 },
});
