/*
 * Draws a settings choice as a column of cards, each with a label and a picture, which act
 * together as one radio group. The component only shows the isSelected that it is given; a tap
 * runs the option's own onPress, and the parent has to pass new options for the mark to move.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { runQuietly } from "@/foundation/ui/buttons/runQuietly";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import type { SettingsOption } from "../kit";

interface InboxOptionCardsProps {
  /** What is chosen here, for screen readers. */
  label: string;
  /**
   * The buttonText of an option is also its React key, so it must be present and unique within the
   * list.
   */
  optionsList?: SettingsOption[];
}

/** Choices that are shown rather than told. */
export function InboxOptionCards({ label, optionsList }: InboxOptionCardsProps) {
  // Without a list nothing is drawn, while an empty list still gives an empty radio group.
  if (!optionsList) return null;
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.cards}>
      {optionsList.map(({ buttonText = "", isSelected = false, onPress, image }) => (
        <Tappable
          key={buttonText}
          accessibilityRole="radio"
          accessibilityLabel={buttonText}
          aria-checked={isSelected}
          onPress={() => runQuietly(onPress)}
          style={[styles.card, isSelected && styles.selected]}
        >
          <Text size={16} weight={600} color={isSelected ? colors.brand : colors.text}>
            {buttonText}
          </Text>
          {image}
        </Tappable>
      ))}
    </View>
  );
}

/**
 * An unselected card has a border in its own background colour, so it is there but can't be seen.
 * The selected style comes later in the style array and replaces just that colour.
 */
const styles = StyleSheet.create({
  cards: { gap: spacing.lg, paddingBottom: spacing.lg },
  card: {
    gap: spacing.sm,
    padding: spacing.md,
    // Always there, so that a choice moves nothing.
    borderWidth: 2,
    borderColor: colors.background,
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
  selected: { borderColor: colors.brand },
});
