/*
 * Starts analytics with a link that holds a secret, and reads what would have been sent.
 */
import { expect, jest, test } from "@jest/globals";
import { waitFor } from "@testing-library/react-native";
import { Linking } from "react-native";
import { captureEvent, startAnalytics } from "@/platform/analytics";

test("analytics hears that the app was opened, and not by which link", async () => {
  const sent: string[] = [];
  // Replaced before the start, so the bodies are kept here and nothing reaches a network.
  Object.assign(globalThis, {
    async fetch(_: string, { body }: RequestInit) {
      sent.push(String(body));
      return { status: 200, ok: true, text: async () => "{}", json: async () => ({}) };
    },
  });
  const link = jest.spyOn(Linking, "getInitialURL");
  link.mockResolvedValue("https://app.example/inbox?code=secret");
  startAnalytics("project", { host: "https://analytics.example" });
  await waitFor(() => expect(link).toHaveBeenCalled());
  // So many are sent at once.
  for (let count = 0; count < 20; count++) captureEvent("Button pressed");
  await waitFor(() => expect(sent.join()).toContain("Application Opened"));
  // Checked only once the opening event has arrived; with nothing sent yet it would hold without
  // proving anything.
  expect(sent.join()).not.toContain("secret");
});
