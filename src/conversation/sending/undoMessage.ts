import { isMailAddressKept } from "@/composer/composerFields";
import { insertHtmlInEditor } from "@/composer/inserts/insertHtmlInEditor";
import { NO_QUICK_ACTIONS } from "@/composer/inserts/quickActions";
import { isBlank } from "@/foundation/html/plainText";
import { returnName } from "@/foundation/people";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { Message } from "@/services/models/message";
import { idNow } from "@/store/conversations/merging";
import type { SentMessage } from "@/store/conversations/messageRequest";
import { besides, contentSaved } from "@/store/editor/drafts";
import { type EditorContent, hasTextOrFiles, isWrittenForward } from "@/store/editor/editorContent";
import { ownerOf } from "@/store/editor/owner";
import { type OpenConversation, screensOf } from "../openConversation";
import { leaveEmptyNote } from "../reply/leaveEmptyNote";
import { FILES_ONLY, type replyDetails } from "./messageDetails";

type SentReply = Omit<ReturnType<typeof replyDetails>, "attachments"> &
  Pick<SentMessage, "attachments" | "idFromServer">;

/**
 * Takes a mail back that the service still holds. The agent may be anywhere by now: its text and files
 * go to its own conversation, and join what has been written there since.
 */
export async function undoMessage(sentIn: OpenConversation, sent: SentReply): Promise<void> {
  const owner = ownerOf(sentIn.getState());
  const conversationId = () => idNow(sentIn.getState().conversations, sentIn.id);
  if (!(await isTakenBack(conversationId(), sent.idFromServer))) {
    renderErrorToast();
    return;
  }
  const id = conversationId();
  const screens = screensOf(id);
  for (const screen of screens) {
    screen.removeItem(sent.id);
    screen.removeItem(sent.idFromServer);
  }

  const written = {
    ...sent,
    conversationId: id,
    mediaValue: sent.mediaValue === FILES_ONLY ? "" : sent.mediaValue,
    // Where a composer looks for the one address that a draft can hold.
    forwardToEmail: sent.actualToEmails?.[0],
  };
  const screen = screens.at(-1);
  if (screen) {
    leaveEmptyNote(screen);
    insertHtmlInEditor(written, screen.dispatch);
  } else {
    returnToDraft(sentIn, written, owner);
  }
  if (!screen?.isInFront) tellWhere(sentIn);
}

/** The conversation may even be closed by now, so that no list leads back to it by itself. */
function tellWhere({ get }: OpenConversation): void {
  const name = returnName(get().conversationDetails.creator).trim() || "the customer";
  renderSuccessToast({
    description: `Your message to ${name} was not sent. It waits in its conversation.`,
  });
}

/** Where the answer got lost, the history tells: a mail that is gone must not stand there as sent. */
async function isTakenBack(conversationId: string, id: string): Promise<boolean> {
  try {
    await Message.undoMessage(id);
    return true;
  } catch {
    const history = await Message.getMessages({ conversationId }).catch(() => undefined);
    return history !== undefined && !history.some((message) => message.id === id);
  }
}

function returnToDraft(
  { get, dispatch, getState }: OpenConversation,
  sent: SentReply,
  owner: string,
): void {
  const id = sent.conversationId;
  const there = getState().editor.savedEditorContent[owner]?.[id];
  const isForward = there && isWrittenForward(there);
  // The customer must not get what was meant for somebody else.
  if (isForward) dispatch(besides(owner, id, there));
  const saved = isForward ? undefined : there;
  const content: EditorContent = {
    ...NO_QUICK_ACTIONS,
    attatchments: [],
    ...(saved && hasTextOrFiles(saved)
      ? saved
      : {
          ...saved,
          cc: sent.ccEmails ?? [],
          bcc: sent.bccEmails ?? [],
          chosenSenders: { mailbox: sent.sendEmailFrom },
          emailTo: isMailAddressKept(get().conversationDetails) ? undefined : sent.forwardToEmail,
          presetCopies: undefined,
          currentChannel: sent.currentConversationChannel ?? "",
          isPrivate: false,
        }),
    htmlValue: sent.mediaValue + (isBlank(saved?.htmlValue) ? "" : saved?.htmlValue),
    existingAttachmentURL: [...sent.attachments, ...(saved?.existingAttachmentURL ?? [])],
    updatedAt: Date.now(),
  };
  dispatch(contentSaved({ owner, id, content }));
}
