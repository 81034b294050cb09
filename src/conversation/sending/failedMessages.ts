import { AppState } from "react-native";
import { CONVERSATION_MESSAGE_TYPE_BCA } from "@/foundation/constants";
import { returnName } from "@/foundation/people";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { getSession } from "@/foundation/storeAccess";
import { renderErrorToast } from "@/foundation/toasts";
import { Conversation } from "@/services/models/conversation";
import { Message } from "@/services/models/message";
import type { MessageSendRequest } from "@/store/conversations/messageRequest";
import { takeUnsentMessages } from "@/store/conversations/unsentMessages";
import { ownerOf } from "@/store/editor/owner";
import type { RootState, Thunk } from "@/store/store";
import { type OpenConversation, screensOf } from "../openConversation";

/** The agent is busy with the next customer by now. */
const TOLD_FOR_MS = 8000;

/**
 * Tells of messages that fail where the agent cannot see their red label: also in another workspace,
 * but nobody else who has signed in. It outlasts the visit for as long as a message is on its way.
 */
export function watchForFailures(
  conversation: OpenConversation,
  subscribe: (listener: () => void) => () => void,
): void {
  const { id, getState } = conversation;
  const owner = ownerOf(getState());
  const agent = getSession()?.operatorEmail;
  const pending = () => getState().conversations.messageQueue[id] ?? {};
  let last = pending();
  const unsubscribe = subscribe(() => {
    const before = last;
    last = pending();
    const failed = failedIn(getState(), id, owner).find(({ messageId }) => before[messageId]);
    if (failed && !isInFront(id) && getSession()?.operatorEmail === agent)
      tell(conversation.get().conversationDetails, failed);
    if (!conversation.isOnScreen && !Object.keys(last).length) unsubscribe();
  });
}

/** For when the app takes the agent away: a red label may have stood there for a moment only. */
export function tellOfFailures({ id, get, getState }: OpenConversation): void {
  const [failed] = failedIn(getState(), id);
  if (failed) tell(get().conversationDetails, failed);
}

/**
 * For the beginning of a session: the last one may have ended with messages on their way, in
 * conversations that nobody opens again. The history says which of them have arrived after all.
 */
export const tellOfLeftMessages = (): Thunk<Promise<unknown>> => (dispatch, getState) => {
  const owner = ownerOf(getState());
  const failedOf = (id: string) => ownerOf(getState()) === owner && failedIn(getState(), id)[0];
  const look = async (id: string) => {
    const [history, record] = await Promise.all([
      Message.getMessages({ conversationId: id }),
      Conversation.getConversationById(id),
    ]);
    dispatch(takeUnsentMessages(id, history));
    const failed = failedOf(id);
    if (failed && record && !isInFront(id)) tell(record, failed);
  };
  const ids = Object.keys(getState().conversations.failedMessagesQueue).filter(failedOf);
  // Where the service cannot be asked, the next start does it.
  return Promise.allSettled(ids.map(look));
};

const isInFront = (id: string) => screensOf(id).some((screen) => screen.isInFront);

/** Without those that are being tried again, and without bots' messages, which nobody waits for. */
function failedIn(state: RootState, id: string, owner = ownerOf(state)): MessageSendRequest[] {
  const { failedMessagesQueue, messageQueue } = state.conversations;
  return Object.values(failedMessagesQueue[id] ?? {}).filter(
    (request) =>
      request.owner === owner &&
      !messageQueue[id]?.[request.messageId] &&
      request.messageDetails.type !== CONVERSATION_MESSAGE_TYPE_BCA,
  );
}

function tell({ creator }: ConversationRecord, { isPrivate }: MessageSendRequest): void {
  const name = returnName(creator).trim() || "the customer";
  const description = `Your ${isPrivate ? "note about" : "message to"} ${name} could not be sent.`;
  whenLookedAt(() => renderErrorToast({ description, duration: TOLD_FOR_MS }));
}

/** In the agent's pocket a toast would be over before anybody has seen it. */
function whenLookedAt(show: () => void): void {
  if (AppState.currentState !== "background") {
    show();
    return;
  }
  const waiting = AppState.addEventListener("change", (state) => {
    if (state !== "active") return;
    waiting.remove();
    show();
  });
}
