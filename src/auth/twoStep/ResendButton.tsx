/*
 * Switches between a countdown text and a resend button, depending on the lock that the caller
 * passes in. It runs no timer itself.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";

interface ResendButtonProps {
  isButtonEnabled: boolean;
  /**
   * Read only while the button is locked.
   */
  timeRemaining: number;
  isLoading: boolean;
  onPress: () => void;
}

/** Offers a new code, or counts down the wait for it. */
export function ResendButton({
  isButtonEnabled,
  timeRemaining,
  isLoading,
  onPress,
}: ResendButtonProps) {
  // While a request runs the button stays in place but is disabled, with a spinner beside its
  // label.
  return (
    <View style={styles.row}>
      <Text size={13} color={colors.textMuted} align="center" style={styles.text}>
        {isButtonEnabled
          ? "Didn’t receive a code?"
          : `Please wait ${timeRemaining} secs before resending code.`}
      </Text>
      {isButtonEnabled && (
        <Tappable aria-busy={isLoading} disabled={isLoading} onPress={onPress} style={styles.row}>
          {isLoading && <Spinner size="small" />}
          <Text size={13} weight={600} color={colors.brand}>
            Resend code
          </Text>
        </Tappable>
      )}
    </View>
  );
}

/**
 * The minimum height keeps the row from jumping when the button appears, and digits of equal width
 * keep the text still as the seconds change.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.sm,
  },
  text: { flexShrink: 1, fontVariant: ["tabular-nums"] },
});
