/*
 * Draws one tag at the lower left of its container, naming the participants who are typing in or
 * viewing the conversation of the given id. Two presence hooks supply the flags and the people;
 * typing wins when both apply.
 */
import { StyleSheet } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { ActivityTag } from "@/foundation/ui/marks/ActivityTag";
import { useTypingInfo, useViewingInfo } from "@/store/live/usePresence";
import { appear } from "./appear";

/** The colleagues in this conversation. It floats in the list's margin: their coming moves no text. */
export function AgentActivity({ conversationId }: { conversationId: string }) {
  const { showTypingIndicator, typingParticipants } = useTypingInfo(conversationId);
  const { showViewingIndicator, viewingParticipants } = useViewingInfo(conversationId);
  // Both hooks have run by this point, so leaving early does not change their order between
  // drawings.
  if (!showTypingIndicator && !showViewingIndicator) return null;
  return (
    <Animated.View style={[styles.place, appear]}>
      {showTypingIndicator ? (
        <ActivityTag participants={typingParticipants} action="typing..." />
      ) : (
        <ActivityTag participants={viewingParticipants} action="viewing" />
      )}
    </Animated.View>
  );
}

/**
 * Touches pass through the tag to the messages under it.
 */
const styles = StyleSheet.create({
  place: {
    position: "absolute",
    left: spacing.md,
    bottom: spacing.xxs,
    maxWidth: "75%",
    pointerEvents: "none",
  },
});
