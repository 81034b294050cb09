import { INSTA_ACTIONS } from "@/foundation/constants";
import type { DraftAction, TimelineMessage } from "@/foundation/records/message";
import type { ChosenSenders } from "@/store/editor/editorContent";
import type { AppDispatch } from "@/store/store";
import { type Addressees, type EmbedElement, insertInComposer } from "./embedPayload";

const { ASSIGN, PRIORITY, CLOSE, TAG } = INSTA_ACTIONS;

/** A draft, a sent message, or a text for which the composer's own addresses hold. */
type WrittenMessage = Pick<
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
> & { currentConversationChannel?: string; sendEmailFrom?: string; chosenSenders?: ChosenSenders };

/** Puts a message or a draft into its conversation's composer, in front of what stands there. */
export function insertHtmlInEditor(message: WrittenMessage, dispatch: AppDispatch): void {
  const draft = { value: embedsOf(message), addressees: addresseesOf(message) };
  dispatch(insertInComposer(message.conversationId, { embedType: "draft", ...draft }));
}

/** A message's text, its stored files and its quick actions, as a composer takes them. */
function embedsOf(message: WrittenMessage): EmbedElement[] {
  const keys = (message.attachments ?? []).filter((file) => typeof file === "string");
  return [
    { embedType: "text", value: message.text || message.mediaValue || "" },
    ...(keys.length ? [{ embedType: "attachmentURLS" as const, value: keys }] : []),
    ...(message.instaActions ?? []).flatMap((action) => embedOf(action) ?? []),
  ];
}

function addresseesOf(message: WrittenMessage): Addressees | undefined {
  const { activeInputTab, activeChildTab, currentConversationChannel, forwardToEmail } = message;
  const { ccEmails, bccEmails } = message.selectedCCAndBCC ?? message;
  const { sendEmailFrom: mailbox, chosenSenders = mailbox ? { mailbox } : undefined } = message;
  const channel = activeChildTab ?? currentConversationChannel;
  if (!channel) return undefined;
  return {
    channel: activeInputTab === "note" ? undefined : channel,
    ccEmails: ccEmails ?? [],
    bccEmails: bccEmails ?? [],
    forwardToEmail,
    senders: chosenSenders,
  };
}

function embedOf(saved: DraftAction): EmbedElement | undefined {
  switch (saved.action) {
    case ASSIGN:
      return { ...saved.value, embedType: ASSIGN };
    case PRIORITY:
      return { embedType: PRIORITY, value: saved.value.priorityId };
    case CLOSE:
      return { embedType: CLOSE, label: "Close", key: CLOSE };
    case TAG:
      return { ...saved.value, embedType: TAG };
    default:
      return undefined;
  }
}
