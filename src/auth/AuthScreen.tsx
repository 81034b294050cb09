/*
 * Lays out a signed-out screen: a corner slot that stays put, and below it a scrolling column that
 * makes room for the keyboard.
 */
import type { ReactNode } from "react";
import { KeyboardAvoidingView, Platform, ScrollView, StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { colors, spacing } from "@/foundation/theme/tokens";

interface AuthScreenProps {
  /** Stays at the top left. */
  corner?: ReactNode;
  children: ReactNode;
}

/** The page of the signed-out screens: one column that scrolls above the keyboard. */
export function AuthScreen({ corner, children }: AuthScreenProps) {
  // With "handled", a tap on a button works while the keyboard is up, instead of only closing it.
  return (
    <SafeAreaView style={styles.page}>
      <View style={styles.corner}>{corner}</View>
      <KeyboardAvoidingView
        behavior={Platform.OS === "ios" ? "padding" : "height"}
        style={styles.page}
      >
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
          {children}
        </ScrollView>
      </KeyboardAvoidingView>
    </SafeAreaView>
  );
}

/**
 * Because the column grows, short content is centred and tall content scrolls. Its width stops at
 * 480: a 360 wide phone is filled, an 800 wide tablet keeps margins.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
  corner: { alignSelf: "flex-start" },
  column: {
    flexGrow: 1,
    justifyContent: "center",
    gap: spacing.lg,
    width: "100%",
    maxWidth: 480,
    alignSelf: "center",
    padding: spacing.xl,
  },
});
