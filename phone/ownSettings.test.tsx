/** The agent's own settings, with each platform's pickers and web view. */
import { expect, jest, test } from "@jest/globals";
import { fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import { launchCameraAsync, launchImageLibraryAsync } from "expo-image-picker";
import { Platform } from "react-native";
import { App, demo, press, signIn } from "./workspace";

jest.mock("expo-image-picker", () => ({
  ...jest.requireActual<object>("expo-image-picker"),
  // Without the permission the camera would not be opened.
  requestCameraPermissionsAsync: async () => ({ granted: true }),
  launchCameraAsync: jest.fn(),
  launchImageLibraryAsync: jest.fn(),
}));
// Answers as the service does, with JSON text. The id "new" comes back as the file name in the
// saved imageURL.
jest.mock("../src/platform/upload", () => ({
  uploadFile: async () => JSON.stringify({ status: true, data: { id: "new" } }),
}));

test("a photo from the camera and a new signature are saved", async () => {
  await render(<App />);
  await signIn();
  await press("More");
  await press("Edit Profile");
  await press("Edit profile picture");

  // A cancelled choice must neither upload anything nor end the attempt, as the camera is tried
  // right after it.
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ canceled: true, assets: null });
  await press("Choose from Gallery");
  expect(jest.mocked(launchImageLibraryAsync).mock.lastCall?.[0]).toMatchObject({
    mediaTypes: ["images"],
    presentationStyle: "fullScreen",
  });
  // The sheet is there again for another try.
  const photo = { uri: "file:///cache/1.jpg", width: 1, height: 1, mimeType: "image/jpeg" };
  jest.mocked(launchCameraAsync).mockResolvedValue({ canceled: false, assets: [photo] });
  await press("Take a picuture using Camera");
  // "Remove Picture" belongs to the sheet, so its absence tells that the photo was taken over.
  await waitFor(() => expect(screen.queryByText("Remove Picture")).toBeNull());

  const change = { type: "html-change", data: { html: "<p>Yours, Ann</p>" } };
  // The signature is typed in a web page, which reports it as a message; no native field holds the
  // text.
  await fireEvent(screen.getByLabelText("Signature"), "message", {
    nativeEvent: { data: JSON.stringify(change) },
  });
  // The phone has ended the page, and it comes back with what was typed.
  const end = Platform.OS === "ios" ? "contentProcessDidTerminate" : "renderProcessGone";
  // Each system has its own event for a web view whose process died. The page starts anew from its
  // source, so the typed text must be in that HTML already.
  await fireEvent(screen.getByLabelText("Signature"), end);
  expect(screen.getByLabelText("Signature").props.source.html).toContain(">Yours, Ann</p>");
  await press("Save Settings");
  await screen.findByText("Settings updated successfully.");
  // The signature is saved inside an outer paragraph without margin, around the one that the page
  // reported.
  expect(demo.state.workspaces[0].users["agent-ann"]).toMatchObject({
    imageURL: expect.stringMatching(/pictures-Prod\/new\.jpg$/),
    signatureText: '<p style="margin: 0px;"><p>Yours, Ann</p></p>',
  });
  expect(demo.problems).toEqual([]);
});
