/** The app in the phone's own forms of `src/platform`, against the demo workspace. */
import { expect, test } from "@jest/globals";
import { fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import { App, demo, signIn } from "./workspace";

test("an agent signs in, sees the tabs and signs out", async () => {
  await render(<App />);

  await fireEvent.press(await screen.findByRole("checkbox", { name: "Remember Me" }));
  await signIn();

  await fireEvent.press(await screen.findByRole("button", { name: "More" }));
  await fireEvent.press(await screen.findByRole("button", { name: "Sign Out" }));
  expect(await screen.findByText("Sign in to Velmarion")).toBeTruthy();
  // The address is still offered after signing out because "Remember Me" was ticked.
  expect(await screen.findByText("ann@demo.test")).toBeTruthy();
  expect(demo.problems).toEqual([]);
});

test("a screen reader offers what stands behind a row's swipe", async () => {
  await render(<App />);
  await signIn();
  const firstRow = async () => (await screen.findAllByTestId("conversation-row"))[0];
  // Finds the row anew each time, because its labels change when it is drawn again.
  const offered = async (): Promise<string[]> =>
    (await firstRow())?.props.accessibilityActions.map(({ label }: { label: string }) => label);
  const change = /^Mark as (?:un)?read$/;
  // Only the first label depends on whether the conversation has been read; the other three are
  // fixed.
  const [before, ...others] = await offered();
  expect(before).toMatch(change);
  expect(others).toEqual(["More", "Delete", "Close"]);

  const row = await firstRow();
  if (!row) throw new Error("The inbox is empty");
  // Sends the event that a screen reader causes when its user picks an action. The action is
  // called "read" in both directions.
  await fireEvent(row, "accessibilityAction", { nativeEvent: { actionName: "read" } });
  // The pattern fits both labels, so the label must first be seen to differ: "Mark as read" turns
  // into "Mark as unread", or the reverse.
  await waitFor(async () => expect((await offered())[0]).not.toBe(before));
  expect((await offered())[0]).toMatch(change);
});
