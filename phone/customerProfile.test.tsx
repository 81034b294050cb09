/*
 * Walks through the customer profile in the whole app while no customer is chosen. A widget is
 * hidden, the saved setting is read from the demo's state, and the way back leads to the inbox.
 * The demo also records each request, which shows what the profile asked for.
 */
import { expect, test } from "@jest/globals";
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import { navigate, navigationRef } from "@/foundation/navigation/navigationRef";
import { App, demo, signIn } from "./workspace";

const routeName = () => navigationRef.getCurrentRoute()?.name;
const heading = (name: string) => screen.queryByRole("header", { name });
const button = (name: string) => screen.findByRole("button", { name });

test("without a customer the profile asks for nothing, can be arranged, and leads back", async () => {
  await render(<App />);
  await signIn();
  // The signed-in screens must be up before navigate is called, as it needs a mounted navigator.
  await button("More");
  await act(() => navigate("CustomerProfile"));
  await screen.findByText("No data found");
  for (const name of ["Orders", "Smile", "Summary"]) expect(heading(name)).toBeTruthy();

  await fireEvent.press(await button("Customise"));
  await fireEvent.press(await screen.findByRole("checkbox", { name: "Smile" }));
  await fireEvent.press(await button("Done"));
  await waitFor(() => expect(heading("Smile")).toBeNull());
  expect(demo.state.workspaces[0].users["agent-ann"]?.widgets).toMatchObject({
    hiddenWidgets: ["Smile"],
  });

  await fireEvent.press(await button("Back"));
  await waitFor(() => expect(routeName()).toBe("Inbox"));
  const asked = demo.requests.map(({ operation }) => operation);
  expect(asked).toContain("getPropertiesConfig");
  // These requests need a customer. getPropertiesConfig above proves that requests are recorded,
  // so their absence means something.
  for (const name of ["orders", "stats", "siteAverage", "fetchSmileIOProperties", "draftOrders"]) {
    expect(asked).not.toContain(name);
  }
  expect(demo.problems).toEqual([]);
});
