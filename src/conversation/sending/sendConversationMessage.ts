import type { ComposerMessage, ComposerSendOptions } from "@/composer/composerMessage";
import type { ConversationState, OpenConversation } from "../openConversation";
import { runActionsOn } from "./openConversationActions";
import { queueNote, queueReply } from "./queueing";

type Pressed = Pick<ConversationState, "isPrivate" | "replyObj">;

/**
 * The one entry for what is written into the open conversation: it is shown and queued before this
 * returns, or this throws. What it returns settles after the quick actions, and fails where one of them
 * has told the agent of a failure. Mode and quote are those of the moment when the agent pressed Send.
 */
export function sendConversationMessage(
  conversation: OpenConversation,
  message: ComposerMessage,
  options: Partial<ComposerSendOptions> = {},
  { isPrivate, replyObj: quoted }: Pressed = conversation.get(),
): Promise<void> {
  const { replyObj } = conversation.get();
  if (replyObj === quoted) conversation.set({ replyObj: undefined });
  const queue = isPrivate ? queueNote : queueReply;
  const following = Promise.resolve(queue(conversation, { ...options, message, quoted }));
  const { instaActions } = options;
  return instaActions ? following.then(() => runActionsOn(conversation, instaActions)) : following;
}
