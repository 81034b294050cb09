/*
 * Shows the open conversations of a customer above a button that starts a new one. It opens and
 * navigates nothing itself: a press on a row or on the button goes to one of the two callbacks.
 * The state it reads from outside is openingConversation, which marks the row whose conversation
 * is on its way.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from "react-native";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { spacing } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { Text } from "@/foundation/ui/Text";
import { CompactListItem } from "@/foundation/ui/widgets/CompactListItem";
import { openingConversation } from "../conversations/usePushConversation";

interface OpenConversationsListProps {
  /**
   * Left out, it counts as an empty list: the text says 0 and just the button is left to press.
   */
  openConversations?: ConversationRecord[];
  goToComposeNewConversation: () => void;
  onPressSingleConversation: (conversation: ConversationRecord) => void;
  /** Of the new conversation. */
  channelDisplayName?: string;
}

/** Offers to go on in an open conversation before another one is started. */
export function OpenConversationsList({
  openConversations = [],
  goToComposeNewConversation,
  onPressSingleConversation,
  channelDisplayName,
}: OpenConversationsListProps) {
  // Taken from the hook, so that a rotated or resized window renders the list anew. A window 800
  // high caps it at 400.
  const { height } = useWindowDimensions();
  // Compared by id and not by object, so a row is marked busy also where its record is another
  // copy.
  const openingId = useObservable(openingConversation, (opening) => opening?.id);
  return (
    <View style={styles.content}>
      <Text size={20} weight={600} accessibilityRole="header">
        Select an existing thread or start a new one
      </Text>
      <Text color="#667085">{`This customer has ${openConversations.length} open conversations`}</Text>
      <ScrollView style={[styles.list, { maxHeight: height / 2 }]}>
        <View style={styles.rows}>
          {openConversations.map((conversation) => (
            <CompactListItem
              key={conversation.id}
              item={conversation}
              isBusy={conversation.id === openingId}
              onPress={() => onPressSingleConversation(conversation)}
            />
          ))}
        </View>
      </ScrollView>
      <GenericVmButton
        buttonStyle="outlined"
        title={`Start ${channelDisplayName ?? "new"} conversation ->`}
        onPress={goToComposeNewConversation}
      />
    </View>
  );
}

/**
 * With flexGrow 0 a short list is as high as its rows, and flexShrink lets a long one give way to
 * the button.
 */
const styles = StyleSheet.create({
  content: { flexShrink: 1, gap: spacing.md, padding: spacing.lg, paddingTop: spacing.sm },
  list: { flexGrow: 0, flexShrink: 1 },
  rows: { gap: spacing.sm },
});
