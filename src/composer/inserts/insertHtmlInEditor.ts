import { INSTA_ACTIONS } from "@/foundation/constants";
import type { DraftAction, TimelineMessage } from "@/foundation/records/message";
import { focusEditorAction } from "@/store/screens/editorStatesSlice";
import type { AppDispatch } from "@/store/store";
import { type EmbedElement, insertInComposer } from "./embedPayload";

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
