/*
 * Tries what the sheet of a single message offers: copying, quoting, reacting and deleting. Each
 * test lays its own fields over the last of three messages before the app loads them, acts through
 * the sheet, and compares the screen with the demo service's own objects. Those objects are live,
 * so a reply or a reaction shows up in them without being fetched again. Tests with a colleague
 * rely on open having waited for the event connection.
 */
import type { Locator, Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { choose } from "./messageSheet";
import { button, editor, timeline } from "./screen";
import { expect, signIn, test } from "./workspace";

test.use({ permissions: ["clipboard-read", "clipboard-write"] });

const conversationId = "conversation-220";

/** Opens a chat of three messages. The fields are laid over its last one. */
async function open(page: Page, { demo }: AppServer, fields: object = {}) {
  // The history is made and altered before the page loads, so the app gets the fields with its
  // first fetch.
  const messages = demo.commands.history({ conversationId, length: 3 });
  Object.assign(messages[2] ?? {}, fields);
  await page.goto(`/inbox?id=${conversationId}`);
  await signIn(page);
  await editor(page).waitFor();
  // The app must be listening for events, or a message that a colleague writes right afterwards
  // would pass it by.
  await expect.poll(() => demo.commands.listeners()).toBe(1);
  // This is the service's own list: a sent reply appears at its end, and a deleted draft drops
  // out.
  return messages;
}

const text = (page: Page, words: string) => timeline(page).getByText(words);
const clipboard = (page: Page) => page.evaluate(() => navigator.clipboard.readText());

/**
 * Quotes first, then waits for beforeWriting, and only then writes and sends. The caller creates
 * that promise beforehand, so an early response is not missed.
 */
async function reply(page: Page, quoted: Locator, beforeWriting?: Promise<unknown>) {
  await choose(page, quoted, "Reply");
  await beforeWriting;
  await editor(page).tap();
  await page.keyboard.type("That is the one");
  await button(page, "Send").tap();
}

test("two paragraphs are copied as two lines", async ({ page, app }) => {
  await open(page, app, { mediaValue: "<p>Hello</p><p><b>World</b> &amp; all</p>" });
  await choose(page, text(page, "Hello"), "Copy");
  // The paragraph break becomes a line break, the bold tag goes and "&amp;" turns into "&".
  expect(await clipboard(page)).toBe("Hello\nWorld & all");
});

test("neither a copy nor a quote brings back a deleted note", async ({ page, app }) => {
  // The record still carries the secret text beside its deleted flag, so copy and quote have to
  // use the notice that is shown.
  const note = { type: "note", operatorId: "agent-ben", text: "<p>Secret</p>", isDeleted: true };
  await open(page, app, note);
  await choose(page, text(page, "was deleted"), "Copy");
  expect(await clipboard(page)).toBe("This message was deleted");
  await choose(page, text(page, "was deleted"), "Reply");
  await expect(page.getByText("Replying to").locator("..")).toContainText("was deleted");
});

test("an order is quoted in words", async ({ page, app }) => {
  // The message's value is JSON. The quote has to be built from the label and orderId, giving
  // "Order #7", and not from the raw value or orderDbId.
  const mediaValue = '{"orderLabel":"Order","orderId":7,"orderDbId":"order-7"}';
  const messages = await open(page, app, { mediaType: "order", mediaValue });
  await reply(page, text(page, "Order #7"));
  await expect.poll(() => messages.at(-1)?.replyingTo?.msg).toBe("Order #7");
});

test("a reply names a colleague's new message by the service's id", async ({ page, app }) => {
  const messages = await open(page, app);
  const { id } = app.demo.commands.colleagueWrites({ conversationId, text: "It has turned up" });
  // The app learns the new message's id from this look-up, so the reply is sent only after its
  // response. A request without a body gives undefined here and does not match.
  const lookUp = page.waitForResponse((answer) =>
    Boolean(answer.request().postData()?.includes("getAllMessages(")),
  );
  await reply(page, text(page, "turned up"), lookUp);
  await expect.poll(() => messages.at(-1)?.replyingTo).toMatchObject({ id, sender: "Ben Okafor" });
});

test("the sheet's Delete removes a draft", async ({ page, app }) => {
  const draft = { type: "draft", operatorId: "agent-ann", text: "<p>Half a thought</p>" };
  const messages = await open(page, app, draft);
  await choose(page, text(page, "Half a thought"), "Delete");
  await expect(text(page, "Draft Message")).toBeHidden();
  await expect.poll(() => messages.map(({ type }) => type)).toEqual(["text", "text"]);
});

test("a colleague's new message takes any emoji, shows theirs, and is deleted", async ({
  page,
  app,
}) => {
  const { commands } = app.demo;
  await open(page, app);
  const first = commands.colleagueWrites({ conversationId, text: "The parcel has turned up" });
  await choose(page, text(page, "turned up"), "More reactions");
  const picker = page.getByRole("dialog", { name: "Emoji picker" });
  await picker.getByRole("tab", { name: "Activities" }).tap();
  await button(page, "tada").tap();
  await expect(picker).toBeHidden();
  await expect(button(page, "🎉 1")).toBeVisible();
  // The service stores the emoji by name with the agents who chose it; the sign and the count are
  // made by the app.
  await expect.poll(() => first.reactions).toEqual([{ name: "tada", users: ["agent-ann"] }]);

  // The event names the message as the service does, which the app has not heard yet.
  const second = commands.colleagueWrites({ conversationId, text: "It leaves tonight" });
  const reaction = { id: second.id, name: "rocket", operatorId: "agent-ben" };
  commands.emit({
    event: "MESSAGE_REACTION_UPDATED",
    data: { reaction: { ...reaction, isAddingReaction: true } },
  });
  await expect(button(page, "🚀 1")).toBeVisible();

  const third = commands.colleagueWrites({ conversationId, text: "Wrong customer" });
  await choose(page, text(page, "Wrong customer"), "Delete");
  await expect(text(page, "This message was deleted by You")).toBeVisible();
  // Deleting only flags a sent message, unlike the draft above, which vanishes from the list.
  expect(third).toMatchObject({ isDeleted: true });
});

test("two agents see each other's emojis on a reply that one has just sent", async ({
  page,
  app,
  browser,
}) => {
  await open(page, app);
  Object.assign(app.demo.state.workspaces[0].conversations.get(conversationId) ?? {}, {
    assignee: "agent-ben",
  });
  // A page from browser.newPage has its own context, so Ben's sign-in leaves the first agent's
  // session alone. "await using" closes it even if the test fails.
  await using ben = await browser.newPage();
  await ben.goto(`/inbox?id=${conversationId}`);
  await signIn(ben, "ben@demo.test");
  await editor(ben).tap();
  // Both pages have to be connected before anything is sent, as each learns of the other's emojis
  // through events.
  await expect.poll(() => app.demo.commands.listeners()).toBe(2);
  await ben.keyboard.type("It leaves tonight");
  await button(ben, "Send").tap();

  // The count goes 1, 2, 1: the first agent reacts, Ben joins, and the first agent's second tap
  // takes only their own away. The remaining one is therefore selected for Ben and not for the
  // other.
  await choose(page, text(page, "leaves tonight"), "🙌");
  await button(ben, "🙌 1").tap();
  await button(page, "🙌 2").tap();
  await expect(button(ben, "🙌 1")).toHaveAttribute("aria-selected", "true");
  await expect(button(page, "🙌 1")).toHaveAttribute("aria-selected", "false");
});
