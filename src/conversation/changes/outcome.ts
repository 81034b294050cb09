import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderErrorToast } from "@/foundation/toasts";
import type { OpenConversation } from "../openConversation";

/** Shows a change that the service has accepted: on screen, and in the list behind it. */
export function showChange(
  conversation: OpenConversation,
  fields: Partial<ConversationRecord>,
): void {
  conversation.patch(fields);
  conversation.setconversationData?.((conversations) => {
    const listed = conversations[conversation.id];
    if (listed) Object.assign(listed, fields);
  });
}

/** For a `catch`: the agent learns of the failure, and so does the caller. */
export function tellAndFail(failure: unknown): never {
  renderErrorToast();
  throw failure;
}
