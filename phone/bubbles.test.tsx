/** A mail with its files, the viewer and the full mail, as the phones draw them. */
import { expect, jest, test } from "@jest/globals";
import { NavigationContainer } from "@react-navigation/native";
import { act, fireEvent, render, screen } from "@testing-library/react-native";
import type { ComponentProps } from "react";
import { Linking, StyleSheet } from "react-native";
import { Provider } from "react-redux";
import type { ChatItem } from "@/foundation/records/message";
import { store } from "@/store/store";
import { ShowHTMLModal } from "@/timeline/html/ShowHTMLModal";
import { MediaViewer } from "@/timeline/media/MediaViewer";
import { FORWARDED_CONFIRMATION, NEWSLETTER } from "../demo/data/mails";
import { LoneBubble } from "./bubble";

/**
 * The mail stands both in text and in otherDetails.htmlValue, as the same HTML. Of an attachment's
 * path the last part becomes the name of its button: "a/b/crack.jpg" is pressed as "crack.jpg".
 */
const currentMessage: ChatItem = {
  _id: "1",
  type: "text",
  mediaType: "text",
  text: FORWARDED_CONFIRMATION,
  user: { _id: 2, name: "Amelia" },
  attachments: ["a/b/crack.jpg", "a/b/unboxing.mp4"],
  otherDetails: { id: "1", conversationId: "c", type: "text", htmlValue: FORWARDED_CONFIRMATION },
};

const unused = () => {};
/**
 * The viewer stands beside the bubble and gets no props, so a press on a file reaches it through
 * state that both share. Without it here, the press would have nowhere to show the file.
 */
const drawMail = () =>
  render(
    <Provider store={store}>
      <LoneBubble item={currentMessage} />
      <MediaViewer />
    </Provider>,
  );
const press = (name: string) => fireEvent.press(screen.getByRole("button", { name }));

test("a mail is native text in the app's faces, and its links go to the system", async () => {
  // The spy stands in for the system, so the press on the link below opens nothing and its address
  // can be read.
  const openURL = jest.spyOn(Linking, "openURL").mockResolvedValue();
  await drawMail();
  // A text's style can be a nested array. Flattening it gives one object in which the later
  // entries have won.
  const styleOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style);
  expect(styleOf("Pebble vase")).toMatchObject({ fontFamily: "Inter-Bold" });
  expect(styleOf("Tidewick")).toMatchObject({ color: "black" });
  await fireEvent.press(screen.getByRole("link", { name: "View your order" }));
  expect(openURL).toHaveBeenCalledWith("https://tidewick.test/orders");
});

test("a picture of a mail that cannot be loaded gives way to its words", async () => {
  await drawMail();
  const frame = screen.getByRole("button", { name: "Heron desk lamp" });
  // The children of an element can also be plain strings, so only objects are kept and the first
  // is taken as the picture. The frame is a fallback for an empty list, which keeps the value
  // defined for fireEvent.
  const [picture = frame] = frame.children.filter((child) => typeof child === "object");
  await fireEvent(picture, "error", { nativeEvent: { error: "404" } });
  expect(screen.queryByRole("button", { name: "Heron desk lamp" })).toBeNull();
  // The count of two belongs to this mail, so another text in FORWARDED_CONFIRMATION can ask for
  // another number.
  expect(screen.getAllByText("Heron desk lamp")).toHaveLength(2);
});

test("a picture is shown, a video plays, and one that cannot be played says so", async () => {
  jest.spyOn(console, "warn").mockImplementation(unused);
  await drawMail();
  await press("crack.jpg");
  expect(screen.getByLabelText("Image")).toBeTruthy();
  // The viewer is closed before the next file is opened, so the video starts from the mail and not
  // from the picture.
  await press("Close");

  await press("unboxing.mp4");
  // The player is taken from the props of the video view, which lets the test read its state and,
  // further down, report an error in its name.
  const { player } = screen.getByTestId("video").props;
  expect(player).toMatchObject({
    source: expect.stringContaining("a/b/unboxing.mp4"),
    loop: true,
    playing: true,
  });
  // The report changes what is drawn, and act lets that finish before the next line looks for the
  // words.
  await act(() => player.report({ status: "error", error: { message: "No decoder" } }));
  expect(screen.getByText("This file cannot be shown here.")).toBeTruthy();
});

/** The full mail on a screen that is still sliding in. Gives the end of that. */
async function showMail(htmlValue: string) {
  type Props = ComponentProps<typeof ShowHTMLModal>;
  // The screen registers its listener here and gets a function that does nothing for removing it.
  // The mock keeps the listener, so the test decides when the sliding ends.
  const addListener = jest.fn((_name: string, _listener: (event: object) => void) => () => {});
  const otherDetails = { id: "1", conversationId: "c", type: "text", htmlValue };
  const params = { currentMessage: { ...currentMessage, otherDetails } };
  await render(
    <NavigationContainer>
      <ShowHTMLModal
        route={{ key: "", name: "HTMLModal", params }}
        navigation={{ addListener } as unknown as Props["navigation"]}
      />
    </NavigationContainer>,
  );
  // The listener is looked up when the returned function is called, so it is the latest one
  // registered by then. The event says closing: false, because a screen that slides in is opening.
  // If no listener was registered nothing happens, and the page that is awaited after it is not
  // found.
  return () => act(async () => addListener.mock.lastCall?.[1]({ data: { closing: false } }));
}

test("the full mail is a page without scripts", async () => {
  await showMail(FORWARDED_CONFIRMATION);
  // The end of the sliding is not reported here, and this page comes all the same. Only the long
  // mail below has to wait for it.
  expect((await screen.findByLabelText("Full message")).props).toMatchObject({
    javaScriptEnabled: false,
    source: { html: expect.stringContaining("Thank you for your order") },
  });
});

test("the page of a long mail waits until its screen has slid in", async () => {
  const endSliding = await showMail(NEWSLETTER.sent);
  // This must be asked before endSliding is called, as it is the one proof that the page was held
  // back.
  expect(screen.queryByLabelText("Full message")).toBeNull();
  await endSliding();
  const page = await screen.findByLabelText("Full message");
  expect(page.props.source.html).toContain("Offer 1000");
});
