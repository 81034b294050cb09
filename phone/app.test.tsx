/** The app in the phone's own forms of `src/platform`, against the demo workspace. */
import { expect, test } from "@jest/globals";
import { fireEvent, render, screen } from "@testing-library/react-native";
import { App, demo, signIn } from "./workspace";

test("an agent signs in, sees the tabs and signs out", async () => {
  await render(<App />);

  await fireEvent.press(await screen.findByRole("checkbox", { name: "Remember Me" }));
  await signIn();

  await fireEvent.press(await screen.findByRole("button", { name: "More" }));
  await fireEvent.press(await screen.findByRole("button", { name: "Sign Out" }));
  expect(await screen.findByText("Sign in to Velmarion")).toBeTruthy();
  expect(await screen.findByText("ann@demo.test")).toBeTruthy();
  expect(demo.problems).toEqual([]);
});
