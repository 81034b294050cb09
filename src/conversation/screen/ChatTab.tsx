/*
 * Stacks the message list on the composer and ties the list's actions to the functions that fetch,
 * identify and resend messages. The list is mounted at once, while the composer waits until the
 * conversation has settled and a box of its collapsed height keeps its place. The assistant
 * travels inside the list as a prop and waits for the same flag.
 */
import { useFocusEffect } from "@react-navigation/native";
import { returnName } from "@/foundation/people";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { pauseRecording } from "@/timeline/bubbles/calls/playback";
import { MessageList } from "@/timeline/MessageList";
import { fetchMessages } from "../live/history";
import { identifyItem } from "../live/serviceIds";
import type { OpenConversation } from "../openConversation";
import { ComposerPlace, ConversationComposer } from "../reply/ConversationComposer";
import { resendMessage } from "../sending/resendMessage";
import { AssistantPlace } from "./AssistantPlace";

interface ChatTabProps {
  conversation: OpenConversation;
  /** By another tab. */
  isCovered: boolean;
}

/** The timeline above the composer, which keeps both clear of the keyboard. */
export function ChatTab({ conversation, isCovered }: ChatTabProps) {
  // Only this one field is read here. The rest of the state is followed in Timeline, below the
  // point where the composer is chosen.
  const isSettled = useObservable(conversation, (state) => state.isSettled);
  return (
    <>
      <Timeline conversation={conversation} />
      {isSettled ? (
        <ConversationComposer conversation={conversation} isCovered={isCovered} />
      ) : (
        <ComposerPlace />
      )}
    </>
  );
}

function Timeline({ conversation }: { conversation: OpenConversation }) {
  // Read whole, since the list needs messages, loading flags, the quoted reply and the record
  // together.
  const state = useObservable(conversation);
  const { set } = conversation;
  // Under another screen a call would be heard on, with no button to stop it.
  useFocusEffect(() => pauseRecording);
  // The conversation is bound into these callbacks, so a row has to pass no more than its id. The
  // id is made a string for resendMessage, whose promise is not waited for.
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
      changeItem={conversation.changeItem}
      identifyItem={(id) => identifyItem(conversation, id)}
      removeItem={conversation.removeItem}
      resend={(id) => void resendMessage(conversation, String(id))}
      assistant={<AssistantPlace conversation={conversation} isSettled={state.isSettled} />}
    />
  );
}
