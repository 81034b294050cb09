import { StyleSheet, View } from "react-native";
import { colors, radii } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { Choice, markFrame } from "./Choice";

interface TickBoxProps {
  /** "mixed" stands for a group of which only some are ticked. */
  checked: boolean | "mixed";
  onChange: (checked: boolean) => void;
  label: string;
  /** The label is only spoken; the row shows its own text. */
  hideLabel?: boolean;
  disabled?: boolean;
}

export function TickBox({ checked, onChange, ...choice }: TickBoxProps) {
  return (
    <Choice
      kind="checkbox"
      checked={checked}
      onPress={() => onChange(checked !== true)}
      {...choice}
    >
      <View style={[styles.box, checked !== false && styles.ticked]}>
        {checked !== false && (
          <AppIcon
            name={checked === "mixed" ? "remove" : "checkmark"}
            size={16}
            color={colors.textOnBrand}
          />
        )}
      </View>
    </Choice>
  );
}

const styles = StyleSheet.create({
  box: { ...markFrame, borderRadius: radii.sm },
  ticked: { backgroundColor: colors.brand, borderColor: colors.brand },
});
