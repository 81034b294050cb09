import { File } from "@/services/models/file";
import { Message } from "@/services/models/message";
import { type ActionApi, asyncAction } from "../asyncAction";
import { ownerOf } from "../editor/owner";
import { Socket } from "../live/socket";
import { SocketEvents } from "../live/socketEvents";
import type { MessageSendRequest, SentMessage } from "./messageRequest";
import { isSameMessage } from "./sameMessage";

/** Takes a message over. One that is on its way already, or has arrived, is not sent again. */
export const addToMessageQueue = asyncAction(
  "conversations/addToMessageQueue",
  async ({ dispatch, getState }, request: MessageSendRequest) => {
    const { conversationId, messageId } = request;
    const { messageQueue, sentMessagesQueue } = getState().conversations;
    const isKnown = [messageQueue, sentMessagesQueue].some(
      (queue) => queue[conversationId]?.[messageId],
    );
    if (!isKnown) dispatch(sendMessage({ owner: ownerOf(getState()), ...request }));
    return request;
  },
);

/** Yields the message as it was sent; a failure leaves the request as it came, for another attempt. */
export const sendMessage = asyncAction(
  "conversations/sendMessage",
  async ({ getState }, request: MessageSendRequest): Promise<SentMessage> => {
    const { messageDetails, executeUndoAction } = request;
    const isOwn = () => ownerOf(getState()) === request.owner;

    const known = await findCreated(request, getState());
    if (known) return { ...messageDetails, ...known };

    const attachments = await uploadAttachments(request);
    // Uploads take their time: by now another agent may be signed in.
    if (!isOwn()) throw new Error("The session has ended");
    const created = request.isPrivate
      ? await Message.createPrivateNote({ ...request.messageDetails, attachments })
      : await Message.createMessage({ ...request.messageDetails, attachments });
    if (isOwn()) {
      // Also where the service reports a failure: it may have created the message nevertheless.
      Socket.emit(SocketEvents.CONVERSATION_NEW_MESSAGE_ADDED, { ...messageDetails, attachments });
    }
    if ("isResend" in created) throw new Error(created.failedReason);

    const sent = { ...messageDetails, attachments, idFromServer: created.id };
    if ("allowUnsend" in sent && sent.allowUnsend) offerUndo(sent, executeUndoAction);
    return sent;
  },
);
