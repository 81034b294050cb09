/** The reply assistant, with each platform's streaming and keyboard. */
import { expect, test } from "@jest/globals";
import { fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import { keyboard, pageStarts } from "./editorPage";
import { App, demo, press, signIn } from "./workspace";

/**
 * Gives null when there is no such button, so the tests can also ask for its absence.
 */
const button = (name: string | RegExp) => screen.queryByRole("button", { name });

test("a reply is read while it is written, changes its tone, and goes to the address being typed", async () => {
  const { conversationId } = demo.commands.customerStarts({ text: "Where is my parcel?" });
  const conversation = demo.state.workspaces[0].conversations.get(conversationId);
  const mail = { type: "email", from: "sam@example.com", email: "hello@tidewick.test" };
  // Turns the new conversation into a mail with a topic. This happens before the app is drawn, so
  // it never sees the earlier form.
  Object.assign(conversation ?? {}, { scenarioId: "topic-tracking", ...mail });
  let goOn = () => {};
  // The promise's `resolve` is handed out as `goOn`, which lets the test decide when the held
  // draft may continue.
  const until = new Promise<void>((resolve) => {
    goOn = resolve;
  });
  demo.commands.fault({ path: "brevanto/v1/draft", after: 0.7, until });

  await render(<App />);
  await signIn();
  await fireEvent.press(await screen.findByText("Where is my parcel?"));
  await screen.findByLabelText("Message editor");
  await pageStarts();
  await fireEvent.press(await screen.findByRole("tab", { name: "Suggest a reply" }));
  await screen.findByText(/Thank you for your message\./);
  // The text can be read although "Discard" is missing, which shows that the draft appears before
  // it is complete. Only `goOn` lets it finish.
  expect(button("Discard")).toBeNull();
  goOn();
  await waitFor(() => expect(button("Discard")).toBeTruthy());

  // For a moment after it has opened, the panel misses what may be the second half of a double tap.
  await waitFor(async () => {
    await press(/Professional/);
    expect(button("Pirate")).toBeTruthy();
  });
  await keyboard("Show");
  await press("Pirate");
  await keyboard("Hide");
  await screen.findByText(/Ahoy!/);
  await waitFor(() => expect(button("Discard")).toBeTruthy());

  // The field keeps the keyboard when the agent taps elsewhere.
  const to = screen.getByLabelText("To", { includeHiddenElements: true });
  // The address is changed and sent without the field being left, so sending has to take the text
  // as it stands in the field.
  await fireEvent.changeText(to, "work@example.com");
  await press("Send");
  await waitFor(() => {
    // Repeated on each attempt, because the mail can be released only once the app has sent it.
    // The list of one then also rules out a second copy.
    demo.commands.releaseMail();
    const received = demo.commands.customerReceived({ conversationId });
    expect(received).toMatchObject([{ actualToEmails: ["work@example.com"] }]);
  });
  expect(demo.problems).toEqual([]);
});
