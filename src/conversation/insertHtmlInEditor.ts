import { type EmbedElement, insertInComposer, readSpecialKey } from "@/composer/embedPayload";
import { INSTA_ACTIONS } from "@/foundation/constants";
import { getTextfromHTML } from "@/foundation/html/plainText";
import type { DraftAction, TimelineMessage } from "@/foundation/records/message";
import { savedDrafts } from "@/store/editor/drafts";
import { focusEditorAction } from "@/store/screens/editorStatesSlice";
import type { AppDispatch } from "@/store/store";
import type { OpenConversation } from "./openConversation";

const { ASSIGN, PRIORITY, CLOSE, TAG } = INSTA_ACTIONS;

type WrittenMessage = Pick<
  TimelineMessage,
  "conversationId" | "text" | "mediaValue" | "attachments" | "instaActions"
>;

/** Puts a message or a draft into its conversation's composer, in front of what stands there. */
export function insertHtmlInEditor(message: WrittenMessage, dispatch: AppDispatch): void {
  const value = embedsOf(message);
  dispatch(insertInComposer(message.conversationId, { embedType: "draft", value }));
  dispatch(focusEditorAction());
}

/** Before a reply is put in. With a note begun, the two together stay private until the agent decides. */
export function leaveEmptyNote({ id, getState, set }: OpenConversation): void {
  const text = getTextfromHTML(savedDrafts(getState())[id]?.htmlValue);
  const key = readSpecialKey(getState().conversations.specialKeyData);
  const isMacroSearch = key?.keyType === "#" && text === `#${key.searchQuery}`;
  if (!text || isMacroSearch) set({ isPrivate: false });
}

/** A message's text, its stored files and its quick actions, as a composer takes them. */
function embedsOf(message: WrittenMessage): EmbedElement[] {
  const keys = (message.attachments ?? []).filter((file) => typeof file === "string");
  return [
    { embedType: "text", value: message.text || message.mediaValue || "" },
    ...(keys.length ? [{ embedType: "attachmentURLS" as const, value: keys }] : []),
    ...(message.instaActions ?? []).flatMap((action) => embedOf(action) ?? []),
  ];
}

function embedOf(saved: DraftAction): EmbedElement | undefined {
  switch (saved.action) {
    case ASSIGN:
      return { ...saved.value, embedType: ASSIGN };
    case PRIORITY:
      return { embedType: PRIORITY, value: saved.value.priorityId };
    case CLOSE:
      return { embedType: CLOSE, label: "Close", key: CLOSE };
    case TAG:
      return { ...saved.value, embedType: TAG };
    default:
      return undefined;
  }
}
