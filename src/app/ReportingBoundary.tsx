/*
 * Catches errors thrown while the tree below it is drawn, records them and shows a replacement.
 * With a fallback the caller decides what that is and gets a function to try again; without one
 * the way on is to restart the app. Errors in event handlers and promises do not reach a boundary.
 */
import { Component, type ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { GENERIC_ERROR_MESSAGE } from "@/foundation/constants";
import { spacing } from "@/foundation/theme/tokens";
import { GenericButton } from "@/foundation/ui/buttons/GenericButton";
import { Text } from "@/foundation/ui/Text";
import { recordError } from "@/platform/crashReports";
import { restartApp } from "@/platform/updates";

interface Props {
  children: ReactNode;
  /** Stands in their place. Without it this is the last net under the whole app. */
  fallback?: (tryAgain: () => void) => ReactNode;
}

/** Reports what failed and offers a way on. */
export class ReportingBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  /**
   * Runs while React is still rendering and must stay free of side effects; the report waits for
   * componentDidCatch.
   */
  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown) {
    recordError(error);
  }

  override render() {
    const { children, fallback } = this.props;
    if (!this.state.hasFailed) return children;
    // Clearing the flag mounts the children afresh, with new state. If they throw again, this is
    // shown and reported again.
    if (fallback) return fallback(() => this.setState({ hasFailed: false }));
    return (
      <View style={styles.page}>
        <Text align="center">{GENERIC_ERROR_MESSAGE}</Text>
        <GenericButton buttonText="Restart" onPress={restartApp} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: "center", gap: spacing.lg, padding: spacing.xl },
});
