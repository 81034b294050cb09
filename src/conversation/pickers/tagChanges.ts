import { TAG_ACTIONS } from "@/foundation/constants";
import { createObservable } from "@/foundation/observable";
import type { ConversationRecord } from "@/foundation/records/conversation";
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

/** What the service has not answered yet, by the conversation's id. */
export const unsavedTags = createObservable<Readonly<Record<string, TagChange[]>>>({});

export function changeUnsaved(id: string, change: (changes: TagChange[]) => TagChange[]): void {
  const all = unsavedTags.get();
  unsavedTags.set({ ...all, [id]: change(all[id] ?? []) });
}

/** A conversation's tags as the agent sees them. */
export const shownTags = ({ id, tags = [] }: ConversationRecord): string[] =>
  withChanges(tags, unsavedTags.get()[id] ?? []);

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
