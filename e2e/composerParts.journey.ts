/*
 * Answers a conversation made for each test and checks the composer's bars, its address fields and
 * the sender of what leaves. answer sets up the conversation on the server, opens it by touch,
 * types the text and returns a function that reads what the customer received. Tests therefore
 * change the shop's data before calling it, and poll its result after Send.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { button, editor } from "./screen";
import { expect, holdRequests, signIn, test } from "./workspace";

/**
 * The exact match matters: by default a name matches as a part and in any case, so "Cc" would also
 * find "Bcc".
 */
const field = (page: Page, name: string) => page.getByRole("textbox", { name, exact: true });
const choice = (page: Page, name: string) => page.getByRole("radio", { name });

/** Starts the answer to a new conversation, and gives what tells the replies that have left. */
async function answer(page: Page, { demo }: AppServer, fields: object, text: string) {
  const { conversationId } = demo.commands.customerStarts({ text: "Where is my parcel?" });
  // The given fields overwrite channel and addresses before the page loads, so the app meets the
  // conversation already in this shape.
  Object.assign(demo.state.workspaces[0].conversations.get(conversationId) ?? {}, fields);
  await page.goto("/");
  await signIn(page);
  await page.getByRole("button", { name: "Where is my parcel?" }).tap();
  await editor(page).tap();
  await page.keyboard.type(text);
  // Held mail is released at every call before the messages are read, so a poll also catches mail
  // that was queued since the last round.
  return () => {
    demo.commands.releaseMail();
    return demo.commands.customerReceived({ conversationId });
  };
}

const MAIL = { type: "email", email: "returns@tidewick.test", from: "sam@example.com" };

test("the bars act on the selection and leave the caret in the text", async ({ page, app }) => {
  await answer(page, app, MAIL, "Ships today");
  // Selects the last word, "today". The selection has to outlast the opening and closing of the
  // channel list, as Bold acts on it afterwards.
  await page.keyboard.press("Control+Shift+ArrowLeft");
  await button(page, "Reply via Email").tap();
  await expect(choice(page, "Email")).toBeChecked();
  // A tap beside the list closes it without a choice.
  await page.touchscreen.tap(20, 200);
  await expect(choice(page, "Email")).toBeHidden();

  await button(page, "Format").tap();
  await button(page, "Bold").tap();
  await expect(editor(page).locator("strong")).toHaveText("today");
  await expect(button(page, "Bold")).toHaveAttribute("aria-pressed", "true");
  await button(page, "Bulleted list").click();
  // The two kinds of list exclude each other, and a second press on the active one turns the list
  // back into plain text.
  await button(page, "Numbered list").click();
  await expect(button(page, "Numbered list")).toHaveAttribute("aria-pressed", "true");
  await expect(button(page, "Bulleted list")).toHaveAttribute("aria-pressed", "false");
  await button(page, "Numbered list").click();
  await expect(editor(page).getByRole("listitem")).toHaveCount(0);
  await button(page, "Close formatting").tap();

  await button(page, "Reply via Email").tap();
  await choice(page, "Private Note").tap();
  await expect(button(page, "Reply via Private Note")).toBeVisible();
  // "today" is still selected after the change of channel, so the typing replaces it: "Ships
  // today" becomes "Ships tomorrow".
  await page.keyboard.type("tomorrow");
  await expect(editor(page)).toHaveText("Ships tomorrow");
});

test("a mail leaves with its head, also with an address that is still being typed", async ({
  page,
  app,
}) => {
  const received = await answer(page, app, MAIL, "On its way");
  await button(page, "Expand composer").tap();
  await button(page, "From: returns@tidewick.test").tap();
  await field(page, "Search").fill("little");
  await expect(page.getByRole("radio")).toHaveCount(1);
  await choice(page, "hello@littletide.test").tap();
  await expect(page.getByRole("dialog")).toHaveCount(0);

  // Both a comma and a space end an address. The fifth has neither and is completed when the field
  // is left.
  await field(page, "Cc").pressSequentially("a@x.test,b@x.test c@x.test,d@x.test,e@x.test");
  await field(page, "Bcc").tap();
  // Of the five addresses three stay visible, and the other two are folded into "+2".
  await expect(button(page, "Show 2 more")).toHaveText("+2");
  await button(page, "b@x.test").tap();
  await button(page, "Remove").tap();

  // Nothing is tapped after "Remove", so the keyboard must still belong to Bcc.
  await page.keyboard.type("boss@x");
  await button(page, "Collapse composer").tap();
  await expect(field(page, "Bcc")).toBeHidden();
  await button(page, "Send").tap();
  await expect(page.getByText("Please enter a valid email").last()).toBeVisible();
  // The head was folded, so Send has to open it again to show the address it stopped at,
  // unchanged.
  await expect(field(page, "Bcc")).toHaveValue("boss@x");
  await field(page, "Bcc").fill("boss@x.test");
  await button(page, "Send").tap();
  await expect.poll(received).toMatchObject([
    {
      actualFromEmail: "hello@littletide.test",
      ccEmails: ["a@x.test", "c@x.test", "d@x.test", "e@x.test"],
      bccEmails: expect.arrayContaining(["boss@x.test"]),
    },
  ]);
});

test("Send takes the To address as it is typed, and stops at one that is none", async ({
  page,
  app,
}) => {
  const received = await answer(page, app, MAIL, "On its way");
  await field(page, "To").fill("Sam.Work");
  await button(page, "Send").tap();
  await expect(page.getByText("Invalid email address")).toBeVisible();
  // What was typed is no address, so the field returns to the customer's own.
  await expect(field(page, "To")).toHaveValue("sam@example.com");

  // The space at the end must be cut off, while the capital letters are kept.
  await field(page, "To").fill("Sam.Work@example.com ");
  // Holds the sending back, so that it finishes in the midst of typing the note.
  const letAddressThrough = await holdRequests(page, "**/*", '"from"');
  await button(page, "Send").tap();
  // What is written elsewhere until it has left stays there.
  await page.getByRole("tab", { name: "Profile" }).tap();
  await button(page, /Add a note/).tap();
  await field(page, "Note").pressSequentially("Writes from ");
  letAddressThrough();
  await expect.poll(received).toMatchObject([{ actualToEmails: ["Sam.Work@example.com"] }]);
  await expect(editor(page)).toHaveText("");
  // The editor was emptied just before. Had that moved the focus, "work" would land there and not
  // in the note.
  await page.keyboard.type("work");
  await expect(field(page, "Note")).toHaveValue("Writes from work");
});

test("an SMS leaves from the number that the customer wrote to", async ({ page, app }) => {
  const second = { channelId: "+15550100021", isActive: true };
  // Added before answer loads the page, so that the app knows the number from the start.
  app.demo.state.workspaces[0].channels.smsIntegrations.push(second);
  const received = await answer(page, app, { type: "twilio-sms", email: second.channelId }, "Soon");
  await button(page, "Send").tap();
  // The sender follows the conversation's own number, even though it was added last to the shop's
  // list.
  await expect.poll(received).toMatchObject([{ actualFromEmail: second.channelId }]);
});
