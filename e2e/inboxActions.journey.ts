/*
 * Carries out actions on conversations from the inbox, by swiping one row or by selecting several
 * after a long press. Each test first prepares the demo's conversations, then loads the page and
 * signs in, so the app starts with the prepared data. The helpers return the demo's own objects,
 * so a test can read from them afterwards what the service has taken over. The toasts tell what
 * the agent is told, and the request log whether anything was sent at all.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { drag, pressUntil } from "./fingers";
import { button } from "./screen";
import { holdTimers } from "./timers";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";

const rowOf = (page: Page, subject: string) => page.getByRole("button", { name: subject });
/**
 * Reads the log anew at each call, so it has to be called after the action it is to count.
 */
const sent = (app: AppServer, operation: string) =>
  app.demo.requests.filter((request) => request.operation === operation);

/** The open conversations in the order of the inbox, each with a subject of its own. */
function openConversations(app: AppServer, count: number) {
  // Only the first count conversations are renamed; the rest keep their subjects and stay in the
  // list. To leave a row to be found by its name, ask for as many as the test touches.
  const [workspace] = app.demo.state.workspaces;
  const open = [...workspace.conversations.values()]
    .filter(({ status, isArchived }) => status === "OPEN" && !isArchived)
    .toSorted((a, b) => Number(b.lastMessageTime) - Number(a.lastMessageTime))
    .slice(0, count);
  for (const [place, conversation] of open.entries()) {
    // Without tags the conversations can be closed; a test about required fields puts a tag back
    // after this call.
    Object.assign(conversation, { subject: `Question ${place + 1}.`, tags: [], type: "email" });
  }
  // These are the objects of the state and not copies: their status and assignee change as the
  // service handles the requests.
  return open;
}

/** Draws the row to the left, as a thumb does. */
async function swipeLeft(page: Page, subject: string, manner?: { hesitatesFor: number }) {
  // The row is measured twice. The first box gives a point inside the row for the trial; the
  // second, taken once the row stands still, gives the place on the screen.
  const row = rowOf(page, subject);
  const { width = 0, height = 0 } = (await row.boundingBox()) ?? {};
  // Stays 60 pixels off the right edge, where a swipe would belong to the browser. A row 390 wide
  // that begins at 0 is touched at 330 and let go at 90.
  const position = { x: width - 60, y: height / 2 };
  // A trial waits until the row stands still and nothing lies over it: where a tap has just closed something,
  // the app hears no touch for a moment.
  await row.click({ trial: true, position });
  const { x = 0, y = 0 } = (await row.boundingBox()) ?? {};
  const from = { x: x + position.x, y: y + position.y };
  await drag(page, from, { x: from.x - 240, y: from.y }, manner);
}

test("a swipe closes a conversation", async ({ page, app }) => {
  const [first] = openConversations(app, 1);
  await page.goto("/");
  await signIn(page);
  await swipeLeft(page, "Question 1.");
  await button(page, "Close").click();
  await expectToast(page, "1 conversation marked as closed");
  await expect(rowOf(page, "Question 1.")).toBeHidden();
  // The toast comes from the app, this from the service: both must agree that it is closed.
  expect(first?.status).toBe("CLOSED");
});

test("a swipe that hesitates is no long press", async ({ page, app }) => {
  openConversations(app, 1);
  await page.goto("/");
  await signIn(page);
  // The finger stops for 700 milliseconds after its first 20 pixels. A long press would have begun
  // a selection, which shows as "0 selected".
  await swipeLeft(page, "Question 1.", { hesitatesFor: 700 });
  // Seeing the actions first proves that the swipe is over; the absence below would otherwise be
  // true too early.
  await expect(button(page, "More").first()).toBeVisible();
  await expect(page.getByText("0 selected")).toBeHidden();
});

test("a snooze is taken back with Undo", async ({ page, app }) => {
  const [first] = openConversations(app, 2);
  await page.goto("/");
  await signIn(page);
  await swipeLeft(page, "Question 1.");
  // Set before the snooze is chosen, so that it is in force when the offer to undo appears.
  await holdTimers(page, 6000);
  await button(page, "More").first().click();
  await button(page, "Snooze").click();
  await expect(page.getByText("1 conversation snoozed for a day")).toBeVisible();
  await expect(rowOf(page, "Question 1.")).toBeHidden();
  // The snooze has already reached the service here, so Undo must change the status back there and
  // not merely drop a request.
  expect(first?.status).toBe("SNOOZED");

  await button(page, "Undo").click();
  await expectToast(page, "Snooze removed successfully.");
  await expect(rowOf(page, "Question 1.")).toBeVisible();
  expect(first?.status).toBe("OPEN");
});

test("ten conversations are selected and assigned", async ({ page, app }) => {
  const conversations = openConversations(app, 10);
  await page.goto("/");
  await signIn(page);
  // The long press starts the selection but selects nothing, not even the row it rests on. That is
  // why the loop also taps the first.
  await pressUntil(rowOf(page, "Question 1."), page.getByText("0 selected"));
  for (const { subject = "" } of conversations) await rowOf(page, subject).click();
  await expect(page.getByText("10 selected")).toBeVisible();

  await button(page, "Assign").click();
  await page.getByText("Ben Okafor").click();
  await expectToast(page, "10 conversations assigned to Ben");
  await expect(page.getByText("10 selected")).toBeHidden();
  // The set folds ten equal values into one, so a single conversation with another assignee, or
  // none, keeps the poll going.
  await expect
    .poll(() => new Set(conversations.map(({ assignee }) => assignee)))
    .toEqual(new Set(["agent-ben"]));
  // One request for each conversation, none left out and none repeated.
  expect(sent(app, "updateConversationAssignee")).toHaveLength(10);
});

test("a conversation whose required fields are empty is not closed", async ({ page, app }) => {
  const [first] = openConversations(app, 1);
  Object.assign(first ?? {}, { tags: ["tag-damaged"] });
  await page.goto("/");
  await signIn(page);
  await swipeLeft(page, "Question 1.");
  await button(page, "Close").click();
  await expectToast(page, "Fill all required fields to close conversation");
  await expect(rowOf(page, "Question 1.")).toBeVisible();
  // The app itself must hold the request back: a refusal by the service would leave an entry here.
  expect(sent(app, "updateConversationStatus")).toEqual([]);
});

test("a failure is told, the row stays, and a second try succeeds", async ({ page, app }) => {
  openConversations(app, 1);
  await page.goto("/");
  await signIn(page);
  // Meets one request, so the second try passes without a call to calm.
  app.demo.commands.fault({ operation: "updateConversationStatus", status: 500 });
  await swipeLeft(page, "Question 1.");
  await button(page, "Close").click();
  await expectToast(page, "1 conversation could not be marked as closed");
  await expect(rowOf(page, "Question 1.")).toBeVisible();

  // The row has closed again after the failure and must be swiped anew.
  await swipeLeft(page, "Question 1.");
  await button(page, "Close").click();
  await expectToast(page, "1 conversation marked as closed");
  await expect(rowOf(page, "Question 1.")).toBeHidden();
});

test("a row that leaves the list leaves the selection", async ({ page, app }) => {
  const [first, second] = openConversations(app, 3);
  await page.goto("/");
  await signIn(page);
  await pressUntil(rowOf(page, "Question 1."), page.getByText("0 selected"));
  for (const number of [1, 2]) await rowOf(page, `Question ${number}.`).click();
  // Waits until the app listens to the service. A change sent before that could reach nobody, and
  // the selection would stay at two.
  await expect.poll(app.demo.commands.listeners).toBe(1);
  app.demo.commands.colleagueChanges({ conversationId: first?.id ?? "", status: "CLOSED" });
  // Question 1 was selected too, so the count falls from two to one, and Close then speaks of one
  // conversation.
  await expect(page.getByText("1 selected")).toBeVisible();
  await button(page, "Close").click();
  await expectToast(page, "1 conversation marked as closed");
  expect([first?.status, second?.status]).toEqual(["CLOSED", "CLOSED"]);

  await pressUntil(rowOf(page, "Question 3."), page.getByText("0 selected"));
  await rowOf(page, "Question 3.").click();
  await expect(page.getByText("1 selected")).toBeVisible();
  // Another tab shows other rows: the selection is emptied, but selecting goes on.
  await button(page, /^Tickets/).click();
  await expect(page.getByText("0 selected")).toBeVisible();
});

test("forms that could not be loaded are not none, and come when the connection is back", async ({
  page,
  app,
}) => {
  const { commands, requests } = app.demo;
  const [first] = openConversations(app, 1);
  Object.assign(first ?? {}, { tags: ["tag-damaged"] });
  const path = "tenant/form";
  // Lasts until calm, so the forms stay unknown through both attempts below. Unknown must not be
  // taken for no required fields, which would let the conversation close.
  commands.fault({ path, status: 400, times: Infinity });
  await page.goto("/");
  await signIn(page);
  await swipeLeft(page, "Question 1.");
  await button(page, "Close").click();
  await expectToast(page, "1 conversation could not be marked as closed");
  // The same refusal is tried from within the conversation, where it is told in other words.
  await rowOf(page, "Question 1.").click();
  await button(page, "Close").click();
  await expectToast(page, "The conversation could not be closed.");

  await expect.poll(commands.listeners).toBe(1);
  // The app must be listening before this, so that there is a connection to lose. Its return has
  // to bring the forms without a tap.
  commands.network({ up: false });
  commands.calm();
  // Looks at the newest request for the forms, as the refused ones before it stay in the log.
  await expect.poll(() => requests.findLast((one) => one.path === path)?.status).toBe(200);
  await button(page, "Close").click();
  await expectToast(page, "Fill all required fields to close conversation");
  // Holds for all three attempts: none of them may have sent a request to close.
  expect(sent(app, "updateConversationStatus")).toEqual([]);
});
