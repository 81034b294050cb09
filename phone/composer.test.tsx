/** The composer in a conversation, with each platform's keyboard, pickers and web view. */
import { expect, jest, test } from "@jest/globals";
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import { getDocumentAsync } from "expo-document-picker";
import { launchCameraAsync, launchImageLibraryAsync } from "expo-image-picker";
import { Profiler } from "react";
import { Alert, DeviceEventEmitter, Platform } from "react-native";
import { commands, keyboard, pageSays, pageStarts } from "./editorPage";
import { told } from "./webView";
import { App, demo, press, signIn } from "./workspace";

// The pickers belong to the system and cannot open here, so each test says what was picked.
jest.mock("expo-document-picker", () => ({ getDocumentAsync: jest.fn() }));
// Only the permission and the two functions that open something are replaced; the rest of the
// module stays real.
jest.mock("expo-image-picker", () => ({
  ...jest.requireActual<object>("expo-image-picker"),
  requestCameraPermissionsAsync: async () => ({ granted: true }),
  launchCameraAsync: jest.fn(),
  launchImageLibraryAsync: jest.fn(),
}));

type Navigation = typeof import("@/foundation/navigation/navigationRef");

const isIos = Platform.OS === "ios";
/**
 * Gives null instead of throwing, so it can also tell that a button is absent.
 */
const button = (name: string) => screen.queryByRole("button", { name });

test("a reply is written, given files, outlives its page, and is sent once", async () => {
  const { conversationId } = demo.commands.customerStarts({ text: "Where is my parcel?" });
  // The profiler calls this at each commit of the app beneath it, which makes the number of calls
  // a count of renders.
  const onRender = jest.fn();
  await render(
    <Profiler id="app" onRender={onRender}>
      <App />
    </Profiler>,
  );
  await signIn();
  await fireEvent.press(await screen.findByText("Where is my parcel?"));
  await screen.findByText("This is the beginning of the conversation");
  await screen.findByLabelText("Message editor");
  await pageStarts();
  // Opening a conversation must not raise the keyboard, so the page is not told to take the focus.
  expect(commands().map(({ command }) => command)).not.toContain("focus");
  expect(button("Send")).toBeNull();

  await keyboard("Show");
  await press("Full screen");
  await keyboard("Hide");
  // Android's back button is its way out of the full screen.
  expect(button("Send") !== null).toBe(isIos);
  expect(commands().map(({ command }) => command)).not.toContain("focus");
  if (!isIos) {
    // Also with a keyboard of real keys, which takes no such press.
    await pageSays("focus");
    await press("Full screen");
    // This is the event that React Native sends for Android's back button.
    await act(() => DeviceEventEmitter.emit("hardwareBackPress"));
    // The Chat tab is still there, so the press was used up by the full screen and did not also
    // leave the conversation.
    expect(screen.getByRole("tab", { name: "Chat" })).toBeTruthy();
  }
  await keyboard("Show");

  const text = "On its way";
  // The page reports its whole content each time and not the new letter: for 2 letters it is the
  // paragraph with "On".
  const written = (letters: number) => `<p style="margin: 0px;">${text.slice(0, letters)}</p>`;
  const rendersPerLetter: number[] = [];
  for (let letters = 1; letters <= text.length; letters++) {
    // Cleared before each letter, so the count pushed below belongs to that letter alone.
    onRender.mockClear();
    await pageSays("html-change", { html: written(letters) });
    rendersPerLetter.push(onRender.mock.calls.length);
  }
  // The rest of the app may have something to show just then, but not with every letter.
  expect(rendersPerLetter).toContain(0);
  const html = written(text.length);

  // The picture has no fileName, so the name in "Remove shot.jpg" has to come from the end of its
  // uri. The document's uri ends in "1", and there the given name is the one shown.
  const asset = { uri: "file:///cache/shot.jpg", width: 1, height: 1, fileName: null };
  const document = { uri: "file:///cache/1", name: "label.pdf", lastModified: 0 };
  // The library is closed without a choice, which must add nothing and leave the composer usable
  // for the camera and the file.
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ canceled: true, assets: null });
  jest.mocked(launchCameraAsync).mockResolvedValue({ canceled: false, assets: [asset] });
  jest.mocked(getDocumentAsync).mockResolvedValue({ canceled: false, assets: [document] });
  await press("Add to message");
  await press("Add photo");
  expect(jest.mocked(launchImageLibraryAsync).mock.lastCall?.[0]).toMatchObject({
    preferredAssetRepresentationMode: "compatible",
  });
  if (!isIos) {
    // Android's camera opens for photos or for videos, and the question can be waved away.
    jest
      .spyOn(Alert, "alert")
      .mockImplementationOnce((_title, _text, _buttons, options) => options?.onDismiss?.())
      .mockImplementationOnce((_title, _text, buttons) =>
        buttons?.find(({ text }) => text === "Video")?.onPress?.(),
      );
    // The two answers above are used up in order. This first press meets the dismissed question,
    // so the camera stays closed. The next press is answered with "Video", which is why only
    // videos are asked for on Android.
    await press("Open Camera");
    expect(launchCameraAsync).not.toHaveBeenCalled();
  }
  await press("Open Camera");
  expect(jest.mocked(launchCameraAsync).mock.lastCall?.[0]?.mediaTypes).toEqual(
    isIos ? ["images", "videos"] : ["videos"],
  );
  await pageSays("focus");
  await press("Remove shot.jpg");
  await press("Add to message");
  await press("Add file");
  await pageSays("focus");
  // Both files are taken away again, so the message that is sent at the end consists of its text
  // alone.
  await press("Remove label.pdf");

  // Each platform's web view reports the death of its page process under a name of its own.
  const ended = isIos ? "contentProcessDidTerminate" : "renderProcessGone";
  await fireEvent(screen.getByLabelText("Message editor"), ended);
  await pageStarts();
  const paste = { command: "putInFront", html };
  // The new page starts empty. The text written so far is kept outside it and has to be put back
  // with the last HTML that the old page reported.
  await waitFor(() => expect(commands()).toContainEqual(paste));

  await pageSays("focus");
  // The second press comes before the page has answered the first, and it must not send the reply
  // again.
  await press("Send");
  await press("Send");
  // The page answers under the key of the question, and only then can the text be sent.
  for (const { command, key } of commands()) {
    if (command === "getHtml") await pageSays("get-html", html, key);
  }
  const messages = demo.state.workspaces[0].messagesOf(conversationId);
  await waitFor(() => expect(messages.map(({ mediaValue }) => mediaValue)).toContain(html));
  // After sending, the page is told to remove what it had handed over.
  expect(commands()).toContainEqual({ command: "clearRead" });
  await screen.findByText("On its way");

  // A screen that covers the conversation must not lie under the editor's keyboard.
  const { navigate }: Navigation = require("@/foundation/navigation/navigationRef");
  // What was posted before is forgotten, so the blur below can only come from the change of
  // screen.
  told.postMessage.mockClear();
  await act(() => navigate("ProfileSettings"));
  expect(commands().at(-1)).toEqual({ command: "blur" });

  // Counted near the end, when a second message from the second press has had time to arrive.
  expect(messages.filter(({ mediaValue }) => mediaValue === html)).toHaveLength(1);
  expect(demo.problems).toEqual([]);
});
