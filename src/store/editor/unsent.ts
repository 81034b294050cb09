import { CONVERSATION_MESSAGE_TYPE_BCA } from "@/foundation/constants";
import type { MessageSendRequest } from "../conversations/messageRequest";
import type { RootState } from "../store";
import { NEW_CONVERSATION_ID, savedDrafts } from "./drafts";
import { type EditorContent, hasTextOrFiles } from "./editorContent";
import { ownerOf } from "./owner";

/** What the signed-in agent has written for a conversation and the service may not have. */
export interface Unsent {
  /** By their keys. */
  drafts: [key: string, content: EditorContent][];
  /** On their way or failed. Nobody waits for a bot's. */
  messages: MessageSendRequest[];
}

export function unsentByConversation(
  state: Pick<RootState, "auth" | "editor">,
): Map<string, Unsent> {
  const found = new Map<string, Unsent>();
  const at = (id: string) => {
    const unsent = found.get(id) ?? { drafts: [], messages: [] };
    found.set(id, unsent);
    return unsent;
  };
  for (const [key, content] of Object.entries(savedDrafts(state))) {
    if (key === NEW_CONVERSATION_ID || !hasTextOrFiles(content)) continue;
    at(content.conversationId).drafts.push([key, content]);
  }
  for (const request of Object.values(state.editor.unsentMessages)) {
    if (request.owner !== ownerOf(state)) continue;
    if (request.messageDetails.type === CONVERSATION_MESSAGE_TYPE_BCA) continue;
    at(request.conversationId).messages.push(request);
  }
  return found;
}
