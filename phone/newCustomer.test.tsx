import { expect, test } from "@jest/globals";
import { fireEvent, render, screen } from "@testing-library/react-native";
import { Platform } from "react-native";
import { App, demo, signIn } from "./workspace";

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole("button", { name }));

test("the way back leads from a customer to the form, and from there out of the sheet", async () => {
  const goBack = async (text: string) =>
    fireEvent(
      await screen.findByText(text),
      Platform.OS === "ios" ? "accessibilityEscape" : "requestClose",
    );
  await render(<App />);
  await signIn();
  await press("Add customer");
  await fireEvent.changeText(await screen.findByPlaceholderText("Enter phone number"), "5559870");
  await press(/Greta Solberg/);
  await goBack("Start a new conversation");
  expect(await screen.findByDisplayValue("5559870")).toBeTruthy();
  await goBack("Add contact");
  await screen.findByRole("button", { name: "New conversation" });
  expect(screen.queryByText("Start a new conversation")).toBeNull();
  expect(demo.problems).toEqual([]);
});
