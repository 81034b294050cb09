import type { ComposerMessage, ComposerSendOptions } from "@/composer/composerMessage";
import type { OpenConversation } from "../openConversation";
import { queueNote, queueReply } from "./queueing";
import { runQuickActions } from "./quickActionSequence";

/**
 * The one entry for what is written into the open conversation: it is shown and queued before this
 * returns, or this throws. What it returns settles after the quick actions, and fails where one of them
 * has told the agent of a failure.
 */
export function sendConversationMessage(
  conversation: OpenConversation,
  message: ComposerMessage,
  options: Partial<ComposerSendOptions> = {},
  isBotMessage = false,
): Promise<void> {
  // The agent may be writing the next message already: a bot's leaves the composer and its quote alone.
  if (isBotMessage) return queueReply(conversation, { message });

  const { replyObj: quoted, isPrivate } = conversation.get();
  conversation.set({ replyObj: undefined, isFull: false, isPopoverVisible: false });
  const queue = isPrivate ? queueNote : queueReply;
  const following = Promise.resolve(queue(conversation, { ...options, message, quoted }));
  const { instaActions } = options;
  return instaActions
    ? following.then(() => runQuickActions(conversation, instaActions))
    : following;
}
