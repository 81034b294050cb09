/*
 * Fills the screen with the background colour, keeps its children inside the safe area, and adds
 * padding as the keyboard opens.
 */
import type { ReactNode } from "react";
import { KeyboardAvoidingView, StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { colors } from "@/foundation/theme/tokens";

/** The whole screen: its lists and its buttons stay above the keyboard. */
export function FiltersPage({ children }: { children: ReactNode }) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: bottom }]}>
      <KeyboardAvoidingView behavior="padding" style={styles.page}>
        {children}
      </KeyboardAvoidingView>
    </View>
  );
}

/**
 * Shared by both nested views: each needs the flex to pass the full height on.
 */
const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.background } });
