/*
 * Draws one group of mutually exclusive settings as a card of radio rows. The parent owns the
 * choice: each row gets its selected flag and press handler through `optionsList`, and a tap only
 * calls that handler, so the check mark moves once the parent renders again with new flags. While
 * `disableSection` is set the rows stay visible and are announced as disabled, but a tap ends
 * before the handler.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { runQuietly } from "@/foundation/ui/buttons/runQuietly";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { SectionCard, type SettingsOption } from "../kit";

interface NotificationOptionListProps {
  /** What is chosen here, for screen readers. */
  label: string;
  /**
   * `buttonText` is also the React key, so it must be unique within one list.
   */
  optionsList?: SettingsOption[];
  /** The rows take no taps. */
  disableSection?: boolean;
}

export function NotificationOptionList({
  label,
  optionsList,
  disableSection = false,
}: NotificationOptionListProps) {
  // Only a missing list draws nothing: an empty array is truthy and still gives the card, without
  // rows.
  if (!optionsList) return null;
  return (
    <SectionCard accessibilityRole="radiogroup" accessibilityLabel={label}>
      {optionsList.map(({ buttonText = "", isSelected = false, onPress }) => (
        <View key={buttonText} style={styles.line}>
          <Tappable
            accessibilityRole="radio"
            accessibilityLabel={buttonText}
            aria-checked={isSelected}
            aria-disabled={disableSection}
            onPress={() => !disableSection && runQuietly(onPress)}
            style={styles.row}
          >
            <Text
              size={16}
              weight={isSelected ? 500 : 400}
              color={isSelected ? colors.brand : colors.text}
              style={styles.label}
            >
              {buttonText}
            </Text>
            {/* Keeps its place, so that a choice moves no words. */}
            <View style={styles.mark}>
              {isSelected && <AppIcon name="checkmark" size={22} color={colors.brand} />}
            </View>
          </Tappable>
        </View>
      ))}
    </SectionCard>
  );
}

const styles = StyleSheet.create({
  line: { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: colors.divider },
  row: {
    minHeight: touchTarget + spacing.xs,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
  },
  label: { flex: 1 },
  mark: { width: 22 },
});
