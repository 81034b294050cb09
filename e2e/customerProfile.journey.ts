import type { Page } from "@playwright/test";
import { answer } from "./alerts";
import { dragUntil, heightOf } from "./fingers";
import { watchModules } from "./modules";
import { button, timeline, widget } from "./screen";
import { expect, signIn, test } from "./workspace";

/** Has bought five times, in two shops. */
const CONVERSATION = "conversation-283";
const ADDRESS = `/inbox?id=${CONVERSATION}`;

const tab = (page: Page, name: string) => page.getByRole("tab", { name });
const heading = (page: Page, name: string) => page.getByRole("heading", { name, exact: true });
const tick = (page: Page, name: string) => page.getByRole("checkbox", { name, exact: true });

async function openProfile(page: Page, newcomer?: string) {
  await page.goto(ADDRESS);
  if (newcomer) await signIn(page, newcomer);
  await tab(page, "Profile").click();
  await expect(heading(page, "Orders")).toBeVisible();
}

/** One stands above the other, in the column or in its editor. */
const above = (of: (page: Page, name: string) => ReturnType<typeof heading>) =>
  async function expectAbove(page: Page, upper: string, lower: string) {
    await expect
      .poll(async () => (await heightOf(of(page, upper))) - (await heightOf(of(page, lower))))
      .toBeLessThan(0);
  };
const widgetAbove = above(heading);
const rowAbove = above(tick);

test("the column is arranged for all by an owner, and by an agent for themselves", async ({
  page,
  app,
}) => {
  const [workspace] = app.demo.state.workspaces;
  await openProfile(page, "ann@demo.test");
  await widgetAbove(page, "Orders", "Recharge");

  await button(page, "Customise").click();
  await dragUntil(page.getByLabel("Move Smile"), page.getByLabel("Move Customer Profile"), () =>
    rowAbove(page, "Smile", "Customer Profile"),
  );
  await tick(page, "Summary").click();
  await rowAbove(page, "Notes", "Summary");
  app.demo.commands.fault({ path: "tenant/ucp-widgets/globalTenantWidgets", status: 500 });
  const alert = await answer(page, () => button(page, "Done").click(), "accept");
  expect(alert).toContain("Oops! Something went wrong.");
  await rowAbove(page, "Smile", "Customer Profile");
  await expect(tick(page, "Summary")).not.toBeChecked();
  await button(page, "Done").click();
  await widgetAbove(page, "Smile", "Orders");
  await expect(heading(page, "Summary")).toHaveCount(0);

  await openProfile(page);
  await widgetAbove(page, "Smile", "Orders");
  await expect(heading(page, "Summary")).toHaveCount(0);

  // Ben has no layout yet, and his own changes nobody else's.
  Object.assign(workspace.conversations.get(CONVERSATION) ?? {}, { assignee: "agent-ben" });
  const shared = structuredClone(workspace.brands[0]?.widgets);
  await page.evaluate(() => localStorage.clear());
  await openProfile(page, "ben@demo.test");
  await widgetAbove(page, "Smile", "Orders");
  await expect(heading(page, "Summary")).toHaveCount(0);
  await button(page, "Customise").click();
  await tick(page, "Smile").click();
  await tick(page, "Summary").click();
  await button(page, "Done").click();
  await expect(heading(page, "Summary")).toBeVisible();
  await expect(heading(page, "Smile")).toHaveCount(0);
  expect(workspace.brands[0]?.widgets).toEqual(shared);
  expect(workspace.users["agent-ben"]?.widgets).toMatchObject({ hiddenWidgets: ["Smile"] });

  // Whoever only looks writes over nothing.
  const writes = () =>
    app.demo.requests.filter(({ path }) => path.startsWith("tenant/ucp-widgets"));
  const before = writes().length;
  await button(page, "Customise").click();
  await button(page, "Done").click();
  await expect(button(page, "Done")).toHaveCount(0);
  expect(writes()).toHaveLength(before);
});

test("the profile loads when it is first shown, and keeps its place", async ({ page, app }) => {
  const sent = () => app.demo.requests.map(({ operation, path }) => operation ?? path);
  const evaluatedModules = await watchModules(page, "Customise");
  await page.goto(ADDRESS);
  await signIn(page);
  await expect(timeline(page)).toBeVisible();
  await expect.poll(sent).toContain("getLastShopifyOrder");
  const evaluated = (await evaluatedModules()).map(({ path }) => path);
  expect(evaluated).toContain("src/conversation/screen/ConversationTabs.tsx");
  expect(evaluated.filter((path) => path.startsWith("src/customer/widgets/"))).toEqual([]);
  const before = sent();

  await tab(page, "Profile").click();
  const summary = heading(page, "Summary");
  await expect(page.getByText("5 orders")).toBeAttached();
  await expect(page.getByText("Total 5").first()).toBeAttached();
  await expect(page.getByLabel("Loading")).toHaveCount(0);
  const ofWidgets = sent().slice(before.length);
  const once = ["stats", "siteAverage", "fetchSmileIOProperties", "draftOrdersCountByUID"];
  expect(ofWidgets).toEqual(expect.arrayContaining(once));
  expect(before.filter((name) => once.includes(name))).toEqual([]);

  await summary.scrollIntoViewIfNeeded();
  const place = await heightOf(summary);
  for (const name of ["Chat", "Profile", "Chat", "Profile"]) await tab(page, name).click();
  expect(await heightOf(summary)).toBe(place);
  // Whatever a new start had sent would be there before the next page of the orders.
  const orders = widget(page, "Orders");
  await orders.getByRole("button", { name: "Next" }).click();
  await expect(orders.getByText("2/3")).toBeAttached();
  await expect(page.getByLabel("Loading")).toHaveCount(0);
  expect(
    sent()
      .filter((name) => once.includes(name))
      .sort(),
  ).toEqual([...once].sort());
});

test("another customer's widgets start afresh", async ({ page, app }) => {
  const id = app.demo.state.workspaces[0].conversations.get(CONVERSATION)?.creator?.id;
  await openProfile(page, "ann@demo.test");
  await expect(page.getByText("5 orders")).toBeAttached();
  app.demo.commands.emit({
    event: "UPDATE_LEAD",
    data: { id, properties: { id: "customer-146" } },
  });
  await expect(page.getByText("0 orders")).toBeAttached();
  await expect(page.getByText("Total 5")).toHaveCount(0);
});

test("what could not be loaded comes when the agent looks again", async ({ page, app }) => {
  for (const operation of ["orders", "stats", "getNotesByPerson"]) {
    app.demo.commands.fault({ operation, status: 400 });
  }
  await openProfile(page, "ann@demo.test");
  await expect(page.getByText("Could not be loaded").first()).toBeAttached();
  await expect(page.getByLabel("Loading")).toHaveCount(0);
  await expect(page.getByTestId("customer-note")).toHaveCount(0);
  await tab(page, "Chat").click();
  await tab(page, "Profile").click();
  await expect(page.getByText("5 orders")).toBeAttached();
  await expect(page.getByText("#11135", { exact: true })).toBeAttached();
  await expect(page.getByTestId("customer-note")).toHaveCount(2);
});

test("what has failed before the first look at it is there all the same", async ({ page, app }) => {
  const paths = ["ucp/getPersonProperties", "helpdesk-agent/customerportal/settings"];
  for (const path of paths) app.demo.commands.fault({ path, status: 400 });
  await page.goto(ADDRESS);
  await signIn(page);
  for (const path of paths) {
    await expect
      .poll(() => app.demo.requests.some((one) => one.path.startsWith(path) && one.status === 400))
      .toBe(true);
  }
  await expect(timeline(page)).toBeVisible();
  await tab(page, "Profile").click();
  await expect(button(page, "Edit attributes")).toBeVisible();
  await expect(widget(page, "Knowledge Base")).toContainText("POPULAR TOPICS");
  await expect(page.getByText("Could not be loaded")).toHaveCount(0);
});

test("points and gauges show what the service knows, and no zeros where it refuses", async ({
  page,
  app,
}) => {
  const refused = { status: 400, times: Infinity };
  for (const operation of ["stats", "siteAverage", "fetchSmileIOProperties"]) {
    app.demo.commands.fault({ operation, ...refused });
  }
  await openProfile(page, "ann@demo.test");
  await expect(page.getByText("Could not be loaded")).toHaveCount(2);
  await expect(page.getByLabel(/^Total Orders/)).toHaveCount(0);
  await expect(page.getByTestId("toast")).toHaveCount(0);

  app.demo.commands.calm();
  await openProfile(page);
  await expect(page.getByText("#88283")).toHaveCount(2);
  await expect(page.getByText("little-tide.stores.test")).toBeVisible();
  await expect(page.getByLabel("Total Orders: 5 orders vs 2.5")).toBeAttached();
});
