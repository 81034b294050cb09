/*
 * Checks that the inbox list, the numbers on its tabs and the desktop notifications keep up with
 * live events, with outages and with a service that answers late or not at all. Before each test
 * the page gets a recorder in place of Notification, signs in and waits until its event connection
 * stands. The tests then change the demo's state, with or without an event, and poll the page
 * until it agrees. openConversations works out from that same state what the list should show.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { button, timeline } from "./screen";
import { expect, signIn, test } from "./workspace";

interface Shown {
  title: string;
  body?: string;
}

test.beforeEach(async ({ page, app }) => {
  await page.addInitScript(() => {
    // Lives in the page and starts empty in each new document, so a reload forgets earlier
    // notifications. It is put on window so that notifications() can read it.
    const shown: object[] = [];
    class Notification {
      static permission = "granted";
      constructor(title: string, options: object) {
        shown.push({ title, ...options });
      }
    }
    Object.assign(window, { shown, Notification });
  });
  await page.goto("/");
  await signIn(page);
  await isLive(page, app);
});

/**
 * An event sent before the connection stands would reach nobody, so tests wait for the rows and
 * for exactly one listener. After a reload this also means that the old connection is gone.
 */
async function isLive(page: Page, app: AppServer) {
  await expect.poll(() => rows(page)).not.toEqual([]);
  await expect.poll(app.demo.commands.listeners).toBe(1);
}

const notifications = (page: Page) =>
  page.evaluate(() => (window as unknown as { shown: Shown[] }).shown);

/** What stands on the rows, from the top; the list reuses them in any order. */
const rows = (page: Page) =>
  page.getByRole("button", { name: /CUSTOMER|VISITOR/ }).evaluateAll((found) => {
    const top = (row: Element) => row.getBoundingClientRect().top;
    return found.sort((a, b) => top(a) - top(b)).map((row) => row.textContent);
  });

/**
 * Places count from zero at the top. The rows are read again at each try, since they move while
 * events come in.
 */
const expectRow = (page: Page, place: number, text: string) =>
  expect.poll(async () => (await rows(page))[place]).toContain(text);

/** The open conversations, the newest first, as the inbox shows them at the start. */
function openConversations({ demo }: AppServer) {
  const all = [...demo.state.workspaces[0].conversations.values()];
  return all
    .filter(({ status, isArchived }) => status === "OPEN" && !isArchived)
    .sort((a, b) => Number(b.lastMessageTime) - Number(a.lastMessageTime));
}

test("a customer's message brings the conversation to the top and is told", async ({
  page,
  app,
}) => {
  // Takes the one at the fourth place, so that reaching the top is a real move.
  const [newest, , , fourth] = openConversations(app);
  if (!newest || !fourth) throw new Error("There is too little to do");
  // No event tells of this assignment, so the page is reloaded to learn of it.
  Object.assign(fourth, { assignee: "agent-ann" });
  await page.reload();
  await isLive(page, app);

  app.demo.commands.customerWrites({ conversationId: fourth.id, text: "It has just arrived!" });
  await expectRow(page, 0, "It has just arrived!");
  // The list has to hold this single entry; a message that is told twice would fail here.
  await expect.poll(() => notifications(page)).toMatchObject([{ body: "It has just arrived!" }]);

  app.demo.commands.customerStarts({ text: "Is anybody there?" });
  await expectRow(page, 0, "Is anybody there?");
  await expectRow(page, 1, "It has just arrived!");
});

test("what a colleague does shows at the right place", async ({ page, app }) => {
  const { commands, state } = app.demo;
  const [first, second] = openConversations(app);
  const closed = [...state.workspaces[0].conversations.values()].find(
    ({ status, isArchived }) => status === "CLOSED" && !isArchived,
  );
  if (!first || !second || !closed) throw new Error("There is too little to do");
  // A time halfway between the first two, say 950 between 1000 and 900, gives the reopened
  // conversation exactly one right place: the second.
  const between = (Number(first.lastMessageTime) + Number(second.lastMessageTime)) / 2;
  Object.assign(closed, { lastMessageText: "Once more, please", lastMessageTime: between });

  commands.colleagueWrites({ conversationId: first.id, text: "We are looking into it" });
  await expectRow(page, 0, "Ben: We are looking into it");
  commands.emit({
    event: "conversation_status_updated",
    data: { id: closed.id, status: "OPEN" },
  });
  // Follows the event without an await in between, so a request that the event sets off already
  // finds the conversation open.
  Object.assign(closed, { status: "OPEN" });
  await expectRow(page, 1, "Once more, please");

  // Closing the first takes it off the list, and the one below moves up.
  commands.colleagueChanges({ conversationId: first.id, status: "CLOSED" });
  await expectRow(page, 0, "Once more, please");

  commands.colleagueChanges({ conversationId: closed.id, assignee: "agent-ann" });
  await expect
    .poll(() => notifications(page))
    .toContainEqual(expect.objectContaining({ body: "You were assigned a new conversation" }));
});

test("the numbers of the tabs are asked for once per burst", async ({ page, app }) => {
  const counts = () => app.demo.requests.filter(({ path }) => path.endsWith("counts/byStatus"));
  await expect.poll(() => counts().length).toBeGreaterThanOrEqual(4);
  // Gives requests that are still on their way time to end, so that they are not counted with the
  // burst.
  await page.waitForTimeout(600);
  // Empties the demo's own array in place, as the log is that very object.
  app.demo.requests.length = 0;

  for (let i = 0; i < 200; i++) app.demo.commands.emit({ event: "VIEWS_COUNT_CHANGED", data: {} });
  await expect.poll(() => counts().length).toBeGreaterThanOrEqual(4);
  await page.waitForTimeout(600);
  // One round takes four requests, so eight allow for two rounds. If each of the 200 events asked
  // for itself, there would be 800.
  expect(counts().length).toBeLessThanOrEqual(8);
});

test("the tabs' numbers follow a service that counts a change late", async ({ page, app }) => {
  const { commands, requests } = app.demo;
  const path = "helpdesk-agent/views/counts/byStatus";
  const [first, ...others] = openConversations(app);
  const tab = (count: number) => button(page, `All (${count})`);
  await expect(tab(others.length + 1)).toBeVisible();
  // The old number, which still includes the conversation that is closed below. The service keeps
  // giving it until calm().
  const answer = { buckets: [{ key: "OPEN", doc_count: others.length + 1 }] };
  commands.fault({ path, times: Infinity, status: 200, answer });
  requests.length = 0;
  commands.colleagueChanges({ conversationId: first?.id ?? "", status: "CLOSED" });
  // The stale number has to be delivered before the fault ends, or the test would never meet a
  // late count.
  await expect
    .poll(() => requests.filter((one) => one.path === path).length)
    .toBeGreaterThanOrEqual(4);
  commands.calm();
  // No further event is sent. The number can become right only if the app asks again by itself.
  await expect(tab(others.length)).toBeVisible();
});

test("numbers that could not be counted again are when the agent is back from another tab", async ({
  page,
  app,
}) => {
  const { commands, requests } = app.demo;
  // Reversed, the list begins with the oldest conversation, which is the one that gets closed.
  const [last, ...others] = openConversations(app).reverse();
  const tab = (count: number) => button(page, `All (${count})`);
  await expect(tab(others.length + 1)).toBeVisible();
  // Nobody tells of it.
  Object.assign(last ?? {}, { status: "CLOSED" });
  const path = "helpdesk-agent/views/counts/byStatus";
  commands.fault({ path, status: 400, times: Infinity });
  // Changing the tab makes the app count again, and all four requests are refused. The numbers
  // stay old until the agent leaves the inbox and returns.
  await button(page, /^Chats/).click();
  await expect.poll(() => requests.filter(({ status }) => status === 400)).toHaveLength(4);
  commands.calm();
  await button(page, "Search").click();
  await button(page, "Inbox").click();
  await expect(tab(others.length)).toBeVisible();
});

test("what a conversation has hidden of the numbers' changes shows on the way back", async ({
  page,
  app,
}) => {
  const [first, ...others] = openConversations(app);
  const tab = page.getByRole("button", { name: "All (" });
  await expect(tab).toContainText(String(others.length + 1));
  await page.getByTestId("conversation-row").first().click();
  await expect(timeline(page)).toBeVisible();
  // Opening the conversation marks it as read. Waiting for that keeps its effects apart from the
  // change that follows.
  await expect.poll(() => first?.agentUnReadMessagesCount).toBe(0);

  // One that stands far down, so that only the numbers tell of it.
  Object.assign(others.at(-1) ?? {}, { status: "CLOSED" });
  app.demo.commands.emit({ event: "VIEWS_COUNT_CHANGED", data: {} });
  // Sent behind the count event, the typing serves as a sign: once it shows in the timeline,
  // events are reaching the page while the conversation covers the inbox.
  app.demo.commands.customerTypes({ conversationId: first?.id ?? "", text: "Where is" });
  await expect(timeline(page).getByText("Where is")).toBeVisible();
  await button(page, "Back").click();
  await expect(tab).toContainText(String(others.length));
});

test("after an outage nothing is missing and nothing stands there twice", async ({ page, app }) => {
  // Up to fifty of the newest, turned round so that the oldest is written to first. The last one
  // written to is then expected at the top.
  const written = openConversations(app).slice(0, 50).reverse();
  app.demo.commands.network({ up: false });
  for (const { id } of written) {
    app.demo.commands.customerWrites({ conversationId: id, text: `Hello from ${id}` });
    await page.waitForTimeout(80);
  }
  app.demo.commands.network({ up: true });

  const last = written.at(-1)?.id ?? "";
  await expectRow(page, 0, `Hello from ${last}`.slice(0, 40));
  await expect
    .poll(() => page.getByRole("button", { name: "All (" }).textContent())
    .toContain(String(openConversations(app).length));
  // The list draws only some of its rows at a time and reuses them, so their texts are gathered in
  // a set while scrolling.
  const seen = new Set<string>();
  const greetings = () => [...seen].filter((row) => row.includes("Hello from"));
  // The wheel acts on what lies beneath the pointer, so it has to rest on the list.
  await page.mouse.move(200, 500);
  // Ends as soon as all greetings have been seen; 300 steps are the limit if one is missing.
  for (let step = 0; step < 300 && greetings().length < written.length; step++) {
    const onScreen = (await rows(page)).map(String);
    // A conversation that stands there twice makes the set smaller than the list of rows.
    expect(new Set(onScreen).size).toBe(onScreen.length);
    for (const row of onScreen) seen.add(row);
    await page.mouse.wheel(0, 250);
    // Waits for a frame, so that the list can draw before it is read again.
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
  expect(greetings()).toHaveLength(written.length);
});

test("a chat of an outage's last seconds comes when the service lists it", async ({
  page,
  app,
}) => {
  const { commands } = app.demo;
  // Copied before the chat begins, because the records themselves go on changing. Given as the
  // answer after the outage, it is a list that does not know the new chat yet.
  const answer = structuredClone(openConversations(app).slice(0, 10));
  commands.network({ up: false });
  commands.customerStarts({ text: "Is anybody there?" });
  commands.fault({ path: "helpdesk-agent/views/conversations", status: 200, answer });
  commands.network({ up: true });
  await expectRow(page, 0, "Is anybody there?");
});

test("only the conversation that is on screen is silent", async ({ page, app }) => {
  const { commands } = app.demo;
  const { conversationId } = commands.customerStarts({ text: "Hello?" });
  // Assigned to the agent, so that later messages in it concern her and would normally be
  // announced.
  commands.colleagueChanges({ conversationId, assignee: "agent-ann" });
  const bodies = async () => (await notifications(page)).map(({ body }) => body);
  await expect.poll(bodies).toContain("You were assigned a new conversation");
  await page.getByRole("button", { name: "Hello?" }).click();
  await expect(timeline(page).getByText("Hello?")).toBeVisible();
  commands.customerWrites({ conversationId, text: "One moment" });
  // The message has surely reached the page by now, so a notification that stays away was left out
  // and is not just late.
  await expect(timeline(page).getByText("One moment")).toBeVisible();

  await button(page, "Back").click();
  // The conversation has to be off the screen before the next message, which would otherwise
  // rightly stay silent.
  await expect(timeline(page)).toBeHidden();
  commands.customerWrites({ conversationId, text: "Found it" });
  await expect.poll(bodies).toContain("Found it");
  // Checked only after the later message has been announced: one for "One moment" would have been
  // recorded before it.
  expect(await bodies()).not.toContain("One moment");
});
