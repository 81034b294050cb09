import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { Tappable } from "../buttons/Tappable";
import { Text } from "../Text";

interface TickBoxProps {
  /** "mixed" stands for a group of which only some are ticked. */
  checked: boolean | "mixed";
  onChange: (checked: boolean) => void;
  label: string;
  /** The label is only spoken; the row shows its own text. */
  hideLabel?: boolean;
  disabled?: boolean;
}

export function TickBox({ checked, onChange, label, hideLabel, disabled }: TickBoxProps) {
  return (
    <Tappable
      accessibilityRole="checkbox"
      accessibilityState={{ checked, disabled }}
      aria-checked={checked}
      accessibilityLabel={label}
      disabled={disabled}
      onPress={() => onChange(checked !== true)}
      style={styles.row}
    >
      <View style={[styles.box, checked !== false && styles.ticked]}>
        {checked !== false && (
          <AppIcon name={checked === "mixed" ? "remove" : "checkmark"} size={16} color="white" />
        )}
      </View>
      {!hideLabel && <Text style={styles.label}>{label}</Text>}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: touchTarget, flexDirection: "row", alignItems: "center", gap: spacing.sm },
  box: {
    width: 20,
    height: 20,
    alignItems: "center",
    justifyContent: "center",
    borderWidth: 1.5,
    borderColor: colors.placeholder,
    borderRadius: radii.sm,
  },
  ticked: { backgroundColor: colors.brand, borderColor: colors.brand },
  label: { flexShrink: 1 },
});
