import { CONVERSATION_MESSAGE_TYPE_BCA } from "@/foundation/constants";
import { returnName } from "@/foundation/people";
import { renderErrorToast } from "@/foundation/toasts";
import type { MessageSendRequest } from "@/store/conversations/messageRequest";
import { ownerOf } from "@/store/editor/owner";
import { type OpenConversation, screensOf } from "../openConversation";

/** The agent is busy with the next customer by now. */
const TOLD_FOR_MS = 8000;

/**
 * Tells of messages that fail where the agent cannot see their red label. It outlasts the visit for as
 * long as a message is on its way.
 */
export function watchForFailures(
  conversation: OpenConversation,
  subscribe: (listener: () => void) => () => void,
): void {
  const { id, getState } = conversation;
  const pending = () => getState().conversations.messageQueue[id] ?? {};
  let last = pending();
  const unsubscribe = subscribe(() => {
    const before = last;
    last = pending();
    const failed = failedIn(conversation).find(({ messageId }) => before[messageId]);
    if (failed && !screensOf(id).some(({ isInFront }) => isInFront)) tell(conversation, failed);
    if (!conversation.isOnScreen && !Object.keys(last).length) unsubscribe();
  });
}

/** For when the app takes the agent away: a red label may have stood there for a moment only. */
export function tellOfFailures(conversation: OpenConversation): void {
  const owner = ownerOf(conversation.getState());
  const failed = failedIn(conversation).find((request) => request.owner === owner);
  if (failed) tell(conversation, failed);
}

/** Without those that are being tried again, and without bots' messages, which nobody waits for. */
function failedIn({ id, getState }: OpenConversation): MessageSendRequest[] {
  const { failedMessagesQueue, messageQueue } = getState().conversations;
  return Object.values(failedMessagesQueue[id] ?? {}).filter(
    ({ messageId, messageDetails }) =>
      !messageQueue[id]?.[messageId] && messageDetails.type !== CONVERSATION_MESSAGE_TYPE_BCA,
  );
}

function tell(conversation: OpenConversation, { isPrivate }: MessageSendRequest): void {
  const name = returnName(conversation.get().conversationDetails.creator).trim() || "the customer";
  const description = `Your ${isPrivate ? "note about" : "message to"} ${name} could not be sent.`;
  renderErrorToast({ description, duration: TOLD_FOR_MS });
}
