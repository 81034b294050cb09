/*
 * Draws a dialog's button in a filled or a plain look. While it loads, a spinner joins the title
 * in the row and presses are blocked just as when it is disabled. The caller owns both flags and
 * has to clear `isLoading` itself.
 */
import { StyleSheet } from "react-native";
import { colors, radii, spacing, touchTarget } from "../theme/tokens";
import { Spinner } from "./Spinner";
import { Tappable } from "./Tappable";
import { Text } from "./Text";

interface DialogButtonProps {
  title: string;
  onPress: () => void;
  /** Filled in the brand's colour; the others are plain text. */
  primary?: boolean;
  /** Shows a spinner; presses are ignored meanwhile. */
  isLoading?: boolean;
  disabled?: boolean;
}

/** A small button of a dialog's footer. */
export function DialogButton({
  title,
  onPress,
  primary = false,
  isLoading = false,
  disabled = false,
}: DialogButtonProps) {
  // Loading counts as disabled both for the press and for screen readers, which are also told that
  // the button is busy.
  return (
    <Tappable
      accessibilityState={{ busy: isLoading, disabled: disabled || isLoading }}
      disabled={disabled || isLoading}
      onPress={onPress}
      style={[styles.button, primary && styles.primary]}
    >
      {isLoading && <Spinner size="small" color={primary ? "white" : colors.brand} />}
      <Text weight={500} color={primary ? "white" : "#64748B"}>
        {title}
      </Text>
    </Tappable>
  );
}

/**
 * The width is only a minimum, so a long title or the spinner with its gap of 8 points can widen
 * the button.
 */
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
});
