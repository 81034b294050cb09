import { readSpecialKey } from "@/composer/inserts/embedPayload";
import { getTextfromHTML, hasPicture, isBlank } from "@/foundation/html/plainText";
import { savedDrafts } from "@/store/editor/drafts";
import type { OpenConversation } from "../openConversation";

/** Before a reply is put in. With a note begun, the two together stay private until the agent decides. */
export function leaveEmptyNote({ id, getState, set }: OpenConversation): void {
  const html = savedDrafts(getState())[id]?.htmlValue;
  const key = readSpecialKey(getState().conversations.specialKeyData);
  const isMacroSearch =
    key?.keyType === "#" && getTextfromHTML(html) === `#${key.searchQuery}` && !hasPicture(html);
  if (isBlank(html) || isMacroSearch) set({ isPrivate: false });
}
