import type { ChatItem } from "@/foundation/records/message";
import { getSession } from "@/foundation/storeAccess";
import { renderErrorToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import type { AbilitySet } from "@/services/abilities/roleRules";
import { Message } from "@/services/models/message";
import { type ChangeItem, storedMessage } from "./items";

const NOTICE = "This message was deleted";

/** Replaces a message by the notice of its deletion: at the service, and then in the timeline. */
export async function deleteMessage(
  item: ChatItem,
  abilities: AbilitySet | undefined,
  changeItem: ChangeItem,
): Promise<void> {
  if (!abilities?.can("view", "DeleteMessge")) return tell("Your role may not delete messages");
  const message = storedMessage(item);
  const { conversationDetails } = item;
  if (!message || !conversationDetails) return tell("This message cannot be deleted");
  if (message.isDeleted) return;

  const deletion = { mediaValue: NOTICE, isDeleted: true, deletedBy: getSession()?.operatorId };
  await unlessRunning(`delete message ${message.id}`, async () => {
    const answer = await Message.createMessage({
      ...message,
      ...deletion,
      attachments: message.attachments?.filter((file) => typeof file === "string"),
      operationType: "UPDATED",
      cookieId: conversationDetails.cookieId,
    });
    if ("isResend" in answer) return tell("The message could not be deleted. Please try again");
    changeItem(item._id, (latest) => ({
      ...latest,
      text: NOTICE,
      otherDetails: latest.otherDetails && { ...latest.otherDetails, ...deletion },
    }));
  });
}

function tell(description: string): void {
  renderErrorToast({ description });
}
