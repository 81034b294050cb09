import type { ChatItem } from "@/foundation/records/message";
import { getSession } from "@/foundation/storeAccess";
import { renderErrorToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import type { AbilitySet } from "@/services/abilities/roleRules";
import { Message } from "@/services/models/message";
import { type ChangeItem, storedMessage } from "./items";

const NOTICE = "This message was deleted";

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
  changeItem: ChangeItem,
): Promise<boolean> {
  if (!checkRightToDelete(abilities)) return false;
  const message = storedMessage(item);
  const { conversationDetails } = item;
  if (!message || !conversationDetails) return refuse("This message cannot be deleted");
  if (message.isDeleted) return true;

  const deletion = { mediaValue: NOTICE, isDeleted: true, deletedBy: getSession()?.operatorId };
  const isMarked = await unlessRunning(`delete message ${message.id}`, async () => {
    const answer = await Message.createMessage({
      ...message,
      ...deletion,
      attachments: message.attachments?.filter((file) => typeof file === "string"),
      operationType: "UPDATED",
      cookieId: conversationDetails.cookieId,
    });
    if ("isResend" in answer) return refuse("The message could not be deleted. Please try again");
    changeItem(item._id, (latest) => ({
      ...latest,
      text: NOTICE,
      otherDetails: latest.otherDetails && { ...latest.otherDetails, ...deletion },
    }));
    return true;
  });
  return isMarked ?? false;
}

function refuse(description: string): false {
  renderErrorToast({ description });
  return false;
}
