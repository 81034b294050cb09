/*
 * Reads the bubbles that a bot leaves in a conversation: reports of what it did, and cards of
 * orders. Seeded conversations supply the material; two known messages mark the stretch to be
 * read, and its rows are compared as text, in order and in full. The other tests act on single
 * rows, then look at the demo's requests or stored messages to see that nothing was repeated or
 * lost.
 */
import type { Page } from "@playwright/test";
import { choose } from "./messageSheet";
import { openSeeded, readTimeline } from "./reading";
import { button, editor, timeline } from "./screen";
import { expectToast } from "./toasts";
import { expect, test } from "./workspace";

/** Conversations of the demo's showcases. */
const REPORTS = 255;
const ORDERS = 220;

const row = (page: Page, hasText: string) => page.getByTestId(/^timeline-row /).filter({ hasText });

/** The rows between two that hold these words. */
function between(rows: string[], first: string, last: string) {
  // Takes the first row that holds the words; neither marker is part of the result. With markers
  // at 3 and 7, rows 4 to 6 are returned. A marker that is not found counts as -1 and shifts the
  // stretch, which the comparison of whole lists then shows.
  const placeOf = (words: string) => rows.findIndex((text) => text.includes(words));
  return rows.slice(placeOf(first) + 1, placeOf(last));
}

test("every report of the bot is read, and a broken one takes no other with it", async ({
  page,
}) => {
  await openSeeded(page, REPORTS);
  const rows = between(await readTimeline(page), "One moment.", "Thank you for trying!");
  // Cuts off one word and the time at the end, so "Priority high Today 3:05 pm" becomes "Priority
  // high". A row with nothing but those two becomes "", which is why an empty text is expected
  // below.
  const reports = rows.map((text) => text.replace(/ ?\w+ \d+:\d\d [ap]m$/, ""));
  expect(reports).toEqual([
    "Priority high",
    "Priority high",
    "Priority high",
    "Assigned to Ben Okafor",
    "Add Tag <b>Moved</b>",
    "Http targets triggered: Warehouse, Accounting",
    "",
    "Order #1041 : Cancel",
    "Order #1041 : Full amount refund",
    "Order #1041 : Refund shipping",
    expect.stringContaining("And the two others?"),
    "Order #1042 : Cancel The order has left the warehouse. Try Again",
    "Order #1042 Full amount refund (#1042) Try Again",
    "Order #1042 : Refund shipping",
    expect.stringContaining("(#1043). Can’t refund order."),
    expect.stringContaining("(#1043). Can’t refund shipping amount."),
    "20 points were added.",
    "Add Tag",
    "Conversation Status Closed",
  ]);
});

test("a failed change to an order is not repeated from its report", async ({ page, app }) => {
  await openSeeded(page, REPORTS);
  await expect(row(page, "Conversation Status").getByLabel("Done", { exact: true })).toBeVisible();
  await expect(row(page, "Can’t refund order").getByLabel("Not done")).toBeVisible();
  await row(page, "refund (#1042)").getByRole("button", { name: "Try Again" }).tap();
  await expectToast(page, "Open the order to try again");
  // A request goes by its operation where it has one, and by its path otherwise, so both kinds can
  // be searched for a refund or a new message.
  const asked = app.demo.requests.map(({ operation, path }) => operation ?? path);
  expect(asked.filter((name) => /refund|createMessage/i.test(name))).toEqual([]);
});

test("a report that the service refuses says so, and is sent again", async ({ page, app }) => {
  // Taken before anything is sent and counted at the end: the list is the one the demo stores
  // into.
  const messages = app.demo.state.workspaces[0].messagesOf(`conversation-${ORDERS}`);
  await openSeeded(page, ORDERS);
  await editor(page).tap();
  await page.keyboard.type("You are welcome /");
  await button(page, "Priority").tap();
  await button(page, "high").tap();
  // Breaks off just the request that carries the report. The agent's words travel the same path
  // and go on through fallback(), so the report fails alone.
  await page.route("**/helpdesk-agent", (route) =>
    route.request().postData()?.includes('"type":"bca"') ? route.abort() : route.fallback(),
  );
  await button(page, "Send").tap();
  const resend = row(page, "Priority high").getByRole("button", {
    name: "Failed, please try again",
  });
  await expect(resend).toBeVisible();

  await page.unrouteAll();
  await resend.tap();
  // A time in the row means that the report has been sent. The count that follows shows that the
  // failed try left no second one behind.
  await expect(row(page, "Priority high")).toContainText(/\d:\d\d [ap]m/);
  expect(messages.filter(({ type }) => type === "bca")).toHaveLength(1);
});

test("the screen of an order shows it before its products have come, and says what has not", async ({
  page,
  app,
}) => {
  await openSeeded(page, ORDERS);
  const answered = Promise.withResolvers<void>();
  const products = { operation: "getProductsInOrder", times: Infinity };
  // The refusal itself is held back until the promise is resolved. That gives the test two moments
  // to look at: products still awaited, with the summary already there, and products refused.
  // Lasting until calm(), it also meets a repeated request.
  app.demo.commands.fault({ ...products, status: 400, until: answered.promise });
  await timeline(page).getByText("Order #10311").tap();
  await expect(page.getByText("Order Summary")).toBeVisible();
  await expect(page.getByText("Delivery charges")).toBeVisible();
  const sum = page.getByText("Items total", { exact: true });
  await expect(sum).toBeHidden();
  answered.resolve();
  await expect(page.getByText("Could not be loaded")).toBeVisible();
  app.demo.commands.calm();
  await button(page, "Try again").tap();
  await expect(sum).toBeVisible();
});

test("orders are read in their own currency, and deleted", async ({ page }) => {
  await openSeeded(page, ORDERS);
  const rows = between(await readTimeline(page), "has the mugs?", "Found it, thanks!");
  // In the first card the sums agree: one vase at $64.5 and three mugs for $59.97 make $124.47,
  // and 1 + 3 make the four items. The euro card keeps its own sign beside the others in dollars.
  expect(rows).toEqual([
    "Order #10311 Mar 5, 2024 Fulfilled AMT $124.47 ITEMS 4 Selected items Pebble vase x1 $64.5 Harbour mug x3 $59.97",
    expect.stringContaining("These are your others:"),
    expect.stringMatching(/Apr 18, 2024 .* AMT €12480.50 .* x2 €12480.5$/),
    "Order #10313 Mar 5, 2024 SHIPPED AMT $124.47 ITEMS 4",
    "Order #10314 Pending Amount $0.00 Items -",
    "",
    "Order Amount $0.00 Items -",
    "This message was deleted by Ben Okafor",
  ]);

  const card = timeline(page).getByText("Order #10311");
  await choose(page, card, "Delete");
  // The seeded row above names Ben; a message that the agent deletes herself says "You".
  await expect(timeline(page).getByText("This message was deleted by You")).toBeVisible();
  await expect(card).toBeHidden();
});
