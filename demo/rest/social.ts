import { done, Refusal } from "../answers.ts";
import { stored } from "../data/attachments.ts";
import type { Row } from "../rows.ts";

const PICTURE = "/bucket/products/saltmarsh-wool-rug.svg";
const VIDEO = `/bucket/data/${stored("unboxing.mp4")}`;
const TEXT = "Slow Sunday. New colours in store now.";
/** Older than any of its comments. */
const AGE = 100 * 86_400_000;

/** Of a page's posts the second is a video on Instagram, and the third words alone on Facebook. */
const isPost = (number: number, postId = "") => postId.endsWith(`_${number}`);

/** Posts on social networks, and short links. */
export const socialRows: Row[] = [
  {
    method: "GET",
    path: "channel/facebook/post/:channelId/:postId",
    answer: ({ params: { postId }, state }) =>
      done({
        id: postId,
        message: TEXT,
        from: { name: "Tidewick" },
        full_picture: isPost(3, postId) ? undefined : PICTURE,
        permalink_url: `https://social.example/posts/${postId}`,
        created_time: new Date(state.clock.now() - AGE).toISOString(),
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
        media_type: isPost(2, postId) ? "VIDEO" : "IMAGE",
        media_url: isPost(2, postId) ? VIDEO : PICTURE,
        permalink: `https://social.example/pictures/${postId}`,
        like_count: 48,
        comments_count: 7,
        owner: { id: channelId },
        timestamp: new Date(state.clock.now() - AGE).toISOString(),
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
    answer({ body: { url } }) {
      const long = String(url);
      return { shortURL: `${new URL(long).origin}/s/${Buffer.from(long).toString("base64url")}` };
    },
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
