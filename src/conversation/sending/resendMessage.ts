import { channelLike, isMailChannel } from "@/composer/channels";
import { insertHtmlInEditor } from "@/composer/inserts/insertHtmlInEditor";
import { isStillAddressed } from "@/composer/mailAddress";
import { CONVERSATION_MESSAGE_TYPE_TEXT, UNASSIGNED } from "@/foundation/constants";
import { renderErrorToast } from "@/foundation/toasts";
import { Conversation } from "@/services/models/conversation";
import { Message } from "@/services/models/message";
import type { MessageSendRequest } from "@/store/conversations/messageRequest";
import { addToMessageQueue, discardFailedMessage } from "@/store/conversations/sendMessage";
import { takeUnsentMessages } from "@/store/conversations/unsentMessages";
import { savedDrafts } from "@/store/editor/drafts";
import { tellElsewhere } from "../elsewhere";
import { updateItemStatus } from "../live/itemStatus";
import type { OpenConversation } from "../openConversation";
import { createDrafts } from "../reply/useCreateDrafts";
import { afterReply } from "./afterReply";
import { wordsOf } from "./messageDetails";

type Reply = Extract<MessageSendRequest, { isPrivate: false }>;

/**
 * Sends a failed message again. Where it would not go to where its bubble says, its text comes back to
 * the composer, and the agent sees where that goes.
 */
export async function resendMessage(conversation: OpenConversation, id: string): Promise<void> {
  const { dispatch, getState } = conversation;
  const failed = () => getState().conversations.failedMessagesQueue[conversation.id]?.[id];
  const request = failed();
  if (!request) return;
  if (request.isPrivate || goesWhereItWasMeant(conversation, request.messageDetails)) {
    dispatch(addToMessageQueue(request));
    // The outage has cost the assignment, too.
    const isNobodys = conversation.get().conversationDetails.assignee === UNASSIGNED;
    const { type, createdAt } = request.messageDetails;
    if (!isNobodys || request.isPrivate || type !== CONVERSATION_MESSAGE_TYPE_TEXT) return;
    // During the outage nobody could tell that a colleague has taken it.
    const latest = await Conversation.getConversationById(conversation.id).catch(() => null);
    if (latest?.assignee === UNASSIGNED) await afterReply(conversation, Number(createdAt));
    return;
  }

  conversation.changeItem(id, (item) => ({ ...item, status: "pending", isPending: true }));
  try {
    // It may have arrived although its answer got lost.
    const history = await Message.getMessages({ conversationId: conversation.id });
    dispatch(takeUnsentMessages(conversation.id, history));
    if (failed() && conversation.isInSession) takeBack(conversation, request);
  } catch {
    renderErrorToast();
  }
  updateItemStatus(conversation);
}

/** A merge may have brought it to a conversation on another channel, and customers change their addresses. */
function goesWhereItWasMeant(
  { id, get, getState }: OpenConversation,
  details: Reply["messageDetails"],
): boolean {
  const { conversationDetails: record } = get();
  const { type, currentConversationChannel: channel } = details;
  // A forward names its reader itself, and the others have none outside.
  if (type !== CONVERSATION_MESSAGE_TYPE_TEXT || !channel) return true;
  if (channel !== record.type && !channelLike(record, channel)) return false;
  return isStillAddressed(record, details, savedDrafts(getState())[id]?.emailTo);
}

function takeBack(conversation: OpenConversation, request: Reply): void {
  const { dispatch } = conversation;
  const { messageDetails: details, macroAttachments, messageId, owner } = request;
  const written = {
    ...details,
    conversationId: conversation.id,
    mediaValue: wordsOf(details),
    attachments: macroAttachments,
    files: details.attachments,
    // Elsewhere it is a number or a profile.
    sendEmailFrom: isMailChannel(details.currentConversationChannel ?? "")
      ? details.sendEmailFrom
      : undefined,
  };
  insertHtmlInEditor(written, dispatch, owner);
  dispatch(discardFailedMessage(request));
  conversation.removeItem(messageId);
  // Where the agent has left meanwhile, it must not wait on the device alone.
  void dispatch(createDrafts);
  tellElsewhere(
    renderErrorToast,
    "Your message cannot go where it was meant to any more. It waits in the composer.",
  );
}
