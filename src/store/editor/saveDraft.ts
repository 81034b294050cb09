import { CONVERSATION_MESSAGE_TYPE_DRAFT } from "@/foundation/constants";
import { Message } from "@/services/models/message";
import { agentOf } from "../session/agent";
import type { AppDispatch, RootState, Thunk } from "../store";
import { contentSaved, draftRemoved } from "./drafts";
import type { EditorContent } from "./editorContent";
import { draftTried } from "./editorSlice";
import { nameOf, type DraftPlace as Place } from "./owner";
import { sendDraft } from "./sendDraft";

let lastTurn: Promise<unknown> = Promise.resolve();

/**
 * Whoever saves drafts or takes them back does it here, one after the other: what the service has of a
 * draft that is still on its way must stay, since the device forgets the text with the answer.
 */
export function inTurn(work: () => Promise<void>): Promise<void> {
  const turn = lastTurn.then(work);
  lastTurn = turn.catch(() => {});
  return turn;
}

/** The device and the service agree on it. */
export const draftSettled = (place: Place) => draftTried({ place: nameOf(place) });

/**
 * Keeps a text on the device while the service is asked to give it back: the app may end before the
 * answer is here. Until then it counts as tried, so that no composer takes it. Its key is the id that the
 * service knows it by: where nobody can say whether it is back, the next `removeCopy` finds out.
 */
export const keptWhile =
  <Answer>(
    place: Place,
    content: EditorContent,
    createdAt: number,
    ask: () => Promise<Answer | undefined>,
  ): Thunk<Promise<Answer | undefined>> =>
  async (dispatch) => {
    dispatch(contentSaved({ owner: place.owner, id: place.key, content }));
    dispatch(draftTried({ place: nameOf(place), createdAt }));
    let isKnown = true;
    try {
      const answer = await ask();
      isKnown = answer !== undefined;
      return answer;
    } finally {
      if (isKnown) dispatch(forget(place));
    }
  };

const forget =
  (place: Place): Thunk =>
  (dispatch) => {
    dispatch(draftRemoved({ owner: place.owner, id: place.key }));
    dispatch(draftSettled(place));
  };

/** Sends a draft to the service. Its time is kept until it is settled: the answer may get lost. */
export const saveDraft =
  (place: Place, value: EditorContent) => (dispatch: AppDispatch, getState: () => RootState) => {
    const { operatorId, operatorName } = agentOf(getState());
    const createdAt = Date.now();
    dispatch(draftTried({ place: nameOf(place), createdAt }));
    const draft = { key: place.key, value, operatorId, operatorName, createdAt };
    return dispatch(sendDraft(draft)).unwrap();
  };

/** Takes back a draft whose text is still on the device. Gives its id, if the service had it. */
export const removeCopy =
  (place: Place, conversationId: string): Thunk<Promise<string | undefined>> =>
  async (dispatch, getState) => {
    const createdAt = getState().editor.unconfirmedDrafts[nameOf(place)];
    if (!createdAt) return undefined;
    const history = await Message.getMessages({ conversationId });
    if (history.some(({ id }) => id === place.key)) {
      // The service has never let go of it.
      dispatch(forget(place));
      return undefined;
    }
    const copy = history.find(
      (message) =>
        message.type === CONVERSATION_MESSAGE_TYPE_DRAFT && Number(message.createdAt) === createdAt,
    );
    if (copy) await Message.removeDraftMessage({ conversationId, id: copy.id, createdAt });
    dispatch(draftSettled(place));
    return copy?.id;
  };
