import { spawnSync } from "node:child_process";
import { setTimeout as wait } from "node:timers/promises";
import { type Browser, type BrowserContext, chromium, type Page } from "@playwright/test";
import {
  firstRowTime,
  lateFrames,
  memoryInUse,
  openPhone,
  openSlowly,
  type SlowPage,
  workDone,
} from "../bench/page.ts";
import { serveFiles, startAppServer } from "./appServer.ts";
import { buildWeb } from "./buildWeb.ts";
import { findChromium } from "./chromium.ts";

const BARE = "dist-bare";

const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1] ?? 0;

function buildBarePage(): string {
  console.log("Building the bare page …");
  const { status } = spawnSync("expo", ["export", "--platform", "web", "--output-dir", BARE], {
    stdio: ["ignore", "ignore", "inherit"],
    env: { ...process.env, BARE_PAGE: "1" },
  });
  if (status !== 0) process.exit(1);
  return BARE;
}

/** Has the service send so many conversations with the first page. */
async function loadAtOnce(context: BrowserContext, size: number) {
  await context.route("**/views/conversations", async (route) => {
    const body = route.request().postDataJSON();
    body.filters.size = size;
    await route.continue({ postData: JSON.stringify(body) });
  });
}

async function signIn(browser: Browser, url: string) {
  const context = await openPhone(browser);
  const page = await context.newPage();
  await page.goto(url);
  await page.getByLabel("Email", { exact: true }).fill("ann@demo.test");
  await page.getByLabel("Password", { exact: true }).fill("demo-demo");
  await page.getByRole("button", { name: "Login" }).click();
  await page.getByTestId("conversation-row").first().waitFor();
  await wait(1000);
  return context.storageState();
}

const app = await startAppServer({
  port: 0,
  app: serveFiles(buildWeb()),
  demo: { conversations: 12000 },
});
const bare = await startAppServer({ port: 0, app: serveFiles(buildBarePage()) });
const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ["--disable-background-networking", "--enable-precise-memory-info"],
});
const session = await signIn(browser, app.url);

/** The app with this many conversations loaded; without a number, with its own first page. */
async function openInbox(size?: number) {
  const context = await openPhone(browser, session);
  if (size) await loadAtOnce(context, size);
  return openSlowly(context, app.url);
}

async function openBarePage(size: number) {
  const context = await openPhone(browser);
  const rows = conversations().slice(0, size);
  await context.addInitScript((benchRows) => Object.assign(window, { benchRows }), rows);
  return openSlowly(context, bare.url);
}

function conversations() {
  const [workspace] = app.demo.state.workspaces;
  const open = [...workspace.conversations.values()].filter(
    ({ status, isArchived }) => status === "OPEN" && !isArchived,
  );
  return open.sort((a, b) => Number(b.lastMessageTime) - Number(a.lastMessageTime));
}

async function close({ page }: SlowPage) {
  await page.context().close();
}

/** Both pages in turn, and the middle of their ratios: a machine is slower at some moments than others. */
async function startRatio() {
  const pairs: { app: number; bare: number }[] = [];
  for (let i = 0; i < 15; i++) {
    const [page, inbox] = [await openBarePage(10), await openInbox()];
    pairs.push({ app: await firstRowTime(inbox), bare: await firstRowTime(page) });
    await Promise.all([close(page), close(inbox)]);
  }
  pairs.sort((a, b) => a.app / a.bare - b.app / b.bare);
  return pairs[pairs.length >> 1] ?? { app: 0, bare: 1 };
}

/** Milliseconds of work for one message of a customer. */
async function eventCost(size: number) {
  const inbox = await openInbox(size);
  await wait(6000);
  const ids = conversations().map(({ id }) => id);
  const costs: number[] = [];
  for (let i = 0; i < 30; i++) {
    const before = await workDone(inbox);
    app.demo.commands.customerWrites({ conversationId: ids[10 + i] ?? "", text: "Any news?" });
    await wait(400);
    costs.push(1000 * ((await workDone(inbox)) - before));
  }
  await close(inbox);
  return median(costs);
}

/** The longest time that the page could not draw while 500 messages came in at once. */
async function longestBlock() {
  const inbox = await openInbox(2000);
  await wait(4000);
  await inbox.page.evaluate(() => {
    const blocks: number[] = [0];
    new PerformanceObserver((list) => {
      for (const { duration } of list.getEntries()) blocks.push(duration);
    }).observe({ type: "longtask" });
    Object.assign(window, { blocks });
  });
  for (const { id } of conversations().slice(0, 500)) {
    app.demo.commands.customerWrites({ conversationId: id, text: "Any news?" });
  }
  await wait(5000);
  const blocks = await inbox.page.evaluate(
    () => (window as unknown as { blocks: number[] }).blocks,
  );
  await close(inbox);
  return Math.max(...blocks);
}

async function memoryGrowth() {
  const inbox = await openInbox(60);
  const visit = async (times: number) => {
    for (let i = 0; i < times; i++) await openAndLeave(inbox.page);
    return memoryInUse(inbox);
  };
  const after5 = await visit(5);
  const after50 = await visit(45);
  await close(inbox);
  return { after5, after50 };
}

async function openAndLeave(page: Page) {
  await page.getByTestId("conversation-row").nth(2).click();
  const back = page.getByRole("button", { name: "Back", exact: true });
  await back.click();
  await back.waitFor({ state: "detached" });
}

async function scrolling(open: () => Promise<SlowPage>) {
  const shares: number[] = [];
  for (let i = 0; i < 3; i++) {
    const page = await open();
    await wait(3000);
    shares.push(await lateFrames(page));
    await close(page);
  }
  return median(shares);
}

const number = (value: number, digits = 0) => value.toFixed(digits);

const table: Record<string, { measured: string; "at most": string; from: string }> = {};
function report(what: string, measured: string, atMost: string, from = "") {
  table[what] = { measured, "at most": atMost, from };
}
// Also where a later measurement fails.
process.on("exit", () => console.table(table));

const start = await startRatio();
report(
  "Warm start to the first row, over the bare page",
  number(start.app / start.bare, 2),
  "1.5",
  `${number(start.app)} and ${number(start.bare)} ms`,
);

const event = { many: await eventCost(5000), few: await eventCost(50) };
report(
  "One live event with 5,000 conversations, over 50",
  number(event.many / event.few, 2),
  "1.5",
  `${number(event.many, 1)} and ${number(event.few, 1)} ms`,
);

const frames = {
  app: await scrolling(() => openInbox(2000)),
  bare: await scrolling(() => openBarePage(2000)),
};
report(
  "Late frames while scrolling, above the bare page",
  `${number(frames.app - frames.bare, 1)} points`,
  "5",
  `${number(frames.app, 1)} and ${number(frames.bare, 1)} %`,
);

report("Longest block in a burst of 500 events", `${number(await longestBlock())} ms`, "100 ms");

const memory = await memoryGrowth();
report(
  "Memory after 50 conversations, over 5",
  number(memory.after50 / memory.after5, 2),
  "1.1",
  `${number(memory.after50, 1)} and ${number(memory.after5, 1)} MB`,
);

await browser.close();
await Promise.all([app.close(), bare.close()]);
