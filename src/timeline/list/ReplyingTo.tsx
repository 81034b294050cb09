/*
 * Draws a bar with the sender and one line of a quoted message, and a button that cancels the
 * reply. The message comes in by props and the agent's token from the store; quotedSender and
 * quotedText turn them into words. The bar keeps no state of its own.
 */
import { StyleSheet, View } from "react-native";
import type { QuotedMessage } from "@/foundation/records/message";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Span, Text } from "@/foundation/ui/Text";
import { useAppSelector } from "@/store/hooks";
import type { GetSenderName } from "../messageFormatter";
import { quotedSender, quotedText } from "../quotes";
import { appear } from "./appear";

interface ReplyingToProps {
  replyObj: QuotedMessage;
  getSenderName: GetSenderName;
  /**
   * Called on a press of the close button. The bar does not hide itself: it stays until the parent
   * stops rendering it.
   */
  onClose: () => void;
}

/** The message that the agent is answering, above the composer. */
export function ReplyingTo({ replyObj, getSenderName, onClose }: ReplyingToProps) {
  // An empty token becomes undefined, so quotedSender is never given an empty string as the agent.
  const agent = useAppSelector(({ auth }) => auth.token || undefined);
  return (
    <Animated.View style={[styles.bar, appear]}>
      <View style={styles.quote}>
        <Text size="xs" color={colors.textMuted} numberOfLines={1}>
          Replying to{" "}
          <Span weight={600} color={colors.text}>
            {quotedSender(replyObj, agent, getSenderName)}
          </Span>
        </Text>
        <Text numberOfLines={1}>{quotedText(replyObj)}</Text>
      </View>
      <IconButton icon="close" label="Cancel the reply" size={20} onPress={onClose} />
    </Animated.View>
  );
}

/**
 * The quote takes the width that the button leaves, so a long name or text is cut to its line and
 * does not push the button out.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: "row",
    alignItems: "center",
    paddingLeft: spacing.md,
    paddingRight: spacing.xs,
    paddingVertical: spacing.xs,
    borderTopWidth: 1,
    borderTopColor: colors.divider,
    backgroundColor: colors.surface,
  },
  quote: { flex: 1, paddingLeft: spacing.sm, borderLeftWidth: 3, borderLeftColor: colors.accent },
});
