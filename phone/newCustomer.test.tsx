/*
 * Walks into the "Add customer" sheet, on to a customer found by phone number, and back again by
 * each platform's own gesture. The first step back must show the form with the number still in it,
 * the second must close the sheet.
 */
import { expect, test } from "@jest/globals";
import { fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import { Platform } from "react-native";
import { App, demo, press, signIn } from "./workspace";

type TestInstance = ReturnType<typeof screen.getByText>;

/** What the phone tells the layer over the screen. */
const GO_BACK = {
  ios: ["accessibilityEscape", "onAccessibilityEscape"],
  android: ["requestClose", "onRequestClose"],
} as const;

test("the way back leads from a customer to the form, and from there out of the sheet", async () => {
  const goBack = async (text: string) => {
    const [event, handler] = GO_BACK[Platform.OS === "ios" ? "ios" : "android"];
    let view: TestInstance | null = await screen.findByText(text);
    // Climbs from the text to the nearest view that handles the event, so the layer that shows
    // this text is the one that answers.
    while (view && !view.props[handler]) view = view.parent;
    if (!view) throw new Error(`No way leads back from "${text}"`);
    await fireEvent(view, event);
  };
  await render(<App />);
  await signIn();
  await press("Add customer");
  await fireEvent.changeText(await screen.findByPlaceholderText("Enter phone number"), "5559870");
  await press(/Greta Solberg/);
  await goBack("Start a new conversation");
  expect(await screen.findByDisplayValue("5559870")).toBeTruthy();
  await goBack("Add contact");
  await waitFor(() => expect(screen.queryByText("Add contact")).toBeNull());
  expect(demo.problems).toEqual([]);
});
