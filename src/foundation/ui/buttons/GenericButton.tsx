import { StyleSheet } from "react-native";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { Spinner } from "../loaders/Spinner";
import { Text } from "../Text";
import { runQuietly } from "./runQuietly";
import { Tappable } from "./Tappable";

interface GenericButtonProps {
  buttonText: string;
  onPress?: () => void;
  backgroundColor?: string;
  textColor?: string;
  /** Shows a spinner; presses are ignored meanwhile. */
  isLoading?: boolean;
}

/** The full-width primary action. */
export function GenericButton({
  buttonText,
  onPress,
  backgroundColor = colors.brand,
  textColor = "white",
  isLoading = false,
}: GenericButtonProps) {
  return (
    <Tappable
      accessibilityState={{ busy: isLoading }}
      disabled={isLoading}
      onPress={() => runQuietly(onPress)}
      style={[styles.button, { backgroundColor }]}
    >
      {isLoading && <Spinner color={textColor} />}
      <Text size="md" weight={700} color={textColor} align="center" style={styles.label}>
        {buttonText}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  button: {
    alignSelf: "stretch",
    minHeight: touchTarget + 4,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
    borderRadius: radii.sm,
    borderWidth: 0.4,
    borderColor: colors.border,
  },
  label: { flexShrink: 1 },
});
