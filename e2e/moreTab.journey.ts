/*
 * Drives the app through its workspace list and checks against the demo server that a switch takes
 * hold, that a refused one changes nothing, and that the More tab catches up after a lost
 * connection. The tests sign in through `start`; those that switch go on through `openWorkspaces`,
 * tap a `row` there and read back with `present` where the app now stands. They also write to the
 * demo's state, faults and network, so the order of those writes and the taps is part of each
 * test.
 */
import type { Page } from "@playwright/test";
import { button } from "./screen";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";

/**
 * Exact, so that a button which merely contains the workspace's name, as the Workspace entry of
 * the More tab does, is not taken for its row.
 */
const row = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
/** That of the More tab, beside which the present workspace stands. */
const present = (page: Page, name: string) =>
  button(page, "Workspace").filter({ hasText: name }).filter({ visible: true });

async function openWorkspaces(page: Page) {
  await button(page, "More").tap();
  await button(page, "Workspace").tap();
}

async function start(page: Page, email?: string) {
  await page.goto("/");
  await signIn(page, email);
}

test("an agent moves to another workspace and finds nothing of the first", async ({
  page,
  app,
}) => {
  const [, nettle] = app.demo.state.workspaces;
  // The name includes a count, so "All 12" matches. The text therefore tells one workspace's inbox
  // from another's.
  const allView = page.getByRole("button", { name: /^All\s*\d+/ });
  await start(page);
  await button(page, /Views$/).tap();
  await expect(page.getByText("Urgent orders")).toBeVisible();
  // Has to be read before the switch, as the count is gone afterwards.
  const before = await allView.textContent();

  await openWorkspaces(page);
  await expect(row(page, "Tidewick")).toHaveAttribute("aria-selected", "true");
  // Capitals against "Nettle & Finch" show that the search ignores case. Tidewick's going proves
  // that the filter has worked before the tap.
  await page.getByPlaceholder("Search", { exact: true }).fill("FINCH");
  await expect(row(page, "Tidewick")).toHaveCount(0);
  await row(page, "Nettle & Finch").tap();

  // `allTextContents` below does not wait, so without this line the loop could run over a list
  // that is still empty.
  await expect(page.getByRole("button", { name: /CUSTOMER|VISITOR/ }).first()).toBeVisible();
  const customers = [...(nettle?.customers.values() ?? [])];
  const known = customers.map(({ firstName, lastName }) => `${firstName} ${lastName}`);
  for (const text of await page.getByRole("button", { name: /CUSTOMER/ }).allTextContents()) {
    expect(known.some((name) => text.includes(name))).toBe(true);
  }
  // Beside its name the tab may say that a customer waits.
  await button(page, /Views$/).tap();
  await expect(allView).toBeVisible();
  await expect(page.getByText("Urgent orders")).toHaveCount(0);
  expect(await allView.textContent()).not.toBe(before);
  await button(page, "More").tap();
  await expect(present(page, "Nettle & Finch")).toBeVisible();
});

test("a switch that is refused leaves the agent where she is, and she is told", async ({
  page,
  app,
}) => {
  await start(page);
  await openWorkspaces(page);
  // Set once the list is open, so that the tap below meets it. The toast must carry the server's
  // own message.
  app.demo.commands.fault({
    path: "auth/switchtenant",
    status: 403,
    answer: { data: { message: "This workspace is closed." } },
  });
  await row(page, "Nettle & Finch").tap();
  await expectToast(page, "This workspace is closed.");
  await button(page, "More").tap();
  await expect(present(page, "Tidewick")).toBeVisible();
});

test("a system administrator finds and enters a workspace of others", async ({ page, app }) => {
  // Requests with an empty query are left out, so the list holds real searches alone.
  const searches = () =>
    app.demo.requests.flatMap(({ path, query }) =>
      path === "tenant/brand" && query.searchQuery ? [query.searchQuery] : [],
    );
  await start(page, "sam@demo.test");
  await openWorkspaces(page);
  await expect(row(page, "Finch Outlet")).toBeVisible();
  await expect(row(page, "Tidewick")).toHaveCount(0);

  const search = page.getByPlaceholder("Search", { exact: true });
  await search.pressSequentially("tide", { delay: 20 });
  await expect(row(page, "Tidewick")).toBeVisible();
  await expect(row(page, "Finch Outlet")).toHaveCount(0);
  // Four keys, 20 ms apart, make one request: "t", "ti" and "tid" are not sent.
  expect(searches()).toEqual(["tide"]);
  await search.fill("");
  await expect(row(page, "Finch Outlet")).toBeVisible();
  expect(searches()).toEqual(["tide"]);

  app.demo.commands.fault({ path: "tenant/brand", status: 400 });
  await search.fill("tide");
  await expect(page.getByText("Could not be loaded")).toBeVisible();
  // The earlier list must not stay beneath the error, where it would pass for the result of the
  // search.
  await expect(row(page, "Finch Outlet")).toHaveCount(0);
  await button(page, "Try again").tap();
  await row(page, "Tidewick").tap();
  await button(page, "More").tap();
  await expect(present(page, "Tidewick")).toBeVisible();
  await expect(page.getByText("Sam Adeyemi")).toBeVisible();
});

test("what changed while the connection was away shows in the More tab", async ({ page, app }) => {
  const { commands, state } = app.demo;
  await start(page);
  await button(page, "More").tap();
  await expect(page.getByText("Ann Whitlock")).toBeVisible();
  await expect.poll(() => commands.listeners()).toBe(1);
  commands.network({ up: false });
  // The name changes only once nobody listens. No live event can bring it then, so the app has to
  // load it again when the connection returns.
  await expect.poll(() => commands.listeners()).toBe(0);
  Object.assign(state.workspaces[0].users["agent-ann"] ?? {}, { lastName: "Whitlock-Reyes" });
  commands.network({ up: true });
  await expect(page.getByText("Ann Whitlock-Reyes")).toBeVisible();
});
