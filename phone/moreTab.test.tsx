/*
 * Follows "Leave us a review" on the More tab through its fallbacks, which differ by platform. iOS
 * opens the review form and, if that fails, the store's page; Android asks through
 * expo-store-review and opens the store's page when that is unavailable or fails. At the end the
 * QR code of the contact details is opened too.
 */
import { expect, jest, test } from "@jest/globals";
import { render, screen, waitFor } from "@testing-library/react-native";
import { Linking, Platform } from "react-native";
import { App, demo, press, signIn } from "./workspace";

/**
 * Jest moves jest.mock above the other code and lets its factory use outer variables only if their
 * names begin with "mock".
 */
const mockStore = {
  isAvailableAsync: jest.fn(async () => true),
  requestReview: jest.fn(async () => {}),
};
jest.mock("expo-store-review", () => mockStore);

/** They read the settings, which are there once the tests run. */
const links = (): typeof import("@/foundation/constants") => require("@/foundation/constants");

test("a review is asked for, and where that fails the store's page opens", async () => {
  const { ANDROID_PLAY_STORE_URL, IOS_APP_STORE_REVIEW_FORM_URL, IOS_APP_STORE_URL } = links();
  const openURL = jest.spyOn(Linking, "openURL").mockResolvedValue();
  const expectOpened = async (...addresses: string[]) => {
    await press("Leave us a review");
    await waitFor(() => expect(openURL.mock.calls.flat()).toEqual(addresses));
    // Forgets the calls but keeps the resolved answer, so each press is compared with its own
    // addresses.
    openURL.mockClear();
  };
  await render(<App />);
  await signIn();
  await press("More");

  if (Platform.OS === "ios") {
    await expectOpened(IOS_APP_STORE_REVIEW_FORM_URL);
    openURL.mockRejectedValueOnce(new Error("No such page"));
    await expectOpened(IOS_APP_STORE_REVIEW_FORM_URL, IOS_APP_STORE_URL);
    expect(mockStore.requestReview).not.toHaveBeenCalled();
  } else {
    await press("Leave us a review");
    await waitFor(() => expect(mockStore.requestReview).toHaveBeenCalledTimes(1));
    expect(openURL).not.toHaveBeenCalled();

    mockStore.requestReview.mockRejectedValueOnce(new Error("No network"));
    await expectOpened(ANDROID_PLAY_STORE_URL);
    mockStore.isAvailableAsync.mockResolvedValueOnce(false);
    await expectOpened(ANDROID_PLAY_STORE_URL);
    // The third press found no review service, so the count stays at the two earlier requests.
    expect(mockStore.requestReview).toHaveBeenCalledTimes(2);
  }

  await press("Share contact details");
  expect(await screen.findByLabelText("QR code to write to hello@tidewick.test")).toBeTruthy();
  expect(demo.problems).toEqual([]);
});
