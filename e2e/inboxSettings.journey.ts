/*
 * Changes the inbox settings on their own screen and checks that they take effect, in the inbox,
 * in the agent's record or in how a mail is sent. The tests begin in the inbox, go to the settings
 * through the menu and save. One of them makes the first saving fail, to see that the choice
 * survives on the screen.
 */
import type { Page } from "@playwright/test";
import { button, editor } from "./screen";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";

const choice = (page: Page, name: string) => page.getByRole("radio", { name });

/**
 * The inbox must be on the screen, since the way leads through its menu.
 */
async function openSettings(page: Page) {
  await button(page, "More").click();
  await button(page, " Inbox Settings").click();
}

test("chosen tabs and rows show in the inbox at once", async ({ page }) => {
  const rows = page.getByTestId("conversation-row");
  // Gives 0 while no row has a box, so the poll for a greater height goes on rather than fail.
  const rowHeight = async () => (await rows.first().boundingBox())?.height ?? 0;
  await page.goto("/");
  await signIn(page);
  await expect(button(page, /^Chats/)).toBeVisible();
  // Taken before the settings change, as the measure for the taller cards.
  const height = await rowHeight();

  await openSettings(page);
  // Makes sure that the other choice is really a change.
  await expect(choice(page, "Channel type in tabs")).toBeChecked();
  await choice(page, "Status in tabs (recommended)").click();
  await choice(page, "Detailed Cards").click();
  await button(page, "Save Settings").click();
  await expectToast(page, "Settings updated successfully.");
  await button(page, "Inbox").click();
  await expect(button(page, /^Open/)).toBeVisible();
  await expect(button(page, /^Chats/)).toHaveCount(0);
  // Polled, because the rows may be drawn anew after the tabs.
  await expect.poll(rowHeight).toBeGreaterThan(height);
});

test("what could not be saved stays on the screen to be saved again", async ({ page, app }) => {
  // The demo's own object, so each look at it below shows what has been saved by then.
  const record = app.demo.state.workspaces[0].users["agent-ann"];
  await page.goto("/");
  await signIn(page);
  await openSettings(page);
  await choice(page, "Detailed Cards").click();
  app.demo.commands.fault({ path: "tenant/ucp-widgets/set-agent-attribute", status: 400 });
  await button(page, "Save Settings").click();
  await expectToast(page, "Something went wrong");
  // The new choice stays on the screen while the record still holds the old layout: the two differ
  // until a saving succeeds.
  await expect(choice(page, "Detailed Cards")).toBeChecked();
  expect(record).toMatchObject({ layout: "focused" });

  await button(page, "Save Settings").click();
  // The fault is spent, and a successful saving leaves the screen, so its choices vanish.
  await expect(choice(page, "Detailed Cards")).toBeHidden();
  expect(record).toMatchObject({ layout: "detailed" });
});

test("without undo a mail leaves without the offer to take it back", async ({ page, app }) => {
  const { commands, state } = app.demo;
  const { conversationId } = commands.customerStarts({ text: "Where is my lamp?" });
  // Turned into a mail before the page loads, since the switch below concerns mails alone.
  Object.assign(state.workspaces[0].conversations.get(conversationId) ?? {}, {
    ...{ type: "email", email: "care@tidewick.test", from: "sam@example.com" },
  });
  await page.goto("/");
  await signIn(page);
  await openSettings(page);
  await page.getByRole("switch", { name: "Email" }).click();
  await button(page, "Save Settings").click();
  // The screen closes once the settings are saved; writing before that could still meet the old
  // ones.
  await expect(button(page, "Save Settings")).toBeHidden();

  await button(page, "Inbox").click();
  await page.getByRole("button", { name: "Where is my lamp?" }).click();
  await editor(page).click();
  await page.keyboard.type("It left on Friday.");
  await button(page, "Send").click();
  // Exactly one message must arrive, with the text somewhere in it.
  await expect
    .poll(() => commands.customerReceived({ conversationId }))
    .toEqual([
      expect.objectContaining({ mediaValue: expect.stringContaining("It left on Friday.") }),
    ]);
  // Looked for after the mail has arrived: any earlier, the count would be 0 simply because
  // nothing had been sent yet.
  await expect(button(page, "Undo")).toHaveCount(0);
});
