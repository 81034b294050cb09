/*
 * Drives the search tab against the demo service: finding and opening conversations, late and
 * failed answers, the history of searches, and loading further pages. Each test starts signed in
 * with the tab open, and searches by filling the field and pressing Enter. The tests prepare
 * records directly in the demo's state, and some use its request log or the stored "root" entry to
 * check or arrange what the page alone does not show.
 */
import type { Page } from "@playwright/test";
import { button } from "./screen";
import { expect, signIn, test } from "./workspace";

test.beforeEach(async ({ page }) => {
  await page.goto("/");
  await signIn(page);
  await button(page, "Search").click();
});

const field = (page: Page) => page.getByRole("textbox", { name: "Search" });

/** By role: the inbox stands behind this tab, with rows of its own. */
const results = (page: Page) => page.getByRole("button", { name: /CUSTOMER|VISITOR/ });

/**
 * fill replaces what an earlier search left in the field, and Enter submits it.
 */
async function search(page: Page, text: string) {
  await field(page).fill(text);
  await field(page).press("Enter");
}

test("an agent finds a customer by phone number and opens the conversation", async ({
  page,
  app,
}) => {
  const conversations = [...app.demo.state.workspaces[0].conversations.values()];
  const { creator } = conversations.find((one) => one.creator?.phone) ?? {};
  const own = conversations.filter((one) => one.creator?.id === creator?.id);
  // Every conversation of this customer gets unread messages, since the test can't tell which one
  // the first result is. Opening one sets its count to 0, so exactly one at 0 means that one was
  // opened and the others were left alone.
  for (const one of own) one.agentUnReadMessagesCount = 2;
  await expect(field(page)).toBeFocused();
  await search(page, creator?.phone ?? "");
  await page
    .getByRole("button", { name: `${creator?.firstName} ${creator?.lastName}` })
    .first()
    .click();
  await expect(button(page, "Search")).toBeHidden();
  await expect.poll(() => own.filter((one) => one.agentUnReadMessagesCount === 0)).toHaveLength(1);
});

test("the text that was submitted last wins over a slower answer", async ({ page, app }) => {
  app.demo.commands.fault({ path: "helpdesk-agent/views/conversations", delay: 800 });
  await search(page, "order");
  await search(page, "no such thing");
  await expect(page.getByText("No Results Found")).toBeVisible();
  // "No Results Found" is already on the screen, so there is nothing new to wait for. 1000 ms
  // outlast the delay of 800 ms, and the check after it would catch a late answer to "order" that
  // replaced the newer result.
  await page.waitForTimeout(1000);
  await expect(page.getByText("No Results Found")).toBeVisible();

  app.demo.commands.fault({ path: "helpdesk-agent/views/conversations", status: 400 });
  await search(page, "order");
  await page.getByRole("button", { name: "Try again" }).click();
  await expect(results(page).first()).toBeVisible();
});

test("recent searches survive a restart, run again and can be cleared", async ({ page }) => {
  await search(page, "order");
  await expect(results(page).first()).toBeVisible();
  // The first covers it.
  await search(page, "ORD");
  await expect(results(page).first()).toBeVisible();
  await page.reload();
  await button(page, "Search").click();
  await expect(page.getByRole("button", { name: / in conversations$/ })).toHaveCount(1);
  await page.getByRole("button", { name: "order in conversations" }).click();
  await expect(results(page).first()).toBeVisible();

  await page.getByRole("button", { name: "Clear search" }).click();
  await page.getByRole("button", { name: "Clear history" }).click();
  await expect(page.getByText("Recent Searches")).toBeHidden();
});

test("customers are found by the start of their phone number, page by page", async ({
  page,
  app,
}) => {
  // The road there is an earlier search for customers.
  await search(page, "order");
  // The stored state must exist and hold the first search before it can be edited.
  await page.waitForFunction(() => localStorage.root?.includes('"order"'));
  await page.evaluate(() => {
    const root = JSON.parse(localStorage.getItem("root") ?? "");
    root.search.previousSearches = [{ query: "+1555", type: "CUSTOMERS" }];
    const text = JSON.stringify(root);
    // The entry is written while the page goes away, so that it comes after what the app itself
    // stores in the meantime. The reloaded page then reads the edited history.
    window.addEventListener("pagehide", () => localStorage.setItem("root", text));
  });
  await page.reload();
  await button(page, "Search").click();
  await page.getByRole("button", { name: "+1555 in customers" }).click();
  await expect(page.getByRole("heading", { name: "Customers" })).toBeVisible();
  const customers = [...app.demo.state.workspaces[0].customers.values()];
  // Counts from 0 in the order of the demo's customers: row(12) is the thirteenth.
  const row = (number: number) => {
    const { firstName, lastName } = customers[number] ?? {};
    return page.getByRole("listitem").filter({ hasText: `${firstName} ${lastName}` });
  };
  await expect(row(0)).toBeVisible();
  // Scrolls in two steps, so that the list has cause to load more before row 12 is looked for. The
  // locator waits until that row exists.
  await row(9).scrollIntoViewIfNeeded();
  await row(12).scrollIntoViewIfNeeded();
  await expect(row(12)).toBeVisible();

  await field(page).fill(customers[3]?.phone ?? "");
  await field(page).press("Enter");
  await expect(row(0)).toBeHidden();
  await expect(row(3)).toBeVisible();
});

test("a search that has reached its end asks again only when the agent comes there again", async ({
  page,
  app,
}) => {
  const path = "helpdesk-agent/views/conversations";
  // Gives the "count" of each request that carried a search text, which is the number of results
  // the list already had. Object() turns missing filters into an empty object, so that other
  // requests to the same path are passed over without an error.
  const asked = () =>
    app.demo.requests
      .filter((request) => request.path === path && Object(request.body.filters).searchQuery)
      .map(({ body }) => Object(body.filters).count);
  const conversations = [...app.demo.state.workspaces[0].conversations.values()];
  // Nine matches make the expected requests certain: the first asks from 0 and gets nine, the
  // second asks from 9 and finds the end, hence [0, 9].
  for (const conversation of conversations.slice(0, 9)) conversation.subject = "Zebra rug";
  await search(page, "zebra");
  await expect.poll(asked).toEqual([0, 9]);
  await expect(page.getByRole("progressbar")).toBeHidden();

  // The wheel acts on what lies under the pointer, so the pointer has to be over the list first.
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 2000);
  await expect.poll(asked).toEqual([0, 9, 9]);
  await expect(page.getByRole("progressbar")).toBeHidden();
  await button(page, "Inbox").click();
  await expect(button(page, /^All \(/)).toBeVisible();
  // Going to the inbox must not ask again. The inbox has been awaited above, so the log is read
  // once, without polling.
  expect(asked()).toEqual([0, 9, 9]);
});
