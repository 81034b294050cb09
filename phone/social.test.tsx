/** Comments, posts and reviews, as the phones draw them. */
import { expect, jest, test } from "@jest/globals";
import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { Alert, Linking } from "react-native";
import type { ChatItem, TimelineMessage } from "@/foundation/records/message";
import { commentFields } from "../demo/data/comments";
import { yotpoItem } from "../demo/data/reviews";
import { LoneBubble } from "./bubble";

const unused = () => {};

/**
 * Draws one message as a bubble. A text takes its media type from the fields, as a comment does
 * with "fb_comment"; for other types, such as "fb_post", the type itself serves as both.
 */
function draw(type: string, fields: Partial<TimelineMessage>) {
  const otherDetails = { id: "1", conversationId: "c", type, ...fields };
  const mediaType = type === "text" ? fields.mediaType : type;
  const item: ChatItem = { _id: "1", type, mediaType, user: { _id: 2 }, otherDetails };
  return render(<LoneBubble item={item} />);
}
const press = (name: string, role = "button") => fireEvent.press(screen.getByRole(role, { name }));

test.each([
  ["Hide comment", "Hide Comment", "No", "Yes", true],
  ["Delete comment", "Delete Comment", "No", "Yes", true],
  ["Block User", "Block user", "Cancel", "Block", false],
])("%s asks first", async (name, title, no, yes, cancelable) => {
  const alert = jest.spyOn(Alert, "alert").mockImplementation(unused);
  await draw("text", commentFields("7", "author"));
  await press(name);
  // The two buttons must be exactly these and in this order, but they may hold more than is
  // listed, such as their handlers.
  expect(alert.mock.lastCall).toMatchObject([
    title,
    expect.stringContaining("Are you sure"),
    [{ text: no, style: "cancel" }, { text: yes }],
    { cancelable },
  ]);
});

test.each([
  ["https://social.example/1", 3],
  ["intent://pay#Intent;end", 0],
])("the links of a comment, a post and a review to %s open %i times", async (url, times) => {
  // The spy outlives a row of the table, so it is reset: otherwise the three calls of the first
  // row would still be there when the second expects none.
  const openURL = jest.spyOn(Linking, "openURL").mockReset().mockResolvedValue();
  await draw("text", {
    mediaType: "fb_comment",
    facebookCommentData: { id: "7", permalinkUrl: url },
  });
  await press("Open comment");
  await draw("fb_post", { postLink: url });
  await press("Open post");
  await draw("text", yotpoItem("review", { productUrl: url }));
  await press("View Product", "link");
  // For the web address this is three calls, one each for comment, post and review. For the other
  // scheme it is an empty list, so all three must refuse it.
  expect(openURL.mock.calls).toEqual(Array(times).fill([url]));
});

test("a post's video plays from a tap to its end, and one that cannot be played says so", async () => {
  await draw("insta_post", { mediaType: "VIDEO", postImage: "https://social.example/1.mp4" });
  const { player, nativeControls } = screen.getByTestId("video").props;
  expect([nativeControls, player.loop, player.playing]).toEqual([false, false, false]);
  await press("Play video");
  expect(player.playing).toBe(true);
  await press("Pause video");
  expect(player.playing).toBe(false);

  await press("Play video");
  // The player only takes on the reported time of 9 and tells its listeners. Stopping and going
  // back to 0 must come from the app's answer to "playToEnd".
  await act(() => player.report({ currentTime: 9 }, "playToEnd"));
  expect(player).toMatchObject({ playing: false, currentTime: 0 });
  expect(screen.getByRole("button", { name: "Play video" })).toBeTruthy();
  // Without a name the report goes out as "statusChange", the event that carries errors.
  await act(() => player.report({ status: "error" }));
  expect(screen.getByText("This video cannot be played.")).toBeTruthy();
});
