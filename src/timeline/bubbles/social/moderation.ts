import { openAddress } from "@/foundation/openAddress";
import { capitalize } from "@/foundation/people";
import type { ChatItem, FacebookCommentData } from "@/foundation/records/message";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import { showAlert } from "@/platform/alert";
import type { AbilitySet } from "@/services/abilities/roleRules";
import { Channels } from "@/services/models/channels";
import { Message } from "@/services/models/message";
import type { BubbleProps } from "../../bubbleProps";
import { checkRightToDelete } from "../../deletion";
import { storedMessage } from "../../items";

type Comment = Pick<BubbleProps, "currentMessage" | "setCurrentMessage" | "deleteMessage">;
type Action = "like" | "hide" | "delete";

/** The name under which an action runs, so that whichever row shows the comment can show it busy. */
export const commentTask = (action: Action, { _id }: ChatItem) => `${action} comment ${_id}`;

export function toggleLike(comment: Comment): Promise<void> {
  const isLiked = !dataOf(comment.currentMessage).isLiked;
  return moderate("like", comment, async (target) => {
    await (isLiked ? Channels.facebookLikeComment : Channels.facebookUnlikeComment)(target);
    renderSuccessToast({ description: isLiked ? "Comment is liked." : "Comment is unliked." });
    await saveFlags(comment, { isLiked });
  });
}

export function showHideConfirmation(comment: Comment): void {
  const isHidden = !dataOf(comment.currentMessage).isHidden;
  confirm(isHidden ? "hide" : "unhide", () =>
    moderate("hide", comment, async (target) => {
      await Channels.facebookToggleHideComment({ ...target, isHidden });
      await saveFlags(comment, { isHidden });
      const state = isHidden ? "hidden" : "unhidden";
      renderSuccessToast({ description: `Comment ${state} successfully.` });
    }),
  );
}

/** Facebook would refuse a second attempt for good, though the message may not be marked yet. */
const deletedOnFacebook = new Set<string>();

export function showDeleteConfirmation(comment: Comment, abilities: AbilitySet | undefined): void {
  confirm("delete", () =>
    moderate("delete", comment, async (target) => {
      if (!checkRightToDelete(abilities)) return;
      if (!deletedOnFacebook.has(target.commentId)) await Channels.facebookDeleteComment(target);
      deletedOnFacebook.add(target.commentId);
      if (await comment.deleteMessage()) renderSuccessToast({ description: "Comment is deleted." });
    }),
  );
}

export const goToComment = (item: ChatItem) => openAddress(dataOf(item).permalinkUrl);

const dataOf = ({ otherDetails }: ChatItem) => otherDetails?.facebookCommentData ?? {};

function confirm(verb: string, onPress: () => void): void {
  showAlert(
    `${capitalize(verb)} Comment`,
    `Are you sure you want to ${verb} this comment?`,
    [
      { text: "No", style: "cancel" },
      { text: "Yes", onPress },
    ],
    { cancelable: true },
  );
}

async function moderate(
  action: Action,
  { currentMessage: item }: Comment,
  run: (target: { channelId: string; commentId: string }) => Promise<void>,
): Promise<void> {
  // Of a Facebook conversation, this field holds the shop's page.
  const channelId = item.conversationDetails?.email;
  const commentId = dataOf(item).id;
  if (!channelId || !commentId) return void renderErrorToast();
  await unlessRunning(commentTask(action, item), () => run({ channelId, commentId })).catch(() =>
    renderErrorToast(),
  );
}

/** Facebook has the change already, so a failure to store it with the message is not reported. */
async function saveFlags(comment: Comment, flags: FacebookCommentData): Promise<void> {
  const withFlags = (item: ChatItem): ChatItem => ({
    ...item,
    otherDetails: item.otherDetails && {
      ...item.otherDetails,
      facebookCommentData: { ...dataOf(item), ...flags },
    },
  });
  // The service stores the whole message, and another action may have changed it since the press.
  let changed = withFlags(comment.currentMessage);
  comment.setCurrentMessage((latest) => {
    changed = withFlags(latest);
    return changed;
  });
  const message = storedMessage(changed);
  if (!message) return;
  await Message.createMessage({
    ...message,
    attachments: message.attachments?.filter((file) => typeof file === "string"),
    operationType: "UPDATED",
  });
}
