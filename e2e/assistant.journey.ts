/*
 * Tests the AI assistant in the conversation screen: suggested replies, hints, summaries and
 * sources, and what happens when an answer is slow, broken off or missing. The expected text is
 * not written down here but computed by the demo's own writer from the same conversation, so the
 * screen can be compared with it word for word. Faults put into the demo service hold back or cut
 * the streamed answer at a known share. The appearance of the Discard button serves throughout as
 * the sign that an answer is complete.
 */
import type { Page } from "@playwright/test";
import { draft, knowledgeFor, read, type Style } from "../demo/assistant/writer";
import type { AppServer } from "../scripts/appServer";
import { answer } from "./alerts";
import { openSeeded } from "./reading";
import { button, editor, timeline } from "./screen";
import { expect, signIn, test } from "./workspace";

/**
 * Without a slash in front, since the demo compares it with the beginning of the logged path. The
 * route pattern further down adds its own.
 */
const DRAFT = "brevanto/v1/draft";
/**
 * The style that a suggestion is expected to have unless a test overrides part of it, as with the
 * pirate's tone.
 */
const STYLE: Style = {
  language: "english",
  tone: "professional",
  channel: "email",
  agentName: "Ann Whitlock",
};

/** A mail whose topic has an answer, and what it takes to follow one of them. */
function seeded({ demo }: AppServer, number: number) {
  const conversationId = `conversation-${number}`;
  const [workspace] = demo.state.workspaces;
  const conversation = workspace.conversations.get(conversationId);
  if (!conversation) throw new Error(`There is no ${conversationId}`);
  return {
    conversationId,
    // A function, so that each call reads the messages as they are then. The tests also use it to
    // alter a stored message before the page is opened.
    written: () => workspace.messagesOf(conversationId),
    received() {
      // Releases mail on every call, so a poll on this also catches a reply that is sent after
      // polling began.
      demo.commands.releaseMail();
      return demo.commands.customerReceived({ conversationId }).map(({ mediaValue }) => mediaValue);
    },
    /** What the assistant suggests. */
    suggestion: (style?: Partial<Style>) => {
      // Reads the conversation anew on each call, so the result follows the messages stored at
      // that moment.
      const reading = read(workspace, conversation);
      return draft(reading, knowledgeFor(reading)?.answer ?? "", { ...STYLE, ...style });
    },
  };
}

const panel = (page: Page) => page.getByRole("region", { name: "AI assistant" });
const tab = (page: Page, name: string) => page.getByRole("tab", { name, exact: true });
const discard = (page: Page) => panel(page).getByRole("button", { name: "Discard" });
/** The reply as it is shown. Each one greets the customer first. */
const textOf = async (page: Page) =>
  (await panel(page).getByText("Hello Freya").innerText()).trim();

/** What an editor or a mail makes of a text. */
const inHtml = (text: string) =>
  text.replaceAll("&", "&amp;").replaceAll("<", "&lt;").replaceAll("\n", "<br />");

test("a suggested reply grows, changes its tone, is edited, and arrives as it was shown", async ({
  page,
  app,
}) => {
  const { received, suggestion, written } = seeded(app, 221);
  const ccEmails = ["carol@office.test"];
  // Puts the copied address on the latest message before the page loads it; the reply is expected
  // to take it over.
  Object.assign(written().at(-1) ?? {}, { ccEmails });
  const { promise: until, resolve: goOn } = Promise.withResolvers<void>();
  // A share below 1 lets 70 % of the stream through, then holds the rest until goOn() is called.
  // The fault hits one request, so the later change of tone is answered without a stop.
  app.demo.commands.fault({ path: DRAFT, after: 0.7, until });
  await openSeeded(page, 221);
  await tab(page, "Suggest a reply").click();
  await expect(panel(page)).toContainText("Thank you");
  const half = await textOf(page);
  expect(suggestion()).toContain(half);
  // Proves that the text was seen while it grew: it is part of the whole but shorter.
  expect(half.length).toBeLessThan(suggestion().length);
  await expect(discard(page)).toBeHidden();
  goOn();
  await expect(discard(page)).toBeVisible();
  expect(await textOf(page)).toBe(suggestion());

  await button(page, /Professional/).click();
  await button(page, "Pirate").dblclick();
  await expect.poll(() => textOf(page)).toBe(suggestion({ tone: "pirate" }));
  // Has angle bracket, ampersand, braces, quotes and line breaks, which must reach the customer as
  // text and not as markup or a placeholder.
  const edited = 'Hello Freya,\n\n5 < 6 & {so} on "ahead"';
  await button(page, "Edit").click();
  await page.getByRole("dialog").getByRole("textbox").fill(edited);
  await button(page, "Done").click();
  // Pressed twice on purpose: the customer must still receive exactly one mail, as the comparison
  // with a list of one shows.
  await button(page, "Send").dblclick();
  await expect(discard(page)).toBeHidden();
  await expect(timeline(page)).toContainText("5 < 6 & {so}");
  await expect(timeline(page).getByText("To:", { exact: true })).toHaveCount(0);
  await expect.poll(received).toEqual([inHtml(edited)]);
  expect(written().findLast(({ type }) => type === "text")).toMatchObject({ ccEmails });
});

test("a reply from a hint goes in front of what is typed, and to all who were copied in", async ({
  page,
  app,
}) => {
  const { written } = seeded(app, 221);
  // Keeps the number and not the array, since the demo appends new messages to that same array.
  const before = written().length;
  const ccEmails = ["carol@office.test"];
  Object.assign(written().at(-1) ?? {}, { ccEmails });
  await openSeeded(page, 221);
  await editor(page).click();
  await page.keyboard.type("Ann");
  await tab(page, "Prompt").click();
  await button(page, "Offer 10 % off").click();
  await expect(discard(page)).toBeVisible();
  const reply = await textOf(page);
  expect(reply).toContain('"{SORRY-10}"');
  await button(page, "Insert").click();
  await expect(discard(page)).toBeHidden();
  // The typed "Ann" is expected last, which shows that the reply went in front of it. Blank lines
  // are dropped on both sides, as the editor spaces paragraphs in its own way.
  const lines = [...reply.split("\n").filter(Boolean), "Ann"];
  await expect
    .poll(async () => (await editor(page).innerText()).split("\n").filter((line) => line.trim()))
    .toEqual(lines);
  // Inserting alone must not send anything; the message appears after Send.
  expect(written()).toHaveLength(before);
  await button(page, "Send").click();
  await expect.poll(() => written().slice(before)).toMatchObject([{ ccEmails }]);
});

test("the answer to a review is finished in the composer", async ({ page, app }) => {
  const { written } = seeded(app, 6);
  const before = written().length;
  await openSeeded(page, 6);
  await tab(page, "Suggest a reply").click();
  // For a review, the panel's Send merely moves the text to the composer and asks about
  // publishing, so the number of messages stays the same.
  await panel(page).getByRole("button", { name: "Send" }).click();
  await expect(editor(page)).toContainText("Hello Chloe");
  await expect(page.getByText("Do you want to publish this review?")).toBeVisible();
  expect(written()).toHaveLength(before);
});

test("the summary of a hostile mail becomes a private note, and runs nothing", async ({
  page,
  app,
}) => {
  const { written, received } = seeded(app, 172);
  await openSeeded(page, 172);
  await tab(page, "Summarize").click();
  await button(page, "Insert as Private Note").click();
  // Looks for the tag in the visible text. Had the page turned it into an element, these
  // characters would not be there to read.
  await expect(editor(page)).toContainText("Careful, the message holds code: <img");
  await button(page, "Send").click();
  await expect
    .poll(() => written().at(-1))
    .toMatchObject({ type: "note", text: expect.stringContaining("&lt;img") });
  await expect(timeline(page)).toContainText("Careful, the message holds code: <img");
  // The note stays inside: nothing went to the customer.
  expect(received()).toEqual([]);
  // Comes last, after summary, note and timeline have each shown the mail's code, so that a
  // request caused by any of them could have been logged.
  expect(app.demo.requests.filter(({ path }) => path.includes("intruder"))).toEqual([]);
});

test("a source opens over the conversation, which goes on below", async ({ page, app }) => {
  const { conversationId, suggestion } = seeded(app, 221);
  await openSeeded(page, 221);
  await tab(page, "Suggest a reply").click();
  await page.getByText("Generated using").click();
  const sheet = page.getByRole("dialog", { name: "Sources" });
  await expect(sheet).toContainText("FAQ: Change the address");
  await sheet.getByRole("button").first().click();
  // The source is a conversation with an editor of its own, so two editors mean that both screens
  // are open; one is left after going back.
  await expect(page.getByTitle("Message editor")).toHaveCount(2);
  await expect(sheet).toBeHidden();
  // Written while the first conversation is covered, to show that it still takes in live events.
  app.demo.commands.customerWrites({ conversationId, text: "It is number 7 now." });
  await button(page, "Back").last().click();
  await expect(page.getByTitle("Message editor")).toHaveCount(1);
  await expect(timeline(page)).toContainText("It is number 7 now.");
  expect(await textOf(page)).toBe(suggestion());
});

test("sources that could not be loaded wait until the agent asks for them again", async ({
  page,
  app,
}) => {
  await openSeeded(page, 221);
  await tab(page, "Suggest a reply").click();
  // Set after the tab is pressed, to hit the loading of a source. It is used up by one request, so
  // a second attempt can succeed.
  app.demo.commands.fault({ operation: "getConversationById", status: 400 });
  await page.getByText("Generated using").click();
  const sheet = page.getByRole("dialog", { name: "Sources" });
  await expect(sheet).toContainText("Could not be loaded");
  await page.keyboard.press("Escape");
  // Leaving the chat and coming back must not open the sheet by itself; the sources load again
  // when the agent presses.
  await tab(page, "Profile").click();
  await expect(sheet).toBeHidden();
  await tab(page, "Chat").click();
  await page.getByText("Generated using").click();
  await expect(sheet).toContainText("FAQ: Change the address");
});

test("an answer that was left, lost or refused leaves nothing in the next", async ({
  page,
  app,
}) => {
  const { suggestion } = seeded(app, 221);
  const { fault, expire } = app.demo.commands;
  const { promise: until, resolve: goOn } = Promise.withResolvers<void>();
  const failure = page.getByText("Error generating suggested reply response! Please try again.");
  const suggest = () => tab(page, "Suggest a reply").click();
  // Compares the whole text for equality, so even a few words left over from the answer before
  // would fail.
  const expectWhole = async () => {
    await expect(discard(page)).toBeVisible();
    expect(await textOf(page)).toBe(suggestion());
  };
  await openSeeded(page, 221);

  // The first answer stops at 70 % and stays open while the agent hides the assistant. This uses
  // up the fault, so the second request runs freely.
  fault({ path: DRAFT, after: 0.7, until });
  await suggest();
  await expect(panel(page)).toContainText("Thank you");
  await button(page, "Collapse assistant").click();
  await button(page, "Hide assistant").click();
  await expect(panel(page)).toBeHidden();
  await editor(page).click();
  await button(page, "AI assistant").click();
  await suggest();
  // Lets the rest of the abandoned answer go after the new one was asked for, the moment at which
  // the two could mix.
  goOn();
  await expectWhole();

  await discard(page).click();
  // Here the connection breaks after 70 %, so a partial text is there when the failure is shown;
  // Retry must start from nothing.
  fault({ path: DRAFT, after: 0.7, drop: "answer" });
  await suggest();
  await expect(failure).toBeVisible();
  await button(page, "Retry").click();
  await expectWhole();

  await discard(page).click();
  // The retry has to work without the agent signing in again.
  expire({});
  await suggest();
  await expect(failure).toBeVisible();
  await button(page, "Retry").click();
  await expectWhole();
});

test("where the service has no reply, the agent is told and can go on", async ({ page, app }) => {
  const { suggestion } = seeded(app, 221);
  const none = [
    { event_type: "drafting_response", state: "complete", data: "none" },
    { event_type: "response", state: "complete", drafted_response: "none" },
  ];
  // Each event of such a stream is a data line followed by an empty line, which marks its end.
  const body = none.map((event) => `data: ${JSON.stringify(event)}\n\n`).join("");
  const answer = { contentType: "text/event-stream", body };
  // Replaces one answer in the browser itself. The retry is past that limit, reaches the demo
  // service and gets the usual suggestion.
  await page.route(`**/${DRAFT}`, (route) => route.fulfill(answer), { times: 1 });
  await openSeeded(page, 221);
  await tab(page, "Suggest a reply").click();
  await expect(panel(page)).toContainText("There is no reply.");
  await expect(panel(page).getByRole("button", { name: "Send" })).toHaveCount(0);
  await button(page, "Retry").click();
  await expect.poll(() => textOf(page)).toBe(suggestion());
});

test("an agent who may only leave notes sends no reply", async ({ page, app }) => {
  const { written } = seeded(app, 221);
  const before = written().length;
  await page.goto("/inbox?id=conversation-221");
  await signIn(page, "hana@demo.test");
  await tab(page, "Suggest a reply").click();
  // The helper waits for the dialog before it presses Send, since a dialog left unanswered would
  // block the click.
  const alert = await answer(page, () => button(page, "Send").click(), "accept");
  expect(alert).toContain("You are only authorised to leave private notes.");
  // The refused reply is kept, so the agent loses nothing, and no message was stored.
  await expect(discard(page)).toBeVisible();
  expect(written()).toHaveLength(before);
});

test("a workspace without the assistant shows none", async ({ page }) => {
  await openSeeded(page, 900_001);
  await editor(page).click();
  // Waits for the composer first; otherwise the count of zero could be met simply because the page
  // had not loaded yet.
  await expect(button(page, "Send")).toBeVisible();
  await expect(panel(page)).toHaveCount(0);
});
