import { useEffect } from "react";
import { CONVERSATION_MESSAGE_TYPE_DRAFT } from "@/foundation/constants";
import { renderErrorToast } from "@/foundation/toasts";
import { idNow } from "@/store/conversations/merging";
import { besides, contentSaved, NEW_CONVERSATION_ID, savedDrafts } from "@/store/editor/drafts";
import type { EditorContent } from "@/store/editor/editorContent";
import { ownerOf } from "@/store/editor/owner";
import { draftSettled, inTurn, removeCopy, saveDraft } from "@/store/editor/saveDraft";
import { useAppDispatch } from "@/store/hooks";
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

/** Never at once: the closing composer may have a last word to save. */
export function createDrafts(dispatch: AppDispatch, getState: GetState): Promise<void> {
  return inTurn(async () => {
    for (const [key, { conversationId }] of Object.entries(savedDrafts(getState()))) {
      // What fails stays on the device for the next time.
      await createDraft(key, conversationId, dispatch, getState).catch(() => {});
    }
  });
}

async function createDraft(
  key: string,
  writtenIn: string,
  dispatch: AppDispatch,
  getState: GetState,
): Promise<void> {
  if (key === NEW_CONVERSATION_ID) return;
  const saved = () => savedDrafts(getState())[key];
  // A merge may come while the service saves the draft.
  const conversationNow = () => idNow(getState().conversations, writtenIn);
  const place = { owner: ownerOf(getState()), key };
  const removeFromSight = async () => {
    const id = conversationNow();
    const copy = await dispatch(removeCopy(place, id));
    if (copy) for (const screen of screensOf(id)) screen.removeItem(copy);
  };
  await removeFromSight();
  const isBeingWritten = () => screensOf(key).length > 0;
  const value = saved();
  if (!value || isBeingWritten()) return;
  // A message that the service has given back unseen bears its key, and may still stand in the timeline.
  for (const screen of screensOf(conversationNow())) screen.removeItem(key);

  const { owner, created } = await dispatch(saveDraft(place, value));

  // The agent may have come back meanwhile, and found the text in the composer.
  if (isBeingWritten() && !saved()) dispatch(contentSaved({ owner, id: key, content: value }));
  if (saved()) await removeFromSight();
  else dispatch(draftSettled(place));
  const conversationId = conversationNow();
  if (conversationId === key || !created?.id) return;
  const { id, type = CONVERSATION_MESSAGE_TYPE_DRAFT } = created;
  for (const screen of screensOf(conversationId))
    receive(screen, { ...created, id, type, conversationId });
}
