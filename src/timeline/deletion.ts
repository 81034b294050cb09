import { readTime } from "@/foundation/dates";
import type { ChatItem } from "@/foundation/records/message";
import { getSession } from "@/foundation/storeAccess";
import { renderErrorToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import type { AbilitySet } from "@/services/abilities/roleRules";
import { Message } from "@/services/models/message";
import { DELETION_NOTICE, storedMessage, type TimelineItems } from "./items";

const FAILURE = "The message could not be deleted. Please try again";

/** Whether the agent's role may delete messages. One that may not is told so. */
export function checkRightToDelete(abilities: AbilitySet | undefined): boolean {
  return abilities?.can("view", "DeleteMessge") || refuse("Your role may not delete messages");
}

/**
 * Replaces a message by the notice of its deletion: at the service, and then in the timeline. Yields
 * whether it is marked so; where that has failed, the agent has been told why.
 */
export async function deleteMessage(
  item: ChatItem,
  abilities: AbilitySet | undefined,
  { changeItem, identifyItem }: TimelineItems,
): Promise<boolean> {
  if (!checkRightToDelete(abilities)) return false;
  const message = storedMessage(item);
  const { conversationDetails } = item;
  if (!message || !conversationDetails) return refuse("This message cannot be deleted");
  if (message.isDeleted) return true;

  const deletion = {
    mediaValue: DELETION_NOTICE,
    isDeleted: true,
    deletedBy: getSession()?.operatorId,
  };
  const isMarked = await unlessRunning(`delete message ${item._id}`, async () => {
    const identified = await identifyItem(item._id);
    const stored = identified && storedMessage(identified);
    if (!stored) return refuse(FAILURE);
    const answer = await Message.createMessage({
      ...stored,
      ...deletion,
      attachments: stored.attachments?.filter((file) => typeof file === "string"),
      operationType: "UPDATED",
      cookieId: conversationDetails.cookieId,
    });
    if ("isResend" in answer) return refuse(FAILURE);
    changeItem(item._id, (latest) => ({
      ...latest,
      text: DELETION_NOTICE,
      otherDetails: latest.otherDetails && { ...latest.otherDetails, ...deletion },
    }));
    return true;
  });
  return isMarked ?? false;
}

/** Takes a draft off the service. One that could not be removed is back with the next opening. */
export function removeStoredDraft({ otherDetails: draft, conversationDetails }: ChatItem): void {
  if (!draft) return;
  Message.removeDraftMessage({
    conversationId: conversationDetails?.id ?? draft.conversationId,
    id: draft.id,
    createdAt: readTime(draft.createdAt),
  }).catch(() => renderErrorToast());
}

function refuse(description: string): false {
  renderErrorToast({ description });
  return false;
}
