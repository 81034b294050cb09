import { setTimeout as wait } from "node:timers/promises";
import type { AppServer } from "../scripts/appServer.ts";
import { median, number, type Report } from "./figures.ts";
import { lateFrames, openPhone, openSlowly, type SlowPage } from "./page.ts";
import { close, conversations, getApp, getBareTimeline, getBrowser, openInbox } from "./stage.ts";

/** Rows that the inbox shows without scrolling. */
const ROWS = 5;
const FINGER_RESTS = 90;
/** Milliseconds there and back on a good mobile network. */
const LATENCY = 100;

interface History {
  length: number;
  /** Every second message is of another kind than text. */
  mixed?: boolean;
}

function writeHistories({ demo }: AppServer, ids: string[], history: History) {
  for (const [row, conversationId] of ids.entries()) {
    // No text twice: the app remembers the ones that it has laid out.
    for (const message of demo.commands.history({ conversationId, ...history })) {
      if (message.mediaValue?.startsWith("No. ")) message.mediaValue += ` ${row}`;
    }
  }
}

/** The inbox and the bare page, each with conversations of the same messages at its top. */
async function openBoth(history: History) {
  const [app, bare] = [await getApp(), await getBareTimeline()];
  const ids = (await conversations()).slice(0, ROWS).map(({ id }) => id);
  const benchIds = ids.map((_, row) => `conversation-${row + 1}`);
  writeHistories(app, ids, history);
  writeHistories(bare, benchIds, history);
  const context = await openPhone(await getBrowser());
  await context.addInitScript((benchIds) => Object.assign(window, { benchIds }), benchIds);
  const pages = { app: await openInbox(), bare: await openSlowly(context, bare.url) };
  await wait(4000);
  return pages;
}

/** Milliseconds from the lifted finger to the end of the first frame that has a message. */
async function tapTime({ page, devtools }: SlowPage, row: number): Promise<number> {
  const measurement = await page.evaluateHandle(() => ({
    time: new Promise<number>((resolve) => {
      let start = 0;
      addEventListener("touchend", ({ timeStamp }) => (start = timeStamp), {
        capture: true,
        once: true,
      });
      const look = () => {
        if (!document.querySelector('[role="log"]')?.textContent?.includes("No. ")) {
          return requestAnimationFrame(look);
        }
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = () => resolve(performance.now() - start);
        port2.postMessage("drawn");
      };
      look();
    }),
  }));
  const { x = 0, y = 0 } =
    (await page.getByTestId("conversation-row").nth(row).boundingBox()) ?? {};
  const touchPoints = [{ x: x + 100, y: y + 10 }];
  await devtools.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints });
  await wait(FINGER_RESTS);
  await devtools.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
  return measurement.evaluate(({ time }) => time);
}

async function visit(slow: SlowPage, row: number): Promise<number> {
  const time = await tapTime(slow, row);
  await wait(1500);
  await slow.page.getByRole("button", { name: "Back", exact: true }).tap();
  await slow.page.getByRole("log").waitFor({ state: "detached" });
  await wait(500);
  return time;
}

interface Pair {
  app: number;
  bare: number;
}

/** Both pages in turn: a machine is slower at some moments than others. */
async function openingTimes(latency: number) {
  const times = { first: [] as Pair[], later: [] as Pair[] };
  for (let start = 0; start < 5; start++) {
    const { app, bare } = await openBoth({ length: 60 });
    for (const { devtools } of [app, bare]) {
      if (!latency) break;
      const unlimited = { offline: false, downloadThroughput: -1, uploadThroughput: -1 };
      await devtools.send("Network.enable");
      await devtools.send("Network.emulateNetworkConditions", { ...unlimited, latency });
    }
    for (let row = 0; row < ROWS; row++) {
      const pair = { app: await visit(app, row), bare: await visit(bare, row) };
      times[row === 0 ? "first" : "later"].push(pair);
    }
    await Promise.all([close(app), close(bare)]);
  }
  return times;
}

/** With the whole history in the first page. */
async function scrollBack(slow: SlowPage, length: number): Promise<number> {
  await slow.page.route("**/helpdesk-agent", (route) => {
    const postData = route
      .request()
      .postData()
      ?.replace(/"pageSize":\d+/, `"pageSize":${length}`);
    return route.continue({ postData });
  });
  await tapTime(slow, 0);
  await wait(3000);
  const share = await lateFrames(slow);
  await close(slow);
  return share;
}

async function lateShares() {
  const pairs: Pair[] = [];
  for (let i = 0; i < 5; i++) {
    const { app, bare } = await openBoth({ length: 2000, mixed: true });
    pairs.push({ app: await scrollBack(app, 2000), bare: await scrollBack(bare, 2000) });
  }
  return pairs;
}

const both = (pairs: Pair[], digits: number) =>
  (["app", "bare"] as const)
    .map((side) => number(median(pairs.map((one) => one[side])), digits))
    .join(" and ");

export async function measure(report: Report) {
  const { first, later } = await openingTimes(0);
  const reportOpening = (what: string, pairs: Pair[]) =>
    report(
      what,
      number(median(pairs.map(({ app, bare }) => app / bare)), 2),
      "1.5",
      `${both(pairs, 0)} ms`,
    );
  reportOpening("Tap on a row to the first messages, over the bare list", later);
  reportOpening("The same for the first tap after the start", first);
  const overNetwork = await openingTimes(LATENCY);
  reportOpening(`The same for later taps, with ${LATENCY} ms to the service`, overNetwork.later);

  const shares = await lateShares();
  report(
    "Late frames in 2,000 messages of mixed kinds, above the bare list",
    `${number(median(shares.map(({ app, bare }) => app - bare)), 1)} points`,
    "5",
    `${both(shares, 1)} %`,
  );
}
