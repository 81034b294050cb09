import { addressOf } from "@/composer/mailAddress";
import {
  CONVERSATION_MESSAGE_TYPE_BCA,
  CONVERSATION_MESSAGE_TYPE_TEXT,
} from "@/foundation/constants";
import { isBlank } from "@/foundation/html/plainText";
import { createTurns } from "@/foundation/newestRequest";
import { trackEvent } from "@/foundation/ui/hooks/useTrackEvent";
import { addToMessageQueue } from "@/store/conversations/sendMessage";
import type { OpenConversation } from "../openConversation";
import { afterReply } from "./afterReply";
import { noteDetails, replyDetails, type Written } from "./messageDetails";
import { closeUndoMessageToast, showUndoToast } from "./UndoToast";
import { undoMessage } from "./undoMessage";

/** A late answer must not offer to take an older message back: the agent would mean the newest. */
const messageTurns = createTurns();

/**
 * Shows a reply and queues it, both at once. Settles when what follows a reply is done. Where quick
 * actions stand alone there is nothing to send; a forward and the log of a call need no words.
 */
export function queueReply(conversation: OpenConversation, written: Written): Promise<void> {
  const messageDetails = replyDetails(conversation, written);
  const { type } = messageDetails;
  // The report of a quick action follows its reply, which can still be taken back.
  if (type !== CONVERSATION_MESSAGE_TYPE_BCA) closeUndoMessageToast();
  if (type === CONVERSATION_MESSAGE_TYPE_TEXT && isEmpty(written)) return Promise.resolve();
  const isNewest = type === CONVERSATION_MESSAGE_TYPE_BCA ? undefined : messageTurns();
  conversation.dispatch(
    addToMessageQueue({
      ...showPending(conversation, messageDetails, written),
      isPrivate: false,
      messageDetails,
      executeUndoAction: ({ attachments, idFromServer }) =>
        isNewest?.() &&
        conversation.isInSession &&
        showUndoToast(() =>
          undoMessage(conversation, { ...messageDetails, attachments, idFromServer }),
        ),
    }),
  );
  const channel = conversation.get().conversationDetails.type || "no channel";
  trackEvent("send_message", { tenantId: messageDetails.tenantId, channel });
  return afterReply(conversation, messageDetails.createdAt);
}

/** The same for a private note, unless it has neither text nor files. */
export function queueNote(conversation: OpenConversation, written: Written): void {
  const messageDetails = noteDetails(conversation, written);
  closeUndoMessageToast();
  if (isEmpty(written)) return;
  messageTurns();
  const place = showPending(conversation, messageDetails, written);
  conversation.dispatch(addToMessageQueue({ ...place, isPrivate: true, messageDetails }));
}

/** Neither text nor files. */
export const isEmpty = ({ message, attatchmentsFromMacros = [] }: Written) =>
  isBlank(message.mediaValue) && message.attachments.length + attatchmentsFromMacros.length === 0;

/** Puts the pending item into the timeline, and gives what the requests of both kinds share. */
function showPending(
  conversation: OpenConversation,
  details: ReturnType<typeof replyDetails | typeof noteDetails>,
  { attatchmentsFromMacros: macroAttachments = [] }: Written,
) {
  const attachments = [...macroAttachments, ...details.attachments];
  // Where a message names nobody, the service writes to the customer.
  const { actualToEmails = [addressOf(conversation.get().conversationDetails)] } = details;
  conversation.addNewMessage({ ...details, attachments, actualToEmails });
  return { conversationId: conversation.id, messageId: details.id, macroAttachments };
}
