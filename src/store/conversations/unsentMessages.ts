import type { ConversationMessage } from "@/foundation/records/message";
import { ownerOf } from "../editor/owner";
import type { Thunk } from "../store";
import type { MessageDetails } from "./messageRequest";
import { confirmByHistory, sendMessage } from "./sendMessage";

/**
 * What a conversation shows besides its history when it is opened again: the agent's messages that
 * are on their way or have failed. Those that the history holds have arrived after all.
 */
export const takeUnsentMessages =
  (conversationId: string, history: ConversationMessage[]): Thunk<MessageDetails[]> =>
  (dispatch, getState) => {
    const owner = ownerOf(getState());
    return Object.values(getState().editor.unsentMessages)
      .filter((request) => request.owner === owner && request.conversationId === conversationId)
      .filter((request) => {
        const created = confirmByHistory(getState(), request, history);
        if (created) dispatch(sendMessage.fulfilled(created, "", request));
        return !created;
      })
      .map(({ messageDetails }) => messageDetails);
  };

/**
 * The last run may have ended before an answer came. Its messages count as failed: whether they should
 * still go out is for the agent to say.
 */
export const recoverUnsentMessages = (): Thunk => (dispatch, getState) => {
  for (const request of Object.values(getState().editor.unsentMessages)) {
    dispatch(sendMessage.rejected(null, "", request, request));
  }
};
