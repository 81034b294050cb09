/*
 * Draws one `Choice` for each option and marks the one whose value equals `value`. The caller
 * keeps the choice: a press calls `onChange` with the option's value, and the mark moves only once
 * a new `value` comes in.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { Choice, markFrame } from "./Choice";

interface RadioGroupProps<Value extends string> {
  /** What is chosen here, for screen readers. */
  label: string;
  /**
   * The values must differ, since they are the React keys and decide which ring is filled: two
   * equal ones would both be marked.
   */
  options: readonly { value: Value; label: string }[];
  /**
   * While this is undefined, or is not among the options, no ring is filled.
   */
  value: Value | undefined;
  onChange: (value: Value) => void;
  /** Side by side, for a few short labels. */
  isRow?: boolean;
}

export function RadioGroup<Value extends string>({
  label,
  options,
  value,
  onChange,
  isRow = false,
}: RadioGroupProps<Value>) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={isRow && styles.row}>
      {options.map((option) => {
        const checked = option.value === value;
        return (
          <Choice
            key={option.value}
            kind="radio"
            checked={checked}
            label={option.label}
            onPress={() => onChange(option.value)}
          >
            <View style={[styles.ring, checked && styles.chosen]}>
              {checked && <View style={styles.dot} />}
            </View>
          </Choice>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", flexWrap: "wrap", columnGap: spacing.xl },
  ring: { ...markFrame, borderRadius: 10 },
  chosen: { borderColor: colors.brand },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: colors.brand },
});
