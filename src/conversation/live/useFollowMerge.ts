import { getOpenConversations } from "@/customer/conversations/useGetConversations";
import { isMergingHere } from "@/customer/widgets/conversations/mergeConversations";
import { closeConversations } from "@/foundation/navigation/conversationScreens";
import { openInHome } from "@/foundation/navigation/navigationRef";
import { returnName } from "@/foundation/people";
import { showAlert } from "@/platform/alert";
import { Conversation } from "@/services/models/conversation";
import { SetSelectedConversation } from "@/store/conversations/conversationsSlice";
import { conversationMoved } from "@/store/conversations/merging";
import { writingContinued } from "@/store/editor/drafts";
import { ownerOf } from "@/store/editor/owner";
import { useLiveEvents } from "@/store/live/liveEvents";
import type { OpenConversation } from "../openConversation";

/**
 * A colleague may make the open conversation part of another one. A reply from here would reach nobody,
 * and no list leads back to what was being written: both go on where the customer's messages are now.
 */
export function useFollowMerge(conversation: OpenConversation): void {
  useLiveEvents({
    CONVERSATIONS_MERGED({ mergeableConversationIds = [] }) {
      if (mergeableConversationIds.includes(conversation.id)) followMerge(conversation);
    },
  });
}

async function followMerge(conversation: OpenConversation): Promise<void> {
  if (isMergingHere()) return;
  const { id, dispatch, getState } = conversation;
  const owner = ownerOf(getState());
  const result = await findResult(conversation).catch(() => null);
  if (ownerOf(getState()) !== owner) return;

  if (result) dispatch(conversationMoved({ owner, from: id, to: result.id }));
  if (!conversation.isOnScreen || !conversation.isInFront) {
    // As its composer closes, what was written there becomes a draft of the other one.
    if (result) closeConversations([id]);
    return;
  }
  const name = returnName(conversation.get().conversationDetails.creator).trim();
  const goOn = () => {
    if (!result || !conversation.isInFront) return;
    dispatch(writingContinued({ owner, from: id, to: result.id }));
    dispatch(SetSelectedConversation(result));
    openInHome("Conversation");
  };
  showAlert(
    "This conversation has been merged",
    result
      ? `It is part of another conversation with ${name} now. What you have written comes along.`
      : `It is part of another conversation with ${name} now. Copy what you have written: it cannot be sent from here.`,
    [{ text: "OK", onPress: goOn }],
  );
}

/** The event names only what has gone. What it has become part of was changed last. */
async function findResult({ id, get }: OpenConversation) {
  const { creator, cookieId } = get().conversationDetails;
  const open = await getOpenConversations({ id: creator?.id || cookieId, type: creator?.type });
  const [last] = open
    .filter((one) => one.id !== id)
    .sort((one, other) => Number(other.updatedAt) - Number(one.updatedAt));
  return last ? Conversation.getConversationById(last.id) : null;
}
