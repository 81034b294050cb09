/*
 * Decides what the assistant's place holds, and feeds the panel from the open conversation.
 * Switched off or hidden it takes no room, before the conversation has settled it is an empty box,
 * and after that it is the panel.
 */
import { StyleSheet, View } from "react-native";
import { AiAssist } from "@/assistant/AiAssist";
import { COLLAPSED_ROOM } from "@/assistant/panel/room";
import { useShowAiAssist } from "@/composer/sendBar/useShowAiAssist";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useAppSelector } from "@/store/hooks";
import type { OpenConversation } from "../openConversation";

interface AssistantPlaceProps {
  conversation: OpenConversation;
  isSettled: boolean;
}

/** The reply assistant, in workspaces that have it and until the agent hides it. */
export function AssistantPlace({ conversation, isSettled }: AssistantPlaceProps) {
  const { isAiAssistEnabled, aiAssistVisible } = useShowAiAssist();
  if (!isAiAssistEnabled || !aiAssistVisible) return null;
  return isSettled ? <Panel conversation={conversation} /> : <View style={styles.room} />;
}

/**
 * A component of its own, so that its subscriptions begin only when the panel is shown. Its
 * messages leave through the composer's ref, and while no composer is mounted there the answer is
 * false, meaning not sent.
 */
function Panel({ conversation }: { conversation: OpenConversation }) {
  const conversationDetails = useObservable(conversation, (state) => state.conversationDetails);
  const currentChannel = useObservable(conversation, (state) => state.currentChannel);
  const isEditorFocused = useObservable(conversation, (state) => state.isEditorFocused);
  // brandDetails is itself the selector, so it is passed without being called.
  const brandDetails = useAppSelector(conversation.brandDetails);
  return (
    <AiAssist
      conversationDetails={conversationDetails}
      brandDetails={brandDetails}
      currentChannel={currentChannel}
      sendConversationMessage={async (message) =>
        (await conversation.composer.current?.sendBeside(message)) ?? false
      }
      setPrivateNote={() => conversation.set({ isPrivate: true })}
      isFocused={isEditorFocused}
    />
  );
}

/**
 * The height comes from the panel's own constant, so the box follows if the collapsed panel
 * changes.
 */
const styles = StyleSheet.create({ room: { height: COLLAPSED_ROOM } });
