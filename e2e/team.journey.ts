/*
 * Plays agents against a demo server whose state and commands the tests reach directly through
 * app.demo. The first journey gives two signed-in pages the same three conversations and checks
 * that an act on one page shows on the other without a reload. The second signs one agent out and
 * another in on the same page, and checks that neither notifications nor search results stay
 * behind. In both, the page must be listening before the server emits anything, so the listener
 * count is awaited first.
 */
import type { Page } from "@playwright/test";
import { pressUntil } from "./fingers";
import { button } from "./screen";
import { expect, signIn, test } from "./workspace";

const rowOf = (page: Page, name: string) => page.getByRole("button", { name }).first();

test("two agents have the same before them", async ({ page: ann, browser, baseURL, app }) => {
  // The three newest open conversations become Question 1 to 3 in that order. They are rewritten
  // before either page loads, so both agents fetch the same subjects and one unread message in
  // each.
  const [tess, rosa, omar] = [...app.demo.state.workspaces[0].conversations.values()]
    .filter(({ status, isArchived }) => status === "OPEN" && !isArchived)
    .toSorted((a, b) => Number(b.lastMessageTime) - Number(a.lastMessageTime));
  for (const [place, conversation] of [tess, rosa, omar].entries()) {
    const subject = `Question ${place + 1}.`;
    Object.assign(conversation ?? {}, {
      ...{ subject, tags: [], type: "email", assignee: "unassigned", agentUnReadMessagesCount: 1 },
    });
  }
  // A context of its own gives Ben separate storage, so his sign-in does not replace Ann's.
  const context = await browser.newContext({ baseURL, hasTouch: true, isMobile: true });
  const ben = await context.newPage();
  await Promise.all([ann.goto("/"), ben.goto("/")]);
  await Promise.all([signIn(ann), signIn(ben, "ben@demo.test")]);
  await expect.poll(app.demo.commands.listeners).toBe(2);

  // What Ann closes together leaves Ben's inbox too.
  await expect(rowOf(ben, "Question 2.")).toBeVisible();
  // The long press only starts the selection, at 0 selected. Question 2 therefore needs a click of
  // its own, and clicks now select rows instead of opening them.
  await pressUntil(rowOf(ann, "Question 2."), ann.getByText("0 selected"));
  await rowOf(ann, "Question 2.").click();
  await rowOf(ann, "Question 3.").click();
  await button(ann, "Close").click();
  await expect(rowOf(ben, "Question 2.")).toBeHidden();
  await expect(rowOf(ben, "Question 3.")).toBeHidden();

  // What Ann reads is read.
  const unread = ben.getByTestId("conversation-row").filter({ hasText: "Question 1." });
  // Seen unread first, or the later check for a hidden mark would prove nothing.
  await expect(unread.getByLabel("Unread")).toBeVisible();
  await rowOf(ann, "Question 1.").click();
  await expect(unread.getByLabel("Unread")).toBeHidden();

  // The third stands open with both.
  await rowOf(ben, "Question 1.").click();
  await button(ben, "More options").click();
  await button(ben, "Mark as High Priority").click();
  await button(ann, "More options").click();
  await expect(button(ann, "Lower Priority")).toBeVisible();
  await button(ben, "Snooze").click();
  await ben.getByText("Till Customer Replies").click();
  await expect(ann.getByText("Snoozed till customer replies")).toBeVisible();
  // The customer's message ends the snooze, so Ann is offered Snooze again.
  app.demo.commands.customerWrites({ conversationId: tess?.id ?? "", text: "And now?" });
  await expect(button(ann, "Snooze")).toBeVisible();
  await context.close();
});

test("the next agent on the same phone meets nothing of the last one's", async ({ page, app }) => {
  // Init scripts run before the page's own, so the app finds this class in place of the browser's.
  // The set holds what was shown and not yet closed.
  await page.addInitScript(() => {
    const onDesktop = new Set<object>();
    class Notification {
      static permission = "granted";
      constructor() {
        onDesktop.add(this);
      }
      close() {
        onDesktop.delete(this);
      }
    }
    Object.assign(window, { onDesktop, Notification });
  });
  const notifications = () =>
    page.evaluate(() => (window as unknown as { onDesktop: Set<object> }).onDesktop.size);
  await page.goto("/");
  await signIn(page);
  await button(page, "Search").click();
  await page.getByRole("textbox", { name: "Search" }).fill("Sanjay");
  await page.keyboard.press("Enter");
  await expect(page.getByRole("button", { name: "Sanjay" }).last()).toBeVisible();
  await expect.poll(app.demo.commands.listeners).toBe(1);
  const { conversationId } = app.demo.commands.customerStarts({ text: "For Ann alone" });
  app.demo.commands.colleagueChanges({ conversationId, assignee: "agent-ann" });
  // Hers by the time that its customer is loaded, it announces its message too.
  await expect.poll(notifications).toBeGreaterThan(0);

  await button(page, "More").click();
  await button(page, "Sign Out").click();
  await expect(button(page, "Login")).toBeVisible();
  // Read once and not polled: the notifications must be gone by the time Login shows.
  expect(await notifications()).toBe(0);
  await signIn(page, "ben@demo.test");
  await button(page, "Search").click();
  await expect(page.getByText("Search by customer, subject or message")).toBeVisible();
});
