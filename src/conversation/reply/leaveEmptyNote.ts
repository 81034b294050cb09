import { readSpecialKey } from "@/composer/inserts/embedPayload";
import { getTextfromHTML } from "@/foundation/html/plainText";
import { savedDrafts } from "@/store/editor/drafts";
import type { OpenConversation } from "../openConversation";

/** Before a reply is put in. With a note begun, the two together stay private until the agent decides. */
export function leaveEmptyNote({ id, getState, set }: OpenConversation): void {
  const text = getTextfromHTML(savedDrafts(getState())[id]?.htmlValue);
  const key = readSpecialKey(getState().conversations.specialKeyData);
  const isMacroSearch = key?.keyType === "#" && text === `#${key.searchQuery}`;
  if (!text || isMacroSearch) set({ isPrivate: false });
}
