/*
 * Checks how a Facebook and an Instagram post become the item that heads a timeline, with canned
 * answers in place of the service. The backend is faked before each call, and its answers are
 * listed in the order in which the requests use them.
 */
import { expect, test } from "vitest";
import { signInToDemo } from "@/testing/demoSession";

await signInToDemo();
const { fakeBackend } = await import("@/testing/fakeBackend");
const { fetchSocialPostMessage } = await import("./socialPost");

test("a Facebook post is asked of its page, and may lack its author", async () => {
  const post = { id: "7_8", message: "New mugs", reactions: { data: [1, 2] } };
  const requests = fakeBackend([{ data: post }]);
  const item = await fetchSocialPostMessage({ id: "c", type: "facebook", facebookPostId: "7_8" });
  // The part before the underscore, 7, is the page; the whole id follows it.
  expect(requests[0]?.path).toBe("/channel/facebook/post/7/7_8");
  expect(item).toMatchObject({
    _id: "7_8",
    type: "fb_post",
    text: "New mugs",
    otherDetails: { postFrom: "NA", reactionCount: 2, commentCount: 0, postTime: undefined },
  });
});

// A profile without a name gives "NA"; an answer without a profile gives an empty name.
test.each([
  [{ data: { name: "tidewick" } }, "tidewick"],
  [{ data: {} }, "NA"],
  [{}, ""],
])("an Instagram post whose owner's profile is %j is by %j", async (profile, ownerName) => {
  fakeBackend([{ data: { id: "p", owner: { id: "o" }, media_type: "VIDEO" } }, profile]);
  const conversation = { id: "c", type: "instagram_comment", email: "shop", instagramPostId: "p" };
  expect(await fetchSocialPostMessage(conversation)).toMatchObject({
    mediaType: "insta_post",
    otherDetails: { ownerName, mediaType: "VIDEO" },
  });
});
