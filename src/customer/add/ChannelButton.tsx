/*
 * Draws a tile with a channel's icon and label, and reports a press to its parent. It keeps no
 * state: the parent says when the channel is busy.
 */
import { StyleSheet } from "react-native";
import { type ConversationType, channelsObject } from "@/foundation/constants";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { GetConversationIcon } from "@/foundation/ui/marks/GetConversationIcon";
import { Text } from "@/foundation/ui/Text";

interface ChannelButtonProps {
  type: ConversationType;
  onPress: () => void;
  /**
   * Only shown and announced. Nothing here withholds `onPress` meanwhile, so a parent that wants a
   * single start has to see to it.
   */
  isBusy?: boolean;
}

/** Starts a conversation on a channel. */
export function ChannelButton({ type, onPress, isBusy = false }: ChannelButtonProps) {
  // A type without an entry in `channelsObject` still gets its tile and its press, but an empty
  // label.
  return (
    <Tappable onPress={onPress} aria-busy={isBusy} style={styles.tile}>
      <GetConversationIcon conversationType={type} size={32} color={colors.heading} />
      <Text weight={500}>{channelsObject[type]?.label}</Text>
      {isBusy && <Spinner size="small" style={styles.busy} />}
    </Tappable>
  );
}

/**
 * The spinner lies outside the layout, so icon and label stay in place when it appears.
 */
const styles = StyleSheet.create({
  tile: {
    flex: 1,
    alignItems: "center",
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radii.sm,
    backgroundColor: "#F9FAFB",
  },
  busy: { position: "absolute", top: spacing.sm, right: spacing.sm },
});
