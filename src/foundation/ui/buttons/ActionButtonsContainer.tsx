/*
 * Stacks its children in one rounded block. The rows have square corners, so `overflow` is what
 * cuts them to the round outline.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "../../theme/tokens";

/** A white group of rows in a sheet. */
export function ActionButtonsContainer({ children }: { children?: ReactNode }) {
  return <View style={styles.group}>{children}</View>;
}

const styles = StyleSheet.create({
  group: {
    marginHorizontal: spacing.lg,
    borderRadius: radii.lg,
    overflow: "hidden",
    backgroundColor: colors.background,
  },
});
