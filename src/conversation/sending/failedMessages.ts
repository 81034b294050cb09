import { CONVERSATION_MESSAGE_TYPE_BCA } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { getSession } from "@/foundation/storeAccess";
import { renderErrorToast } from "@/foundation/toasts";
import { Conversation } from "@/services/models/conversation";
import { Message } from "@/services/models/message";
import { customerOf } from "@/store/conversations/merging";
import type { MessageSendRequest } from "@/store/conversations/messageRequest";
import { takeUnsentMessages } from "@/store/conversations/unsentMessages";
import { ownerOf } from "@/store/editor/owner";
import type { RootState, Thunk } from "@/store/store";
import { inFront, tellElsewhere } from "../elsewhere";
import type { OpenConversation } from "../openConversation";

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
    if (failed && !inFront(id) && getSession()?.operatorEmail === agent)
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
    if (failed && record && !inFront(id)) tell(record, failed);
  };
  const ids = Object.keys(getState().conversations.failedMessagesQueue).filter(failedOf);
  // Where the service cannot be asked, the next start does it.
  return Promise.allSettled(ids.map(look));
};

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

function tell(record: ConversationRecord, { isPrivate }: MessageSendRequest): void {
  const subject = `${isPrivate ? "note about" : "message to"} ${customerOf(record).name}`;
  tellElsewhere(renderErrorToast, `Your ${subject} could not be sent.`);
}
