import type { ChatItem } from "@/foundation/records/message";
import { isAgentSide } from "../tones";

export type CommentButton = "like" | "hide" | "delete" | "block" | "unblock" | "open";

/** What Facebook allows the page to do with a customer's comment, from left to right. */
export function commentButtons(item: ChatItem, isBlocked: boolean): CommentButton[] {
  const { facebookCommentData: comment, isDeleted } = item.otherDetails ?? {};
  if (isAgentSide(item) || isDeleted || !comment?.id) return [];
  const buttons: CommentButton[] = isBlocked ? ["unblock"] : [];
  if (!isBlocked && comment.canLike) buttons.push("like");
  if (!isBlocked && comment.canHide) buttons.push("hide", "delete", "block");
  if (comment.permalinkUrl) buttons.push("open");
  return buttons;
}
