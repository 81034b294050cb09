/*
 * Keeps what a Facebook page has done to comments and to the people who wrote them. The actions
 * end in changeComment or changeBlock, which first look through the channel's stored comments and
 * raise a Problem if the target is not among them. The result goes into state.facebook, and the
 * stored messages are only read.
 */
import { done, Problem, Refusal } from "../answers.ts";
import type { Call, Row } from "../rows.ts";

/** What Facebook itself knows. The stored messages and customers learn of it from the app alone. */
export interface FacebookPage {
  /** By the comment's id, once the page has done something to it. */
  comments: Map<string, CommentState>;
  /** By the user's id. */
  blocks: Map<string, { isBlocked: boolean; blockedAt: number }>;
}

/**
 * An absent flag means the page has not done that to the comment yet.
 */
interface CommentState {
  isLiked?: boolean;
  isHidden?: boolean;
  isDeleted?: boolean;
}

const BLOCK_PAUSE = 48 * 3_600_000;

function commentsOn({ workspace, params }: Call) {
  // For these conversations the email field holds the channel's id, hence the comparison.
  return [...workspace.conversations.values()]
    .filter(({ type, email }) => type === "facebook_feed_comment" && email === params.channelId)
    .flatMap(({ id }) => workspace.messagesOf(id));
}

function changeComment(call: Call, change: CommentState) {
  const { id = "" } = call.params;
  const { comments } = call.state.facebook;
  if (!commentsOn(call).some(({ facebookCommentData }) => facebookCommentData?.id === id)) {
    throw new Problem(`The page has no comment ${id}`);
  }
  // Deletion is final: after it, liking, hiding and even deleting again are refused.
  if (comments.get(id)?.isDeleted) throw new Refusal("This comment no longer exists.");
  // Merges the change, so hiding a liked comment keeps the like.
  comments.set(id, { ...comments.get(id), ...change });
  return done();
}

function changeBlock(call: Call, isBlocked: boolean) {
  const { id = "" } = call.params;
  const { facebook, clock } = call.state;
  if (!commentsOn(call).some(({ from }) => from === id)) {
    throw new Problem(`${id} has not commented on the page`);
  }
  const { blockedAt = 0 } = facebook.blocks.get(id) ?? {};
  // Runs from the last block, not from the unblocking. Blocked at hour 0 and unblocked at hour 1,
  // a user cannot be blocked again at hour 47 but can at hour 48. Unblocking never has to wait.
  if (isBlocked && clock.now() - blockedAt < BLOCK_PAUSE) {
    throw new Refusal("To soon reblocking the user. Please try after 48 Hours");
  }
  // Unblocking keeps the old time, without which the pause could not be checked later.
  facebook.blocks.set(id, { isBlocked, blockedAt: isBlocked ? clock.now() : blockedAt });
  return done();
}

/**
 * The keys become part of the paths below, so renaming one changes its address.
 */
const ACTIONS: Record<string, (call: Call) => unknown> = {
  likeComment: (call) => changeComment(call, { isLiked: true }),
  unlikeComment: (call) => changeComment(call, { isLiked: false }),
  deleteComment: (call) => changeComment(call, { isDeleted: true }),
  blockUser: (call) => changeBlock(call, true),
  unblockUser: (call) => changeBlock(call, false),
};

/** What the shop's page does to comments and their authors. */
export const moderationRows: Row[] = [
  ...Object.entries(ACTIONS).map(
    ([action, answer]): Row => ({
      method: "GET",
      path: `channel/facebook/${action}/:channelId/:id`,
      answer,
    }),
  ),
  {
    method: "POST",
    path: "channel/facebook/toggleHideComment/:channelId/:id",
    body: ["isHidden"],
    // Only a real true hides the comment. Other values, the text "true" included, show it again.
    answer: (call) => changeComment(call, { isHidden: call.body.isHidden === true }),
  },
  {
    method: "POST",
    path: "channel/instagram/toggleHideComment/:channelId/:id",
    body: ["isHidden"],
    answer: () => done(),
  },
];
