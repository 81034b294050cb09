/*
 * Lays out one pressable row through `Button`: the label takes the width that is left over, and
 * whatever `icon` returns stands behind it.
 */
import type { ReactNode } from "react";
import { StyleSheet } from "react-native";
import { colors } from "../../theme/tokens";
import { Button } from "./Button";

interface ActionButtonSecondaryProps {
  buttonText: string;
  onPress?: () => void;
  /** Draws the right end; without it the label is centred. */
  icon?: () => ReactNode;
  /**
   * On unless the caller says otherwise; the last row of a group passes false, since no row
   * follows it.
   */
  showBorder?: boolean;
}

/** One row of an `ActionButtonsContainer`. */
export function ActionButtonSecondary({
  buttonText,
  onPress,
  icon,
  showBorder = true,
}: ActionButtonSecondaryProps) {
  return (
    <Button
      shape="row"
      title={buttonText}
      titleProps={{ align: icon ? "left" : "center" }}
      after={icon?.()}
      onPress={onPress}
      style={showBorder && styles.border}
    />
  );
}

const styles = StyleSheet.create({
  border: { borderBottomWidth: 0.5, borderBottomColor: colors.border },
});
