/*
 * Walks through the views of the signed-in app: their counts and the icon's badge first, then
 * pinning and moving them. Each change is confirmed in the demo backend's state and not just on
 * the screen.
 */
import { expect, test } from "@jest/globals";
import { fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import { Platform } from "react-native";
import { notifications } from "./services";
import { App, demo, signIn } from "./workspace";

const button = (name: string | RegExp) => screen.findByRole("button", { name });

test("views are counted, on the app's icon too where it has a number, and arranged", async () => {
  await render(<App />);
  await signIn();
  await fireEvent.press(await button("Views"));
  await button(/^Closed\s*[1-9]/);
  // If the badge was never set there is no last call, and the number counts as 0, as expected off
  // iOS.
  const [badge = 0] = notifications.setBadgeCountAsync.mock.lastCall ?? [];
  expect(badge > 0).toBe(Platform.OS === "ios");

  await fireEvent.press(await button("Edit"));
  await fireEvent.press(await button("Pin Closed"));
  await waitFor(() =>
    expect(demo.state.workspaces[0].users["agent-ann"]?.viewOrder).toEqual(["closed_view"]),
  );
  // The pinned view is listed twice while editing, so one button alone would mean that the screen
  // has not caught up.
  await waitFor(() =>
    expect(screen.getAllByRole("button", { name: "Unpin Closed" })).toHaveLength(2),
  );
  // The loader takes every touch until the pin is read back.
  await waitFor(() => expect(screen.queryByRole("progressbar")).toBeNull());
  // As a screen reader does it.
  await fireEvent(screen.getByLabelText("Move Mentions"), "accessibilityAction", {
    nativeEvent: { actionName: "up" },
  });
  // Only the start of the first entry is compared, since the rest of its id is not fixed here.
  await waitFor(() =>
    expect(demo.state.workspaces[0].users["agent-ann"]).toHaveProperty(
      "defaultViewOrder.0",
      expect.stringMatching(/^mentions-/),
    ),
  );
  await fireEvent.press(await button("Done"));
  await fireEvent.press(await button("Inbox"));
  expect(demo.problems).toEqual([]);
});
