import { useRef } from "react";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderErrorToast } from "@/foundation/toasts";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useAppSelector } from "@/store/hooks";
import type { TagNode } from "@/store/tags/tagTree";
import {
  changeUnsaved,
  saveTagChange,
  type TagChange,
  unsavedTags,
  withChanges,
} from "./tagChanges";

export type ChangeConversation = (
  change: (latest: ConversationRecord) => ConversationRecord,
) => void;

/** A conversation's tags as the agent wants them, and what adds or removes one. */
export function useConversationTags(
  { id, tags }: ConversationRecord,
  changeConversation: ChangeConversation,
) {
  const operatorId = useAppSelector(({ auth }) => (auth.token ? auth.token.operatorId : ""));
  const lastSave = useRef(Promise.resolve());
  const unsaved = useObservable(unsavedTags, (all) => all[id]);
  const tagIds = withChanges(tags ?? [], unsaved ?? []);

  const toggleTag = (tag: TagNode) => {
    const change: TagChange = { tag, isAdding: !tagIds.includes(tag.tagId) };
    changeUnsaved(id, (changes) => [...changes, change]);
    // One after the other: each answer names all tags, so that only the last one may stay.
    lastSave.current = lastSave.current.then(async () => {
      try {
        const saved = await saveTagChange(id, change, operatorId);
        changeConversation((latest) => ({ ...latest, tags: saved }));
      } catch {
        renderErrorToast({});
      }
      changeUnsaved(id, (changes) => changes.filter((one) => one !== change));
    });
  };
  return { tagIds, toggleTag };
}
