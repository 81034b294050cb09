import { useEffect } from "react";
import { CONVERSATION_MESSAGE_TYPE_DRAFT } from "@/foundation/constants";
import { renderErrorToast } from "@/foundation/toasts";
import { Message } from "@/services/models/message";
import { besides, contentSaved, NEW_CONVERSATION_ID, savedDrafts } from "@/store/editor/drafts";
import type { EditorContent } from "@/store/editor/editorContent";
import { draftTried } from "@/store/editor/editorSlice";
import { ownerOf } from "@/store/editor/owner";
import { sendDraft } from "@/store/editor/sendDraft";
import { useAppDispatch } from "@/store/hooks";
import { agentOf } from "@/store/session/agent";
import type { AppDispatch, RootState } from "@/store/store";
import { receive } from "../live/events";
import { type OpenConversation, screensOf } from "../openConversation";

type GetState = () => RootState;

/** As the screen closes, what was written and not sent becomes drafts that colleagues see too. */
export function useCreateDrafts(): void {
  const dispatch = useAppDispatch();
  useEffect(() => () => void dispatch(createDrafts), [dispatch]);
}

/** What makes room for another text becomes a draft at once, and stands in the timeline. */
export async function putAside(
  { id, dispatch, getState }: OpenConversation,
  content: EditorContent,
): Promise<void> {
  const { payload } = dispatch(besides(ownerOf(getState()), id, content));
  await dispatch(createDrafts);
  if (!savedDrafts(getState())[payload.id]) return;
  renderErrorToast({ description: "What you were writing will be saved as a draft later." });
}

let lastRun = Promise.resolve();

/** One after the other, and never at once: the closing composer may have a last word to save. */
export function createDrafts(dispatch: AppDispatch, getState: GetState): Promise<void> {
  lastRun = lastRun.then(async () => {
    for (const key of Object.keys(savedDrafts(getState()))) {
      // What fails stays on the device for the next time.
      await createDraft(key, dispatch, getState).catch(() => {});
    }
  });
  return lastRun;
}

async function createDraft(key: string, dispatch: AppDispatch, getState: GetState): Promise<void> {
  if (key === NEW_CONVERSATION_ID) return;
  const saved = () => savedDrafts(getState())[key];
  const conversationId = saved()?.conversationId ?? key;
  const place = `${ownerOf(getState())}/${key}`;
  await removeCopy(place, conversationId, dispatch, getState);
  const isBeingWritten = () => screensOf(key).length > 0;
  const value = saved();
  if (!value || isBeingWritten()) return;

  const { operatorId, operatorName } = agentOf(getState());
  const createdAt = Date.now();
  // Until the answer is here: it may get lost.
  dispatch(draftTried({ place, createdAt }));
  const draft = { key, value, operatorId, operatorName, createdAt };
  const { owner, created } = await dispatch(sendDraft(draft)).unwrap();

  // The agent may have come back meanwhile, and found the text in the composer.
  if (isBeingWritten() && !saved()) dispatch(contentSaved({ owner, id: key, content: value }));
  if (saved()) await removeCopy(place, conversationId, dispatch, getState);
  else dispatch(draftTried({ place }));
  if (conversationId === key || !created?.id) return;
  const { id, type = CONVERSATION_MESSAGE_TYPE_DRAFT } = created;
  for (const screen of screensOf(conversationId))
    receive(screen, { ...created, id, type, conversationId });
}

async function removeCopy(
  place: string,
  conversationId: string,
  dispatch: AppDispatch,
  getState: GetState,
): Promise<void> {
  const createdAt = getState().editor.unconfirmedDrafts[place];
  if (!createdAt) return;
  const { operatorId } = agentOf(getState());
  const copy = (await Message.getMessages({ conversationId })).find(
    (message) =>
      message.type === CONVERSATION_MESSAGE_TYPE_DRAFT &&
      message.operatorId === operatorId &&
      Number(message.createdAt) === createdAt,
  );
  if (copy) {
    await Message.removeDraftMessage({ conversationId, id: copy.id, createdAt });
    for (const screen of screensOf(conversationId)) screen.removeItem(copy.id);
  }
  dispatch(draftTried({ place }));
}
