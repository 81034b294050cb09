/** A macro of several steps, with an editor's page that takes its time as a phone's does. */
import { expect, test } from "@jest/globals";
import { fireEvent, render, screen, waitFor, within } from "@testing-library/react-native";
import { commands, keyboard, pageSays, pageStarts } from "./editorPage";
import { told } from "./webView";
import { App, demo, signIn } from "./workspace";

test("the conversation closes after the page has let go of the “#”", async () => {
  const [workspace] = demo.state.workspaces;
  const { conversationId } = demo.commands.customerStarts({ text: "It came broken" });
  // The steps name the customer and their order.
  const { creator, creatorId } = workspace.conversations.get("conversation-221") ?? {};
  // The new conversation takes over the customer of an existing one, so that the placeholders in
  // the steps can be filled in.
  Object.assign(workspace.conversations.get(conversationId) ?? {}, { creator, creatorId });
  await render(<App />);
  await signIn();
  await fireEvent.press(await screen.findByText("It came broken"));
  await screen.findByLabelText("Message editor");
  await pageStarts();
  await keyboard("Show");
  await pageSays("text-change", {
    delta: { ops: [{ retain: 5 }, { insert: "#" }] },
    before: " ",
    source: "user",
  });
  // From here on the app knows a text with the "#" in it, which must not end up in the draft.
  await pageSays("html-change", { html: "<p>Soon #</p>" });

  await fireEvent.press(await screen.findByText("Waiting for photos, follow up"));
  await waitFor(() => expect(screen.queryByText(/%Order Number%/)).toBeNull());
  // For a moment the page takes no touches.
  await waitFor(async () => {
    // Pressed again until the radio reads as checked, since a press that comes too early is lost.
    await fireEvent.press(screen.getAllByRole("radio", { name: "Week(s)" })[0] ?? screen.container);
    expect(screen.getByRole("radio", { name: "Week(s)", checked: true })).toBeTruthy();
  });
  await fireEvent.changeText(screen.getByLabelText("Delay of step 2"), "3");
  // This page answers a deletion 100 ms late. Until then the last text the app has heard is still
  // "Soon #".
  told.postMessage.mockImplementation((text) => {
    if (JSON.parse(text).command !== "deleteText") return;
    setTimeout(() => pageSays("html-change", { html: "<p>Soon </p>" }), 100);
  });
  // Narrows the search to the buttons beside "Go Back", because getByRole fails when several
  // match.
  const footer = screen.getByRole("button", { name: "Go Back" }).parent ?? screen.container;
  await fireEvent.press(within(footer).getByRole("button", { name: "Send" }));

  const drafts = () => workspace.messagesOf(conversationId).filter(({ type }) => type === "draft");
  // If the conversation closed without waiting for the page, the draft would be saved as "<p>Soon
  // #</p>".
  await waitFor(() => expect(drafts()).toMatchObject([{ text: "<p>Soon </p>" }]));
  // "Soon " fills the indexes 0 to 4, so the "#" is the one character at 5.
  expect(commands()).toContainEqual({ command: "deleteText", index: 5, length: 1 });
  expect(screen.queryByLabelText("Message editor")).toBeNull();
  // One message has gone out, although the macro has more steps: the later ones wait for their
  // delay.
  expect(demo.commands.customerReceived({ conversationId })).toHaveLength(1);
  expect(demo.problems).toEqual([]);
});
