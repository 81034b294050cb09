/*
 * Checks how help topics and orders are offered beside a conversation: a topic's text goes into
 * the reply, rules decide which topics are listed, and a refused change of the linked order is
 * taken back. Conversations are picked by their number in the demo data, whose orders the
 * expectations depend on. Records are changed directly in the demo's state where the app is not to
 * be told of it.
 */
import type { Page } from "@playwright/test";
import { openSeeded } from "./reading";
import { button, editor, timeline } from "./screen";
import { expectNoToast, expectToast } from "./toasts";
import { expect, test } from "./workspace";

const tab = (page: Page, name: string) => page.getByRole("tab", { name });
/** A row of the topic browser. */
const row = (page: Page, name: string) => button(page, name).filter({ visible: true });
/**
 * Several screens can have a "Back" at the same time; the last one in the page is taken.
 */
const back = (page: Page) => button(page, "Back").last();

async function openTopics(page: Page, conversation: number) {
  await openSeeded(page, conversation);
  await tab(page, "Profile").click();
  await expect(row(page, "Browse all topics")).toBeVisible();
}

test("a suggested topic goes to the customer with their name and the number of their parcel", async ({
  page,
  app,
}) => {
  const { commands, state } = app.demo;
  const [workspace] = state.workspaces;
  const conversationId = "conversation-4";
  const creator = workspace.conversations.get(conversationId)?.creator;
  // Must happen before the conversation is opened. Without a creator the name would go into an
  // object that nobody reads, and the greeting expected below would fail.
  Object.assign(creator ?? {}, { firstName: "<b>Al</b>" });
  await openTopics(page, 4);
  await row(page, "Delivery times and costs").click();
  await expect(page.getByText("Suggested Topic", { exact: true })).toBeVisible();
  await expect(page.getByText("Hi <b>Al</b>,")).toBeVisible();
  // The second half of a double tap inserts nothing.
  await button(page, "Insert").dblclick();
  await expectToast(page, "Topic content inserted in editor");
  await expectNoToast(page);

  await tab(page, "Chat").click();
  await editor(page).click();
  // Counting to exactly one proves that the second tap added no further copy.
  await expect(editor(page).getByText("Hi <b>Al</b>,")).toHaveCount(1);
  await button(page, "Send").click();
  // The text runs over several lines, hence the "s" flag. The parcel's number may have any digits.
  const answer = /Hi <b>Al<\/b>,.*The number of your parcel is TW\d+US\./s;
  await expect(timeline(page)).toContainText(answer);
  // In the HTML that the customer gets, the name has to be escaped, so that it reads as typed and
  // does not turn bold.
  await expect
    .poll(() =>
      commands
        .customerReceived({ conversationId })
        .map((one) => one.mediaValue)
        .join(),
    )
    .toMatch(/Hi &lt;b&gt;Al&lt;\/b&gt;,/);
});

test("an order topic shows while its rule holds for the order", async ({ page }) => {
  await openTopics(page, 221);
  const search = page.getByPlaceholder("Search Topics");
  // Capitals on purpose, as the search has to find "Cancel the order" all the same.
  await search.fill("CANCEL");
  await row(page, "Cancel the order").click();
  await expect(search).toHaveCount(0);
  await expect(page.getByText("We can stop an order until it is packed.")).toBeVisible();
  await back(page).click();
  await expect(row(page, "Change the address")).toBeVisible();

  // Another has all of it.
  await page.evaluate(() => localStorage.clear());
  await openTopics(page, 16);
  await search.fill("cancel");
  await expect(page.getByText("No matching topics")).toBeVisible();
  await button(page, "Clear search").click();

  // The values of the first order are not those of an older one.
  await row(page, "Browse all topics").click();
  await row(page, "Previous Orders").click();
  // The index counts from zero, so this opens the second of the visible orders.
  await page
    .getByRole("button", { name: /^#\d+$/ })
    .filter({ visible: true })
    .nth(1)
    .click();
  await row(page, "Where is my order?").click();
  // The token stays as its name here. A number in its place would have been borrowed from another
  // order.
  await expect(page.getByText("%Tracking Number%")).toBeVisible();
  await back(page).click();
  await back(page).click();
  await expect(row(page, "Previous Orders")).toBeVisible();
});

test("an order that cannot be linked leaves the one before it", async ({ page, app }) => {
  const { commands } = app.demo;
  // The form for missing parts asks for the order.
  await openSeeded(page, 85);
  await tab(page, "Forms").click();
  const linked = button(page, /^Order \*/);
  const picker = page.getByRole("dialog", { name: "Select an Order" });
  const offered = picker.getByRole("button", { name: /•/ });
  // An order has to be linked first, so that there is one to return to when the next change fails.
  await linked.click();
  await offered.first().click();
  await expect(linked).toHaveText(/#\d+$/);
  // Only the digits behind "#" tell the orders apart in the picker: a label that ends in "#10342"
  // is cut down to "10342".
  const before = (await linked.textContent()) ?? "";
  // The linked one stands there first, and alone until the others are drawn.
  const another = offered.filter({ hasNotText: before.replace(/.*#/, "") }).first();

  // Replacing and removing are both refused, and both must put the former label back.
  for (const press of [
    () => another.click(),
    () => picker.getByRole("button", { name: "Remove" }).click(),
  ]) {
    await linked.click();
    // Set after the picker has opened and just before the press, anew for each of the two.
    commands.fault({ operation: "updateOrderInConversation", status: 400 });
    await press();
    await expectToast(page, "Something went wrong");
    await expect(linked).toHaveText(before);
  }

  // "Remove" takes away what a colleague has linked meanwhile only where the agent sees it.
  const { order } = app.demo.state.workspaces[0].details.get("conversation-85") ?? {};
  // Changed without an event, so the page can learn of it only by asking again, which opening the
  // picker has to bring about.
  Object.assign(order ?? {}, { orderDbId: "order-10342", orderId: "10342" });
  await linked.click();
  await expect(linked).toHaveText(/#10342$/);
  await expect(picker.getByText("Selected Order")).toBeVisible();
});
