import { createAction } from "@reduxjs/toolkit";
import { File } from "@/services/models/file";
import { Message } from "@/services/models/message";
import { type ActionApi, asyncAction } from "../asyncAction";
import { ownerOf } from "../editor/owner";
import { Socket } from "../live/socket";
import { SocketEvents } from "../live/socketEvents";
import type { MessageSendRequest, Place, SentMessage, SentRequest } from "./messageRequest";
import { findCreated } from "./sameMessage";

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

/** The agent gives a message up: the device forgets it. */
export const discardFailedMessage = createAction<Place>("conversations/discardFailedMessage");

/** Fails with the whole request, so that it can be handed in again. */
export const sendMessage = asyncAction(
  "conversations/sendMessage",
  async ({ getState }, request: MessageSendRequest): Promise<SentRequest> => {
    const { conversationId, messageId } = request;
    const { failedMessagesQueue } = getState().conversations;
    try {
      if (failedMessagesQueue[conversationId]?.[messageId]) {
        // The last attempt may have reached the service although its answer got lost.
        const created = findCreated(request, await Message.getMessages({ conversationId }));
        if (created) return created;
      }
      return { ...request, messageDetails: await create(request, getState) };
    } catch (failure) {
      console.log("The message was not sent", failure);
      throw request;
    }
  },
);

async function create(
  request: MessageSendRequest,
  getState: ActionApi["getState"],
): Promise<SentMessage> {
  const { messageDetails, executeUndoAction } = request;
  const attachments = [...request.macroAttachments, ...(await upload(messageDetails.attachments))];

  // The files took their time: somebody else may be signed in by now.
  const isOwn = () => ownerOf(getState()) === request.owner;
  if (!isOwn()) throw new Error("The session has ended");
  const answer = request.isPrivate
    ? await Message.createPrivateNote({ ...request.messageDetails, attachments })
    : await Message.createMessage({ ...request.messageDetails, attachments });
  // After a failure too: the message may be there nevertheless.
  if (isOwn()) {
    Socket.emit(SocketEvents.CONVERSATION_NEW_MESSAGE_ADDED, { ...messageDetails, attachments });
  }
  if ("isResend" in answer) throw new Error(answer.failedReason);

  const sent = { ...messageDetails, attachments, idFromServer: answer.id };
  try {
    if ("allowUnsend" in messageDetails && messageDetails.allowUnsend) executeUndoAction?.(sent);
  } catch (failure) {
    // The message is out, whatever became of the offer.
    console.error(failure);
  }
  return sent;
}

/** All at once; the keys come in the order of the files. */
async function upload(files: MessageSendRequest["messageDetails"]["attachments"] = []) {
  try {
    const answers = await Promise.all(files.map((file) => File.upload(file)));
    return answers.map(({ data }) => data.fileUpload);
  } catch (failure) {
    console.log("Attachments upload ERROR");
    throw failure;
  }
}
