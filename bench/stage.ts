// What the subjects are measured on. Each piece is started when a subject first needs it.
import { spawnSync } from "node:child_process";
import { setTimeout as wait } from "node:timers/promises";
import { type BrowserContext, chromium } from "@playwright/test";
import { serveFiles, startAppServer } from "../scripts/appServer.ts";
import { buildWeb } from "../scripts/buildWeb.ts";
import { findChromium } from "../scripts/chromium.ts";
import { openPhone, openSlowly, type SlowPage } from "./page.ts";

const started: { close(): Promise<void> }[] = [];

function once<Piece extends { close(): Promise<void> }>(start: () => Promise<Piece>) {
  let piece: Piece | undefined;
  return async () => {
    if (!piece) {
      piece = await start();
      started.push(piece);
    }
    return piece;
  };
}

export async function clearStage() {
  for (const piece of started) await piece.close();
}

const browserWith = (scriptFlag = "") =>
  once(() =>
    chromium.launch({
      executablePath: findChromium(),
      args: [
        "--disable-background-networking",
        "--enable-precise-memory-info",
        // Else the first error that a watched page catches has the browser read the whole script again.
        `--js-flags=--no-enable-lazy-source-positions ${scriptFlag}`,
      ],
    }),
  );

export const getBrowser = browserWith();
/** It compiles no script at run time, as the phones' engine. */
export const getInterpreter = browserWith("--jitless");

/** The app with a large demo workspace, and the storage of an agent who is signed in to it. */
export const getApp = once(async () => {
  const app = await startAppServer({
    port: 0,
    app: serveFiles(buildWeb()),
    demo: { conversations: 12000 },
  });
  return { ...app, session: await signIn(app.url) };
});

/** Each is a module of that name here, and a build of its own: none pays for another's code. */
const barePage = (name: string) =>
  once(() => startAppServer({ port: 0, app: serveFiles(buildBarePage(name)) }));

const getBare = barePage("App");
export const getBareTimeline = barePage("BareTimeline");

function buildBarePage(name: string): string {
  console.log("Building the bare page …");
  const folder = `dist-bare/${name}`;
  const { status } = spawnSync("expo", ["export", "--platform", "web", "--output-dir", folder], {
    stdio: ["ignore", "ignore", "inherit"],
    env: { ...process.env, BARE_PAGE: name },
  });
  if (status !== 0) process.exit(1);
  return folder;
}

/** Has the service send so many conversations with the first page. */
async function loadAtOnce(context: BrowserContext, size: number) {
  await context.route("**/views/conversations", async (route) => {
    const body = route.request().postDataJSON();
    body.filters.size = size;
    await route.continue({ postData: JSON.stringify(body) });
  });
}

async function signIn(url: string) {
  const context = await openPhone(await getBrowser());
  const page = await context.newPage();
  await page.goto(url);
  await page.getByLabel("Email", { exact: true }).fill("ann@demo.test");
  await page.getByLabel("Password", { exact: true }).fill("demo-demo");
  await page.getByRole("button", { name: "Login" }).click();
  await page.getByTestId("conversation-row").first().waitFor();
  await wait(1000);
  const session = await context.storageState();
  await context.close();
  return session;
}

/** The app with this many conversations loaded; without a number, with its own first page. */
export async function openInbox(size?: number, browser = getBrowser) {
  const { url, session } = await getApp();
  const context = await openPhone(await browser(), session);
  if (size) await loadAtOnce(context, size);
  return openSlowly(context, url);
}

export async function openBarePage(size: number) {
  const { url } = await getBare();
  const rows = (await conversations()).slice(0, size);
  const context = await openPhone(await getBrowser());
  await context.addInitScript((benchRows) => Object.assign(window, { benchRows }), rows);
  return openSlowly(context, url);
}

/** Those of the inbox, in its order. */
export async function conversations() {
  const [workspace] = (await getApp()).demo.state.workspaces;
  const open = [...workspace.conversations.values()].filter(
    ({ status, isArchived }) => status === "OPEN" && !isArchived,
  );
  return open.sort((a, b) => Number(b.lastMessageTime) - Number(a.lastMessageTime));
}

export async function close({ page }: SlowPage) {
  await page.context().close();
}
