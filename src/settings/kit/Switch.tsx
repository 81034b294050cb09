/*
 * Draws a labelled on/off row and, separately, the pill that marks its state. Neither part holds
 * state: the pill's colour and the knob's place follow from the props, and a tap only reports the
 * wanted value. The knob therefore moves once the owner passes a new isChecked, and stays put if
 * the owner declines.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

interface SwitchProps {
  heading: string;
  isChecked: boolean;
  /**
   * Gets the state asked for, not the present one: a tap on a row that is on passes false.
   */
  onToggle: (isChecked: boolean) => void;
}

/** A row that is on or off. Its owner decides whether a tap changes it. */
export function Switch({ heading, isChecked, onToggle }: SwitchProps) {
  return (
    <Tappable
      accessibilityRole="switch"
      accessibilityLabel={heading}
      aria-checked={isChecked}
      onPress={() => onToggle(!isChecked)}
      style={styles.row}
    >
      <Text size={16} style={styles.heading}>
        {heading}
      </Text>
      <SwitchPill isOn={isChecked} color="#4cd964" />
    </Tappable>
  );
}

/** The mark of a switch, without its words. */
export function SwitchPill({ isOn, color }: { isOn: boolean; color: string }) {
  // The knob travels 20 because the pill is 51 wide, less 2 of padding on either side and the
  // knob's own 27. Change one of these sizes and the distance must follow.
  return (
    <View style={[styles.pill, isOn && { backgroundColor: color }]}>
      <Animated.View
        style={[
          styles.knob,
          {
            transform: [{ translateX: isOn ? 20 : 0 }],
            transitionProperty: "transform",
            transitionDuration: 150,
          },
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingVertical: spacing.sm,
  },
  heading: { flex: 1 },
  pill: { width: 51, height: 31, padding: 2, borderRadius: 16, backgroundColor: "#C6CACF" },
  knob: {
    width: 27,
    height: 27,
    borderRadius: 14,
    backgroundColor: colors.background,
    boxShadow: "0 1px 3px rgba(16, 24, 40, 0.3)",
  },
});
