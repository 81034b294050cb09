import { StyleSheet } from "react-native";
import { colors, touchTarget } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { runQuietly } from "../buttons/runQuietly";
import { Choice } from "./Choice";

interface CheckboxProps {
  isChecked?: boolean;
  toggleCheckbox?: () => void;
  iconSize?: number;
  /** What is ticked, for screen readers. */
  label: string;
}

/** A round check mark beside a text of its owner. `TickBox` is the square one of forms. */
export function Checkbox({
  isChecked = false,
  toggleCheckbox,
  iconSize = 22,
  label,
}: CheckboxProps) {
  return (
    <Choice
      kind="checkbox"
      checked={isChecked}
      label={label}
      hideLabel
      onPress={() => runQuietly(toggleCheckbox)}
      style={styles.alone}
    >
      <AppIcon
        name={isChecked ? "checkbox-marked-circle" : "checkbox-blank-circle-outline"}
        size={iconSize}
        color={isChecked ? colors.accent : colors.placeholder}
      />
    </Choice>
  );
}

const styles = StyleSheet.create({
  alone: { minWidth: touchTarget, justifyContent: "center" },
});
