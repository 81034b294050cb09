/** A mail with its files, the viewer and the full mail, as the phones draw them. */
import { expect, jest, test } from "@jest/globals";
import { NavigationContainer } from "@react-navigation/native";
import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { Linking, StyleSheet } from "react-native";
import { Provider } from "react-redux";
import type { ChatItem } from "@/foundation/records/message";
import { store } from "@/store/store";
import { TextMessage } from "@/timeline/bubbles/TextMessage";
import { ShowHTMLModal } from "@/timeline/html/ShowHTMLModal";
import { MediaViewer } from "@/timeline/media/MediaViewer";
import { FORWARDED_CONFIRMATION } from "../demo/data/mails";

const currentMessage: ChatItem = {
  _id: "1",
  type: "text",
  text: FORWARDED_CONFIRMATION,
  user: { _id: 2, name: "Amelia" },
  attachments: ["a/b/crack.jpg", "a/b/unboxing.mp4"],
  otherDetails: { id: "1", conversationId: "c", type: "text", htmlValue: FORWARDED_CONFIRMATION },
};

const unused = () => {};
const drawMail = () =>
  render(
    <Provider store={store}>
      <TextMessage
        currentMessage={currentMessage}
        setCurrentMessage={unused}
        removeCurrentMessage={unused}
        onLongPressMessage={unused}
        deleteMessage={async () => false}
        setPrivateNote={unused}
        resetPrivateNote={unused}
      />
      <MediaViewer />
    </Provider>,
  );
const press = (name: string) => fireEvent.press(screen.getByRole("button", { name }));

test("a mail is native text in the app's faces, and its links go to the system", async () => {
  const openURL = jest.spyOn(Linking, "openURL").mockResolvedValue();
  await drawMail();
  const styleOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style);
  expect(styleOf("Pebble vase")).toMatchObject({ fontFamily: "Inter-Bold" });
  expect(styleOf("Tidewick")).toMatchObject({ color: "black" });
  await fireEvent.press(screen.getByRole("link", { name: "View your order" }));
  expect(openURL).toHaveBeenCalledWith("https://tidewick.test/orders");
});

test("a picture is shown, a video plays, and one that cannot be played says so", async () => {
  jest.spyOn(console, "warn").mockImplementation(unused);
  await drawMail();
  await press("crack.jpg");
  expect(screen.getByLabelText("Image")).toBeTruthy();
  await press("Close");

  await press("unboxing.mp4");
  const { player } = screen.getByTestId("video").props;
  expect(player).toMatchObject({
    source: expect.stringContaining("a/b/unboxing.mp4"),
    loop: true,
    playing: true,
  });
  await act(() => player.report({ status: "error", error: { message: "No decoder" } }));
  expect(screen.getByText("This file cannot be shown here.")).toBeTruthy();
});

test("the full mail is a page without scripts", async () => {
  await render(
    <NavigationContainer>
      <ShowHTMLModal route={{ key: "", name: "HTMLModal", params: { currentMessage } }} />
    </NavigationContainer>,
  );
  expect(screen.getByLabelText("Full message").props).toMatchObject({
    javaScriptEnabled: false,
    source: { html: expect.stringContaining("Thank you for your order") },
  });
});
