/*
 * Reads, scrolls and acts on one conversation as an agent does on a touch screen. Each test first
 * lets prepare fill the conversation on the demo server, then opens it from the top of the inbox.
 * Messages are numbered from the oldest, No. 1, and load in pages of ten from the newest end.
 * Scrolling is done by real drags, and watchPlace measures whether a message stayed put meanwhile.
 * Records returned by prepare are the server's own, so tests change them before the page loads and
 * read them afterwards to see what was stored.
 */
import type { Locator, Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { drag, heightOf, pressUntil } from "./fingers";
import { choose } from "./messageSheet";
import { button, editor, timeline } from "./screen";
import { expectToast } from "./toasts";
import { expect, holdRequests, signIn, test } from "./workspace";

const PAGE = "getAllMessagesPaginated";
const conversationId = "conversation-1";

/** Makes the conversation a chat of so many messages, at the top of the inbox. */
function prepare({ demo }: AppServer, length: number) {
  const conversation = demo.state.workspaces[0].conversations.get(conversationId);
  Object.assign(conversation ?? {}, {
    type: "messenger",
    status: "OPEN",
    isArchived: false,
    isItYotpo: false,
    assignee: "agent-ann",
  });
  // The records come oldest first: index 0 is No. 1, and the last one is the newest message.
  return demo.commands.history({ conversationId, length });
}

async function open(page: Page) {
  await page.goto("/");
  await signIn(page);
  await page.getByTestId("conversation-row").first().tap();
}

const text = (page: Page, words: string) => timeline(page).getByText(words);
/**
 * The dot after the number keeps No. 1 from matching No. 10 as well, since the text is matched as
 * a part.
 */
const message = (page: Page, number: number) => text(page, `No. ${number}. `);
const pageRequests = ({ demo }: AppServer) =>
  demo.requests.filter(({ body }) => String(body.query).includes(PAGE));

/**
 * The finger moves 360 pixels down, which pulls older messages into view.
 */
const readBack = (page: Page) => drag(page, { x: 200, y: 200 }, { x: 200, y: 560 });

async function readBackTo(page: Page, goal: Locator) {
  // Each round drags first and looks afterwards, so at least one drag happens even if the goal is
  // already in view. The short look of 200 ms keeps a miss from slowing the rounds, which follow
  // one another without a pause.
  await expect(async () => {
    await readBack(page);
    await expect(goal).toBeInViewport({ timeout: 200 });
  }).toPass({ intervals: [0], timeout: 60_000 });
}

/** The message in the middle of the list. */
async function underTheEye(page: Page): Promise<Locator> {
  // Takes the message whose top is nearest to 380 pixels. With tops at 100, 350 and 600 the
  // distances are 280, 30 and 220, so the second is taken. The result is a locator by its words,
  // which still finds the message after rows are added above it.
  const words = await text(page, "No. ").evaluateAll((found) => {
    const distance = (one: Element) => Math.abs(one.getBoundingClientRect().top - 380);
    return found.sort((a, b) => distance(a) - distance(b))[0]?.textContent;
  });
  return text(page, words ?? "nothing");
}

/** Notes where something stands in every frame from now on: a jump and its return count too. */
async function watchPlace(target: Locator): Promise<() => Promise<number>> {
  // The handle keeps the array alive in the page while the frame loop goes on filling it. The
  // element is looked up once: should its row be taken out of the document, its top reads 0 and
  // counts as a move.
  const watch = await target.evaluateHandle((element) => {
    const tops: number[] = [];
    const note = () => {
      tops.push(element.getBoundingClientRect().top);
      requestAnimationFrame(note);
    };
    note();
    return tops;
  });
  // The spread between the highest and the lowest place. Tops of 380, 410 and 380 give 30,
  // although the element ends where it began. The first note is taken at once, so the list is not
  // empty here.
  return () => watch.evaluate((tops) => Math.max(...tops) - Math.min(...tops));
}

const holdPages = (page: Page) => holdRequests(page, "**/helpdesk-agent", PAGE);

test("a conversation of 60 messages is read back to its start", async ({ page, app }) => {
  test.slow();
  prepare(app, 60);
  await open(page);
  await expect(message(page, 60)).toBeInViewport();

  // Held only after the newest page has arrived, so the request that waits is the one for older
  // messages and its progress bar stays in view.
  const letThrough = await holdPages(page);
  await readBackTo(page, timeline(page).getByRole("progressbar"));
  // The watch must start before the page is let through, or the jump it looks for could be over
  // already.
  const moved = await watchPlace(await underTheEye(page));
  letThrough();
  await expect(message(page, 50)).toBeAttached();
  expect(await moved()).toBeLessThan(1.5);

  await readBackTo(page, text(page, "This is the beginning of the conversation"));
  await expect(message(page, 1)).toBeInViewport();
  // Sixty messages in pages of ten make six requests: the start is recognised without asking for a
  // seventh page.
  expect(pageRequests(app)).toHaveLength(6);

  await button(page, "Go to the newest message").tap();
  await expect(message(page, 60)).toBeInViewport();
  await expect(button(page, "Go to the newest message")).toBeHidden();
});

test("older pages load while the newest ones do not fill the screen", async ({ page, app }) => {
  // Ten that are not drawn, then ten that fold into one row.
  const messages = prepare(app, 25);
  // No. 16 to 25 become stickers and No. 6 to 15 activities. The newest page thus draws nothing
  // and the next a single row, so No. 5 comes into view only if a third page is loaded without any
  // scrolling.
  for (const one of messages.slice(15)) one.mediaType = "sticker";
  for (const [place, one] of messages.slice(5, 15).entries()) {
    Object.assign(one, {
      type: "activity",
      actor: "agent-ben",
      activityValue: `took step ${place + 1}`,
    });
  }
  await open(page);
  await expect(message(page, 5)).toBeInViewport();

  // One activity stays visible for the ten, which is why the button offers 9 more.
  await expect(text(page, "took step")).toHaveCount(1);
  await button(page, "Show 9 more activity messages").tap();
  // The list demands exactly ten rows in this order. The closing "on" keeps step 1 from matching
  // step 10.
  await expect(text(page, "took step")).toHaveText(
    Array.from({ length: 10 }, (_, place) => new RegExp(`Ben Okafor took step ${place + 1} on`)),
  );
  await button(page, "Hide activity messages").tap();
  await expect(text(page, "took step")).toHaveCount(1);
});

test("a page that fails is asked for again only by the agent", async ({ page, app }) => {
  prepare(app, 30);
  // So many refusals outlast any retries the app makes by itself; only calm ends them.
  const refuse = () => app.demo.commands.fault({ operation: "messages", status: 400, times: 99 });
  const tryAgain = () => {
    app.demo.commands.calm();
    return button(page, "Try again").tap();
  };
  refuse();
  await open(page);
  await expect(text(page, "The messages could not be loaded")).toBeVisible();
  await tryAgain();
  await expect(message(page, 30)).toBeInViewport();

  // Set once the newest page is there, so that this time the page of older messages fails.
  refuse();
  await readBackTo(page, text(page, "Older messages could not be loaded"));
  // Moving away from the failed end and back to it must not send a request. The count is taken
  // after the error shows and compared after both drags.
  const asked = pageRequests(app).length;
  await drag(page, { x: 200, y: 400 }, { x: 200, y: 360 });
  await readBack(page);
  expect(pageRequests(app)).toHaveLength(asked);
  await tryAgain();
  await expect(message(page, 20)).toBeAttached();
});

test("what arrives shows at the newest end, and moves nothing further up", async ({
  page,
  app,
}) => {
  const { commands } = app.demo;
  prepare(app, 30);
  await open(page);
  await expect(message(page, 30)).toBeInViewport();
  // With the list at its newest end, an arriving message is scrolled to, and no button is needed.
  commands.customerWrites({ conversationId, text: "Are you still there?" });
  await expect(text(page, "Are you still there?")).toBeInViewport({ ratio: 1 });
  await expect(button(page, "New messages")).toBeHidden();

  await readBack(page);
  await expect(button(page, "Go to the newest message")).toBeVisible();
  // From here on everything that arrives is added below the watched message: a typing row that
  // comes and goes, a tall message, a note, and the lines on who is viewing or typing. One check
  // at the end covers all those frames.
  const moved = await watchPlace(await underTheEye(page));
  commands.customerTypes({ conversationId, text: "I have found" });
  await expect(text(page, "I have found")).toBeAttached();
  commands.customerWrites({ conversationId, text: "It was under the mat. ".repeat(9) });
  await expect(button(page, "New messages")).toBeVisible();
  await expect(text(page, "I have found")).toBeHidden();
  commands.colleagueWrites({ conversationId, text: "<p>No refund then.</p>", mentions: [] });
  commands.colleagueOpens({ conversationId });
  await expect(text(page, "is viewing")).toBeVisible();
  commands.colleagueTypes({ conversationId });
  await expect(text(page, "is typing...")).toBeVisible();
  expect(await moved()).toBeLessThan(1.5);

  await button(page, "New messages").tap();
  await expect(text(page, "No refund then.")).toBeInViewport({ ratio: 1 });
  await expect(button(page, "New messages")).toBeHidden();
});

test("the newest end stays above a growing composer, and a reply is brought into view", async ({
  page,
  app,
}) => {
  prepare(app, 30);
  await open(page);
  await editor(page).tap();
  // Enter starts a new line here and does not send, so five lines make the composer grow and the
  // list shrink.
  await page.keyboard.type("One\nTwo\nThree\nFour\nThat is all");
  await expect.poll(async () => (await timeline(page).boundingBox())?.height).toBeLessThan(560);
  await expect(message(page, 30)).toBeInViewport({ ratio: 1 });

  await readBackTo(page, message(page, 15));
  await editor(page).tap();
  const down = button(page, "Go to the newest message");
  await expect(down).toBeVisible();
  // The keyboard of a small phone leaves a few lines, which the button would cover.
  await page.setViewportSize({ width: 390, height: 400 });
  await expect(down).toBeHidden();
  await page.setViewportSize({ width: 390, height: 844 });
  await expect(down).toBeVisible();
  // Sent from far up the list, the reply must bring the newest end back into view. The pattern
  // afterwards covers both labels of the button.
  await button(page, "Send").tap();
  await expect(text(page, "That is all")).toBeInViewport({ ratio: 1 });
  await expect(button(page, /Go to the newest message|New messages/)).toBeHidden();

  // The service knows the reply by another id than the app.
  await expect(timeline(page).getByText("Sending", { exact: true })).toBeHidden();
  await choose(page, text(page, "That is all"), "Delete");
  await expect(text(page, "This message was deleted by You")).toBeVisible();
});

test("a swipe quotes a message, and a quote leads to its message", async ({ page, app }) => {
  // No. 10 quotes No. 3. In a list of ten, the quoted one starts out of view, so the jump to it
  // can be seen.
  const [, , third, ...later] = prepare(app, 10);
  Object.assign(later.at(-1) ?? {}, {
    replyingTo: { id: third?.id, sender: "Kim", msg: "An earlier word" },
  });
  await open(page);
  // A trial click presses nothing but waits until the message stands still, so the height measured
  // next is still right when the finger goes down.
  await message(page, 9).click({ trial: true });

  const y = (await heightOf(message(page, 9))) + 8;
  // The finger stays at one height and moves 120 pixels to the right, so the drag is a swipe and
  // not a scroll.
  await drag(page, { x: 120, y }, { x: 240, y });
  await expect(page.getByText("Replying to")).toBeVisible();
  await expect(page.getByText("Replying to").locator("..")).toContainText("No. 9. ");
  await expect(message(page, 10)).toBeInViewport({ ratio: 1 });
  await button(page, "Cancel the reply").tap();

  await expect(message(page, 3)).not.toBeInViewport();
  await page.getByRole("button", { name: "Replied to Kim" }).tap();
  await expect(message(page, 3)).toBeInViewport({ ratio: 1 });
  await expect(page.getByText("Replying to")).toBeHidden();
});

test("a message is deleted, and a failure to do so is told", async ({ page, app }) => {
  const [, , , last] = prepare(app, 4);
  await open(page);
  // The app deletes by way of createMessage. This fault is used up by one request, so the second
  // attempt goes through.
  app.demo.commands.fault({ operation: "createMessage", status: 400 });
  await choose(page, message(page, 4), "Delete");
  await expectToast(page, "The message could not be deleted");

  await choose(page, message(page, 4), "Delete");
  await expect(text(page, "This message was deleted by You")).toBeVisible();
  await expect(message(page, 4)).toBeHidden();
  // The server keeps the record and marks it, rather than removing it.
  expect(last).toMatchObject({ isDeleted: true, deletedBy: "agent-ann" });
});

test("reactions are given, follow the colleagues' and outlast the row", async ({ page, app }) => {
  const last = prepare(app, 30).at(-1);
  await open(page);
  await choose(page, message(page, 30), "👍");
  await expect(button(page, "👍 1")).toBeVisible();
  await expect.poll(() => last?.reactions).toEqual([{ name: "+1", users: ["agent-ann"] }]);
  const reaction = { id: last?.id, name: "+1", operatorId: "agent-ben", isAddingReaction: true };
  // Only the event is sent; the server's record does not get Ben's reaction. The count of 2 can
  // thus come only from what the app has kept of the event.
  app.demo.commands.emit({ event: "MESSAGE_REACTION_UPDATED", data: { reaction } });

  // Far enough away for the row of No. 30 to vanish; on the return it must show both reactions
  // again.
  await readBackTo(page, message(page, 10));
  await expect(message(page, 30)).toBeHidden();
  await button(page, "Go to the newest message").tap();
  await expect(button(page, "Go to the newest message")).toBeHidden();
  const sheet = page.getByRole("dialog", { name: "Reactions" });
  await pressUntil(button(page, "👍 2"), sheet.getByText("You, Ben Okafor"));
  await sheet.getByRole("button", { name: "Dismiss" }).tap();
  // A long press told who reacted, whereas a tap takes back Ann's own reaction. Ben's is left on
  // the screen, and the record, which never had his, ends up empty.
  await button(page, "👍 2").tap();
  await expect(button(page, "👍 1")).toBeVisible();
  await expect.poll(() => last?.reactions).toEqual([]);
});
