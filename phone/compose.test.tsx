/** A new conversation, with each platform's keyboard and web view. */
import { expect, test } from "@jest/globals";
import { fireEvent, render, screen, waitFor, within } from "@testing-library/react-native";
import { commands, KEYBOARD, keyboard, pageSays, pageStarts } from "./editorPage";
import { layOut } from "./heights";
import { App, demo, press, signIn } from "./workspace";

/** The height of a small phone, of which the keyboard leaves 340 points. */
const SCREEN = 640;
const THREE_LINES = 84;

/** Whatever the head holds. */
function expectLinesAndSendInSight() {
  const editor = screen.getByLabelText("Message editor");
  let page = editor;
  // Climbs from the editor to the nearest ancestor that also holds the title "New Message", so
  // that the head, the editor and the Send button are laid out together.
  while (page.parent && !within(page).queryByText("New Message")) page = page.parent;
  const places = layOut(page, SCREEN);
  // The editor has to keep this height however much the head takes, so the head must not push it
  // together.
  expect(places.get(editor)?.height).toBeGreaterThanOrEqual(THREE_LINES);
  const { top = SCREEN, height = 0 } =
    places.get(screen.getByRole("button", { name: "Send" })) ?? {};
  expect(height).toBe(44);
  // The lower edge of the button must lie above the keyboard. With 340 points left and a height of
  // 44, its top can be at 296 at most. A button without a place gets top 640 and height 0 and has
  // already failed at the height.
  expect(top + height).toBeLessThanOrEqual(SCREEN - KEYBOARD);
}

test("an agent writes to a customer first, on a small phone, and the screen closes", async () => {
  const [workspace] = demo.state.workspaces;
  const [customer] = [...workspace.customers.values()].filter(({ email }) => email);
  if (!customer) throw new Error("The shop has no customers");
  const { email, firstName, lastName } = customer;
  // The shop has conversations from the start. Their ids are noted before anything is sent, so
  // begun() gives only those that were added since.
  const known = new Set(workspace.conversations.keys());
  const begun = () => [...workspace.conversations.keys()].filter((id) => !known.has(id));

  await render(<App />);
  await signIn();
  await press("New conversation");
  await screen.findByLabelText("Message editor");
  await pageStarts();
  await keyboard("Show");
  await fireEvent(screen.getByLabelText("To"), "focus");
  await fireEvent.changeText(screen.getByLabelText("To"), email);
  await fireEvent.press(await screen.findByText(email));
  await screen.findByRole("button", { name: `Remove ${firstName} ${lastName}` });
  // The room is measured twice, here with a single recipient and below with nine copies as well,
  // which make the head grow.
  expectLinesAndSendInSight();
  const copies = screen.getByLabelText("Cc");
  await fireEvent(copies, "focus");
  for (let count = 0; count < 9; count++)
    await fireEvent.changeText(copies, `${count}@example.com,`);
  await screen.findByRole("button", { name: /8@example.com/ });
  expectLinesAndSendInSight();

  const html = '<p style="margin: 0px;">It is back</p>';
  await pageSays("focus");
  await pageSays("html-change", { html });
  await keyboard("Hide");
  // Nothing minimizes the composer: all its lines stay.
  await fireEvent.changeText(screen.getByLabelText("Subject"), "News");
  // Send is pressed twice in a row before the page has answered. A single conversation may come of
  // it, which the length of begun() checks below.
  await press("Send");
  await press("Send");
  // Sending asks the page for its HTML and waits for the answer. Each question carries a key, and
  // the answer must repeat it to be matched.
  for (const { command, key } of commands()) {
    if (command === "getHtml") await pageSays("get-html", html, key);
  }
  await waitFor(() => expect(screen.queryByText("New Message")).toBeNull());
  expect(begun()).toHaveLength(1);
  const messages = workspace.messagesOf(begun()[0] ?? "");
  // The list is taken once and read again at each try, so it passes as soon as the message has
  // been added to it.
  await waitFor(() => expect(messages.map(({ mediaValue }) => mediaValue)).toContain(html));
  expect(demo.problems).toEqual([]);
});
