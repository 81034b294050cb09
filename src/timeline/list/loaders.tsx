/*
 * Draws what the message list shows while it waits for messages or after a request has failed. All
 * is decided by props, with no state and no requests here. A press on "Try again" only calls
 * onTryAgain; the caller has to start the loading and pass the new flags.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { ListNotice } from "@/foundation/ui/lists/ListNotice";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";

/**
 * Gives null when idle, so a parent can leave it mounted and just switch the flag.
 */
export function MessagesLoader({ loadingMessages }: { loadingMessages: boolean }) {
  return loadingMessages ? <Spinner size="small" /> : null;
}

export function WidgetsLoader({ loaderText = "Loading..." }: { loaderText?: string }) {
  return (
    <View style={styles.middle}>
      <Spinner size="large" />
      <Text color={colors.textMuted}>{loaderText}</Text>
    </View>
  );
}

interface NoMessagesProps {
  loadingMessages: boolean;
  hasFailed: boolean;
  onTryAgain: () => void;
}

/** What stands in the list's place until there is a row. */
export function NoMessages({ loadingMessages, hasFailed, onTryAgain }: NoMessagesProps) {
  // Loading wins over failure: if hasFailed is still true during a new attempt, the spinner
  // replaces the notice and its button cannot be pressed again meanwhile. With both flags false
  // only the empty container is left.
  return (
    <View style={styles.middle}>
      {hasFailed && !loadingMessages ? (
        <ListNotice icon="cloud-offline-outline" text="The messages could not be loaded">
          <GenericVmButton title="Try again" buttonStyle="outlined" onPress={() => onTryAgain()} />
        </ListNotice>
      ) : (
        <MessagesLoader loadingMessages={loadingMessages} />
      )}
    </View>
  );
}

/**
 * The alert role lets a screen reader treat this line as important news. The arrow function keeps
 * the button's own arguments from reaching onTryAgain.
 */
export function OlderMessagesFailure({ onTryAgain }: { onTryAgain: () => void }) {
  return (
    <View accessibilityRole="alert" style={styles.failure}>
      <Text size="xs" color={colors.textMuted} style={styles.reason}>
        Older messages could not be loaded
      </Text>
      <GenericVmButton title="Try again" onPress={() => onTryAgain()} />
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: "center", justifyContent: "center", gap: spacing.md },
  failure: { flexDirection: "row", alignItems: "center", justifyContent: "center" },
  reason: { flexShrink: 1 },
});
