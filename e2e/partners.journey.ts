/*
 * Drives the "Draft Orders", "Recharge" and "Retextion" widgets of a customer's profile: their
 * pages, the details a card opens, and what they show when requests fail or come late. Tests open
 * a seeded conversation's profile, look for cards and buttons inside one widget's region, and
 * mostly read the opened details from the whole page. Faults are set by operation name before the
 * step that sends the request, and calm() comes before "Try again", which would otherwise fail as
 * well.
 */
import type { Locator, Page } from "@playwright/test";
import { openSeeded } from "./reading";
import { button, watchOpening } from "./screen";
import { expectNoToast } from "./toasts";
import { expect, test } from "./workspace";

/** Conversations of the demo, by what their customers have. */
const DRAFTS = 25;
const DRAFT_IN_RUPEES = 148;
const RECHARGE = 18;
const FIVE_OF_RECHARGE = 20;
const RETEXTION = 16;

async function openProfile(page: Page, number: number) {
  await openSeeded(page, number);
  await page.getByRole("tab", { name: "Profile" }).tap();
}

const widget = (page: Page, name: string) => page.getByRole("region", { name, exact: true });

/**
 * A card is a button that contains the text, in any case and any position, so "Order Total" finds
 * every card that shows a total and "PAUSED" only those in that state.
 */
const card = (place: Page | Locator, text: string) =>
  place.getByRole("button").filter({ hasText: text });

/**
 * Does not wait for the new page. Callers check the page number or the cards afterwards.
 */
const turn = (list: Locator) => list.getByRole("button", { name: "Next", exact: true }).tap();

/** The numbers on the cards of a widget. */
const numbers = (list: Locator) => list.getByText(/^#/).allTextContents();

test("a customer's draft orders are paged, and one opens as the shop holds it", async ({
  page,
}) => {
  await openProfile(page, DRAFTS);
  const drafts = widget(page, "Draft Orders");
  await expect(drafts.getByText("Total 3")).toBeVisible();
  // Three drafts at two to a page give 2 and then 1.
  await expect(card(drafts, "Order Total")).toHaveCount(2);
  await turn(drafts);
  await expect(drafts.getByText("2/2")).toBeVisible();
  await expect(card(drafts, "Order Total")).toHaveCount(1);

  await card(drafts, "Order Total").tap();
  await expect(page.getByText("Order Summary")).toBeVisible();
  await expect(page.getByText("Items total")).toBeVisible();
  await button(page, "Close").last().tap();
  // Closing the details leads back to the page the card was on, not to the first.
  await expect(drafts.getByText("2/2")).toBeVisible();
});

test("a draft in another currency than the shop's shows its own prices", async ({ page }) => {
  await openProfile(page, DRAFT_IN_RUPEES);
  await card(widget(page, "Draft Orders"), "Order Total").last().tap();
  // Label and amount follow each other without a space in the element's text, so the patterns join
  // them. The total needs at least five digits: Rs.12345 would match, Rs.1234 would not.
  await expect(page.getByText(/^Tip₹\d/)).toBeVisible();
  await expect(page.getByText(/^TotalRs\.\d{5}/)).toBeVisible();
});

test("subscriptions of Recharge show what comes next, or what came last, and every charge", async ({
  page,
}) => {
  await openProfile(page, RECHARGE);
  const recharge = widget(page, "Recharge");
  await card(recharge, "Active").tap();
  await expect(page.getByText("Next Charge StatusQUEUED")).toBeVisible();
  await expect(page.getByText("Open in ReCharge")).toBeVisible();
  // Has to watch before the tap; the function it returns gives the addresses opened since.
  const opened = await watchOpening(page);
  await button(page, "Open in ReCharge").tap();
  await expect
    .poll(opened)
    .toEqual([
      expect.stringMatching(
        /^http:\/\/[^/]+\/admin\/customers\/\w+\/subscriptions\/\?shop=tidewick\.stores\.test$/,
      ),
    ]);
  await button(page, "Close").last().tap();

  // A cancelled subscription has no charge ahead, so its details tell of the last one instead.
  await card(recharge, "Cancelled").tap();
  await expect(page.getByText("Last Charge Statussuccess")).toBeVisible();
  await button(page, "View all").tap();
  const charges = page.getByRole("dialog", { name: "All Charges" });
  await expect(charges.getByText("$24.00")).toHaveCount(4);
  await expect(charges.getByText("8.50")).toBeVisible();
  // On a narrow phone a long status leaves the prices in their column.
  await page.setViewportSize({ width: 360, height: 780 });
  // The anchored pattern picks only the price heading and the cells that read exactly $24.00.
  // Their right edges are rounded to whole pixels, so 331.6 and 332.3 both count as 332.
  const edges = await charges
    .getByText(/^(Total Price|\$24\.00)$/)
    .evaluateAll((cells) => cells.map((cell) => Math.round(cell.getBoundingClientRect().right)));
  // A set drops duplicates, so a size of 1 means that all edges are in line.
  expect(new Set(edges).size).toBe(1);
  await charges.getByRole("button", { name: "Close" }).tap();
  await expect(charges).toBeHidden();
});

test("a subscription that could not be loaded says so, and comes at the next attempt", async ({
  page,
  app,
}) => {
  await openProfile(page, RECHARGE);
  const { fault, calm } = app.demo.commands;
  // Nine failures outlast any few repeats the page may make by itself; calm() removes what is left
  // of them.
  fault({ operation: "fetchSingleRechargeSubscription", times: 9, status: 503 });
  await card(widget(page, "Recharge"), "Active").tap();
  await expect(page.getByText("Could not be loaded").first()).toBeVisible();
  await expect(page.getByText("Next Charge Amount")).toBeHidden();
  calm();
  await button(page, "Try again").first().tap();
  await expect(page.getByText("Next Charge StatusQUEUED")).toBeVisible();
  await expect(page.getByText("Could not be loaded")).toBeHidden();
});

test("five subscriptions fill three pages", async ({ page }) => {
  await openProfile(page, FIVE_OF_RECHARGE);
  const recharge = widget(page, "Recharge");
  const pages: string[][] = [];
  for (const place of ["1/3", "2/3", "3/3"]) {
    // The numbers are read at once, without waiting, so the page number must be right first.
    await expect(recharge.getByText(place)).toBeVisible();
    pages.push(await numbers(recharge));
    if (place !== "3/3") await turn(recharge);
  }
  expect(pages.map(({ length }) => length)).toEqual([2, 2, 1]);
  // Five different numbers among 2 + 2 + 1 cards: none is shown twice and none is lost.
  expect(new Set(pages.flat()).size).toBe(5);
});

test("subscriptions of Retextion show what their state asks for", async ({ page }) => {
  await openProfile(page, RETEXTION);
  const retextion = widget(page, "Retextion");
  await card(retextion, "PAUSED").tap();
  await expect(page.getByText("Paused Until")).toBeVisible();
  // A paused subscription has no next charge, and dashes take the place of the date.
  await expect(page.getByText("Next Charge Scheduled At--")).toBeVisible();
  const opened = await watchOpening(page);
  await button(page, "Open in Retextion").tap();
  await expect
    .poll(opened)
    .toEqual([expect.stringMatching(/\/customers\/subscriptions\/gid:\/\/shopify\/\w+\/\d+$/)]);
  await button(page, "Close").last().tap();

  await turn(retextion);
  await card(retextion, "CANCELLED").first().tap();
  await expect(page.getByText("Cancellation ReasonHas more than enough of it")).toBeVisible();
  await expect(page.getByText("Last Charge AmountUSD 35.00")).toBeVisible();
  await expect(page.getByText("Paused Until")).toBeHidden();
});

/**
 * The requests that fill the three widgets. Draft Orders needs two of them, the list and its
 * count.
 */
const OPERATIONS = [
  "draftOrders",
  "draftOrdersCountByUID",
  "fetchRechargeSubscription",
  "fetchRetextionSubscriptions",
];

async function expectInWidgets(page: Page, text: string) {
  for (const name of ["Recharge", "Retextion", "Draft Orders"]) {
    await expect(widget(page, name).getByText(text)).toBeVisible();
  }
  // A failure is told inside the widget alone, without a toast on top.
  await expectNoToast(page);
}

test("widgets whose requests are refused say so, and are filled once the agent tries again", async ({
  page,
  app,
}) => {
  for (const operation of OPERATIONS) {
    app.demo.commands.fault({ operation, status: 400, times: Infinity });
  }
  await openProfile(page, RETEXTION);
  await expectInWidgets(page, "Could not be loaded");
  app.demo.commands.calm();
  const retextion = widget(page, "Retextion");
  // Pressed in one widget only, yet the message has to vanish from the whole page: a single
  // attempt asks again for all that failed.
  await retextion.getByRole("button", { name: "Try again" }).tap();
  await expect(page.getByText("Could not be loaded")).toHaveCount(0);
  await expect(card(retextion, "PAUSED")).toBeVisible();

  // Nor do the cards of one page stand under the number of the next.
  const operation = "fetchRetextionSubscriptions";
  app.demo.commands.fault({ operation, status: 400, times: Infinity });
  await turn(retextion);
  await expect(retextion.getByText("Could not be loaded")).toBeVisible();
  // The paused card belongs to the first page and must not remain when the second fails to load.
  await expect(card(retextion, "PAUSED")).toBeHidden();
  app.demo.commands.calm();
  await retextion.getByRole("button", { name: "Try again" }).tap();
  await expect(card(retextion, "CANCELLED").first()).toBeVisible();
});

test("the widgets of a visitor without a profile are empty, and ask for nothing they cannot name", async ({
  page,
  app,
}) => {
  const conversation = app.demo.state.workspaces[0].conversations.get(`conversation-${RETEXTION}`);
  // Takes away all that names the customer except a cookie. This happens before the profile opens,
  // so its requests are built from the reduced record.
  Object.assign(conversation ?? {}, { creator: {}, creatorId: "", cookieId: "stranger", from: "" });
  await openProfile(page, RETEXTION);
  await expectInWidgets(page, "Total 0");
  // Read after the widgets have shown their totals, when their requests have already been made.
  const asked = app.demo.requests.map(({ operation }) => operation);
  expect(asked).toContain("fetchRechargeSubscription");
  expect(asked).not.toContain("fetchRetextionSubscriptions");
});

test("of two cards that are tapped in turn the last one opens, whatever comes late", async ({
  page,
  app,
}) => {
  await openProfile(page, RECHARGE);
  const cards = card(widget(page, "Recharge"), "Order Total");
  const { promise, resolve } = Promise.withResolvers<void>();
  // Answers to this operation wait until `promise` is resolved, so both cards can be tapped before
  // either is answered.
  app.demo.commands.fault({ operation: "fetchSingleRechargeSubscription", until: promise });
  // For a moment the first one's screen does not lie over the second card yet.
  const second = await cards.last().elementHandle();
  // dispatchEvent() sends the click straight to the element, without checking whether something
  // covers it, as a tap would.
  await cards.first().dispatchEvent("click");
  await expect(page.getByText("Order #61000")).toBeAttached();
  await second?.dispatchEvent("click");
  await expect(page.getByText("Order #61001")).toBeAttached();
  await expect(page.getByText("Cancelled").last()).toBeVisible();
  // Picks out the answer for the first card by the id in its request. Listening starts before
  // resolve(), or the answer could be missed.
  const late = page.waitForResponse(
    (response) => response.request().postDataJSON()?.variables?.id === "61000",
  );
  resolve();
  await (await late).finished();
  await button(page, "View all").tap();
  await expect(page.getByText("All Charges")).toBeVisible();
  await expect(page.getByText("Order #61001")).toBeAttached();
  // The first card's answer has arrived by now and must not have brought its order back.
  await expect(page.getByText("Order #61000")).toHaveCount(0);
});
