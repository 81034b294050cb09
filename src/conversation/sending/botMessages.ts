import type { ComposerMessage } from "@/composer/composerMessage";
import { CONVERSATION_MESSAGE_TYPE_BCA, MEDIA_TYPE_TEXT } from "@/foundation/constants";
import type { OpenConversation } from "../openConversation";
import { queueReply } from "./queueing";

/** The body of a bot message, which is kept as JSON text in its `mediaValue`. */
export interface BcaMessageValue {
  actionName: string;
  /** What the action has set or named. */
  value?: string;
  extraProps?: { performingAction?: boolean };
  /** The action has failed. Without it every app draws the message as a success. */
  apiError?: unknown;
  /** Only the service sets it. */
  apiMessage?: string;
}

/** The message that reports an action. */
export function botMessage(reported: BcaMessageValue): ComposerMessage & { displayAvatar: false } {
  const { actionName, value, extraProps = {}, apiError, apiMessage } = reported;
  return {
    type: CONVERSATION_MESSAGE_TYPE_BCA,
    mediaType: MEDIA_TYPE_TEXT,
    mediaValue: JSON.stringify({ actionName, value, extraProps, apiError, apiMessage }),
    attachments: [],
    createdAt: Date.now(),
    displayAvatar: false,
  };
}

/** Reports an action in the timeline. It is a reply whatever the composer is writing. */
export function sendBotActionMessage(
  conversation: OpenConversation,
  reported: BcaMessageValue,
): void {
  if (conversation.isInSession) queueReply(conversation, { message: botMessage(reported) });
}
