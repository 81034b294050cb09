/*
 * Fetches the social media post that a conversation is about and shapes it into a chat item. The
 * conversation's type and post id choose between the Facebook and the Instagram path, and both end
 * in one builder that fills the fields they share. Nothing is caught here, so a failed request
 * rejects through to the caller.
 */
import dayjs from "dayjs";
import {
  CONVERSATION_TYPE_FACEBOOK_MESSAGE,
  CONVERSATION_TYPE_FACEBOOK_POST,
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE,
  CONVERSATION_TYPE_INSTAGRAM_POST,
  isFacebookConversation,
  isInstagramConversation,
} from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ChatItem, SocialPostDetails, TimelineMessage } from "@/foundation/records/message";
import { Channels } from "@/services/models/channels";

/** Heads the timeline of a conversation about a post. */
export type SocialPostItem = ChatItem & { otherDetails: TimelineMessage };

/** Direct messages: they are about no post. */
export function isFacebookOrInstagramMessage(type: string | undefined): boolean {
  return (
    type === CONVERSATION_TYPE_FACEBOOK_MESSAGE || type === CONVERSATION_TYPE_INSTAGRAM_MESSAGE
  );
}

/** The post that a conversation is about, if any. Fails as its requests do. */
export async function fetchSocialPostMessage(
  conversation: ConversationRecord,
): Promise<SocialPostItem | null | undefined> {
  const { type, facebookPostId, instagramPostId } = conversation;
  if (isFacebookConversation(type) && facebookPostId) return getFbPost(conversation);
  if (isInstagramConversation(type) && instagramPostId) return getInstagramPost(conversation);
  // Null means that there is no post to ask for; undefined, from the two functions below, that the
  // answer held none.
  return null;
}

export async function getFbPost({
  id: conversationId,
  facebookPostId: postId = "",
}: ConversationRecord): Promise<SocialPostItem | undefined> {
  // A Facebook post id starts with its page's id: "7_8" gives channel "7". An id without an
  // underscore is taken whole.
  const [channelId = ""] = postId.split("_");
  const post = (await Channels.loadFacebookPostData({ channelId, postId })).data?.data;
  if (!post) return undefined;
  return postItem(CONVERSATION_TYPE_FACEBOOK_POST, post.created_time, {
    id: post.id ?? postId,
    conversationId,
    postImage: post.full_picture,
    reactionCount: post.reactions?.data?.length ?? 0,
    commentCount: post.comments?.data?.length ?? 0,
    postFrom: post.from?.name || "NA",
    postLink: post.permalink_url,
    postDescription: post.message ?? "",
  });
}

export async function getInstagramPost({
  id: conversationId,
  // Of an Instagram conversation, this field holds the shop's account.
  email: channelId = "",
  instagramPostId: postId = "",
}: ConversationRecord): Promise<SocialPostItem | undefined> {
  const post = (await Channels.loadInstagramPostData({ channelId, postId })).data?.data;
  if (!post) return undefined;
  // The post names its owner by id alone, so the name and picture take a second request, which is
  // left out where the id is missing.
  const instagramId = post.owner?.id;
  const owner = instagramId
    ? (await Channels.loadInstagramProfile({ channelId, instagramId })).data?.data
    : undefined;
  // An owner without a name becomes "NA"; where no profile came at all the name stays empty.
  return postItem(CONVERSATION_TYPE_INSTAGRAM_POST, post.timestamp, {
    id: post.id ?? postId,
    conversationId,
    postImage: post.media_url,
    likeCount: post.like_count ?? 0,
    commentCount: post.comments_count ?? 0,
    postLink: post.permalink,
    postDescription: post.caption ?? "",
    mediaType: post.media_type,
    ownerName: owner ? owner.name || "NA" : "",
    ownerImage: owner?.profile_picture_url ?? "",
  });
}

function postItem(
  type: string,
  time: string | undefined,
  post: SocialPostDetails & Pick<TimelineMessage, "id" | "conversationId" | "mediaType">,
): SocialPostItem {
  // Without this check dayjs(undefined) would stand for the present moment, and a post of unknown
  // time would look brand new.
  const date = time ? dayjs(time) : undefined;
  return {
    _id: post.id,
    text: post.postDescription,
    type,
    mediaType: type,
    createdAt: date?.toDate(),
    user: { _id: 2, name: post.postFrom ?? post.ownerName, avatar: null },
    otherDetails: { ...post, type, postTime: date?.format("MMM DD, YYYY, hh:mm A") },
  };
}
