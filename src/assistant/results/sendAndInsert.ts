import { NOTE_CHANNEL, needsComposer } from "@/composer/channels";
import type { ComposerMessage } from "@/composer/composerMessage";
import { insertHtmlInEditor } from "@/composer/inserts/insertHtmlInEditor";
import { refusesChannel, tellNotesOnly } from "@/composer/sending/refusals";
import { MEDIA_TYPE_TEXT } from "@/foundation/constants";
import { isBlank } from "@/foundation/html/plainText";
import { REPLY_CLOCK_LEAD } from "@/foundation/messages";
import type { Assistant, FlowName, ReplyName } from "../flows/assistant";
import { replyHtml, summaryHtml } from "./resultHtml";

/** A result as a message; nothing where it has no text. */
function getMessageDetails({ get, host }: Assistant, name: FlowName): ComposerMessage | undefined {
  const { text } = get()[name];
  const html = name === "summary" ? summaryHtml(text) : replyHtml(text);
  if (isBlank(html)) return undefined;
  return {
    ccEmails: [],
    bccEmails: [],
    mediaType: MEDIA_TYPE_TEXT,
    mediaValue: html,
    mediaFormValue: null,
    currentConversationChannel: host.currentChannel,
    attachments: [],
    createdAt: Date.now() + REPLY_CLOCK_LEAD,
  };
}

/** A summary becomes a private note. */
export function insertInEditor(assistant: Assistant, name: FlowName): void {
  // The second half of a double tap comes when the panel has closed.
  if (!assistant.get().selectedTab) return;
  const { conversationDetails, setPrivateNote } = assistant.host;
  const isSummary = name === "summary";
  if (isSummary) setPrivateNote();
  const message = getMessageDetails(assistant, name);
  if (message) {
    // The text alone: the channel and the copies stay as they are in the composer.
    const { mediaValue } = message;
    const { dispatch } = assistant.store;
    insertHtmlInEditor({ conversationId: conversationDetails.id, mediaValue }, dispatch);
  }
  assistant.accept(name, isSummary ? "note" : "edit");
  assistant.selectTab("");
}

export async function sendResponseAsMessage(assistant: Assistant, name: ReplyName): Promise<void> {
  const { currentChannel, sendConversationMessage } = assistant.host;
  if (needsComposer(currentChannel)) {
    insertInEditor(assistant, name);
    return;
  }
  const message = getMessageDetails(assistant, name);
  const { selectedTab } = assistant.get();
  if (!selectedTab || (message && !mayReply(assistant))) return;
  if (message && !(await sendConversationMessage(message))) return;
  assistant.accept(name, "send");
  // It may have waited for the mail's address, and the agent have gone on.
  if (assistant.get().selectedTab === selectedTab) assistant.selectTab("");
}

/** An agent who may not is told why. */
function mayReply({ host, store }: Assistant): boolean {
  const { conversationDetails, currentChannel, isSendMessageAllowed, ownerEmail } = host;
  if (refusesChannel(conversationDetails, currentChannel, store.getState())) return false;
  if (isSendMessageAllowed || currentChannel === NOTE_CHANNEL) return true;
  tellNotesOnly(store, ownerEmail);
  return false;
}
