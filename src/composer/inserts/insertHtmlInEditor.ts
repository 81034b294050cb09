import { INSTA_ACTIONS } from "@/foundation/constants";
import type { DraftAction, TimelineMessage } from "@/foundation/records/message";
import type { DeviceFile } from "@/platform/upload";
import { besides, contentSaved } from "@/store/editor/drafts";
import { type DraftExtras, type EditorContent, hasTextOrFiles } from "@/store/editor/editorContent";
import { ownerOf } from "@/store/editor/owner";
import type { AppDispatch, Thunk } from "@/store/store";
import { isForwardChannel, isMailChannel, NOTE_CHANNEL } from "../channels";
import { EMPTIED, htmlOf, withElements } from "../composerFields";
import { hasOpenComposer } from "../openComposers";
import { type Addressees, type EmbedElement, insertInComposer } from "./embedPayload";

const { ASSIGN, PRIORITY, CLOSE, TAG, HTTP_TARGET, LAST_ORDER } = INSTA_ACTIONS;

/** A draft, a sent message, or a text for which the composer's own addresses hold. */
export type WrittenMessage = Pick<
  TimelineMessage,
  | "conversationId"
  | "text"
  | "mediaValue"
  | "attachments"
  | "instaActions"
  | "activeInputTab"
  | "activeChildTab"
  | "selectedCCAndBCC"
  | "ccEmails"
  | "bccEmails"
  | "forwardToEmail"
> &
  DraftExtras & {
    currentConversationChannel?: string;
    sendEmailFrom?: string;
    /** Those that are not uploaded yet. */
    files?: DeviceFile[];
  };

/**
 * Puts a message or a draft into its conversation's composer, in front of what stands there. Where the
 * agent has left meanwhile, it waits for them: also in another workspace, if its owner is named.
 */
export function insertHtmlInEditor(
  message: WrittenMessage,
  dispatch: AppDispatch,
  owner?: string,
): void {
  const { conversationId } = message;
  const draft = { value: embedsOf(message), addressees: addresseesOf(message) };
  if (hasOpenComposer(conversationId))
    dispatch(insertInComposer(conversationId, { embedType: "draft", ...draft }));
  else dispatch(keepFor(conversationId, contentOf(message), owner));
}

/** Texts of two times are not joined without the agent: one that is there already stays by itself. */
const keepFor =
  (id: string, content: EditorContent, owner?: string): Thunk =>
  (dispatch, getState) => {
    const keeper = owner ?? ownerOf(getState());
    const there = getState().editor.savedEditorContent[keeper]?.[id];
    if (there && hasTextOrFiles(there)) dispatch(besides(keeper, id, there));
    dispatch(contentSaved({ owner: keeper, id, content }));
  };

/** A message or a draft as a composer saves what stands in it. */
export function contentOf(message: WrittenMessage): EditorContent {
  const elements = embedsOf(message);
  const addressees = addresseesOf(message);
  const { channel = NOTE_CHANNEL, forwardToEmail, senders } = addressees ?? {};
  const isForward = isForwardChannel(channel);
  const fields = {
    ...EMPTIED,
    cc: addressees?.ccEmails ?? [],
    bcc: addressees?.bccEmails ?? [],
    forwardToEmail: isForward ? forwardToEmail : "",
    chosenSenders: senders,
  };
  return {
    conversationId: message.conversationId,
    ...withElements(fields, elements),
    htmlValue: htmlOf(elements),
    // The last message brings them then.
    presetCopies: addressees?.ccEmails ? undefined : { ccEmails: [], bccEmails: [] },
    emailTo: isForward ? undefined : forwardToEmail,
    currentChannel: channel,
    isPrivate: addressees !== undefined && !addressees.channel,
    updatedAt: Date.now(),
  };
}

/** A message's text, its files and its quick actions, as a composer takes them. */
function embedsOf(message: WrittenMessage): EmbedElement[] {
  const keys = (message.attachments ?? []).filter((file) => typeof file === "string");
  const { files, instaActions, httpTargets = [], lastOrderActions = [] } = message;
  return [
    { embedType: "text", value: message.text || message.mediaValue || "" },
    ...(keys.length ? [{ embedType: "attachmentURLS" as const, value: keys }] : []),
    ...(files?.length ? [{ embedType: "files" as const, value: files }] : []),
    ...(instaActions ?? []).flatMap((action) => embedOf(action) ?? []),
    ...httpTargets.map((target) => ({ ...target, embedType: HTTP_TARGET })),
    ...lastOrderActions.map((action) => ({ ...action, embedType: LAST_ORDER })),
  ];
}

function addresseesOf(message: WrittenMessage): Addressees | undefined {
  const { activeInputTab, activeChildTab, currentConversationChannel, forwardToEmail } = message;
  const { ccEmails, bccEmails } = message.selectedCCAndBCC ?? message;
  const { sendEmailFrom: mailbox, chosenSenders = mailbox ? { mailbox } : undefined } = message;
  const channel = activeChildTab ?? currentConversationChannel;
  if (!channel) return undefined;
  const isNote = activeInputTab === "note";
  return {
    channel: isNote ? undefined : channel,
    // No chat has copies, nor has every note, and what follows may be a mail that has.
    ...(((isNote && ccEmails) || isMailChannel(channel)) && {
      ccEmails: ccEmails ?? [],
      bccEmails: bccEmails ?? [],
    }),
    forwardToEmail,
    senders: chosenSenders,
  };
}

function embedOf(saved: DraftAction): EmbedElement | undefined {
  switch (saved.action) {
    case ASSIGN:
      return { ...saved.value, embedType: ASSIGN };
    case PRIORITY:
      return { embedType: PRIORITY, value: saved.value.priorityId ?? saved.value.id };
    case CLOSE:
      return { embedType: CLOSE, label: "Close", key: CLOSE };
    case TAG:
      return { ...saved.value, embedType: TAG };
    default:
      return undefined;
  }
}
