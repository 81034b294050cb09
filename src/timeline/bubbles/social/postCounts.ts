import {
  CONVERSATION_TYPE_FACEBOOK_POST,
  CONVERSATION_TYPE_INSTAGRAM_POST,
} from "@/foundation/constants";
import type { SocialPostDetails } from "@/foundation/records/message";

/** How many people applauded a post, in its network's word. */
export function getReactionOrLikeText(
  mediaType: string | undefined,
  { reactionCount, likeCount }: SocialPostDetails,
): { count: number; text: string } {
  switch (mediaType) {
    case CONVERSATION_TYPE_FACEBOOK_POST:
      return { count: reactionCount ?? 0, text: "reactions" };
    case CONVERSATION_TYPE_INSTAGRAM_POST:
      return { count: likeCount ?? 0, text: "likes" };
    default:
      return { count: 0, text: "" };
  }
}
