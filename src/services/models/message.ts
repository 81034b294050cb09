/*
 * Reads and sends a conversation's messages, notes, drafts and reactions over GraphQL, and takes a
 * sent e-mail back over REST. A single creation is a private mutation that cuts the record down to
 * the service's input, wrapped by a public method that settles the outcome. Messages, notes and
 * reactions turn a failure into a result that invites another attempt, while a failed draft
 * rejects.
 */
import type { ConversationMessage, MessagesPage } from "@/foundation/records/message";
import { HelpdeskGraphQL } from "./graphql";
import {
  draftInput,
  messageInput,
  type NewDraft,
  type NewMessage,
  type NewNote,
  type NewReaction,
  noteInput,
} from "./messageInputs";
import { messageSelection, removedDraftSelection } from "./messageSelection";

/** The message was not created, or nobody knows: the agent may send it again. */
export interface FailedMessage {
  /**
   * Tells this apart from a created message; the reasons are missing when the service answered
   * without an error but gave no id.
   */
  isResend: true;
  message?: string;
  failedReason?: string;
}

/** The messages, private notes and drafts of a conversation. */
export class Message extends HelpdeskGraphQL {
  /** The whole history, the oldest first. */
  static getMessages = this.query<ConversationMessage[], [{ conversationId: string }]>({
    name: "messages",
    field: "getAllMessages",
    variables: { conversationId: "ID" },
    selection: messageSelection,
  });

  static removeDraftMessage = this.mutation<
    ConversationMessage,
    [{ conversationId: string; id: string; createdAt: number }]
  >({
    name: "messages",
    field: "removeDraftMessage",
    variables: { conversationId: "ID", id: "ID", createdAt: "Float" },
    selection: removedDraftSelection,
  });

  /**
   * A null `lastEvaluatedKey` asks for the newest page. Later keys are built by `takeHistoryPage`
   * from the oldest message it was given, not taken from the answer's `lastEvaluatedKey`.
   */
  static getAllMessagesPaginated = this.query<
    MessagesPage,
    [{ conversationId: string; lastEvaluatedKey: string | null; pageSize: number }]
  >({
    name: "messages",
    field: "getAllMessagesPaginated",
    variables: { conversationId: "ID", lastEvaluatedKey: "String", pageSize: "Int" },
    selection: `messages { ${messageSelection} } lastEvaluatedKey message`,
  });

  static createMessages = this.mutation<unknown, [messages: NewMessage[]]>({
    name: "createBulkMessages",
    variables: { messages: "[MessageInput]" },
    // Each message is cut down just as in `createMessage`, but nothing catches a failure here, so
    // the caller has to handle a rejection.
    values: (messages) => ({ messages: messages.map(messageInput) }),
  });

  /**
   * Kept private because it can reject; senders go through `createMessage`.
   */
  private static messageCreation = this.mutation<ConversationMessage | null, [message: NewMessage]>(
    {
      name: "createMessage",
      variables: { message: "MessageInput" },
      selection: messageSelection,
      values: (message) => ({ message: messageInput(message) }),
    },
  );

  /** Never fails: whoever sends has to keep the message for another attempt. */
  static async createMessage(message: NewMessage): Promise<ConversationMessage | FailedMessage> {
    try {
      // The `await` has to stay inside the `try`: a promise returned as it is would reject past
      // the `catch`.
      const created = await Message.messageCreation(message);
      // Only an id proves that the message was stored, so a null answer counts as not created.
      return created?.id ? created : { isResend: true };
    } catch (failure) {
      const reason = reasonOf(failure);
      return { isResend: true, message: reason, failedReason: reason };
    }
  }

  private static reactionUpdate = this.mutation<{ id?: string } | null, [reaction: NewReaction]>({
    name: "updateMessageReaction",
    variables: { reaction: "ReactionInput" },
    values: "inOrder",
  });

  static async updateMessageReaction({ reactionData }: { reactionData: NewReaction }) {
    try {
      const answer = await Message.reactionUpdate(reactionData);
      // Any answer without an id, be it null or `true`, asks for a retry; `message` is added only
      // when the request itself failed.
      return answer?.id ? answer : { retry: true };
    } catch (failure) {
      return { retry: true, message: reasonOf(failure) };
    }
  }

  /** The text of a stored file: the full HTML of a long e-mail. */
  static fileDownload = this.query<string, [Key: string]>({
    name: "fileDownload",
    variables: { Key: "String" },
    values: "inOrder",
  });

  private static draftCreation = this.mutation<ConversationMessage | null, [draft: NewDraft]>({
    name: "createDraft",
    variables: { draft: "DraftInput" },
    selection: messageSelection,
    values: (draft) => ({ draft: draftInput(draft) }),
  });

  /**
   * A null answer becomes an empty object, so callers should look for an id before they treat the
   * draft as stored. A failed request rejects, unlike with messages and notes.
   */
  static async createDraft(draft: NewDraft): Promise<Partial<ConversationMessage>> {
    return (await Message.draftCreation(draft)) ?? {};
  }

  private static noteCreation = this.mutation<ConversationMessage | null, [note: NewNote]>({
    name: "createPrivateNote",
    variables: { note: "PrivateNoteInput" },
    selection: messageSelection,
    values: (note) => ({ note: noteInput(note) }),
  });

  /** Never fails, like `createMessage`. */
  static async createPrivateNote(note: NewNote): Promise<ConversationMessage | FailedMessage> {
    try {
      const created = await Message.noteCreation(note);
      // The same test for an id as in `createMessage`.
      return created?.id ? created : { isResend: true };
    } catch (failure) {
      return { isResend: true, failedReason: reasonOf(failure) };
    }
  }

  /** Takes an e-mail back that was just sent. The id is the service's. */
  static undoMessage = this.restBody<unknown, [messageId: string]>(
    "POST",
    `${this.url}/undo-sent-message`,
    { body: (messageId) => ({ messageId }) },
  );
}

/**
 * Also logs the failure, since the callers turn it into a plain result and the stack would be
 * lost. A thrown value that is no `Error` is written out as text.
 */
function reasonOf(failure: unknown): string {
  console.error(failure);
  return failure instanceof Error ? failure.message : String(failure);
}
