import type { ConversationRecord } from "@/foundation/records/conversation";
import { automaticBcc, savedDrafts } from "@/store/editor/drafts";
import type { RootState } from "@/store/store";
import type { ComposerMessage } from "../composerMessage";
import { sendersOf } from "../header/senders";
import { senderOn } from "./outgoing";

/**
 * Addresses a message that was written beside the composer like one from it: to the same people, and
 * from the same sender.
 */
export function asAddressed(
  message: ComposerMessage,
  conversation: ConversationRecord,
  state: RootState,
) {
  const saved = savedDrafts(state)[conversation.id];
  const { cc = [], bcc = automaticBcc(state), emailTo, chosenSenders } = saved ?? {};
  const { mailbox: emailFrom, number: smsFrom } = sendersOf(conversation, chosenSenders, {
    config: state.auth.config,
    channels: state.channels,
  });
  return {
    message: {
      ...message,
      ccEmails: cc,
      bccEmails: bcc,
      ...(emailTo && { actualToEmails: [emailTo] }),
    },
    options: {
      emailFrom: senderOn(message.currentConversationChannel ?? "", { emailFrom, smsFrom }),
    },
  };
}
