import type { ConversationRecord } from "@/foundation/records/conversation";
import { Conversation } from "@/services/models/conversation";
import { savedDrafts } from "@/store/editor/drafts";
import { sendDraft } from "@/store/editor/sendDraft";
import { agentOf } from "@/store/session/agent";
import type { AppDispatch, RootState } from "@/store/store";

/**
 * Makes one conversation of several, and gives it as it is then: nothing where only that cannot be loaded.
 * A merge is sent once and cannot be taken back.
 */
export const mergeConversations =
  (masterConversationId: string, mergeableConversationIds: string[]) =>
  async (
    dispatch: AppDispatch,
    getState: () => RootState,
  ): Promise<ConversationRecord | undefined> => {
    const { operatorId, operatorName } = agentOf(getState());
    // What is being written in them would stay behind: as drafts of the service they come along.
    for (const key of mergeableConversationIds) {
      const value = savedDrafts(getState())[key];
      if (value) await dispatch(sendDraft({ key, value, operatorId, operatorName })).unwrap();
    }
    const merged = await Conversation.mergeConversations({
      masterConversationId,
      mergeableConversationIds,
      operatorId,
    });
    if (!merged?.id) throw new Error("The service has merged nothing");
    return (await Conversation.getConversationById(merged.id).catch(() => null)) ?? undefined;
  };
