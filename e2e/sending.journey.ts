/*
 * Plays an agent who sends replies, mails and notes, and compares three views: the agent's screen,
 * the service's records and what the customer received. A test first puts a conversation into the
 * demo's state, then signs in and opens it, and writes through the editor. Faults, held timers and
 * listeners have to be in place before the press on Send or Undo that they are meant for. Because
 * a lost answer can tempt the app into sending twice, the tests count messages and don't just look
 * for their text. Mail is held back until releaseMail, so a check of what has arrived calls that
 * first.
 */
import type { Page } from "@playwright/test";
import type { Fault } from "../demo/traffic";
import type { AppServer } from "../scripts/appServer";
import type { ConversationRecord } from "../src/foundation/records/conversation";
import { answer } from "./alerts";
import { pressUntil } from "./fingers";
import { button, editor } from "./screen";
import { holdTimers } from "./timers";
import { expectToast } from "./toasts";
import { expect, holdRequests, signIn, test } from "./workspace";

/**
 * Matches a part of the row's name. Tests that give a subject, such as "Bowl.", can find the row
 * whatever the last message is.
 */
const row = (page: Page, text: string) => page.getByRole("button", { name: text });
/** A text of the screen itself: not of the editor's frame, nor of the inbox behind. */
const shown = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).filter({ visible: true });

/** A new conversation at the top of the inbox. */
function customerAsks(app: AppServer, text: string, fields?: Partial<ConversationRecord>) {
  // The fields are laid over the service's own record, before the page has loaded anything.
  // Object.assign returns that same record, so a test can poll it and see what the app has changed
  // in the meantime.
  const { commands, state } = app.demo;
  const [workspace] = state.workspaces;
  const { conversationId } = commands.customerStarts({ text });
  const record = Object.assign(workspace.conversations.get(conversationId) ?? {}, fields);
  return {
    conversationId,
    record,
    // Reads the list anew on each call, so it can be polled. The customer's opening question is
    // itself of type "text", and tests have to count it.
    stored: (kind: string) =>
      workspace.messagesOf(conversationId).filter(({ type }) => type === kind),
    received: () =>
      commands.customerReceived({ conversationId }).map(({ mediaValue }) => mediaValue),
  };
}

/**
 * Makes a mail conversation of it, where there is a To field and a sent message can be undone.
 */
const MAIL = { type: "email", email: "care@tidewick.test", from: "sam@example.com" };

/**
 * Without an email, signIn chooses the agent.
 */
async function enter(page: Page, text: string, email?: string) {
  await page.goto("/");
  await signIn(page, email);
  await row(page, text).click();
}

/**
 * The old screen may still be sliding out after the click. Waiting until no editor is left keeps
 * the next step from typing into the conversation that was just left.
 */
async function leave(page: Page) {
  await button(page, "Back").click();
  await expect(page.getByTitle("Message editor")).toHaveCount(0);
}

/**
 * Types at the cursor and adds to what is there, where fill would replace it.
 */
async function write(page: Page, text: string) {
  await editor(page).click();
  await page.keyboard.type(text);
}

async function send(page: Page, text: string) {
  await write(page, text);
  await button(page, "Send").click();
}

/** Sends a mail, and gives what ends its five seconds. */
async function sendMail(page: Page, text: string) {
  // The timers must be held before the mail is sent, as the five seconds begin with the sending.
  // They then end only when the test calls the returned function, and not on a slow machine in the
  // middle of a step.
  const letTimePass = await holdTimers(page, 5000);
  await send(page, text);
  await expect(shown(page, "Message sent")).toBeVisible();
  return letTimePass;
}

test("a reply arrives once, takes the conversation over, and is answered", async ({
  page,
  app,
}) => {
  const { record, received } = customerAsks(app, "Is the blue mug back?");
  app.demo.commands.pace({ answerAfter: 0 });
  await enter(page, "Is the blue mug back?");
  await write(page, "Yes, since Monday.");
  // Two quick presses must give one message, both on the screen and with the customer.
  await button(page, "Send").dblclick();

  await expect(page.getByText(/How long do you think/).filter({ visible: true })).toBeVisible();
  await expect(shown(page, "Yes, since Monday.")).toHaveCount(1);
  await expect(shown(page, "Sending")).toBeHidden();
  await expect(editor(page)).toHaveText("");
  expect(received()).toEqual([expect.stringContaining("Yes, since Monday.")]);
  // The reply also assigns the conversation to the agent and sets the time of the first response.
  // That may come after the message itself, hence the poll.
  await expect
    .poll(() => record)
    .toMatchObject({
      assignee: "agent-ann",
      firstResponseTime: expect.any(Number),
    });
});

test("a reply waits for the agent's permissions, and leaves signed also without their own record", async ({
  page,
  app,
}) => {
  const { commands } = app.demo;
  const { stored } = customerAsks(app, "Is it on its way?", MAIL);
  // Answers with status 200 and a body of errors, so the app has to look into the body to see the
  // failure. The fault holds for every request until calm().
  const refuse = (path: string) => {
    const answer = { errors: [{ message: "Too busy" }] };
    commands.fault({ path, times: Infinity, status: 200, answer });
  };
  // The address of their own record begins like that of the list.
  refuse("users");
  await enter(page, "Is it on its way?");
  await send(page, "It is.");
  await expectToast(page, "Your permissions could not be loaded yet");

  // Lifts the first fault and sets a narrower one: the list of users can be loaded now, while the
  // agent's own record still can't.
  commands.calm();
  refuse("users/agent-ann");
  // It isn't known when the app has loaded the permissions, so Send is pressed until the editor
  // empties. A press that comes too early is refused and leaves the text where it is. The short
  // timeout lets the next try begin soon.
  await expect(async () => {
    await button(page, "Send").click();
    await expect(editor(page)).toHaveText("", { timeout: 1000 });
  }).toPass();
  // slice(1) skips the customer's question, which is a "text" as well. What is left must be
  // exactly one reply.
  await expect
    .poll(() => stored("text").slice(1))
    .toMatchObject([
      {
        plainText: "It is.",
        signatureDetails: { signatureText: expect.stringContaining("Ann Whitlock") },
      },
    ]);
});

test("who has copies is not known by a note that has come before the messages", async ({
  page,
  app,
}) => {
  const { commands } = app.demo;
  const { conversationId, stored } = customerAsks(app, "Where is our lamp?", MAIL);
  commands.colleagueWrites({ conversationId, text: "Let me see" });
  // The colleague's note has another type, so the last "text" is still the customer's mail, and
  // that is where the copied address goes.
  Object.assign(stored("text").at(-1) ?? {}, { ccEmails: ["max@example.com"] });
  commands.fault({ operation: "messages", status: 400, times: Infinity });
  await page.goto("/");
  await signIn(page);
  await row(page, "Let me see").click();
  await expect(shown(page, "The messages could not be loaded")).toBeVisible();
  // This note reaches the open conversation although loading its messages fails. The app now has a
  // message, but none that tells who gets copies.
  commands.colleagueWrites({ conversationId, text: "It left today", mentions: [] });
  await expect(shown(page, "It left today")).toBeVisible();
  await write(page, "Tomorrow");
  // Dismissing the question must keep the mail from leaving. The text stays in the editor and is
  // sent further down.
  const question = await answer(page, () => button(page, "Send").click(), "dismiss");
  expect(question).toContain("Somebody may miss this mail");

  commands.calm();
  await button(page, "Try again").click();
  await expect(shown(page, "Let me see")).toBeVisible();
  await editor(page).click();
  await button(page, "Send").click();
  await expect
    .poll(() => stored("text").at(-1))
    .toMatchObject({ plainText: "Tomorrow", ccEmails: ["max@example.com"] });
});

test("a private note stays among the agents", async ({ page, app }) => {
  const { record, stored, received } = customerAsks(app, "Can I have a discount?");
  await enter(page, "Can I have a discount?");
  await editor(page).click();
  await button(page, "Reply via Chat").click();
  await page.getByText("Private Note").click();
  await send(page, "Third time this month.");

  await expect(shown(page, "Third time this month.")).toBeVisible();
  await expect.poll(() => stored("note")).toHaveLength(1);
  // The note is known to be stored by now, so an empty list means that the customer did not get
  // it.
  expect(received()).toEqual([]);
  // A note does not take the conversation over, as a reply does in the first test.
  expect(record).toMatchObject({ assignee: "unassigned" });
});

test("what is chosen and typed while a mail waits for its new address is the next one's", async ({
  page,
  app,
}) => {
  const { record, stored, received } = customerAsks(app, "Is it on its way?", MAIL);
  await enter(page, "Is it on its way?");
  await write(page, "It is.");
  // Holds the change of address until resolve() is called. Send has to wait for that change, which
  // leaves the test time to act in between.
  const { promise, resolve } = Promise.withResolvers<void>();
  app.demo.commands.fault({ operation: "updateConversationProperty", until: promise });
  await page.getByLabel("To", { exact: true }).fill("work@example.com");
  await button(page, "Send").click();
  await expect(button(page, "Send")).toHaveAttribute("aria-busy", "true");

  await button(page, /^Reply via/).click();
  await page.getByRole("radio", { name: "Private Note" }).click();
  await expect(button(page, "Reply via Private Note")).toBeVisible();
  // "It is." still stands in the editor while its mail waits, so this is typed behind it. When the
  // mail leaves, it may take only its own part with it.
  await write(page, " Ask the courier.");
  // The one text is the customer's question: the mail has not gone out ahead of its address.
  expect(stored("text")).toHaveLength(1);
  resolve();
  await expect(editor(page)).toHaveText("Ask the courier.");
  await expect.poll(() => stored("text").map(({ mediaValue }) => mediaValue)).toHaveLength(2);
  await button(page, "Send").click();
  await expect.poll(() => stored("note")).toMatchObject([{ text: /Ask the courier/ }]);
  app.demo.commands.releaseMail();
  expect(record.from).toBe("work@example.com");
  // The angle brackets tie the match to the whole text of an element, so "It is. Ask the courier."
  // would not pass.
  expect(received()).toEqual([expect.stringMatching(/>It is\.</)]);

  const to = page.getByLabel("To", { exact: true });
  await button(page, /^Reply via/).click();
  await page.getByRole("radio", { name: "Email" }).click();
  await to.fill("home@example.com");
  // Leaving the To field is enough to store the new address. No mail is sent this time.
  await editor(page).click();
  await expect.poll(() => record.from).toBe("home@example.com");
  await leave(page);
  // The inbox has heard of it: a slow service is not needed to show it.
  app.demo.commands.fault({ times: Infinity, until: new Promise(() => {}) });
  // The promise above never settles, so the held requests never get an answer. The address has to
  // come from what the app already knows.
  await page.getByTestId("conversation-row").first().click();
  await expect(to).toHaveValue("home@example.com");
});

test("a mail is taken back in front of what was typed since", async ({ page, app }) => {
  const { received } = customerAsks(app, "Where is my lamp?", MAIL);
  await enter(page, "Where is my lamp?");
  await sendMail(page, "It left on Friday.");
  await write(page, "One more thing");
  // Keeps the answer to the undo back until answer() is called, so that the agent is in the middle
  // of an address when the text returns.
  const answer = await holdRequests(page, "**/undo-sent-message");
  await button(page, "Undo").click();
  await editor(page).click();
  const to = page.getByRole("textbox", { name: "To", exact: true });
  await to.fill("sam@work");
  answer();

  // The text that is taken back goes in front, and what was typed since follows it.
  await expect(editor(page)).toHaveText(/^It left on Friday\.\s*One more thing$/);
  // Typed without a click: if the returning text had moved the focus to the editor, ".test" would
  // land there and the address would stay "sam@work".
  await page.keyboard.type(".test");
  await expect(to).toHaveValue("sam@work.test");
  await expect(shown(page, "It left on Friday.")).toBeHidden();
  // Lets go whatever mail is still held. Were the mail only hidden on the screen, it would reach
  // the customer now.
  app.demo.commands.releaseMail();
  expect(received()).toEqual([]);
});

test("the offer to undo ends after five seconds, and the mail leaves", async ({ page, app }) => {
  const { received } = customerAsks(app, "Where is my lamp?", MAIL);
  await enter(page, "Where is my lamp?");
  const letTimePass = await sendMail(page, "It left on Friday.");
  await letTimePass();
  await expect(button(page, "Undo")).toBeHidden();
  await expect(shown(page, "It left on Friday.")).toBeVisible();
  app.demo.commands.releaseMail();
  expect(received()).toHaveLength(1);
});

test("a mail that is taken back from elsewhere waits in its own conversation", async ({
  page,
  app,
}) => {
  const other = customerAsks(app, "Do you ship to Oslo?");
  const { stored } = customerAsks(app, "Where is my lamp?", MAIL);
  await enter(page, "Where is my lamp?");
  await sendMail(page, "It left on Friday.");
  await leave(page);
  await row(page, "Do you ship to Oslo?").click();
  await write(page, "We do");
  // The answer is awaited in full before the editor is checked, since only then could the returned
  // text have landed in the wrong conversation.
  const undone = page.waitForResponse(/undo-sent-message/);
  await button(page, "Undo").click();
  await (await undone).finished();
  await expect(button(page, "Undo")).toBeHidden();
  await expect(editor(page)).toHaveText("We do");

  await leave(page);
  // One list for both conversations, with the drafts of the mail's own first. toEqual thus also
  // shows that each has exactly one draft and that the texts were not mixed up.
  const drafts = () => [...stored("draft"), ...other.stored("draft")].map(({ text }) => text);
  await expect
    .poll(drafts)
    .toEqual([expect.stringContaining("It left on Friday."), expect.stringContaining("We do")]);
});

/**
 * The conversation already has an assignee and a first response, so a reply does not have to bring
 * these about as in the first test.
 */
const ANSWERED = { assignee: "agent-ann", firstResponseTime: 1 };
const failed = (page: Page) => button(page, "Failed, please try again");

/**
 * An entry of the log is known by its operation, or by its path where it has none.
 */
const logged = ({ demo }: AppServer, name: string) =>
  demo.requests.filter(({ operation, path }) => name === (operation ?? path)).length;

/**
 * The screen has to settle first: the text stands there once and is neither failed nor on its way.
 * Only then is the number of received messages read, without polling.
 */
async function expectOneReply(page: Page, text: string, received: () => unknown[]) {
  await expect(shown(page, text)).toHaveCount(1);
  await expect(failed(page).or(shown(page, "Sending"))).toBeHidden();
  expect(received()).toHaveLength(1);
}

test("a reply that the network has lost is sent again after a return", async ({ page, app }) => {
  const { received } = customerAsks(app, "Is it dishwasher safe?", {
    ...ANSWERED,
    subject: "Bowl.",
  });
  await enter(page, "Bowl.");
  await write(page, "Yes, it is.");
  // The network goes down after the conversation has been loaded and the text written, so it is
  // only the sending that fails.
  app.demo.commands.network({ up: false });
  await button(page, "Send").click();
  await expect(failed(page)).toBeVisible();

  await leave(page);
  app.demo.commands.network({ up: true });
  await row(page, "Bowl.").click();
  // Waits for the loaded messages before the retry. The failed reply has to survive that loading,
  // and the double press must still send it only once.
  await expect(shown(page, "Is it dishwasher safe?")).toBeVisible();
  await failed(page).dblclick();
  await expectOneReply(page, "Yes, it is.", received);
});

for (const next of ["a resend", "a return"]) {
  test(`a reply whose answer was lost is there once after ${next}`, async ({ page, app }) => {
    const { received } = customerAsks(app, "Is it dishwasher safe?", {
      ...ANSWERED,
      subject: "Bowl.",
    });
    // The service stores the reply and only its answer is lost, so "Failed" on the screen is
    // mistaken here. A resend must not store it a second time, and a return finds it among the
    // loaded messages and must not show it twice.
    app.demo.commands.fault({ operation: "createMessage", drop: "answer" });
    await enter(page, "Bowl.");
    await send(page, "Yes, it is.");
    await expect(failed(page)).toBeVisible();

    if (next === "a resend") {
      await failed(page).click();
    } else {
      await leave(page);
      await row(page, "Bowl.").click();
      await expect(shown(page, "Is it dishwasher safe?")).toBeVisible();
    }
    await expectOneReply(page, "Yes, it is.", received);
  });
}

// With "request" the service never gets the reply; with "answer" it has it. The agent can't tell
// the two apart, and the steps and expectations are the same for both.
for (const drop of ["request", "answer"] as const) {
  test(`a reply whose ${drop} sticks in a dead connection fails, and is then there once for all`, async ({
    page,
    app,
    browser,
  }) => {
    const { commands } = app.demo;
    const { conversationId, received } = customerAsks(app, "Is it dishwasher safe?", {
      ...ANSWERED,
      assignee: "agent-ben",
      subject: "Bowl.",
    });
    const announcements = () => logged(app, "conversation_new_message_added");
    // A page from browser.newPage() has a context of its own, with its own storage, so two agents
    // can be signed in side by side. "await using" closes it at the end, also when the test fails.
    await using colleague = await browser.newPage();
    await enter(colleague, "Bowl.");
    await expect(shown(colleague, "Is it dishwasher safe?")).toBeVisible();
    await enter(page, "Bowl.", "ben@demo.test");
    await write(page, "Yes, it is.");

    // The promise never settles, so the connection neither answers nor breaks. Only the app's own
    // limit of 30 seconds can end the sending.
    commands.fault({ operation: "createMessage", drop, until: new Promise(() => {}) });
    const letTimePass = await holdTimers(page, 30_000);
    await button(page, "Send").click();
    // The request has to be on its way before the time is made to pass; otherwise the limit could
    // run out before there is anything to fail.
    await expect.poll(() => logged(app, "createMessage")).toBe(1);
    await expect(shown(page, "Sending")).toBeVisible();
    await letTimePass();
    await expect(failed(page)).toBeVisible();

    // An announcement would have come before the news that the agent is typing.
    const typings = logged(app, "operator_typing");
    await write(page, "And");
    await expect.poll(() => logged(app, "operator_typing")).toBeGreaterThan(typings);
    // Holds for both cases: a reply that counts as failed is not announced, even where the service
    // has it.
    expect(announcements()).toBe(0);
    await expect(shown(colleague, "Yes, it is.")).toBeHidden();
    await leave(colleague);
    await expect(row(colleague, "Bowl.")).not.toContainText("Yes, it is.");
    // Where the service has the reply, the colleague now loads it before it is announced.
    await row(colleague, "Bowl.").click();
    await expect(shown(colleague, "Is it dishwasher safe?")).toBeVisible();

    await failed(page).click();
    // The second attempt leads to one announcement, whether it brings the reply to the service or
    // finds it there.
    await expect.poll(announcements).toBe(1);
    // The customer's message comes after the announcement. Once both agents see it, a second copy
    // of the reply has had its chance to appear, and the count is worth taking.
    commands.customerWrites({ conversationId, text: "Thank you!" });
    for (const agent of [page, colleague]) {
      await expect(shown(agent, "Thank you!")).toBeVisible();
      await expectOneReply(agent, "Yes, it is.", received);
    }
  });
}

/**
 * The name is what the notice has to show, so the conversation needs a creator with both parts of
 * it.
 */
const SAM = { id: "sam", firstName: "Sam", lastName: "Lee" };
const NOT_SENT = "Your message to Sam Lee could not be sent.";

test("a reply that is refused while its quick action closes is told by name", async ({
  page,
  app,
}) => {
  customerAsks(app, "Is it dishwasher safe?", { ...ANSWERED, creator: SAM });
  await enter(page, "Is it dishwasher safe?");
  app.demo.commands.fault({ operation: "createMessage", status: 400 });
  // The slash opens the dialog of quick actions. Send is pressed right after Close, while the
  // dialog may still be on its way out.
  await write(page, "Yes, it is. /");
  await page.getByRole("dialog").getByRole("button", { name: "Close" }).click();
  await button(page, "Send").click();
  await expectToast(page, NOT_SENT);
});

/** Leaves a conversation whose reply is still on its way. */
async function replyAndLeave(page: Page, app: AppServer, fault: Fault) {
  customerAsks(app, "Is it dishwasher safe?", { ...ANSWERED, creator: SAM });
  await enter(page, "Is it dishwasher safe?");
  // Set only now, when the conversation is open. The callers pass "until", which keeps the request
  // open beyond the moment of leaving.
  app.demo.commands.fault({ operation: "createMessage", ...fault });
  await send(page, "Yes, it is.");
  // Makes sure that the request has reached the service. Leaving earlier would test a reply that
  // had not been sent.
  await expect.poll(() => logged(app, "createMessage")).toBe(1);
  await leave(page);
}

test("a reply that fails in the agent's pocket is told when the app is back", async ({
  page,
  app,
}) => {
  const become = (visibilityState: string) =>
    page.evaluate((value) => {
      // The browser's own property is read-only, so one on the document itself covers it. It must
      // be configurable because it is defined again for "visible". Defining it fires nothing,
      // hence the event by hand.
      Object.defineProperty(document, "visibilityState", { value, configurable: true });
      document.dispatchEvent(new Event("visibilitychange"));
    }, visibilityState);
  const refusal = Promise.withResolvers<void>();
  await replyAndLeave(page, app, { status: 400, until: refusal.promise });
  await become("hidden");
  // The console line is the only sign of the failure while the app is hidden. The wait for it
  // starts before the refusal is let go, so that it can't be missed.
  const hasFailed = page.waitForEvent("console", (line) => line.text().includes("was not sent"));
  refusal.resolve();
  await hasFailed;
  app.demo.commands.customerStarts({ text: "Anybody there?" });
  // The new row shows that the hidden app still takes in news, and gives a notice that came too
  // early the time to appear. count() then looks just once.
  await expect(row(page, "Anybody there?")).toBeVisible();
  expect(await page.getByText(NOT_SENT).count()).toBe(0);
  await become("visible");
  await expectToast(page, NOT_SENT);
});

test("a reply that was on its way when the app ended is told at the next start", async ({
  page,
  app,
}) => {
  await replyAndLeave(page, app, { drop: "request", until: new Promise(() => {}) });
  // The reload stands for the end of the app. The reply never reached the service, so the next
  // start has to find that out and say so.
  await page.reload();
  await expectToast(page, NOT_SENT);
});

test("one that had arrived by then is announced at the next start, and no failure", async ({
  page,
  app,
}) => {
  await replyAndLeave(page, app, { drop: "answer", until: new Promise(() => {}) });
  await page.reload();
  // The announcement is awaited first: it shows that the app has looked into the unfinished reply.
  // Only after that does the missing notice mean anything.
  await expect.poll(() => logged(app, "conversation_new_message_added")).toBe(1);
  expect(await page.getByText(NOT_SENT).count()).toBe(0);
});

test("an agent who may not delete messages gets rid of a failed one, for good", async ({
  page,
  app,
}) => {
  const { received } = customerAsks(app, "Is it dishwasher safe?", { subject: "Bowl." });
  await enter(page, "Bowl.", "ben@demo.test");
  app.demo.commands.fault({ operation: "createMessage", status: 500 });
  await send(page, "No idea.");
  await expect(failed(page)).toBeVisible();
  // The menu with Delete opens on a long press, so the message is held until the button is there.
  await pressUntil(shown(page, "No idea."), button(page, "Delete"));
  await button(page, "Delete").click();
  await expect(shown(page, "No idea.")).toBeHidden();

  await leave(page);
  // Leaving and reloading show that the failed reply is gone from what the app has stored too, and
  // not just from the screen.
  await page.reload();
  await row(page, "Bowl.").click();
  // The beginning of the conversation shows that its messages are there. Without this wait, "No
  // idea." would be hidden simply because nothing had loaded.
  await expect(shown(page, "This is the beginning of the conversation")).toBeVisible();
  await expect(shown(page, "No idea.")).toBeHidden();
  expect(received()).toEqual([]);
});

test("closing leads on to the next conversation, and back from there to the inbox", async ({
  page,
  app,
}) => {
  const asked = ["Third question", "Second question", "First question"];
  // The times grow with the place in the list: "Third question" gets 0 ms on top, "Second" 1000
  // and "First" 2000. The first is thus the newest and the third the oldest, and closing the
  // second leads on to the third.
  const [third, second] = asked.map((text, place) =>
    customerAsks(app, text, {
      lastMessageTime: Date.now() + place * 1000,
      updatedAt: Date.now() + place * 1000,
    }),
  );
  await enter(page, "Second question");
  await button(page, "Close").click();

  await expectToast(page, "Conversation closed successfully.");
  await expect(shown(page, "Third question")).toBeVisible();
  await expect(shown(page, "Second question")).toBeHidden();
  // The conversation that was moved on to is only opened: the close must not reach it as well.
  expect([second?.record, third?.record]).toMatchObject([{ status: "CLOSED" }, { status: "OPEN" }]);
  await leave(page);
  await expect(row(page, "First question")).toBeVisible();
  await expect(row(page, "Second question")).toBeHidden();
});

test("a conversation whose form is not filled in stays open", async ({ page, app }) => {
  // The tag is what brings in a form with required fields.
  const { record } = customerAsks(app, "The vase came in pieces", { tags: ["tag-damaged"] });
  await enter(page, "The vase came in pieces");
  await button(page, "Close").click();
  await expectToast(page, "Fill all required fields to close conversation");
  await expect(shown(page, "The vase came in pieces")).toBeVisible();
  // The service's record is checked too, as the notice alone would not show that nothing was
  // closed.
  expect(record).toMatchObject({ status: "OPEN" });
});

test("a restored draft is sent with its quick actions", async ({ page, app }) => {
  const { conversationId, record, stored, received } = customerAsks(app, "Can I return it?");
  // The service keeps it as `id`, and the app asks for it as `priorityId`.
  const priority = { id: "high", priorityId: "high" };
  // Put straight into the service's list before the page loads, as a draft of another agent that
  // carries three quick actions.
  app.demo.state.workspaces[0].messagesOf(conversationId).push({
    id: "draft-1",
    conversationId,
    createdAt: Date.now(),
    type: "draft",
    operatorId: "agent-ben",
    text: "<p>Of course you can.</p>",
    instaActions: [
      { action: "/assign", value: { id: "team-returns", actualName: "Returns" } },
      { action: "/priority", value: priority },
      { action: "/tag", value: { tagId: "tag-return", label: "Return" } },
    ],
  });
  await enter(page, "Can I return it?");
  await button(page, "Edit").click();
  await expect(editor(page)).toHaveText("Of course you can.");
  await button(page, "Send").click();

  // Each of the three actions leaves an entry of type "bca". All of them are awaited before the
  // record is compared.
  await expect.poll(() => stored("bca")).toHaveLength(3);
  expect(record).toMatchObject({
    assignee: "team-returns",
    priority: "HIGH",
    tags: ["tag-return"],
  });
  // One message has reached the customer, the reply itself, and the draft is gone now that it has
  // been sent.
  expect([received().length, stored("draft").length]).toEqual([1, 0]);
});
