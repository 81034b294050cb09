/*
 * Writes first messages to customers by mail, SMS and chat, and compares what the page shows with
 * what the demo server holds. shopOf remembers the conversations that exist at the start, so a
 * test calls it before sending and later sees just the new ones. Most tests then sign in, open the
 * form, pick a customer and type, as writeTo leaves the caret in the editor. The later tests
 * disturb the sending with faults, held requests or a crash, and check that one text still makes
 * one conversation.
 */
import type { Page } from "@playwright/test";
import { configOf } from "../demo/data/workspace";
import type { AppServer } from "../scripts/appServer";
import { button, editor } from "./screen";
import { expectToast } from "./toasts";
import { expect, holdRequests, signIn, test } from "./workspace";

const SEND_FAILED = "Something went wrong. Please try again later.";

const choose = (page: Page, name: string | RegExp) =>
  page.getByRole("dialog").getByRole("button", { name, exact: true }).click();

/** The conversations that agents have begun, and who can be written to. */
function shopOf({ demo }: AppServer) {
  // The set of ids is taken once, here, while begun reads the live map at every call. A
  // conversation begun before shopOf runs would count as known and stay unseen.
  const [workspace] = demo.state.workspaces;
  const known = new Set(workspace.conversations.keys());
  const begun = () => [...workspace.conversations.values()].filter(({ id }) => !known.has(id));
  // Customers without a mail address are passed over, since writeTo finds people by it.
  const [customer, other] = [...workspace.customers.values()].filter(({ email }) => email);
  if (!customer || !other) throw new Error("The shop has no customers");
  // Gathers the messages of all new conversations in the order they were begun, so received()[1]
  // is the second one's if each holds one message.
  const received = () =>
    begun().flatMap(({ id }) => demo.commands.customerReceived({ conversationId: id }));
  return { begun, customer, other, received };
}

/**
 * shopOf throws when a customer is lacking, so undefined is no part of this type.
 */
type Customer = ReturnType<typeof shopOf>["customer"];

async function startWriting(page: Page, email?: string) {
  await page.goto("/");
  await signIn(page, email);
  await openCompose(page);
}

async function openCompose(page: Page) {
  await button(page, "New conversation").click();
  await expect(page.getByRole("heading", { name: "New Message" })).toBeVisible();
}

async function writeTo(page: Page, { firstName, lastName, email }: Customer) {
  await page.getByLabel("To", { exact: true }).fill(email);
  await page.getByRole("button", { name: email }).click();
  // The button to remove the customer shows that the choice was taken. Only then does the caret
  // move to the editor, where callers type at once.
  await expect(button(page, `Remove ${firstName} ${lastName}`)).toBeVisible();
  await editor(page).click();
}

/**
 * Despite its name this gives no boolean but a waiting assertion, so it has to be awaited.
 */
const isClosed = (page: Page) =>
  expect(page.getByRole("heading", { name: "New Message" })).toHaveCount(0);

async function chooseChannel(page: Page, name: string) {
  // The button's name ends with the current channel, as in "Reply via SMS", so only its beginning
  // is matched.
  await page.getByRole("button", { name: /^Reply via/ }).click();
  await page.getByRole("radio", { name }).click();
}

test("a plain agent writes to a customer first, with a copy and quick actions", async ({
  page,
  app,
}) => {
  const { begun, customer, other, received } = shopOf(app);
  await startWriting(page, "ben@demo.test");
  await writeTo(page, customer);
  // "%" opens a list of placeholders that the following letters narrow down. The mail must arrive
  // with the customer's first name in that place.
  await page.keyboard.type("Dear %first");
  await choose(page, /^First Name/);
  // "/" opens the quick actions. Nothing is clicked between the choices and the typing, so the
  // keyboard has to follow from the text to each list and back.
  await page.keyboard.type(", good news /");
  await choose(page, "Assign");
  await page.keyboard.type("priya");
  await choose(page, "Priya Raman");
  await page.keyboard.type("/");
  await choose(page, "Tags");
  await page.keyboard.type("gift");
  await choose(page, "Gift");
  await page.getByLabel("Cc", { exact: true }).fill("boss@example.com");
  await page.getByLabel("Subject").fill("Your rug is back");
  await button(page, "Send").click();
  await isClosed(page);

  // The form closes without proof that the server is done, so the delivery is polled before the
  // conversation is read.
  await expect.poll(received).toHaveLength(1);
  expect(received()[0]).toMatchObject({
    mediaValue: expect.stringContaining(`Dear ${customer.firstName}, good news`),
    ccEmails: ["boss@example.com"],
  });
  expect(begun()).toMatchObject([
    { subject: "Your rug is back", assignee: "agent-priya", tags: ["tag-gift"] },
  ]);

  await openCompose(page);
  // The copy and the subject belonged to the first message and must not slip into the next.
  await expect(button(page, "boss@example.com")).toHaveCount(0);
  await expect(page.getByLabel("Subject")).toHaveValue("");
  await writeTo(page, other);
  await page.keyboard.type("Hello");
  await button(page, "Send").click();
  await isClosed(page);
  await expect(page.getByTestId("conversation-row").first()).toContainText(other.lastName);
  await expect.poll(received).toHaveLength(2);
  expect(received()[1]).toMatchObject({ ccEmails: [], actualToEmails: [other.email] });
});

test("whoever is searched for while the screen still slides in is found in full sight", async ({
  page,
  app,
}) => {
  const { customer } = shopOf(app);
  await page.goto("/");
  await signIn(page);
  await button(page, "New conversation").click();
  // A click would wait until the field stands still. focus does not, so the typing starts while
  // the screen is still moving.
  await page.getByLabel("To", { exact: true }).focus();
  await page.keyboard.type(customer.email);
  await expect(button(page, new RegExp(customer.email))).toBeInViewport({ ratio: 1 });
});

test("a text message leaves from the chosen number, a chat in the name of its store", async ({
  page,
  app,
}) => {
  const { begun, customer } = shopOf(app);
  await startWriting(page);
  await writeTo(page, customer);
  await chooseChannel(page, "SMS");
  await button(page, /^From:/).click();
  await page.getByRole("radio", { name: /^\+15550100030/ }).click();
  // The sheet must be gone before the editor is clicked, or it could still cover it.
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await editor(page).click();
  await page.keyboard.type("It has left");
  await button(page, "Send").click();
  await isClosed(page);

  await openCompose(page);
  await writeTo(page, customer);
  await chooseChannel(page, "Chat");
  await button(page, /^Store:/).click();
  await page.getByRole("radio", { name: /^little-tide/ }).click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await editor(page).click();
  await page.keyboard.type("It has arrived");
  await button(page, "Send").click();
  await isClosed(page);

  // The order is that of sending. For the SMS the sender is the number picked in the list, and for
  // the chat it is the address of the chosen store.
  await expect.poll(begun).toMatchObject([
    { type: "twilio-sms", email: "+15550100030", from: customer.phone },
    { type: "messenger", email: "hello@littletide.test", appClientId: "store-little-tide" },
  ]);
});

test("where the numbers could not be loaded, the choice of channels says so", async ({
  page,
  app,
}) => {
  const { commands } = app.demo;
  // With endless repeats every further attempt fails too, so the message stays until calm is
  // called. That must come before "Try again".
  commands.fault({ path: "channel/twilio-sms", status: 400, times: Infinity });
  await startWriting(page);
  await page.getByRole("button", { name: /^Reply via/ }).click();
  await expect(page.getByText("SMS could not be loaded")).toBeVisible();
  await expect(page.getByRole("radio", { name: "SMS" })).toHaveCount(0);
  commands.calm();
  await button(page, "Try again").click();
  await page.getByRole("radio", { name: "SMS" }).click();
  await expect(button(page, "Reply via SMS")).toBeVisible();
});

test("no mail leaves before it is known from where", async ({ page, app }) => {
  const { commands, state } = app.demo;
  const { begun, customer } = shopOf(app);
  // The refusal sits inside an answer of status 200: the configuration as a whole arrives, and
  // only its list of mail addresses is refused.
  const refusal = { status: false, data: { message: "Too busy" } };
  // The spread comes first, so that the refusal replaces this one entry and the others stay as
  // they are.
  const data = { ...configOf(state.workspaces[0]), "get/emails": refusal };
  commands.fault({ path: "tenant/config", status: 200, answer: { data } });
  await startWriting(page);
  await writeTo(page, customer);
  await page.keyboard.type("Welcome");
  await button(page, "Send").click();
  await isClosed(page);
  // The form may close before the address is known, but the conversation has to carry one when it
  // is begun.
  await expect.poll(begun).toMatchObject([{ type: "email", email: "hello@tidewick.test" }]);
});

test("an answer that is lost makes no second conversation", async ({ page, app }) => {
  const { begun, customer, received } = shopOf(app);
  await startWriting(page);
  await writeTo(page, customer);
  await page.keyboard.type("Only once");
  // Set after the typing and right before Send, so that it hits this sending.
  app.demo.commands.fault({ operation: "createEmailConversationsFromAgent", drop: "answer" });
  await button(page, "Send").click();
  await expectToast(page, SEND_FAILED);
  await expect(editor(page)).toHaveText("Only once");

  await button(page, "Send").click();
  await isClosed(page);
  await expect.poll(received).toHaveLength(1);
  // begun counts whatever came into being since shopOf, so a second conversation from the repeated
  // Send would show here.
  expect(begun()).toHaveLength(1);
});

test("whom nobody knows yet is added from here, and the text waits without its copies", async ({
  page,
}) => {
  await startWriting(page);
  await editor(page).click();
  await page.keyboard.type("Welcome");
  // The comma ends the address and turns it into a button. Otherwise it would still be loose text
  // in the field.
  await page.getByLabel("Cc", { exact: true }).fill("boss@example.com,");
  await expect(button(page, "boss@example.com")).toBeVisible();
  await button(page, "+Add customer").click();
  await isClosed(page);
  const sheet = page.getByRole("dialog", { name: "Add customer" });
  await button(page, "Close").click();
  await expect(sheet).toHaveCount(0);
  await openCompose(page);
  await expect(editor(page)).toHaveText("Welcome");
  // The text outlives the way to the customer's form and back, but the copies are dropped.
  await expect(button(page, "boss@example.com")).toHaveCount(0);
});

test("what is being sent cannot be sent again from another screen", async ({ page, app }) => {
  const { begun, customer, received } = shopOf(app);
  await startWriting(page);
  await writeTo(page, customer);
  await page.keyboard.type("On its way");
  // Holds the request back until letThrough is called, so the test decides how long the sending
  // lasts.
  const letThrough = await holdRequests(page, "**/*", "createEmailConversationsFromAgent");
  await button(page, "Send").click();
  await expect(page.getByRole("progressbar")).toBeVisible();
  // One press of Escape may come too early, so it is repeated until the progress bar goes. The
  // short inner timeout leaves room for several rounds.
  await expect(async () => {
    await page.keyboard.press("Escape");
    await expect(page.getByRole("progressbar")).toHaveCount(0, { timeout: 1000 });
  }).toPass();
  await button(page, "Send").click();
  await button(page, "Cancel").click();
  await isClosed(page);
  await openCompose(page);
  // While the first request is held, the reopened form offers no editor in which the same text
  // could be changed or sent.
  await expect(page.getByTitle("Message editor")).toHaveCount(0);

  letThrough();
  await expect(editor(page)).toHaveText("");
  // Send was clicked twice, yet one message arrives in one conversation.
  await expect.poll(received).toHaveLength(1);
  expect(begun()).toHaveLength(1);
});

test("a text is there again after the app was killed while it was being sent", async ({
  page,
  app,
}) => {
  const { begun, customer, received } = shopOf(app);
  await startWriting(page);
  await writeTo(page, customer);
  await page.keyboard.type("Still here");
  await page.getByLabel("Subject").fill("News");
  app.demo.commands.fault({ operation: "createEmailConversationsFromAgent", delay: 60_000 });
  await button(page, "Send").click();
  // The crash must not come before the draft is in the browser's storage, or there would be
  // nothing to restore.
  await expect.poll(() => page.evaluate(() => localStorage.getItem("root"))).toContain("NEW_CONV");
  // The delay holds up the answer, not the work: the server already has the conversation while the
  // page still waits.
  await expect.poll(begun).toHaveLength(1);

  // The wait begins before the crash is caused, so that the event cannot be missed.
  const crashed = page.waitForEvent("crash");
  // This navigation cannot end well, as its page dies. Without the catch its rejection would go
  // unhandled and could fail the test.
  page.goto("chrome://crash").catch(() => {});
  await crashed;
  // A crashed page cannot be used again. A new one in the same context shares its storage, so both
  // the draft and the sign-in are still there.
  const again = await page.context().newPage();
  await again.goto("/");
  await openCompose(again);
  await expect(editor(again)).toHaveText("Still here");
  await expect(again.getByLabel("Subject")).toHaveValue("News");
  await expect(button(again, `Remove ${customer.firstName} ${customer.lastName}`)).toBeVisible();
  await button(again, "Send").click();
  await isClosed(again);
  await expect.poll(received).toHaveLength(1);
  // The text was restored and sent again, and still belongs to the conversation begun before the
  // crash.
  expect(begun()).toHaveLength(1);
});
