/*
 * Turns the result of the open tab into the message shape of the composer. resultOf chooses the
 * text by tab and makes it HTML, and getMessageDetails wraps that in a message without recipients
 * in copy or attachments.
 */
import type { ComposerMessage } from "@/composer/composerMessage";
import { MEDIA_TYPE_TEXT } from "@/foundation/constants";
import { isBlank } from "@/foundation/html/plainText";
import { REPLY_CLOCK_LEAD } from "@/foundation/messages";
import type { AssistantState } from "../flows/assistant";
import { PROMPT, SUGGEST_REPLY, SUMMARIZE } from "../tabs";
import { replyHtml, summaryHtml } from "./resultHtml";

/**
 * Replies may keep their markup, whereas a summary is escaped throughout, so the two converters
 * are not interchangeable.
 */
function resultOf({ selectedTab, draft, instruct, summary }: AssistantState): string {
  switch (selectedTab) {
    case SUGGEST_REPLY.id:
      return replyHtml(draft.text);
    case PROMPT.id:
      return replyHtml(instruct.text);
    case SUMMARIZE.id:
      return summaryHtml(summary.text);
    // No open tab counts as no text, and so leads to no message.
    default:
      return "";
  }
}

/** The result of the open tab as a message; nothing where it has no text. */
export function getMessageDetails(
  state: AssistantState,
  currentConversationChannel: string,
): ComposerMessage | undefined {
  const html = resultOf(state);
  // Callers must expect undefined, also while a result has yet to arrive.
  if (isBlank(html)) return undefined;
  return {
    ccEmails: [],
    bccEmails: [],
    mediaType: MEDIA_TYPE_TEXT,
    mediaValue: html,
    mediaFormValue: null,
    currentConversationChannel,
    plainText: html,
    attachments: [],
    createdAt: Date.now() + REPLY_CLOCK_LEAD,
  };
}
