import { CONVERSATION_MESSAGE_TYPE_BCA } from "@/foundation/constants";
import type { Time } from "@/foundation/records/conversation";
import type { ConversationMessage } from "@/foundation/records/message";
import type { MessageSendRequest, SentRequest } from "./messageRequest";

interface AnyMessage {
  id: string;
  type?: string;
  mediaValue?: string;
  createdAt?: Time;
  senderId?: string;
  senderType?: string;
  /** The author of a note. */
  operatorId?: string;
  /** Stored files by their keys, or files of the device. */
  attachments?: (string | { name: string })[];
}

/**
 * Finds the message of an agent again that the app or a live event brought before. The service gives
 * it an id of its own; its kind, its author, its time to the millisecond and the names of its files stay.
 */
export function isSameMessage(one: AnyMessage, other: AnyMessage): boolean {
  if (one.id === other.id) return true;
  return one.senderType !== "customer" && marksOf(one) === marksOf(other);
}

function marksOf(message: AnyMessage): string {
  const { type, mediaValue, createdAt, senderId, operatorId, attachments } = message;
  const names = attachments?.map((file) =>
    typeof file === "string" ? file.split("/")[2] : file.name,
  );
  // Quick actions may report several things in one millisecond.
  const report = type === CONVERSATION_MESSAGE_TYPE_BCA && mediaValue;
  return JSON.stringify([type, Number(createdAt), senderId || operatorId, names ?? [], report]);
}

/** A request as it counts after a success, where the history shows that the service has it. */
export function findCreated(
  request: MessageSendRequest,
  history: ConversationMessage[],
): SentRequest | undefined {
  const { messageDetails, macroAttachments } = request;
  const attachments = [...macroAttachments, ...(messageDetails.attachments ?? [])];
  const created = history.find((one) => isSameMessage(one, { ...messageDetails, attachments }));
  if (!created) return undefined;
  const sent = { attachments: created.attachments ?? [], idFromServer: created.id };
  return { ...request, messageDetails: { ...messageDetails, ...sent } };
}
