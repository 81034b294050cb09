/*
 * Checks that an agent's unsent work comes back: after a page reload, after leaving the
 * conversation, and after Undo. The tests type through the page's keyboard, so the editor or a
 * field must have the focus before each burst of typing. They look at two stores: the "root" entry
 * of localStorage, which has to hold the text before a reload, and the demo service's message
 * list, which shows what became a draft or was sent. Conversations are found again by the text on
 * their inbox row. Faults are set before the click whose request they are meant for.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { button, editor, timeline } from "./screen";
import { expect, signIn, test } from "./workspace";
import { startWriting } from "./writing";

const field = (page: Page, name: string) => page.getByRole("textbox", { name, exact: true });
/**
 * The app writes its state some time after a keystroke, so this polls. The text is looked for in
 * raw JSON: a caller who wants a key has to pass it with its quotes and without spaces, as in
 * '"draftExtras":{"'.
 */
const saved = (page: Page, text: string) =>
  expect.poll(() => page.evaluate(() => localStorage.getItem("root"))).toContain(text);
/**
 * The service's side of the conversation, as opposed to what the page shows.
 */
const messagesOf = ({ demo }: AppServer, id: string) => demo.state.workspaces[0].messagesOf(id);

/**
 * The text must be on the row at that moment: once the customer has written "Hello?", the earlier
 * question no longer serves. Waiting for the editor keeps callers from typing before its frame is
 * there.
 */
async function reopen(page: Page, text: string) {
  await page.getByTestId("conversation-row").filter({ hasText: text }).click();
  await editor(page).waitFor();
}

/** Leaves what was written as a draft. Whoever is back before the answer finds it in the composer. */
async function leaveDraft(page: Page) {
  // The wait starts before the click, or a quick answer could slip past it. The request is known
  // by "createDraft" in its body. If leaving creates no draft, the wait times out and the test
  // fails here.
  const answered = page.waitForResponse(
    (response) => response.request().postData()?.includes("createDraft") === true,
  );
  await button(page, "Back").click();
  // The response is there as soon as its headers are, so finished() waits for the body too.
  await (await answered).finished();
}

async function replyVia(page: Page, channel: string) {
  // The button's name carries the channel in use, such as "Reply via Chat", so only its beginning
  // is matched.
  await button(page, /^Reply via/).click();
  await page.getByRole("radio", { name: channel }).click();
}

test("a forward goes to its address after a restart, and after it was left as a draft", async ({
  page,
  app,
}) => {
  const { replies, record } = await startWriting(page, app);
  await replyVia(page, "Forward Conversation");
  await field(page, "To").fill("claims@courier.test");
  await editor(page).click();
  await page.keyboard.type("Please trace this one");
  // Waits for the end of the sentence. Its beginning may be stored while the last keys are not,
  // and the reload would then lose them.
  await saved(page, "this one");
  await page.reload();
  await reopen(page, "Any news for me?");
  await expect(editor(page)).toHaveText("Please trace this one");
  await editor(page).click();
  await expect(field(page, "To")).toHaveValue("claims@courier.test");

  await leaveDraft(page);
  // No polling is needed: leaveDraft has already waited for the service's answer to createDraft.
  expect(messagesOf(app, record.id).at(-1)).toMatchObject({
    type: "draft",
    forwardToEmail: "claims@courier.test",
  });
  await reopen(page, "Any news for me?");
  // The draft is confirmed by now, so it stands in the timeline and not in the composer, and Edit
  // has to bring it back.
  await expect(timeline(page)).toContainText("Forward Conversation");
  await button(page, "Edit").click();
  await expect(field(page, "To")).toHaveValue("claims@courier.test");
  await button(page, "Expand composer").click();
  await button(page, /^Store:/).click();
  await page.getByRole("radio", { name: /^little-tide/ }).click();
  // Choosing a store has to close the dialog, and Send is pressed only once it is gone.
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await button(page, "Send").click();
  const type = "forward_conversation";
  const addresses = {
    forwardToEmail: "claims@courier.test",
    actualFromEmail: "hello@littletide.test",
  };
  // An array in toMatchObject must also match in length, so a forward that is sent twice fails
  // here.
  await expect.poll(replies).toMatchObject([{ type, ...addresses }]);
});

test("a reply that is edited and a half-written forward take turns", async ({ page, app }) => {
  await startWriting(page, app);
  await page.keyboard.type("Dear customer");
  await leaveDraft(page);
  await reopen(page, "Any news for me?");
  await editor(page).click();
  await replyVia(page, "Forward Conversation");
  await field(page, "To").fill("claims@courier.test");
  await editor(page).click();
  await page.keyboard.type("Please trace this one");

  // Edit swaps the two texts: the reply goes to the composer and the forward takes its place in
  // the timeline. The checks that follow also wait for the swap to end, so that the second Edit
  // belongs to the forward and not once more to the reply.
  await button(page, "Edit").click();
  await expect(editor(page)).toHaveText("Dear customer");
  await expect(timeline(page)).toContainText("Please trace this one");
  await expect(timeline(page)).not.toContainText("Dear customer");
  await button(page, "Edit").click();
  await expect(editor(page)).toHaveText("Please trace this one");
  await expect(field(page, "To")).toHaveValue("claims@courier.test");
});

test("a draft whose answer was lost is there once after a restart, and the inbox knows of it", async ({
  page,
  app,
}) => {
  const { record } = await startWriting(page, app);
  const drafts = () => messagesOf(app, record.id).filter(({ type }) => type === "draft");
  await page.keyboard.type("Dear customer");
  // The service stores the draft but the app never hears of it. For that reason the test polls the
  // service's list and doesn't use leaveDraft, which waits for an answer.
  app.demo.commands.fault({ operation: "createDraft", drop: "answer" });
  await button(page, "Back").click();
  await expect.poll(drafts).toHaveLength(1);
  // The quote after the brace matters: an empty map is written as {} and would not match, so this
  // waits for at least one entry.
  await saved(page, '"unconfirmedDrafts":{"');
  const [{ id: lost } = {}] = drafts();

  await page.reload();
  await reopen(page, "Any news for me?");
  await expect(editor(page)).toHaveText("Dear customer");
  await button(page, "Back").click();
  // Leaving again stores the text under a new id. The new draft is awaited first; the total of one
  // then shows that the lost one has been replaced and not joined by a second.
  await expect.poll(() => drafts().filter(({ id }) => id !== lost)).toHaveLength(1);
  expect(drafts()).toHaveLength(1);
  const row = page.getByTestId("conversation-row").filter({ hasText: "Any news for me?" });
  await expect(row).toContainText("Draft");
});

test("Cc outlives a customer's word and a restart, also half typed", async ({ page, app }) => {
  // A mail from a second address, which is copied in.
  const { replies, record } = await startWriting(page, app, ({ id }) =>
    Object.assign(messagesOf(app, id).at(-1) ?? {}, { actualFromEmail: "first@example.com" }),
  );
  await page.keyboard.type("For the boss");
  await button(page, "Expand composer").click();
  await expect(button(page, "first@example.com")).toBeVisible();
  // The space at the end completes the address and turns it into a button. "half@" below has none,
  // and so remains plain text in the field.
  await field(page, "Cc").fill("boss@shop.test ");
  await expect(button(page, "boss@shop.test")).toBeVisible();
  await field(page, "Cc").fill("half@");
  const { creator } = record;
  record.creator = { id: "", ...creator, email: "second@example.com" };
  app.demo.commands.customerWrites({ conversationId: record.id, text: "Hello?" });
  record.creator = creator;
  // The copy that came from the customer's mail follows the newest one: second@ replaces first@.
  // What the agent entered, whether complete or half typed, must not be touched by that.
  await expect(button(page, "second@example.com")).toBeVisible();
  await expect(button(page, "first@example.com")).toBeHidden();
  await expect(field(page, "Cc")).toHaveValue("half@");
  await field(page, "Cc").fill("half@shop.test ");
  await saved(page, "half@shop.test");

  await page.reload();
  await reopen(page, "Hello?");
  // Nothing is sent before the agent sees it.
  await expect(editor(page)).toHaveText("For the boss");
  await editor(page).click();
  await button(page, "Send").click();
  // toEqual checks the order too: first the address from the customer's mail, then the agent's own
  // in the order they were typed.
  await expect
    .poll(() => replies().at(-1)?.ccEmails)
    .toEqual(["second@example.com", "boss@shop.test", "half@shop.test"]);
});

test("the mailbox that the agent has chosen outlives a restart, and becoming a draft", async ({
  page,
  app,
}) => {
  const { record } = await startWriting(page, app);
  await page.keyboard.type("From the other shop");
  await button(page, "Expand composer").click();
  await button(page, /^From: /).click();
  const mailboxes = page.getByRole("dialog", { name: "Select From below" });
  await mailboxes.getByText("returns@tidewick.test").click();
  // The closing brace is part of the match, so "mailbox" has to be the only entry.
  await saved(page, '"chosenSenders":{"mailbox":"returns@tidewick.test"}');
  await page.reload();
  await reopen(page, "Any news for me?");
  await expect(editor(page)).toHaveText("From the other shop");

  await button(page, "Back").click();
  await expect.poll(() => messagesOf(app, record.id).at(-1)?.type).toBe("draft");
  // Once the text is a draft, the choice must be stored along with it. Reloading before that would
  // lose the mailbox, though the text is already with the service.
  await saved(page, '"draftExtras":{"');
  await page.reload();
  await reopen(page, "Any news for me?");
  await button(page, "Edit").click();
  await expect(editor(page)).toHaveText("From the other shop");
  await button(page, "Send").click();
  // Looks at the body of the request itself, and gives undefined until a createMessage has been
  // logged.
  const sent = () => app.demo.requests.find(({ operation }) => operation === "createMessage")?.body;
  await expect
    .poll(() => JSON.stringify(sent()))
    .toContain('"sendEmailFrom":"returns@tidewick.test"');
});

test("a note that is only a picture shows whole, and is kept", async ({ page, app }) => {
  const { record } = await startWriting(page, app);
  await replyVia(page, "Private Note");
  await editor(page).evaluate((box) => {
    // A blank canvas gives a picture of known height without a file or a request. The paste event
    // is built by hand and dispatched on the editor's box, inside its frame.
    const canvas = document.createElement("canvas");
    canvas.height = 90;
    const clipboardData = new DataTransfer();
    clipboardData.setData("text/html", `<img src="${canvas.toDataURL()}">`);
    box.dispatchEvent(new ClipboardEvent("paste", { clipboardData, cancelable: true }));
  });
  const frame = page.getByTitle("Message editor");
  // The picture is 90 pixels high, so a frame that shows it whole must be higher than that. The
  // box is null while the frame isn't visible, and the poll then goes on.
  await expect.poll(async () => (await frame.boundingBox())?.height).toBeGreaterThan(90);
  await button(page, "Send").click();
  await expect
    .poll(() => messagesOf(app, record.id).at(-1))
    .toMatchObject({ type: "note", text: expect.stringContaining("<img") });
  await expect(editor(page).locator("img")).toHaveCount(0);
});

test("a reply with a quick action is taken back, and the action alone sends no mail", async ({
  page,
  app,
}) => {
  const { record } = await startWriting(page, app);
  const received = () => app.demo.commands.customerReceived({ conversationId: record.id });
  const before = received();
  // Types at the cursor, so the editor must have the focus. The tag's name is matched exactly, as
  // "Return" would otherwise also match a longer name that contains it.
  const addTag = async (name: string) => {
    await page.keyboard.type("/tag");
    await page.getByRole("dialog").getByRole("button", { name: "Tags" }).click();
    await page.getByRole("dialog").getByRole("button", { name, exact: true }).click();
  };
  await page.keyboard.type("Good news ");
  await addTag("Return");
  await button(page, "Send").click();
  await expect(timeline(page)).toContainText("Tag Return");
  await button(page, "Undo").click();
  await expect(editor(page)).toHaveText("Good news");

  // fill also focuses the editor, which addTag relies on for its typing.
  await editor(page).fill("");
  await addTag("Delivery");
  await button(page, "Send").click();
  await expect(timeline(page)).toContainText("Delivery");
  // Mail that is still held back is let go first; otherwise one that was wrongly sent would not be
  // among the received messages yet. Entries of type "bca" stand for the quick action and are left
  // out of the comparison.
  app.demo.commands.releaseMail();
  expect(received().filter(({ type }) => type !== "bca")).toEqual(before);
});

test("an SMS is forwarded to the address that Send asks for, and answered by mails", async ({
  page,
  app,
}) => {
  const [workspace] = app.demo.state.workspaces;
  // The customer needs an email address as well as an SMS conversation, because the later mail is
  // expected to go there.
  const sms = [...workspace.conversations.values()].find(
    ({ type, status, isArchived, creator }) =>
      type === "twilio-sms" && status === "OPEN" && !isArchived && creator?.email,
  );
  const { id: conversationId = "", from: number } = sms ?? {};
  app.demo.commands.customerWrites({ conversationId, text: "Any news for me?" });
  await page.goto("/");
  await signIn(page);
  await reopen(page, "Any news for me?");
  await editor(page).click();
  await replyVia(page, "Forward Conversation");
  await page.keyboard.type("Look at this");
  await button(page, "Send").click();
  // Without an address, Send sends nothing and moves the focus to the To field. The address is
  // therefore typed without a click.
  await expect(field(page, "To")).toBeFocused();
  await page.keyboard.type("claims@courier.test");
  await button(page, "Send").click();
  await expect(editor(page)).toHaveText("");

  await replyVia(page, "Email message");
  await page.keyboard.type("We have found it");
  await button(page, "Send").click();
  await expect
    .poll(() => messagesOf(app, conversationId).map(({ actualToEmails }) => actualToEmails?.[0]))
    .toEqual(expect.arrayContaining(["claims@courier.test", sms?.creator?.email]));

  await field(page, "To").fill("work@example.com");
  await editor(page).click();
  await page.keyboard.type("We write to you at work");
  await button(page, "Send").click();
  await expect
    .poll(() => messagesOf(app, conversationId).at(-1)?.actualToEmails)
    .toEqual(["work@example.com"]);
  // A mail to another address must leave the conversation's "from" alone: it is the phone number
  // that the SMS came from.
  expect(sms?.from).toBe(number);
});
