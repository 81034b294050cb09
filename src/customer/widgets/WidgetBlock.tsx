import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { Divider } from "@/foundation/ui/Divider";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";

/** A widget's place in the column. One that fails leaves no gap. */
export function WidgetBlock({ children }: { children: ReactNode }) {
  return (
    <ErrorBoundary>
      <View style={styles.block}>{children}</View>
      <Divider />
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({
  block: { padding: spacing.lg },
});
