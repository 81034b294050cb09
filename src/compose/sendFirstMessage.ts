import type { ComposerMessage, ComposerSendOptions } from "@/composer/composerMessage";
import { senderKind, sendersOf } from "@/composer/header/senders";
import { untilSent } from "@/composer/sending/untilSent";
import { OpenConversation } from "@/conversation/openConversation";
import { watchForFailures } from "@/conversation/sending/failedMessages";
import { noteDetails } from "@/conversation/sending/messageDetails";
import { isEmpty } from "@/conversation/sending/queueing";
import { runQuickActions } from "@/conversation/sending/quickActionSequence";
import { TYPE_USER } from "@/foundation/constants";
import { renderErrorToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import { customerOf } from "@/store/conversations/merging";
import type { ReplyDetails } from "@/store/conversations/messageRequest";
import { addToMessageQueue } from "@/store/conversations/sendMessage";
import { conversationOpened, savedDrafts } from "@/store/editor/drafts";
import { ownerOf } from "@/store/editor/owner";
import { Socket } from "@/store/live/socket";
import { SocketEvents } from "@/store/live/socketEvents";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import { requireConfig } from "@/store/session/authSlice";
import { beginConversation } from "./beginConversation";
import { actionsOnNew } from "./quickActions";
import { asConversation, messageDetails, missingContact, type Opening } from "./records";

/** One at a time, wherever it was begun: its screen may be left and opened again meanwhile. */
export const BEGINNING = "begin a conversation";

interface Surroundings {
  subscribe: (listener: () => void) => () => void;
  /** The quick actions are done too. */
  onDone: () => void;
}

/**
 * Begins a conversation with what was written into its draft. Settles as soon as the message is queued,
 * or with false where there is nobody to write to. A quick action that fails later has told the agent.
 */
export function sendFirstMessage(
  draft: OpenConversation,
  message: ComposerMessage,
  options: Partial<ComposerSendOptions>,
  { subscribe, onDone }: Surroundings,
): Promise<boolean> {
  const { conversationDetails, currentChannel: channel, isPrivate } = draft.get();
  const { id, ...creator } = conversationDetails.creator ?? {};
  if (!id) return Promise.resolve(false);
  const atPress: Opening = { recipient: { ...creator, id }, channel, options };
  const description = missingContact(atPress);
  if (description) {
    untilSent(renderErrorToast({ description }));
    return Promise.resolve(false);
  }

  return new Promise((resolve, reject) => {
    const send = async () => {
      draft.set({ isPopoverVisible: false });
      draft.dispatch(blurEditorAction());
      const opening = await withSender(atPress, draft);
      const { record, confirm } = await beginConversation(opening, draft);
      const conversation = new OpenConversation(asConversation(record, opening), draft);
      // It may be merged before anybody has opened it, with a message in it that has failed.
      const { type = TYPE_USER, ...customer } = customerOf(conversation.get().conversationDetails);
      const owner = ownerOf(draft.getState());
      draft.dispatch(conversationOpened({ owner, id: record.id, customer: { ...customer, type } }));
      const { instaActions, attatchmentsFromMacros = [] } = options;
      const queue = (written: ComposerMessage, storedFiles: string[] = []) => {
        const details = messageDetails(record.id, written, opening, draft.getState());
        void queueReply(conversation, details, storedFiles);
      };

      if (!isEmpty({ ...options, message })) {
        if (isPrivate) queueNote(conversation, message, options);
        else queue(message, attatchmentsFromMacros);
      }
      confirm();
      resolve(true);
      watchForFailures(conversation, subscribe);

      // The reports of quick actions are replies, and with a note the customer gets none.
      const operations = actionsOnNew(conversation, isPrivate ? () => {} : queue);
      if (instaActions) await runQuickActions(operations, instaActions);
      onDone();
    };
    unlessRunning(BEGINNING, send).then(() => resolve(false), reject);
  });
}

/**
 * A mail without a sender begins a conversation that belongs to no mailbox. Where these were refused, they
 * are asked for once more. Where there are none, or never any for this agent, the service has to choose.
 */
async function withSender(opening: Opening, draft: OpenConversation): Promise<Opening> {
  const { channel, options } = opening;
  if (options.emailFrom || senderKind(channel) !== "email") return opening;
  const owner = ownerOf(draft.getState());
  // One may have been chosen in an earlier session, though the From line cannot show it now.
  const chosen = savedDrafts(draft.getState())[draft.id]?.chosenSenders;
  await draft.dispatch(requireConfig("get/emails")).catch(() => {});
  if (ownerOf(draft.getState()) !== owner) throw new Error("The session has ended");
  const { auth, channels } = draft.getState();
  const workspace = { config: auth.config, channels };
  const { mailbox } = sendersOf(draft.get().conversationDetails, chosen, workspace);
  return { ...opening, options: { ...options, emailFrom: mailbox } };
}

/** The colleagues hear of it at once, and again when it has arrived. */
async function queueReply(
  { id: conversationId, dispatch }: OpenConversation,
  details: ReplyDetails,
  macroAttachments: string[],
): Promise<void> {
  const place = { conversationId, messageId: details.id, macroAttachments };
  await dispatch(addToMessageQueue({ ...place, messageDetails: details, isPrivate: false }));
  Socket.emit(SocketEvents.CONVERSATION_NEW_MESSAGE_ADDED, details);
}

function queueNote(
  conversation: OpenConversation,
  message: ComposerMessage,
  options: Partial<ComposerSendOptions>,
): void {
  const details = noteDetails(conversation, { ...options, message });
  const { attatchmentsFromMacros: macroAttachments = [] } = options;
  const place = { conversationId: conversation.id, messageId: details.id, macroAttachments };
  conversation.dispatch(addToMessageQueue({ ...place, messageDetails: details, isPrivate: true }));
}
