/*
 * Drives the Orders widget of a customer's profile in the browser, and the order details that a
 * card or a shared order in the timeline opens. A test opens a seeded conversation by its number,
 * taps its way to an order and checks what the page shows; two tests also alter or read the demo's
 * state through `app`. Faults and held requests are set up before the step that sends the request,
 * and lifted by calm() or by the function holdRequests returned, so the page can be checked while
 * an answer is missing.
 */
import type { Page } from "@playwright/test";
import { openSeeded, readTimeline } from "./reading";
import { button, timeline, watchOpening, widget } from "./screen";
import { expectToast } from "./toasts";
import { expect, holdRequests, test } from "./workspace";

/** Conversations of the demo, by what their customers have bought. */
const FIVE_ORDERS = 283;
const NO_ORDER = 146;
const OTHER_STORES = 185;
const EVERY_COST = 61;
const SHARED_ORDER = 220;

/**
 * tap() works only in a browser context with touch enabled; without it Playwright throws.
 */
async function openProfile(page: Page, conversation: number) {
  await openSeeded(page, conversation);
  await page.getByRole("tab", { name: "Profile" }).tap();
}

const cards = (page: Page) => button(page, "View more");
/**
 * Without `exact`, a name also matches as part of a longer one. The search stays inside the widget
 * because others, such as Draft Orders, have a "Next" too.
 */
const inOrders = (page: Page, name: string) =>
  widget(page, "Orders").getByRole("button", { name, exact: true });

test("five orders lie on three pages, also when the second comes last", async ({ page }) => {
  await openProfile(page, FIVE_ORDERS);
  await expect(widget(page, "Orders").getByText("1/3")).toBeVisible();
  // Two cards fill a page, so five orders lie as 2, 2 and 1.
  await expect(cards(page)).toHaveCount(2);
  // Holds only page 2, by the text of its request body, so page 3 can be asked for and shown
  // first.
  const letThrough = await holdRequests(page, "**/ucp", '"page":2');
  await inOrders(page, "Next").tap();
  await inOrders(page, "Next").tap();
  await expect(widget(page, "Orders").getByText("3/3")).toBeVisible();
  await expect(cards(page)).toHaveCount(1);

  // Listening has to start before the request is let go, or the answer could pass unnoticed.
  // finished() then waits for the whole body, so the checks below run after the late answer has
  // arrived.
  const late = page.waitForResponse((answer) =>
    Boolean(answer.request().postData()?.includes('"page":2')),
  );
  letThrough();
  await (await late).finished();
  await expect(inOrders(page, "Next")).toBeDisabled();
  // Two cards here would mean that page 2 had replaced page 3.
  await expect(cards(page)).toHaveCount(1);
  await inOrders(page, "Previous").tap();
  await expect(widget(page, "Orders").getByText("2/3")).toBeVisible();
  await expect(cards(page)).toHaveCount(2);
});

test("a customer without orders has no pages", async ({ page }) => {
  await openProfile(page, NO_ORDER);
  await expect(widget(page, "Orders").getByText("Total 0")).toBeVisible();
  await expect(cards(page)).toHaveCount(0);
  await expect(inOrders(page, "Next")).toHaveCount(0);
});

test("orders that nobody has counted are not none", async ({ page, app }) => {
  // Only the count fails, and it goes on failing until calm(). The orders themselves still load,
  // which is why two cards are expected next to the message.
  app.demo.commands.fault({ operation: "ordersCountByUID", times: Infinity, status: 400 });
  await openProfile(page, FIVE_ORDERS);
  await expect(widget(page, "Orders").getByText("Could not be loaded")).toBeVisible();
  await expect(cards(page)).toHaveCount(2);
  await expect(widget(page, "Orders").getByText("Total 0")).toHaveCount(0);
  app.demo.commands.calm();
  await inOrders(page, "Try again").tap();
  await expect(widget(page, "Orders").getByText("1/3")).toBeVisible();
});

test("sums that are not known yet are not shown as 0", async ({ page }) => {
  // Set before the profile opens, so the products request cannot slip past. "Net payment" then
  // shows that the details are drawn, and the missing "Items total" is not just a page that is
  // still empty.
  const letThrough = await holdRequests(page, "**/ucp", "productsInOrder");
  await openProfile(page, FIVE_ORDERS);
  await cards(page).first().tap();
  await expect(page.getByText("Net payment")).toBeVisible();
  await expect(page.getByText("Items total")).toHaveCount(0);
  letThrough();
  await expect(page.getByText("Items total")).toBeVisible();
});

test("an order whose products could not be loaded says so", async ({ page, app }) => {
  app.demo.commands.fault({ operation: "getProductsInOrder", times: Infinity, status: 400 });
  await openProfile(page, FIVE_ORDERS);
  await cards(page).first().tap();
  await expect(widget(page, "Orders").getByText("Could not be loaded")).toBeVisible();
  app.demo.commands.calm();
  await inOrders(page, "Try again").tap();
  await expect(page.getByText("Items total")).toBeVisible();
  await expect(widget(page, "Orders").getByText("Could not be loaded")).toHaveCount(0);
});

test("an order of another platform only opens in its store", async ({ page, app }) => {
  await openProfile(page, OTHER_STORES);
  const opened = await watchOpening(page);
  await cards(page).first().tap();
  await button(page, "Open in Woo Commerce").tap();
  // The counts of 0 below would pass at once on details that are not drawn yet, so something from
  // them has to be visible first.
  await expect(page.getByText("Products")).toBeVisible();
  for (const name of ["Refund", "Cancel", "Edit", "More actions"]) {
    await expect(inOrders(page, name)).toHaveCount(0);
  }
  const customer = app.demo.state.workspaces[0].customers.get(`customer-${OTHER_STORES}`);
  // The store's key is a fixed base plus the order's number: number 10311 would give
  // 5000000010311, the form seen in the address of the shared order below.
  const key = 5_000_000_000_000 + (customer?.orders[0]?.number ?? 0);
  // Comparing the whole list also proves that exactly one address was opened.
  expect(await opened()).toEqual([
    expect.stringMatching(new RegExp(`^https://.*/post\\.php\\?post=${key}&action=edit$`)),
  ]);
});

test("an order that has been shipped refuses what comes too late", async ({ page }) => {
  await openProfile(page, EVERY_COST);
  await cards(page).last().tap();
  await button(page, "Cancel").tap();
  await expectToast(page, "Cancel not allowed for this order.");
  await button(page, "More actions").tap();
  await button(page, "Change address").tap();
  await expectToast(page, "Change address not allowed");
  // The refusal closes the menu and opens no address form.
  await expect(button(page, "Change address")).toBeHidden();
  await expect(page.getByRole("dialog")).toHaveCount(0);
});

test("a shared order opens with its parcels", async ({ page }) => {
  await openSeeded(page, SHARED_ORDER);
  await readTimeline(page);
  await timeline(page).getByText("Order #10311").tap();
  await expect(page.getByRole("heading", { name: "Order #order-10311" })).toBeVisible();
  for (const text of [
    "Partially fulfilled",
    "4 Items",
    "Pebble vase - Small x 1",
    "Item(s) are shipped",
    "TW10311US",
    "Your order is unfulfilled",
  ]) {
    // `exact` matters because toBeVisible() fails when a text matches more than one element.
    await expect(page.getByText(text, { exact: true })).toBeVisible();
  }
  const opened = await watchOpening(page);
  await button(page, "Open in Shopify").tap();
  expect(await opened()).toEqual(["https://little-tide.stores.test/admin/orders/5000000010311"]);
  // The pattern is tied to the start only, so the button's name may go on after the quantity.
  await button(page, /^Harbour mug x 3/).tap();
  const info = page.getByRole("dialog", { name: "Product Info" });
  await expect(info).toContainText("harbour-mug");
  await info.getByRole("button", { name: "Close" }).tap();
  await expect(info).toBeHidden();
  await button(page, "Close").last().tap();
  await expect(page.getByRole("heading", { name: "Order #order-10311" })).toBeHidden();
});
