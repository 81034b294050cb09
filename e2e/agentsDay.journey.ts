/*
 * Plays one agent's working day in the browser against the demo service, as a single test whose
 * steps build on each other. A complaint is refunded, answered with a suggested reply and a help
 * topic in one message, filled in on a form and closed; then a new customer gets a first SMS and
 * the agent goes offline. What the screen shows is checked along the way. The end compares the
 * demo's own state with it, using the order, the conversation id and the known ids that were taken
 * before the first click.
 */
import type { Page } from "@playwright/test";
import { newestOrder, openAction } from "./orders";
import { button, editor, timeline } from "./screen";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";

/** The conversation of the customer who has everything. */
const COMPLAINT = 112;

/**
 * The name must match exactly, so that a tab whose name merely contains this one is not taken for
 * it.
 */
const tab = (page: Page, name: string) => page.getByRole("tab", { name, exact: true }).click();

test("an agent's day: a complaint from the view to its close, a first message, and home", async ({
  page,
  app,
}) => {
  // Triples the time limit, as one test walks through many screens in a row.
  test.slow();
  const { commands, state } = app.demo;
  const [{ conversations, customers, details, users }] = state.workspaces;
  const conversationId = `conversation-${COMPLAINT}`;
  const { order } = newestOrder(app, COMPLAINT);
  // A copy of the ids from before the agent starts. The map grows during the test, so the
  // conversation begun later can be told apart by its absence here.
  const known = new Set(conversations.keys());

  await page.goto("/");
  await signIn(page);
  await button(page, "Views").click();
  await page.getByRole("button", { name: /^Urgent orders/ }).click();
  await page.getByTestId("conversation-row").filter({ hasText: "a vase in pieces" }).click();
  await expect(timeline(page)).toContainText("The money back, please");

  await tab(page, "Profile");
  await button(page, "View more").first().click();
  await expect(page.getByText("Net payment")).toBeVisible();
  const refund = await openAction(page, "Refund");
  await refund.getByRole("button", { name: /^More of Pebble vase/ }).click();
  await refund.getByRole("button", { name: "Reason of refund" }).click();
  await button(page, "Damaged").click();
  await button(page, "Close").last().click();
  // Typed in dollars but stored in cents: 58.05 here is the amount 5805 in the refund checked at
  // the end.
  await refund.getByLabel("Refund Amount").fill("58.05");
  await refund.getByRole("button", { name: /^Refund \S*\d/ }).click();
  await expectToast(page, "$58.05 refunded.");
  await expect(refund).toHaveCount(0);

  await tab(page, "Chat");
  await tab(page, "Suggest a reply");
  const assistant = page.getByRole("region", { name: "AI assistant" });
  await expect(assistant.getByRole("button", { name: "Discard" })).toBeVisible();
  await button(page, "Insert").click();
  await expect(editor(page)).toContainText("has been shipped in part, the rest follows.");

  await tab(page, "Profile");
  await page.getByPlaceholder("Search Topics").fill("returns");
  await button(page, "How do returns work?").filter({ visible: true }).click();
  await button(page, "Insert").click();
  await expectToast(page, "Topic content inserted in editor");
  await tab(page, "Chat");
  await editor(page).click();
  await expect(editor(page)).toContainText("We send you a prepaid label");
  await button(page, "Send").click();
  await expect(timeline(page)).toContainText("We send you a prepaid label");

  await tab(page, "Forms");
  for (const [name, value] of [
    ["Reason *", "Damaged"],
    ["Solution *", "Refund"],
  ] as const) {
    // The asterisk in a label would be an operator in the pattern, so it is escaped. The pattern
    // is anchored at the start alone, because the row's text grows from "Reason *" to "Reason
    // *Damaged" once a value is chosen, and the same locator must still find it.
    const row = page.getByRole("button", { name: new RegExp(`^${name.replace("*", "\\*")}`) });
    await row.click();
    await button(page, value).click();
    await expect(row).toHaveText(name + value);
  }
  await button(page, "Close").click();
  await expectToast(page, "Conversation closed successfully.");

  // What is next has taken its place.
  await expect(timeline(page)).not.toContainText("The money back, please");
  await button(page, "Back").last().click();
  await button(page, "Add customer").click();
  const sheet = page.getByRole("dialog", { name: "Add customer" });
  // Typed without a plus sign; the stored customer is expected to have "+15550143535".
  await page.getByPlaceholder("Enter phone number").fill("15550143535");
  await sheet.getByLabel("First name (optional)").fill("Ada");
  await sheet.getByRole("button", { name: "Save Contact" }).click();
  await sheet.getByRole("button", { name: "SMS", exact: true }).click();
  await editor(page).fill("Hello Ada, your lamp is here");
  await button(page, "Send").click();
  await expect(page.getByRole("heading", { name: "New Message" })).toHaveCount(0);

  await button(page, "More").click();
  await page.getByRole("switch", { name: "Available" }).click();
  await button(page, "Go Offline").click();
  await expect(page.getByRole("switch", { name: "Available" })).not.toBeChecked();

  expect(order.refunds).toMatchObject([
    { amount: 5805, reason: "Damaged", lines: [{ quantity: 1 }] },
  ]);
  // Mail is released before the poll asks what the customer received. The single expected entry
  // shows that reply and topic went out as one message, in the order of insertion; the pattern's s
  // flag lets it span line breaks.
  commands.releaseMail();
  await expect
    .poll(() => commands.customerReceived({ conversationId }))
    .toMatchObject([
      { mediaValue: expect.stringMatching(/the rest follows\..*We send you a prepaid label/s) },
    ]);
  expect(conversations.get(conversationId)?.status).toBe("CLOSED");
  expect(details.get(conversationId)?.properties).toMatchObject({
    reason: "Damaged",
    solution: "Refund",
  });
  // Matching against an array also compares its length, so exactly one new conversation may exist.
  // Its creator then leads to the customer who was saved.
  const begun = [...conversations.values()].filter(({ id }) => !known.has(id));
  expect(begun).toMatchObject([{ type: "twilio-sms" }]);
  expect(customers.get(begun[0]?.creatorId ?? "")).toMatchObject({
    firstName: "Ada",
    phone: "+15550143535",
  });
  // The switch does not wait for the service.
  await expect.poll(() => users["agent-ann"]).toMatchObject({ awayMode: true });
});
