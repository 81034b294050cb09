import type { ConversationRecord } from "@/foundation/records/conversation";
import { runningTasks } from "@/foundation/unlessRunning";
import { Conversation } from "@/services/models/conversation";
import { savedDrafts } from "@/store/editor/drafts";
import { ownerOf } from "@/store/editor/owner";
import { draftSettled, inTurn, removeCopy, saveDraft } from "@/store/editor/saveDraft";
import { agentOf } from "@/store/session/agent";
import type { Thunk } from "@/store/store";

const TASK = "merge into ";

export const mergeTask = (masterId: string): string => TASK + masterId;

/** Whether this app merges conversations now. It follows the result itself: the live event is for others. */
export const isMergingHere = (): boolean =>
  [...runningTasks.get()].some((task) => task.startsWith(TASK));

/**
 * Makes one conversation of several, and gives it as it is then: nothing where only that cannot be loaded.
 * A merge is sent once and cannot be taken back.
 */
export const mergeConversations =
  (
    masterConversationId: string,
    mergeableConversationIds: string[],
  ): Thunk<Promise<ConversationRecord | undefined>> =>
  async (dispatch, getState) => {
    const { operatorId } = agentOf(getState());
    // What is being written in them would stay behind: as drafts of the service they come along.
    await inTurn(async () => {
      for (const [key, { conversationId = key }] of Object.entries(savedDrafts(getState()))) {
        if (!mergeableConversationIds.includes(conversationId)) continue;
        const place = { owner: ownerOf(getState()), key };
        await dispatch(removeCopy(place, conversationId));
        const value = savedDrafts(getState())[key];
        if (value) await dispatch(saveDraft(place, value));
        dispatch(draftSettled(place));
      }
    });
    try {
      const merged = await Conversation.mergeConversations({
        masterConversationId,
        mergeableConversationIds,
        operatorId,
      });
      if (!merged?.id) throw new Error("The service has merged nothing");
      return (await Conversation.getConversationById(merged.id).catch(() => null)) ?? undefined;
    } catch (failure) {
      // Perhaps only the answer got lost, now or the last time: then no further try can succeed.
      const result = await resultOf(masterConversationId, mergeableConversationIds);
      if (!result) throw failure;
      return result;
    }
  };

/** The conversation that stays, if the others have gone. */
async function resultOf(masterId: string, otherIds: string[]) {
  const find = (id: string) => Conversation.getConversationById(id);
  try {
    const [master, ...others] = await Promise.all([masterId, ...otherIds].map(find));
    return others.length && others.every((one) => !one) ? (master ?? undefined) : undefined;
  } catch {
    return undefined;
  }
}
