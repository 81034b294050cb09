import { done, Refusal } from "../answers.ts";
import type { Row } from "../rows.ts";

const PICTURE = "/bucket/products/saltmarsh-wool-rug.svg";
const TEXT = "Slow Sunday. New colours in store now.";

/** The app keeps the state of a comment itself; the network only has to say yes. */
const moderation: Row[] = [
  ...["likeComment", "unlikeComment", "deleteComment", "blockUser", "unblockUser"].map(
    (action): Row => ({
      method: "GET",
      path: `channel/facebook/${action}/:channelId/:id`,
      answer: () => done(),
    }),
  ),
  ...["facebook", "instagram"].map(
    (network): Row => ({
      method: "POST",
      path: `channel/${network}/toggleHideComment/:channelId/:commentId`,
      body: ["isHidden"],
      answer: () => done(),
    }),
  ),
];

/** Posts on social networks, the moderation of their comments, and short links. */
export const socialRows: Row[] = [
  ...moderation,
  {
    method: "GET",
    path: "channel/facebook/post/:channelId/:postId",
    answer: ({ params: { postId }, state }) =>
      done({
        id: postId,
        message: TEXT,
        from: { name: "Tidewick" },
        full_picture: PICTURE,
        permalink_url: `https://social.example/posts/${postId}`,
        created_time: new Date(state.clock.now() - 3 * 86_400_000).toISOString(),
        reactions: { data: [{}, {}, {}, {}] },
        comments: { data: [{}, {}] },
      }),
  },
  {
    method: "GET",
    path: "channel/instagram/post/:channelId/:postId",
    answer: ({ params: { channelId, postId }, state }) =>
      done({
        id: postId,
        caption: TEXT,
        media_type: "IMAGE",
        media_url: PICTURE,
        permalink: `https://social.example/pictures/${postId}`,
        like_count: 48,
        comments_count: 7,
        owner: { id: channelId },
        timestamp: new Date(state.clock.now() - 3 * 86_400_000).toISOString(),
      }),
  },
  {
    method: "GET",
    path: "channel/instagram/profile/:channelId/:id",
    answer: () =>
      done({ name: "Tidewick", profile_picture_url: "/bucket/common/tidewick-icon.svg" }),
  },
  {
    method: "POST",
    path: "channel/general/short-url",
    body: ["url"],
    // The long address travels in the short one, so that nothing has to be remembered.
    answer: ({ body: { url } }) => ({
      shortURL: `https://go.tidewick.test/${Buffer.from(String(url)).toString("base64url")}`,
    }),
  },
  {
    method: "GET",
    path: "channel/general/short-url-details",
    query: ["domain", "path"],
    answer({ state, query: { path = "" } }) {
      // Every conversation also has a short link that can be typed: its id.
      const owner = state.workspaces.find(({ conversations }) => conversations.has(path));
      const originalURL = owner
        ? `https://app.tidewick.test/inbox?conversationId=${path}&tenantId=${owner.id}`
        : Buffer.from(path, "base64url").toString();
      if (!URL.canParse(originalURL)) throw new Refusal("There is no such link.", 404);
      return done({ originalURL });
    },
  },
];
