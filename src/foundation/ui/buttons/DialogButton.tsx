import { StyleSheet } from "react-native";
import { colors } from "../../theme/tokens";
import { Spinner } from "../loaders/Spinner";
import { Button } from "./Button";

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
  const fill = danger ? colors.danger : primary ? colors.brand : undefined;
  return (
    <Button
      shape="compact"
      title={title}
      titleProps={fill ? { color: colors.textOnDark } : undefined}
      fill={fill}
      outline={outlined ? colors.border : undefined}
      before={isLoading && <Spinner size="small" color={fill ? colors.textOnDark : colors.brand} />}
      isBusy={isLoading}
      disabled={disabled || isLoading}
      onPress={onPress}
      style={styles.button}
    />
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 72 },
});
