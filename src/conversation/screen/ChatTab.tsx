import { KeyboardAvoidingView, StyleSheet } from "react-native";
import { returnName } from "@/foundation/people";
import { MessageList } from "@/timeline/MessageList";
import { fetchMessages } from "../live/history";
import { type OpenConversation, useConversationState } from "../openConversation";

/** The timeline above the composer, both clear of the keyboard. */
export function ChatTab({ conversation }: { conversation: OpenConversation }) {
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.fill}>
      <Timeline conversation={conversation} />
    </KeyboardAvoidingView>
  );
}

function Timeline({ conversation }: { conversation: OpenConversation }) {
  const state = useConversationState(conversation, (whole) => whole);
  const { set } = conversation;
  return (
    <MessageList
      messages={state.messages}
      fetchMessages={() => fetchMessages(conversation)}
      loadingMessages={state.loadingMessages}
      hasFailed={state.hasFailed}
      newMessageIndicator={state.newMessageIndicator}
      setNewMessageIndicator={(newMessageIndicator) => set({ newMessageIndicator })}
      isFull={state.isFull}
      replyObj={state.replyObj}
      setreplyObj={(replyObj) => set({ replyObj })}
      getSenderName={conversation.getSenderName}
      userName={returnName(state.conversationDetails.creator)}
      conversationDetails={state.conversationDetails}
      setPrivateNote={() => set({ isPrivate: true })}
      resetPrivateNote={() => set({ isPrivate: false })}
      changeItem={conversation.changeItem}
      removeItem={conversation.removeItem}
    />
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
