import { readSpecialKey } from "@/composer/inserts/embedPayload";
import { getTextfromHTML, hasPicture } from "@/foundation/html/plainText";
import { savedDrafts } from "@/store/editor/drafts";
import { hasTextOrFiles } from "@/store/editor/editorContent";
import type { OpenConversation } from "../openConversation";

/** Before a reply is put in. With a note begun, the two together stay private until the agent decides. */
export function leaveEmptyNote({ id, getState, set }: OpenConversation): void {
  const saved = savedDrafts(getState())[id];
  const html = saved?.htmlValue;
  const key = readSpecialKey(getState().conversations.specialKeyData);
  const isMacroSearch =
    key?.keyType === "#" && getTextfromHTML(html) === `#${key.searchQuery}` && !hasPicture(html);
  const rest = saved && isMacroSearch ? { ...saved, htmlValue: "" } : saved;
  if (!rest || !hasTextOrFiles(rest)) set({ isPrivate: false });
}
