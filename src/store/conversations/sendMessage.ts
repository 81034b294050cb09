import { createAction } from "@reduxjs/toolkit";
import type { ConversationMessage } from "@/foundation/records/message";
import { File } from "@/services/models/file";
import { Message } from "@/services/models/message";
import { asyncAction } from "../asyncAction";
import { ownerOf } from "../editor/owner";
import { Socket } from "../live/socket";
import { SocketEvents } from "../live/socketEvents";
import type { RootState, StoreApi } from "../store";
import { askAfter, idNow } from "./merging";
import {
  type MessageSendRequest,
  movedRequest,
  type Place,
  type SentMessage,
  type SentRequest,
} from "./messageRequest";
import { findCreated } from "./sameMessage";

const onTheirWay = new Map<string, Promise<unknown>>();

/**
 * Settles when the service has taken or refused what was sent into a conversation. A change of the
 * record that mails go by would reach those that still upload their files.
 */
export const messagesLeft = (conversationId: string): Promise<unknown> =>
  onTheirWay.get(conversationId) ?? Promise.resolve();

/** Takes a message over. One that is on its way already, or has arrived, is not sent again. */
export const addToMessageQueue = asyncAction(
  "conversations/addToMessageQueue",
  async ({ dispatch, getState }, given: MessageSendRequest) => {
    const { messageQueue, sentMessagesQueue, ...state } = getState().conversations;
    const request = movedRequest(given, idNow(state, given.conversationId));
    const { conversationId, messageId } = request;
    const isKnown = [messageQueue, sentMessagesQueue].some(
      (queue) => queue[conversationId]?.[messageId],
    );
    if (!isKnown) {
      const sending = dispatch(sendMessage({ owner: ownerOf(getState()), ...request }));
      onTheirWay.set(conversationId, Promise.all([messagesLeft(conversationId), sending]));
      // Perhaps its conversation is there no more.
      sending.unwrap().catch(() => dispatch(askAfter(conversationId)).catch(() => {}));
    }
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
        const history = await Message.getMessages({ conversationId });
        const created = confirmByHistory(getState(), request, history);
        if (created) return created;
      }
      return { ...request, messageDetails: await create(request, getState) };
    } catch (failure) {
      // A page of the history may have shown it while its answer was awaited.
      const sent = sentOf(getState(), request);
      if (sent) return { ...request, messageDetails: sent };
      console.log("The message was not sent", failure);
      throw request;
    }
  },
);

/** A message that the history holds has arrived after all, and the colleagues are told so now. */
export function confirmByHistory(
  state: RootState,
  request: MessageSendRequest,
  history: ConversationMessage[],
): SentRequest | undefined {
  const created = findCreated(request, history);
  if (!created) return undefined;
  // Under the service's id: by that they know it if they have loaded it meanwhile.
  const { idFromServer: id, attachments } = created.messageDetails;
  announce(state, request, { id, attachments });
  return created;
}

async function create(
  request: MessageSendRequest,
  getState: StoreApi["getState"],
): Promise<SentMessage> {
  const { messageDetails, executeUndoAction } = request;
  const attachments = [...request.macroAttachments, ...(await upload(messageDetails.attachments))];

  // The files took their time: somebody else may be signed in by now.
  if (ownerOf(getState()) !== request.owner) throw new Error("The session has ended");
  const answer = request.isPrivate
    ? await Message.createPrivateNote({ ...request.messageDetails, attachments })
    : await Message.createMessage({ ...request.messageDetails, attachments });
  if ("isResend" in answer) throw new Error(answer.failedReason);
  announce(getState(), request, { id: messageDetails.id, attachments });

  const sent = { ...messageDetails, attachments, idFromServer: answer.id };
  try {
    if ("allowUnsend" in messageDetails && messageDetails.allowUnsend) executeUndoAction?.(sent);
  } catch (failure) {
    // The message is out, whatever became of the offer.
    console.error(failure);
  }
  return sent;
}

/** Only for a message that the service has: once, and in the name of the agent who wrote it. */
function announce(
  state: RootState,
  request: MessageSendRequest,
  known: Pick<SentMessage, "id" | "attachments">,
): void {
  if (sentOf(state, request) || ownerOf(state) !== request.owner) return;
  Socket.emit(SocketEvents.CONVERSATION_NEW_MESSAGE_ADDED, { ...request.messageDetails, ...known });
}

function sentOf({ conversations }: RootState, { conversationId, messageId }: Place) {
  return conversations.sentMessagesQueue[idNow(conversations, conversationId)]?.[messageId];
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
