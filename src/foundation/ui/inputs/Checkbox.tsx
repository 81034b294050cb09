import { colors } from "../../theme/tokens";
import { IconButton } from "../buttons/IconButton";
import { runQuietly } from "../buttons/runQuietly";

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
    <IconButton
      accessibilityRole="checkbox"
      aria-checked={isChecked}
      label={label}
      icon={isChecked ? "checkbox-marked-circle" : "checkbox-blank-circle-outline"}
      size={iconSize}
      color={isChecked ? colors.accent : colors.placeholder}
      onPress={() => runQuietly(toggleCheckbox)}
    />
  );
}
