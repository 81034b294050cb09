/*
 * Drives the list of conversations by touch against a demo service whose state the tests change
 * directly. Before each test the open conversations are renamed Question 1., Question 2. and so
 * on, the newest first, so that a row's name tells its place at the start. The tests then scroll,
 * swipe, sort or filter while customers write or requests fail. They judge by the rows on the
 * screen, by their distance from its top, and by the log of requests for the list.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { drag, heightOf } from "./fingers";
import { button } from "./screen";
import { expect, signIn, test } from "./workspace";

/**
 * The path serves twice: to pick the list's requests out of the log, and to aim a fault at them.
 */
const LIST = "helpdesk-agent/views/conversations";

test.beforeEach(async ({ page, app }) => {
  // The names are set before the page loads, so the first answer already carries them. The full
  // stop matters: names match by part, and "Question 1" would also find "Question 12.".
  for (const [place, conversation] of openConversations(app).entries()) {
    conversation.subject = `Question ${place + 1}.`;
  }
  await page.goto("/");
  await signIn(page);
  await expect(row(page, "Question 1.")).toBeVisible();
});

/** The newest first, as the inbox shows them at the start. */
function openConversations({ demo }: AppServer) {
  // The array is new but its conversations are the demo's own, so a change to one changes the
  // state. Order and membership are those of the moment of the call: tests that need the places
  // from before a change must call this first.
  return [...demo.state.workspaces[0].conversations.values()]
    .filter(({ status, isArchived }) => status === "OPEN" && !isArchived)
    .sort((a, b) => Number(b.lastMessageTime) - Number(a.lastMessageTime));
}

/**
 * Matches any row whose name contains the text, so a text shared by several rows needs first() or
 * a count.
 */
const row = (page: Page, text: string) => page.getByRole("button", { name: text });

/** What the service was asked for, page by page. */
const pages = (app: AppServer) =>
  app.demo.requests.filter(({ path }) => path === LIST).map(({ body }) => Object(body.filters));

/**
 * The finger goes up by 450 pixels, and the list moves on towards its later rows.
 */
const readOn = (page: Page) => drag(page, { x: 200, y: 700 }, { x: 200, y: 250 });
/**
 * The finger goes down by 300 pixels: further down this scrolls back, at the top it asks for fresh
 * rows.
 */
const pullDown = (page: Page) => drag(page, { x: 200, y: 250 }, { x: 200, y: 550 });

/**
 * Touches 60 pixels below the row's upper edge and moves level, so that it does not count as
 * scrolling. The row must be on the screen, as its place is measured just before.
 */
async function swipe(page: Page, text: string, from: number, to: number) {
  const y = (await heightOf(row(page, text))) + 60;
  await drag(page, { x: from, y }, { x: to, y });
}

test("an agent reads on, opens a conversation and comes back to the same place", async ({
  page,
  app,
}) => {
  const wanted = row(page, "Question 24.");
  // Scrolls and looks in turn, without a pause, until the row is there. How many pulls that takes
  // depends on how fast the pages load.
  await expect(async () => {
    await readOn(page);
    await expect(wanted).toBeInViewport({ timeout: 300 });
  }).toPass({ intervals: [0] });
  // Each count is the one a request for more rows named; further requests may lie between or
  // behind these.
  expect(pages(app).map(({ count }) => count)).toEqual(expect.arrayContaining([0, 9, 19]));

  // Measured after the list has stopped, as the place to which Back must return.
  const height = await heightOf(wanted);
  await wanted.click();
  await expect(button(page, "Inbox")).toBeHidden();
  await button(page, "Back").click();
  await expect.poll(() => heightOf(wanted)).toBe(height);

  await wanted.click();
  await expect(button(page, "Inbox")).toBeHidden();
  // They arrive while the conversation covers the list, so the list has to take in eight rows that
  // it could not show.
  for (let place = 0; place < 8; place++) {
    app.demo.commands.customerStarts({ text: `New ${place}` });
  }
  await button(page, "Back").click();
  await expect(button(page, "Inbox")).toBeVisible();
  // Asks what lies topmost at that height in the middle of the screen. A blank stretch gives false
  // even if rows exist elsewhere in the page.
  const isRowAt = (y: number) =>
    page.evaluate(
      (y) => Boolean(document.elementFromPoint(200, y)?.closest("[data-testid=conversation-row]")),
      y,
    );
  // Two heights are probed, since a list that lost its place might fill just a part of the screen.
  await expect.poll(async () => (await isRowAt(300)) && (await isRowAt(600))).toBe(true);
});

test("new conversations show at the top; further down the thumb keeps its row", async ({
  page,
  app,
}) => {
  const { customerStarts, customerWrites } = app.demo.commands;
  // Taken before anything arrives, so the indexes below still fit the names: 0 to 2 are Questions
  // 1 to 3, and 8 is Question 9.
  const open = openConversations(app);
  customerStarts({ text: "Hello?" });
  await expect(row(page, "Hello?")).toBeInViewport();
  // A finger seldom leaves a list exactly at its top.
  await drag(page, { x: 200, y: 500 }, { x: 200, y: 450 });
  // The list is now 50 pixels of finger travel off its top, and must still follow to the new row.
  customerStarts({ text: "A little below" });
  await expect(row(page, "A little below")).toBeInViewport();

  await readOn(page);
  const held = row(page, "Question 5.");
  const height = await heightOf(held);
  customerStarts({ text: "Anybody there?" });
  // Those at the upper edge of the screen, and one below it.
  for (const { id: conversationId } of [...open.slice(0, 3), ...open.slice(8, 9)]) {
    // A message makes a conversation the newest. Three from above Question 5 and one from below it
    // move, so rows both leave and join the part above the held one.
    customerWrites({ conversationId, text: "Still waiting" });
  }
  // Three were started; the four that were written to were open already and do not count. The
  // number shows that the news has come, and the pause lets the rows settle.
  await expect(button(page, `All (${open.length + 3})`)).toBeVisible();
  await page.waitForTimeout(300);
  // Read once and not polled: a poll would also pass if the row jumped away and came back.
  expect(await heightOf(held)).toBe(height);
});

test("while many customers write in quick succession, the thumb keeps its row", async ({
  page,
  app,
}) => {
  const held = row(page, "Question 12.");
  // Goes down to Question 24 first, so that many rows below the held one are loaded, then comes
  // back until Question 12 is wholly in view.
  await expect(async () => {
    await readOn(page);
    await expect(row(page, "Question 24.")).toBeInViewport({ timeout: 300 });
  }).toPass({ intervals: [0] });
  await expect(async () => {
    await pullDown(page);
    await expect(held).toBeInViewport({ ratio: 1, timeout: 300 });
  }).toPass({ intervals: [0] });
  const height = await heightOf(held);
  const open = openConversations(app);
  const { customerWrites, emit } = app.demo.commands;
  // Indexes 16 to 29 are Questions 17 to 30, all below the held row. Each jumps over it to the
  // top, which would push it down by a row if the list did not make up for that.
  for (const { id: conversationId } of open.slice(16, 30)) {
    customerWrites({ conversationId, text: "Still waiting" });
  }
  // Question 13, the row right below the held one, gets a new subject as the last of the changes.
  // Once that shows, the height is measured.
  const last = { conversationId: open[12]?.id, properties: { subject: "The last change" } };
  emit({ event: "CONVERSATIONS_PROPS_UPDATED", data: last });
  await expect(row(page, last.properties.subject)).toBeVisible();
  expect(await heightOf(held)).toBe(height);
});

test("a tab shows its part, in the order that is chosen meanwhile", async ({ page, app }) => {
  // Empties the log in place, so that the requests of the start do not count below.
  app.demo.requests.length = 0;
  // Keeps the tab's first answer on its way while the order is changed, so the late answer must
  // not win over the newer choice.
  app.demo.commands.fault({ path: LIST, delay: 800 });
  await page.getByRole("button", { name: /^Chats/ }).click();
  await page.getByRole("button", { name: "Sort by: Newest" }).click();
  await page.getByRole("radio", { name: "Oldest" }).click();

  const live = ["messenger", "whatsapp", "facebook_message", "instagram_message"];
  // The list runs from the newest, so the last match is the oldest. A conversation without a type
  // belongs to none of these channels.
  const oldest = openConversations(app).findLast(({ type = "" }) => live.includes(type));
  await expect(row(page, oldest?.subject ?? "")).toBeInViewport();
  // One request for the tab and one for the new order, and no third.
  expect(pages(app).map(({ sortOrder }) => sortOrder)).toEqual(["desc", "asc"]);
  await expect(page.getByRole("button", { name: "Sort by: Oldest" })).toBeVisible();
});

test("with the oldest on top, new conversations wait behind all that is still to be loaded", async ({
  page,
  app,
}) => {
  // Counted before the new ones arrive, because rowAt works out names from this length.
  const open = openConversations(app);
  await page.getByRole("button", { name: "Sort by: Newest" }).click();
  await page.getByRole("radio", { name: "Oldest" }).click();
  // Place 0 is the oldest. With 40 open conversations it is "Question 40.", and place 9 is
  // "Question 31.".
  const rowAt = (place: number) => row(page, `Question ${open.length - place}.`);
  await expect(rowAt(0)).toBeInViewport();
  // The next answer for the list is held back until resolve is called, so the test decides how
  // long more rows stay unloaded.
  const answer = Promise.withResolvers<void>();
  app.demo.commands.fault({ path: LIST, until: answer.promise });
  for (let place = 0; place < 8; place++) app.demo.commands.customerStarts({ text: "Hello?" });
  await expect(button(page, `All (${open.length + 8})`)).toBeVisible();
  // Pulls on against the end of what is loaded. The new conversations are known by now, as the
  // number shows, but must not be put in where older ones are still due.
  for (let pull = 0; pull < 4; pull++) await readOn(page);
  await expect(rowAt(9)).toBeInViewport();
  await expect(row(page, "Hello?")).toHaveCount(0);
  answer.resolve();
  await expect(rowAt(10)).toBeVisible();
});

test("another choice begins at its top, and loads no more than that", async ({ page, app }) => {
  // Leaves the top first, or the test could not tell a list that begins anew from one that stays
  // where it was.
  await readOn(page);
  app.demo.requests.length = 0;
  await button(page, "Filter").click();
  await page.getByRole("tab", { name: "Channel" }).click();
  await page.getByRole("checkbox", { name: "Email", exact: true }).click();
  await button(page, "Apply").click();

  const mails = openConversations(app).filter(({ type }) => type === "email");
  // The numbers are asked for when the rows are there.
  await expect(button(page, `All (${mails.length})`)).toBeVisible();
  // The whole first row must be in view: a list left a little below its top would cut it.
  await expect(row(page, mails[0]?.subject ?? "")).toBeInViewport({ ratio: 1 });
  // A single request from count 0: a scroll place kept from the longer list would have asked for
  // more.
  expect(pages(app).map(({ count }) => count)).toEqual([0]);
});

test("what could not be loaded is told and can be tried again", async ({ page, app }) => {
  // Lasts until calm is called, so that no retry of the app's own gets through before the button
  // is seen.
  app.demo.commands.fault({ path: LIST, status: 400, times: Infinity });
  // Once the numbers come, a list that is missing comes by itself.
  await page.getByRole("button", { name: /^Tickets \(/ }).click();
  await expect(button(page, "Try again")).toBeVisible();
  app.demo.commands.calm();
  await button(page, "Try again").click();
  await expect(row(page, "Question").first()).toBeVisible();
  await expect(button(page, "Try again")).toBeHidden();
});

test("after an outage during the start the rows come by themselves, as the tabs' numbers do", async ({
  page,
  app,
}) => {
  app.demo.commands.fault({ path: "helpdesk-agent/views", status: 400, times: Infinity });
  await page.reload();
  await expect(button(page, "Try again")).toBeVisible();
  // Calm must come before the event, or the requests that the event sets off would be refused too.
  // Nobody taps "Try again": the rows have to follow by themselves.
  app.demo.commands.calm();
  app.demo.commands.emit({ event: "VIEWS_COUNT_CHANGED", data: {} });
  await expect(button(page, `All (${openConversations(app).length})`)).toBeVisible();
  await expect(row(page, "Question 1.")).toBeVisible();
  await expect(button(page, "Try again")).toBeHidden();
});

test("pulling the list down brings it up to date", async ({ page, app }) => {
  // Changed in the state without an event, so the page cannot know of it before it asks again.
  Object.assign(openConversations(app)[0] ?? {}, { subject: "Something else" });
  app.demo.commands.fault({ path: LIST, status: 400 });
  await pullDown(page);
  await expect(page.getByText("Error fetching conversations.")).toBeVisible();
  // A failed refresh must leave the old rows standing. The fault is spent with it, and the second
  // pull brings the new subject.
  await expect(row(page, "Question 1.")).toBeVisible();

  await pullDown(page);
  await expect(row(page, "Something else")).toBeVisible();
});

test("one row at a time shows its actions, and none while the list is scrolled", async ({
  page,
}) => {
  const actions = button(page, "Delete");
  // From the edge the browser goes back.
  await swipe(page, "Question 1.", 380, 200);
  await expect(actions).toHaveCount(0);

  // Starts 50 pixels further in than the swipe before, and as it is just as long, the start makes
  // the difference.
  await swipe(page, "Question 1.", 330, 150);
  await expect(actions).toBeVisible();
  await swipe(page, "Question 2.", 330, 150);
  // One and not two: opening the second row has closed the first.
  await expect(actions).toHaveCount(1);
  // A tap on the open row closes it, and opens nothing.
  const { x = 0, y = 0 } = (await row(page, "Question 2.").boundingBox()) ?? {};
  // An open row is pushed aside, so the tap is reckoned from where the row is now.
  await page.touchscreen.tap(x + 250, y + 60);
  await expect(actions).toHaveCount(0);
  // The row is still in view, so the tap did not lead into the conversation.
  await expect(row(page, "Question 2.")).toBeInViewport();

  await swipe(page, "Question 2.", 330, 150);
  await expect(actions).toBeVisible();
  await readOn(page);
  await expect(actions).toHaveCount(0);
});

test("an open row stays so whatever becomes of the one before, and closes from its actions", async ({
  page,
  app,
}) => {
  const operation = "updateConversationStatus";
  // The refusal comes two seconds late, by when the second row is open. What the first row does on
  // its failure must not close the second.
  app.demo.commands.fault({ operation, delay: 2000, status: 400 });
  await swipe(page, "Question 1.", 330, 150);
  // The wait begins before the tap, so that the answer cannot slip past. It is known by the
  // operation's name in the request's body.
  const answered = page.waitForResponse(
    (response) => response.request().postData()?.includes(operation) === true,
  );
  await button(page, "Close").click();
  await swipe(page, "Question 2.", 330, 150);
  await answered;
  // As long as a row takes to close.
  await page.waitForTimeout(1000);
  await expect(button(page, "Delete")).toBeVisible();

  // Begins on the uncovered actions and goes 130 pixels to the right, which closes the row.
  await swipe(page, "Question 2.", 250, 380);
  // Long before it has come to rest.
  await page.waitForTimeout(400);
  const { y = 0 } = (await row(page, "Question 2.").boundingBox()) ?? {};
  // The tap must already open the conversation, not be swallowed as one that closes the row.
  await page.touchscreen.tap(100, y + 60);
  await expect(button(page, "Back")).toBeVisible();
});

test("an open row whose conversation a colleague closes leaves no other one pushed aside", async ({
  page,
  app,
}) => {
  const open = row(page, "Question 12.");
  await expect(async () => {
    await readOn(page);
    await expect(open).toBeInViewport({ ratio: 1, timeout: 300 });
  }).toPass({ intervals: [0] });
  await swipe(page, "Question 12.", 330, 90);
  await expect(button(page, "Delete")).toBeVisible();
  // Index 11 is Question 12, as nothing has changed the order since the start.
  const conversationId = openConversations(app)[11]?.id ?? "";
  app.demo.commands.colleagueChanges({ conversationId, status: "CLOSED" });
  await expect(open).toBeHidden();

  // Gathers the different left edges of all rows drawn. One row still pushed aside would add a
  // second value to the 0, so the expected list has one entry.
  const leftEdges = () =>
    page
      .getByTestId("conversation-row")
      .evaluateAll((rows) => [...new Set(rows.map((one) => one.getBoundingClientRect().left))]);
  await expect.poll(leftEdges).toEqual([0]);
});
