import { StyleSheet, View } from "react-native";
import { ActivityTag } from "@/foundation/ui/marks/ActivityTag";
import { useTypingInfo, useViewingInfo } from "@/store/live/usePresence";
import { LastMessageContainer } from "./RowTexts";

interface LastMessageLineProps {
  conversationId: string;
  hasUnreadMessages: boolean;
  /** What stands before an agent's own message. */
  lastMessageSenderName: string;
  lastMessagesText: string;
}

/** What was said last, or what colleagues are doing there right now. */
export function LastMessageLine({
  conversationId,
  hasUnreadMessages,
  lastMessageSenderName,
  lastMessagesText,
}: LastMessageLineProps) {
  const { showTypingIndicator, typingParticipants } = useTypingInfo(conversationId);
  const { showViewingIndicator, viewingParticipants } = useViewingInfo(conversationId);
  if (showTypingIndicator || showViewingIndicator)
    return (
      <View style={styles.filling}>
        {showTypingIndicator ? (
          <ActivityTag participants={typingParticipants} action="typing..." />
        ) : (
          <ActivityTag participants={viewingParticipants} action="viewing" />
        )}
      </View>
    );
  return (
    <LastMessageContainer hasUnreadMessages={hasUnreadMessages} style={styles.filling}>
      {lastMessageSenderName}
      {lastMessagesText}
    </LastMessageContainer>
  );
}

const styles = StyleSheet.create({ filling: { flex: 1 } });
