import { STATUS_TYPE_OPEN_VALUE } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { RequestFailure } from "@/services/http/transport";
import { Conversation } from "@/services/models/conversation";
import type { AgentConversation } from "@/services/models/conversationInputs";
import { conversationBegun } from "@/store/editor/editorSlice";
import { ownerOf } from "@/store/editor/owner";
import type { StoreApi } from "@/store/store";
import { isChat, newConversation, type Opening } from "./records";

/** A conversation that the service has. */
export interface Begun {
  record: AgentConversation;
  /** To be called once its first message is queued: the next one needs a conversation of its own. */
  confirm: () => void;
}

/**
 * Creates a conversation. The last attempt for the same recipient, channel and sender may have made one
 * although its answer got lost: then that one is taken.
 */
export async function beginConversation(opening: Opening, store: StoreApi): Promise<Begun> {
  const { dispatch, getState } = store;
  const { recipient, channel, options } = opening;
  const state = getState();
  const owner = ownerOf(state);
  const sender = isChat(channel) ? options.brandFrom?.appClientId : options.emailFrom;
  const purpose = JSON.stringify([owner, recipient.id, channel, sender]);
  const confirm = () => dispatch(conversationBegun({ purpose }));

  const last = state.editor.unconfirmedConversations[purpose];
  const existing = last ? await find(last) : null;
  // One that a colleague has done away with since is left alone.
  const isOpen = existing?.status === STATUS_TYPE_OPEN_VALUE && !existing.isArchived;
  const id = last && (isOpen || !existing) ? last : `NEW_CONV_FA${Date.now()}`;
  const record = newConversation(id, opening, state);
  if (!isOpen) {
    dispatch(conversationBegun({ purpose, id }));
    await create(record, channel);
  } else if ((record.subject ?? "") !== (existing.subject ?? "")) {
    await Conversation.updateSubject(id, record.subject ?? "");
  }
  if (ownerOf(getState()) !== owner) throw new Error("The session has ended");
  return { record, confirm };
}

/** Only without an answer it is left open whether the conversation exists. */
const find = (id: string): Promise<ConversationRecord | null> =>
  Conversation.getConversationById(id).catch((failure) => {
    if (failure instanceof RequestFailure) throw failure;
    return null;
  });

function create(record: AgentConversation, channel: string): Promise<unknown> {
  const isInMessenger = record.type !== channel || isChat(channel);
  return isInMessenger
    ? Conversation.createMessengerConversationFromAgent([record])
    : Conversation.createEmailConversationFromAgent([record]);
}
