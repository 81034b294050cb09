import { useRef, useState } from "react";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderErrorToast } from "@/foundation/toasts";
import { useAppSelector } from "@/store/hooks";
import type { TagNode } from "@/store/tags/tagTree";
import { saveTagChange, type TagChange, withChanges } from "./tagChanges";

export type ChangeConversation = (
  change: (latest: ConversationRecord) => ConversationRecord,
) => void;

/** A conversation's tags as the agent wants them, and what adds or removes one. */
export function useConversationTags(
  { id, tags }: ConversationRecord,
  changeConversation: ChangeConversation,
) {
  const operatorId = useAppSelector(({ auth }) => (auth.token ? auth.token.operatorId : ""));
  const [unsaved, setUnsaved] = useState<TagChange[]>([]);
  const lastSave = useRef(Promise.resolve());
  const tagIds = withChanges(tags ?? [], unsaved);

  const toggleTag = (tag: TagNode) => {
    const change: TagChange = { tag, isAdding: !tagIds.includes(tag.tagId) };
    setUnsaved((changes) => [...changes, change]);
    // One after the other: each answer names all tags, so that only the last one may stay.
    lastSave.current = lastSave.current.then(async () => {
      try {
        const saved = await saveTagChange(id, change, operatorId);
        changeConversation((latest) => ({ ...latest, tags: saved }));
      } catch {
        renderErrorToast({});
      }
      setUnsaved((changes) => changes.filter((one) => one !== change));
    });
  };
  return { tagIds, toggleTag };
}
