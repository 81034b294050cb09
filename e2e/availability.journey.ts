/*
 * Switches an agent's availability on and off and checks the switches, the dialog that asks about
 * her queue, and her record in the demo's state. One test runs on a clock of its own to time two
 * taps; another keeps two pages open to see a change travel between them. The remaining ones cover
 * handing over tickets and what is shown when the service refuses a change or the record.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { button } from "./screen";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";

const toggle = (page: Page, name: string) => page.getByRole("switch", { name });
const expectOn = (page: Page, name: string, isOn = true) =>
  expect(toggle(page, name)).toBeChecked({ checked: isOn });

async function openMore(page: Page) {
  await page.goto("/");
  await signIn(page);
  await button(page, "More").click();
}

const recordOf = ({ demo }: AppServer) => demo.state.workspaces[0].users["agent-ann"];
/**
 * Counted from the state at each call, so a length taken before a change can be compared with one
 * taken after it.
 */
const queueOf = ({ demo }: AppServer) =>
  [...demo.state.workspaces[0].conversations.values()].filter(
    ({ assignee, status }) => assignee === "agent-ann" && status === "OPEN",
  );

test("the second half of a double tap on a dialog's button misses what lies under it", async ({
  page,
}) => {
  // Installed before the page loads, so that the page's own timers run on this clock.
  await page.clock.install();
  await openMore(page);
  await toggle(page, "Available").click();
  // The place is noted while the dialog is open. Later taps go to the same point of the screen,
  // whatever lies there once the dialog has gone.
  const stay = await button(page, "Stay online").boundingBox();
  if (!stay) throw new Error("The dialog has not opened");
  const tap = () => page.mouse.click(stay.x + stay.width / 2, stay.y + stay.height / 2);
  const dialog = page.getByRole("dialog", { name: "Go offline" });
  // A dialog that has just opened hears nothing yet.
  await page.clock.runFor(400);
  // From here time stands still except for runFor. The first tap closes the dialog within 250 ms;
  // the second comes at 250 + 200 = 450 ms and must still be swallowed.
  await page.clock.pauseAt(Date.now() + 60_000);
  await tap();
  await page.clock.runFor(250);
  await expect(dialog).toHaveCount(0);
  // A slow finger.
  await page.clock.runFor(200);
  await tap();
  // The switch can be reached, so the late tap did not lead to another screen.
  await toggle(page, "Available").click();
  await expect(dialog).toBeVisible();

  // Any other tap there is heard.
  await page.clock.runFor(400);
  await page.keyboard.press("Escape");
  await page.clock.runFor(250);
  await expect(dialog).toHaveCount(0);
  // Same place and same 250 ms, but Escape closed the dialog. No first tap came before this one,
  // so it must get through to what lies beneath.
  await tap();
  await expect(page.getByRole("heading", { name: "Notifications" })).toBeVisible();
});

test("an agent goes away with her conversations in her queue, and comes back", async ({
  page,
  app,
  browser,
}) => {
  const { length } = queueOf(app);
  await openMore(page);
  // A page made by the browser has a session of its own, hence the second sign-in. "await using"
  // closes it when the test ends, even by a failure.
  await using elsewhere = await browser.newPage();
  await openMore(elsewhere);
  // Both pages must be listening before the change, or the second could miss the event. The same
  // wait follows the reload further down.
  await expect.poll(app.demo.commands.listeners).toBe(2);

  // The second half of the double click must not press anything in the dialog that the first half
  // opened.
  await toggle(page, "Available").dblclick();
  await expect(page.getByRole("radio", { name: "Keep in my queue" })).toBeChecked();
  await button(page, "Stay online").click();
  await expect(button(page, "Stay online")).toBeHidden();
  await expectOn(page, "Available");

  await toggle(page, "Available").click();
  await button(page, "Go Offline").click();
  await expectOn(elsewhere, "Available", false);
  await expectOn(page, "Available", false);
  await expect(toggle(page, "Accept tickets")).toBeHidden();
  const away = { awayMode: true, canAcceptLiveChannels: false, canAcceptTicketChannels: false };
  expect(recordOf(app)).toMatchObject(away);
  expect(queueOf(app)).toHaveLength(length);
  await elsewhere.reload();
  await button(elsewhere, "More").click();
  await expectOn(elsewhere, "Available", false);
  await expect.poll(app.demo.commands.listeners).toBe(2);

  await toggle(page, "Available").click();
  for (const each of [elsewhere, page]) {
    await expectOn(each, "Available");
    await expectOn(each, "Accept live channels");
    await expectOn(each, "Accept tickets");
  }
  const back = { awayMode: false, canAcceptLiveChannels: true, canAcceptTicketChannels: true };
  expect(recordOf(app)).toMatchObject(back);
});

test("an agent who takes no more tickets gives hers away and keeps her chats", async ({
  page,
  app,
}) => {
  const { commands, state } = app.demo;
  const { conversations } = state.workspaces[0];
  // Empties Ann's queue, so that the two conversations made below are the ones that count. queueOf
  // returns a new array, which stays whole while the assignees change.
  for (const conversation of queueOf(app)) conversation.assignee = "agent-mia";
  // Starts a conversation as a customer would, then hands its stored record to Ann. The fields
  // come last and can make a ticket of it, as the type "email" does for the second one.
  const asks = (text: string, fields: object) => {
    const { conversationId } = commands.customerStarts({ text });
    Object.assign(conversations.get(conversationId) ?? {}, { assignee: "agent-ann", ...fields });
  };
  asks("Is the lamp in stock?", {});
  asks("My rug has not come", { type: "email", email: "care@tidewick.test" });
  const row = (text: string) => page.getByTestId("conversation-row").filter({ hasText: text });

  await page.goto("/");
  await signIn(page);
  await button(page, "Views").click();
  await page.getByRole("button", { name: /^My Inbox/ }).click();
  await expect(row("My rug has not come")).toBeVisible();
  await button(page, "More").click();
  await toggle(page, "Accept tickets").click();
  await page.getByRole("radio", { name: "Assign to someone else" }).click();
  await button(page, "Go Offline").click();
  await expectOn(page, "Accept tickets", false);
  await expectOn(page, "Accept live channels");

  await button(page, "Inbox").click();
  await expect(row("My rug has not come")).toHaveCount(0);
  // The chat is still there, so the ticket's absence above is not that of a list which has yet to
  // load.
  await expect(row("Is the lamp in stock?")).toBeVisible();
});

test("an agent whose leave is refused is told, and stays available", async ({ page, app }) => {
  // With this version there is a single switch and no dialog: the click on "Available" sends the
  // change straight away.
  const [brand] = app.demo.state.workspaces[0].brands;
  Object.assign(brand ?? {}, { workloadManagementVersion: "v1" });
  await openMore(page);
  await expect(toggle(page, "Accept tickets")).toHaveCount(0);
  // Names the method, so that reading the same record still works and just the change is refused.
  app.demo.commands.fault({ method: "PUT", path: "users/agent-ann", status: 403 });
  await toggle(page, "Available").click();
  await expectToast(page, "Something went wrong");
  await expectOn(page, "Available");
  expect(recordOf(app)).toMatchObject({ awayMode: false });
});

test("an agent whose record has not come is not shown as available", async ({ page, app }) => {
  const path = "users/agent-ann";
  app.demo.commands.fault({ method: "GET", path, status: 400, times: Infinity });
  await openMore(page);
  await expect(page.getByText("Your availability could not be loaded")).toBeVisible();
  // An unknown state must not look like "off" either, so the switch is missing altogether.
  await expect(page.getByLabel("Available")).toHaveCount(0);
  app.demo.commands.calm();
  await button(page, "Try again").click();
  await expectOn(page, "Available");
});
