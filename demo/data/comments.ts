import type { ConversationMessage } from "../../src/foundation/records/message";

/** A customer's comment on the shop's page, which the page may moderate in every way. */
export function commentFields(id: string, from: string): Partial<ConversationMessage> {
  return {
    mediaType: "fb_comment",
    from,
    facebookCommentData: {
      id,
      canLike: true,
      canHide: true,
      isLiked: false,
      isHidden: false,
      permalinkUrl: `https://social.example/comments/${id}`,
    },
  };
}
