/*
 * Draws a large button whose spinner, busy state and blocked presses all follow from `isLoading`.
 * Presses pass through `runQuietly`, so an error thrown synchronously by the callback goes no
 * further.
 */
import { StyleSheet } from "react-native";
import { colors } from "../../theme/tokens";
import { Spinner } from "../loaders/Spinner";
import { Button } from "./Button";
import { runQuietly } from "./runQuietly";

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
  textColor = colors.textOnBrand,
  isLoading = false,
}: GenericButtonProps) {
  return (
    <Button
      shape="large"
      title={buttonText}
      titleProps={{ weight: 700, color: textColor }}
      fill={backgroundColor}
      outline={colors.border}
      before={isLoading && <Spinner color={textColor} />}
      isBusy={isLoading}
      disabled={isLoading}
      onPress={() => runQuietly(onPress)}
      style={styles.button}
    />
  );
}

/**
 * `Button` applies this style last, so 0.4 replaces the border width of 1 that comes with
 * `outline`, while the outline's colour stays.
 */
const styles = StyleSheet.create({
  button: { alignSelf: "stretch", borderWidth: 0.4 },
});
