import { StyleSheet } from "react-native";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { Spinner } from "../loaders/Spinner";
import { Text } from "../Text";
import { Tappable } from "./Tappable";

interface DialogButtonProps {
  title: string;
  onPress: () => void;
  /** Filled in the brand's colour; without a look it is plain text. */
  primary?: boolean;
  /** Filled in red. */
  danger?: boolean;
  outlined?: boolean;
  /** Shows a spinner; presses are ignored meanwhile. */
  isLoading?: boolean;
  disabled?: boolean;
}

/** A small button of a dialog's footer. */
export function DialogButton({
  title,
  onPress,
  primary = false,
  danger = false,
  outlined = false,
  isLoading = false,
  disabled = false,
}: DialogButtonProps) {
  const isFilled = primary || danger;
  return (
    <Tappable
      accessibilityState={{ busy: isLoading, disabled: disabled || isLoading }}
      disabled={disabled || isLoading}
      onPress={onPress}
      style={[
        styles.button,
        primary && styles.primary,
        danger && styles.danger,
        outlined && styles.outlined,
      ]}
    >
      {isLoading && <Spinner size="small" color={isFilled ? "white" : colors.brand} />}
      <Text weight={500} color={isFilled ? "white" : "#64748B"}>
        {title}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: touchTarget,
    minWidth: 72,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    borderRadius: radii.sm,
  },
  primary: { backgroundColor: colors.brand },
  danger: { backgroundColor: colors.danger },
  outlined: { borderWidth: 1, borderColor: colors.border },
});
