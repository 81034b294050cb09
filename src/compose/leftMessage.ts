import { isEmptyReply } from "@/composer/sending/outgoing";
import type { OpenConversation } from "@/conversation/openConversation";
import { TYPE_USER } from "@/foundation/constants";
import {
  contentSaved,
  draftRemoved,
  NEW_CONVERSATION_ID,
  savedDrafts,
} from "@/store/editor/drafts";
import type { EditorContent } from "@/store/editor/editorContent";
import { ownerOf } from "@/store/editor/owner";
import { getCreatorProperties } from "@/store/properties/propertyCaches";
import type { RootState } from "@/store/store";

const isNothing = (saved: EditorContent) => !saved.subject && isEmptyReply(saved.htmlValue, saved);

/** To whom a message goes that was interrupted before it was sent. */
export function recipientOfLeft(state: RootState): EditorContent["recipient"] {
  const saved = savedDrafts(state)[NEW_CONVERSATION_ID];
  return saved && !isNothing(saved) ? saved.recipient : undefined;
}

/**
 * Loads what macros and the popover say of a recipient. Whoever a message has waited for may have got
 * another address or number meanwhile.
 */
export async function loadRecipient(draft: OpenConversation, id: string): Promise<void> {
  const { data = {} } = await draft
    .dispatch(getCreatorProperties({ id, type: TYPE_USER }))
    .unwrap();
  const { creator } = draft.get().conversationDetails;
  if (creator?.id !== id) return;
  const latest = { ...creator };
  for (const name of ["email", "phone"] as const) {
    const value = data[name];
    if (creator[name] && typeof value === "string") latest[name] = value;
  }
  if (latest.email !== creator.email || latest.phone !== creator.phone)
    draft.patch({ creator: latest });
}

/**
 * What is unsent waits for the next time, and for whom it was unless the agent has cancelled it. The
 * copies of a mail that has left do not wait.
 */
export function leaveMessage(
  { id, dispatch, getState }: Pick<OpenConversation, "id" | "dispatch" | "getState">,
  isCancelled: boolean,
): void {
  const owner = ownerOf(getState());
  const saved = savedDrafts(getState())[id];
  if (!saved) return;
  if (isNothing(saved)) dispatch(draftRemoved({ owner, id }));
  else if (isCancelled) {
    dispatch(contentSaved({ owner, id, content: { ...saved, recipient: undefined } }));
  }
}
