/*
 * Takes a conversation through the actions of its tray: snooze, delete, close, priority and
 * copying its link. Each test calls start, which puts three chats at the head of the inbox and
 * returns the server's record of the middle one, then openTray to reach the actions. The page is
 * checked for where an action leads, the inbox or the next conversation, and the record for what
 * the server stored. Faults and held requests bring about refusals and slow answers.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { button, timeline } from "./screen";
import { expectToast } from "./toasts";
import { expect, holdRequests, signIn, test } from "./workspace";

// With the page in UTC, the 09:00 AM it shows and the T09:00 in the record are the same hour. The
// permissions let a test read back what the app has copied.
test.use({ timezoneId: "UTC", permissions: ["clipboard-read", "clipboard-write"] });

const row = (page: Page, text: string) => page.getByRole("button", { name: text });
const tray = (page: Page) => page.getByRole("dialog", { name: "Conversation actions" });
/**
 * Looks inside the tray only, because the header behind it can have a button of the same name,
 * such as Reopen.
 */
const inTray = (page: Page, name: string | RegExp) =>
  tray(page).getByRole("button", { name, exact: true });
const snoozeSheet = (page: Page) => page.getByRole("dialog", { name: "Snooze Conversation" });
const sent = ({ demo }: AppServer, operation: string) =>
  demo.requests.filter((request) => request.operation === operation);
const copied = (page: Page) => page.evaluate(() => navigator.clipboard.readText());

/** Three chats head an inbox whose tabs are the statuses. Gives the record of the middle one. */
async function start(page: Page, { demo }: AppServer) {
  const [workspace] = demo.state.workspaces;
  // Set before the sign-in, so that the app gets this choice of tabs along with the user.
  Object.assign(workspace.users["agent-ann"] ?? {}, { activeTabFilterType: "open+snoozed+closed" });
  const soon = Date.now() + 1000;
  const [, middle] = ["The upper one", "The middle one", "The lower one"].map((text, place) => {
    const { conversationId } = demo.commands.customerStarts({ text });
    // A second ahead of now puts the three above the other chats, and one millisecond between them
    // fixes their order: soon for the upper one, soon - 1 for the middle and soon - 2 for the
    // lower.
    const lastMessageTime = soon - place;
    const record = workspace.conversations.get(conversationId);
    return record && Object.assign(record, { subject: text, lastMessageTime });
  });
  if (!middle) throw new Error("The chats were not started");
  await page.goto("/");
  await signIn(page);
  // This is the object the server itself works on, so later changes can be read from it directly.
  return middle;
}

async function openTray(page: Page, text = "The middle one") {
  await row(page, text).click();
  await expect(timeline(page).getByText(text)).toBeVisible();
  await button(page, "More options").click();
  // A click on what still slides in may begin on it and end beside it.
  await expect(tray(page)).toBeInViewport({ ratio: 1 });
}

async function expectInbox(page: Page) {
  // An action that leads to the inbox must also have closed the tray and the snooze sheet, which
  // are both dialogs.
  await expect(button(page, "Inbox")).toHaveAttribute("aria-selected", "true");
  await expect(page.getByRole("dialog")).toHaveCount(0);
}

test("a conversation is snoozed until tomorrow, found under Snoozed, and woken", async ({
  page,
  app,
}) => {
  const record = await start(page, app);
  await openTray(page);
  await button(page, "Snooze").click();
  await expect(button(page, "Clear Snooze")).toBeHidden();
  // The pattern leaves day and month open, so the test can run on any date.
  await button(page, /^Tomorrow \w+day, \w+ \d+\w\w, 09:00 AM$/).click();
  await expectToast(page, "Conversation Snoozed successfully.");
  await expectInbox(page);
  // The upper one is awaited first. On a list that is still empty, the middle one would count as
  // hidden too.
  await expect(row(page, "The upper one")).toBeVisible();
  await expect(row(page, "The middle one")).toBeHidden();
  expect(record).toMatchObject({
    status: "SNOOZED",
    snoozedTill: expect.stringMatching(/T09:00:00.000Z$/),
  });

  await button(page, /^Snoozed \(/).click();
  await openTray(page);
  // Written with \s because a formatted time may have a narrow no-break space before AM.
  await button(page, /^Snoozed till \w+ \d\d, \d{4}, 09:00\sAM$/).click();
  // On reopening, the sheet shows the stored time as a custom one, although it was chosen as
  // Tomorrow.
  await expect(button(page, "Custom")).toHaveAttribute("aria-selected", "true");
  await expect(button(page, "Time: 09:00 AM")).toBeVisible();
  await button(page, "Clear Snooze").click();
  await expectToast(page, "Snooze removed successfully.");
  await expectInbox(page);
  await expect(row(page, "The middle one")).toBeHidden();
  await button(page, /^Open \(/).click();
  await expect(row(page, "The middle one")).toBeVisible();
  expect(record.status).toBe("OPEN");
});

test("a picked day keeps the time, and a picked time the day", async ({ page, app }) => {
  const record = await start(page, app);
  await openTray(page);
  await button(page, "Snooze").click();
  await button(page, "Custom").click();
  // Opens the chip, fills in its field and closes it with OK, or with Cancel to drop the value.
  const pick = async (chip: RegExp, field: string, value: string, answer = "OK") => {
    await button(page, chip).click();
    await page.getByLabel(field, { exact: true }).fill(value);
    await button(page, answer).click();
  };
  await pick(/^Time:/, "Time", "15:42");
  await pick(/^Day:/, "Date", "2031-03-05");
  // The day was picked after the time, and 15:42 is still there.
  await expect(button(page, "Time: 03:42 PM")).toBeVisible();
  await pick(/^Time:/, "Time", "07:10");
  // Cancelled, so 2032 must not be stored: what is saved joins the day picked earlier, 2031-03-05,
  // with the later time, 07:10.
  await pick(/^Day:/, "Date", "2032-01-01", "Cancel");
  await button(page, "Save").click();
  await expectInbox(page);
  expect(record.snoozedTill).toBe("2031-03-05T07:10:00.000Z");
});

test("a snooze leads to the inbox from the search too, each time", async ({ page, app }) => {
  await start(page, app);
  // The second round starts in the inbox the first one ended in, and has to lead back there again.
  for (const text of ["The middle one", "The lower one"]) {
    await button(page, "Search").click();
    await page.getByRole("textbox", { name: "Search" }).fill(text);
    await page.keyboard.press("Enter");
    await openTray(page, text);
    await button(page, "Snooze").click();
    await button(page, "Till Customer Replies").click();
    await expectInbox(page);
  }
});

test("Delete and Close lead on to the next conversation", async ({ page, app }) => {
  const record = await start(page, app);
  await openTray(page);
  // While the first request is held, the second click of the double click meets a deletion under
  // way. Just one request may have been sent in the end.
  const release = await holdRequests(page, "**/*", "updateConversationArchiveStatus");
  await inTray(page, "Delete").dblclick();
  release();
  await expect(timeline(page).getByText("The lower one")).toBeVisible();
  await expect(tray(page)).toBeHidden();
  expect(record.isArchived).toBe(true);
  expect(sent(app, "updateConversationArchiveStatus")).toHaveLength(1);

  // While one conversation replaces another, both may have this button, and Playwright refuses a
  // click that matches two elements. Waiting for exactly one avoids that.
  await expect(button(page, "More options")).toHaveCount(1);
  await button(page, "More options").click();
  await inTray(page, "Close").click();
  await expectToast(page, "Conversation closed successfully.");
  await expect(tray(page)).toBeHidden();
  await expect(button(page, "Back")).toHaveCount(1);
  await button(page, "Back").click();
  await expect(row(page, "The upper one")).toBeVisible();
  await expect(row(page, "The middle one")).toBeHidden();
  await expect(row(page, "The lower one")).toBeHidden();
});

test("the inbox follows what happens to the conversation that came next", async ({ page, app }) => {
  await start(page, app);
  await openTray(page);
  await inTray(page, "Delete").click();
  await expect(timeline(page).getByText("The lower one")).toBeVisible();
  await expect(button(page, "More options")).toHaveCount(1);
  await button(page, "More options").click();
  await inTray(page, "Mark as High Priority").click();
  await expect(inTray(page, "Lower Priority")).toBeVisible();
  await inTray(page, "Dismiss").click();
  await button(page, "Back").click();

  // The lower one was opened by the deletion and not from its row, yet it counts as read. The
  // upper one, never opened, shows that the mark is there otherwise.
  await expect(row(page, "The upper one").getByLabel("Unread")).toBeVisible();
  await expect(row(page, "The lower one").getByLabel("Unread")).toBeHidden();
  await openTray(page, "The lower one");
  await expect(inTray(page, "Lower Priority")).toBeVisible();
});

// If the service refuses to shorten the link, the app copies the long one, and either must open
// the same conversation.
for (const [kind, isRefused, path] of [
  ["short", false, "/s/"],
  ["long", true, "/helpdesk/views/selected?conversationId="],
] as const) {
  test(`the copied ${kind} link opens the same conversation`, async ({ page, app }) => {
    await start(page, app);
    if (isRefused) app.demo.commands.fault({ path: "channel/general/short-url", status: 400 });
    await openTray(page);
    await button(page, "Copy Ticket URL").click();
    await expectToast(page, "Ticket URL copied to clipboard.");
    await expect(tray(page)).toBeVisible();
    const link = await copied(page);
    expect(link).toContain(app.url + path);

    // Following the link loads the page anew, and only what is in the storage survives that.
    // Leaving before the state is saved could lose the sign-in. The key may not exist yet, hence
    // the optional call.
    await page.waitForFunction(() => localStorage.root?.includes('"isAppLoaded":true'));
    await page.goto(link);
    await expect(timeline(page).getByText("The middle one")).toBeVisible();
  });
}

test("what the service refuses is told, changes nothing, and can be tried again", async ({
  page,
  app,
}) => {
  const record = await start(page, app);
  Object.assign(record, { status: "SNOOZED", snoozedTill: "0" });
  await button(page, /^Snoozed \(/).click();
  await openTray(page);
  // Each fault refuses one request, so the same button works when it is pressed again. The wait
  // for the progress bars to go keeps the next press from meeting a button that is still busy.
  const refuse = async (operation: string, name: string | RegExp) => {
    app.demo.commands.fault({ operation, status: 400 });
    await button(page, name).click();
    await expectToast(page, "Something went wrong");
    await expect(page.getByRole("progressbar")).toHaveCount(0);
  };
  await refuse("updateConversationArchiveStatus", "Delete");
  // A snoozedTill of "0" stands for a snooze without a date, until the customer replies.
  await button(page, "Snoozed till customer replies").click();
  await expect(button(page, "Till Customer Replies")).toHaveAttribute("aria-selected", "true");
  await refuse("updateSnooze", /^One Day/);
  await refuse("removeSnooze", "Clear Snooze");
  await expect(snoozeSheet(page)).toBeVisible();
  // After three refusals the record is as it was, and the sheet is still open for another try.
  expect(record).toMatchObject({ status: "SNOOZED", snoozedTill: "0" });
  expect(record.isArchived).toBeFalsy();

  await button(page, "Clear Snooze").click();
  await expectInbox(page);
  expect(record.status).toBe("OPEN");
});

test("header and tray say what they will do to a record without a status", async ({
  page,
  app,
}) => {
  const record = await start(page, app);
  await page.waitForFunction(() => localStorage.root?.includes('"isAppLoaded":true'));
  record.status = "";
  // A full load makes the app fetch the record again with its changed status.
  await page.goto(`/inbox?id=${record.id}`);
  await expect(button(page, "Reopen")).toBeVisible();
  await button(page, "More options").click();
  await inTray(page, "Reopen").click();
  await expect(inTray(page, "Reopen")).toBeHidden();
  expect(record.status).toBe("OPEN");
});
