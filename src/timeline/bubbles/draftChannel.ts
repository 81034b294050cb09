/*
 * Names the channel a draft belongs to, from the input tabs that were active when it was written.
 */
import {
  CONVERSATION_MESSAGE_TYPE_FORWARD,
  CONVERSATION_TYPE_AIRCALL,
  CONVERSATION_TYPE_EMAIL,
  CONVERSATION_TYPE_LOG_A_CALL,
  CONVERSATION_TYPE_MESSENGER_AND_EMAIL,
  CONVERSATION_TYPE_WHATSAPP,
} from "@/foundation/constants";
import type { TimelineMessage } from "@/foundation/records/message";

const CHANNEL_NAMES: Record<string, string> = {
  [CONVERSATION_TYPE_MESSENGER_AND_EMAIL]: "Chat & Email",
  [CONVERSATION_TYPE_EMAIL]: "Email",
  [CONVERSATION_TYPE_LOG_A_CALL]: "Log a call",
  [CONVERSATION_TYPE_AIRCALL]: "Log a call",
  [CONVERSATION_TYPE_WHATSAPP]: "Whatsapp",
  [CONVERSATION_MESSAGE_TYPE_FORWARD]: "Forward Conversation",
};

/** What a draft was written for. */
export function getChannelName({ activeInputTab, activeChildTab = "" }: TimelineMessage): string {
  // The note tab wins over whatever child tab is stored with it. A child tab that has no entry in
  // CHANNEL_NAMES reads "Chat".
  return activeInputTab === "note" ? "Private Note" : (CHANNEL_NAMES[activeChildTab] ?? "Chat");
}
