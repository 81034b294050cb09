import { renderErrorToast } from "@/foundation/toasts";
import { agentOf } from "@/store/session/agent";
import type { OpenConversation } from "../openConversation";
import { saveTagChange } from "../pickers/tagChanges";
import { showChange } from "./outcome";

/** Yields whether the conversation has the tag now, and never fails. */
export async function addTagToConversation(
  conversation: OpenConversation,
  tagId: string,
): Promise<boolean> {
  const tagsNow = () => conversation.get().conversationDetails.tags ?? [];
  const before = tagsNow();
  if (before.includes(tagId)) return true;
  try {
    const { operatorId } = agentOf(conversation.getState());
    const change = { tag: { tagId }, isAdding: true };
    const saved = await saveTagChange(conversation.id, change, operatorId);
    // Several are added side by side, and an older answer may come last.
    const addedSince = tagsNow().filter((id) => !before.includes(id));
    showChange(conversation, { tags: [...new Set([...saved, ...addedSince])] });
    return true;
  } catch {
    renderErrorToast({ description: "The tag could not be added." });
    return false;
  }
}
