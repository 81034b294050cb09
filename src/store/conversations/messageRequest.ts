import type { DeviceFile } from "@/platform/upload";
import type { NewMessage, NewNote } from "@/services/models/messageInputs";

/** What the timeline and the live event carry besides what the service takes. */
interface Outgoing {
  /** Made by the app; the service gives the message another one. */
  id: string;
  /** To be uploaded. */
  attachments?: DeviceFile[];
  tenantId?: string;
  personId?: string;
  isPending?: boolean;
  status?: string;
  isDirty?: boolean;
  /** To the customer's own address of that time, not to a typed one. */
  isToCustomer?: boolean;
}

export type ReplyDetails = Omit<NewMessage, keyof Outgoing> & Outgoing;
export type NoteDetails = Omit<NewNote, keyof Outgoing> &
  Outgoing & { type?: "note"; mentionsId?: string[] };
export type MessageDetails = ReplyDetails | NoteDetails;

/** The message with the keys of all its stored files. */
export type SentMessage = Omit<MessageDetails, "attachments"> & {
  attachments: string[];
  idFromServer: string;
};

export type MessageSendRequest = {
  conversationId: string;
  /** The same as the message's own. */
  messageId: string;
  /** Keys of files that are stored already. */
  macroAttachments: string[];
  /** Offers to take the message back. */
  executeUndoAction?: (sent: SentMessage) => void;
  /** The session in whose name it goes out, noted as it is queued. */
  owner?: string;
} & (
  | { isPrivate: false; messageDetails: ReplyDetails }
  | { isPrivate: true; messageDetails: NoteDetails }
);

/** Where a message stands in the queues. */
export type Place = Pick<MessageSendRequest, "conversationId" | "messageId">;

export type SentRequest = Omit<MessageSendRequest, "messageDetails"> & {
  messageDetails: SentMessage;
};

/** The same message, for the conversation that its own has become part of. */
export const movedRequest = (request: MessageSendRequest, conversationId: string) =>
  ({
    ...request,
    conversationId,
    messageDetails: { ...request.messageDetails, conversationId },
  }) as MessageSendRequest;
