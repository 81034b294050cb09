/*
 * Draws the dark box of a plain toast and the button that can stand at its right end. The box also
 * hands its text to useSpoken, so a caller that shows it need not have the same text spoken again.
 * The text takes the free width, which pushes the children to the end.
 */
import type { ReactNode } from "react";
import { Dimensions, StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "../../theme/tokens";
import { Tappable } from "../buttons/Tappable";
import { useSpoken } from "../hooks/useSpoken";
import { Text } from "../Text";

/**
 * Read once when the module loads, so a later rotation does not change it. A window 390 wide gives
 * 340; from 530 on it stays at 480.
 */
export const TOAST_WIDTH = Math.min(Dimensions.get("window").width - 50, 480);

interface ToastContentProps {
  text: string;
  /** Pressable parts at the right end. */
  children?: ReactNode;
}

/** The dark box of a plain toast. */
export function ToastContent({ text, children }: ToastContentProps) {
  useSpoken(text);
  return (
    <View style={styles.box}>
      <Text color={colors.textOnDark} style={styles.text}>
        {text}
      </Text>
      {children}
    </View>
  );
}

/** "Undo" and its like at the end of a `ToastContent`. */
export function ToastButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Tappable onPress={onPress} style={styles.button}>
      <Text color={colors.textOnDark} weight={600}>
        {label}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  box: {
    width: TOAST_WIDTH,
    minHeight: 44,
    flexDirection: "row",
    alignItems: "center",
    paddingHorizontal: spacing.lg,
    borderRadius: radii.sm,
    backgroundColor: colors.surfaceDark,
  },
  text: { flex: 1, paddingVertical: spacing.md },
  button: {
    minHeight: 44,
    minWidth: 44,
    justifyContent: "center",
    alignItems: "center",
    marginRight: -spacing.sm,
    paddingHorizontal: spacing.sm,
  },
});
