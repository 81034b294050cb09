import type { ReactNode } from "react";
import { StyleSheet } from "react-native";
import { colors, spacing, touchTarget } from "../../theme/tokens";
import { Tappable, type TappableProps } from "../buttons/Tappable";
import { Text } from "../Text";

interface ChoiceProps extends Pick<TappableProps, "onPress" | "disabled" | "style"> {
  kind: "checkbox" | "radio";
  checked: boolean | "mixed";
  label: string;
  /** The label is only spoken. */
  hideLabel?: boolean;
  /** The mark that shows `checked`. */
  children: ReactNode;
}

/** The drawing of everything that is ticked: a mark and its label, pressed and announced as one. */
export function Choice({ kind, checked, label, hideLabel, children, style, ...rest }: ChoiceProps) {
  return (
    <Tappable
      accessibilityRole={kind}
      accessibilityLabel={label}
      aria-checked={checked}
      {...rest}
      style={[styles.row, style]}
    >
      {children}
      {!hideLabel && <Text style={styles.label}>{label}</Text>}
    </Tappable>
  );
}

/** The empty box or ring; its owner rounds and fills it. */
export const markFrame = {
  width: 20,
  height: 20,
  alignItems: "center",
  justifyContent: "center",
  borderWidth: 1.5,
  borderColor: colors.placeholder,
} as const;

const styles = StyleSheet.create({
  row: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingVertical: spacing.xs,
  },
  label: { flexShrink: 1 },
});
