/*
 * Takes pictures of the "Forms" tab of a conversation and of the sheets for orders, products and
 * topics that open from it. The few expectations serve to wait for a sheet to close; the result is
 * the set of images. Each test opens one seeded conversation and then works through its sheets in
 * order, since later pictures show what was chosen before.
 */
import { openSeeded } from "./reading";
import { button, timeline } from "./screen";
import { test, expect } from "./workspace";
import type { Page } from "@playwright/test";

/**
 * The fixed wait lets movements end before the picture. A name such as "long-tab" gives
 * /tmp/forms-long-tab.png, and a later run writes over it.
 */
const shot = async (page: Page, name: string) => { await page.waitForTimeout(1200); await page.screenshot({ path: `/tmp/forms-${name}.png` }); };
/**
 * The name is used as a pattern, which is why callers write the star of "Order *" with a
 * backslash.
 */
const row = (page: Page, name: string) => page.getByRole("button", { name: new RegExp(`^${name}`) });
/**
 * The tags are replaced in the server's record before the conversation is opened, so the page
 * loads with them. An unknown number makes `Object.assign` throw here.
 */
async function go(page: Page, app: any, number: number, tags: string[]) {
  const [w] = app.demo.state.workspaces;
  Object.assign(w.conversations.get(`conversation-${number}`), { tags });
  await openSeeded(page, number);
  await timeline(page).waitFor();
  await page.getByRole("tab", { name: "Forms" }).click();
}
test("long", async ({ page, app }) => {
  await go(page, app, 121, ["tag-carrier", "tag-repair", "tag-return", "tag-parts", "tag-gift"]);
  await button(page, "Close").click().catch(() => {});
  await shot(page, "long-tab");
  await row(page, "Order \\*").click();
  await shot(page, "long-orders");
  // Choosing an order closes its sheet by itself, while the products below can be chosen one after
  // another until "Done".
  await page.getByRole("dialog").getByRole("button", { name: /•/ }).first().click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await row(page, "Products").click();
  await page.getByRole("dialog").getByRole("button", { name: /\$/ }).first().click();
  // Counting starts at zero, so this is the third row with a price.
  await page.getByRole("dialog").getByRole("button", { name: /\$/ }).nth(2).click();
  await shot(page, "long-products");
  // The lower window imitates the room that a phone's keyboard leaves: 480 of 844 pixels, so 364
  // are taken.
  await page.setViewportSize({ width: 390, height: 480 });
  await page.getByRole("button", { name: "Search Products" }).click();
  await page.keyboard.type("e");
  await shot(page, "keyboard-search");
  await page.getByRole("button", { name: "Done" }).click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await page.setViewportSize({ width: 390, height: 844 });
  await shot(page, "long-tab2");
  await page.getByRole("button", { name: /suggested topics/ }).click();
  await shot(page, "kb");
});
test("none", async ({ page, app }) => {
  await go(page, app, 146, ["tag-parts"]);
  await row(page, "Order \\*").click();
  await shot(page, "none-orders");
  await page.getByRole("dialog").getByRole("button", { name: "Close" }).click();
  await row(page, "Products").click();
  await shot(page, "none-products");
});
test("topic", async ({ page, app }) => {
  // Opened without `go`, so this conversation keeps the tags it has.
  await openSeeded(page, 900_008);
  await timeline(page).waitFor();
  await page.getByRole("tab", { name: "Forms" }).click();
  await shot(page, "topic-tab");
  await row(page, "Topic Selection").click();
  await shot(page, "topic");
  await page.setViewportSize({ width: 390, height: 480 });
  await shot(page, "keyboard-topic");
  await page.setViewportSize({ width: 390, height: 844 });
  await page.getByRole("dialog").getByRole("button", { name: /^#/ }).first().click();
  await shot(page, "topic-order");
});
