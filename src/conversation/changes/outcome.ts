import type { UpdateConversations } from "@/foundation/navigation/routes";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderErrorToast } from "@/foundation/toasts";
import type { OpenConversation } from "../openConversation";

const followers = new Set<UpdateConversations>();

/**
 * For the inbox, which also holds conversations that a search, a notification or the one before has
 * opened. Gives what ends it.
 */
export function followChanges(update: UpdateConversations): () => void {
  followers.add(update);
  return () => void followers.delete(update);
}

/** Changes the list that has opened the conversation, and those that follow all changes. */
export function changeLists(
  { setconversationData }: OpenConversation,
  change: Parameters<UpdateConversations>[0],
): void {
  for (const update of new Set([setconversationData, ...followers])) update?.(change);
}

/** Shows a change that the service has accepted: on screen, and in the lists behind it. */
export function showChange(
  conversation: OpenConversation,
  fields: Partial<ConversationRecord>,
): void {
  conversation.patch(fields);
  changeLists(conversation, (conversations) => {
    const listed = conversations[conversation.id];
    if (listed) Object.assign(listed, fields);
  });
}

/**
 * For a `catch`: the agent learns what has failed, and so does the caller. Many changes follow a reply,
 * and "Something went wrong" would invite to send that again.
 */
export const tellOf =
  (description?: string) =>
  (failure: unknown): never => {
    renderErrorToast({ description });
    throw failure;
  };

export const tellAndFail = tellOf();
