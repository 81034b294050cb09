import { TAG_ACTIONS } from "@/foundation/constants";
import { Conversation } from "@/services/models/conversation";
import { Socket } from "@/store/live/socket";
import { SocketEvents } from "@/store/live/socketEvents";
import type { TagNode } from "@/store/tags/tagTree";

export interface TagChange {
  tag: Pick<TagNode, "tagId"> & Partial<TagNode>;
  isAdding: boolean;
}

/** The tag ids as they are once the changes are made. */
export function withChanges(tagIds: string[], changes: TagChange[]): string[] {
  return changes.reduce((ids, { tag: { tagId }, isAdding }) => {
    const others = ids.filter((id) => id !== tagId);
    return isAdding ? [...others, tagId] : others;
  }, tagIds);
}

/** Saves a change and tells the other agents' apps; yields all tags that the conversation has now. */
export async function saveTagChange(
  id: string,
  { tag: { tagId, label }, isAdding }: TagChange,
  operatorId: string,
): Promise<string[]> {
  const answer: { tags?: string[]; newTag?: { label?: string } } = isAdding
    ? await Conversation.updateTags(id, tagId, operatorId)
    : await Conversation.removeTagFromConversation(id, tagId, operatorId);
  Socket.emit(SocketEvents.CONVERSATION_TAG_ACTION, {
    id,
    tagAction: isAdding ? TAG_ACTIONS.ADD : TAG_ACTIONS.REMOVE,
    currentTagLabel: answer.newTag?.label ?? label,
  });
  return answer.tags ?? [];
}
