/*
 * Measures the message timeline against a bare one: the time from a tap on a row to its first
 * messages, with and without network latency, and the work of a scrolled frame. openBoth writes
 * the same histories to both servers and opens a page on each; tapTime and visit then walk through
 * the rows, while openHistory loads one long conversation for scrolling. Histories must be written
 * before the pages open, because no event tells an open page of them.
 */
import { setTimeout as wait } from "node:timers/promises";
import type { AppServer } from "../scripts/appServer.ts";
import { inTurn, type Pair, type Report, ratio } from "./figures.ts";
import { frameWork, openPhone, openSlowly, type SlowPage } from "./page.ts";
import { close, conversations, getApp, getBareTimeline, getBrowser, openInbox } from "./stage.ts";

/** Rows that the inbox shows without scrolling. */
const ROWS = 5;
/**
 * Milliseconds between touch and lift. The clock starts at the lift, so work that a page begins at
 * the touch gets this head start uncounted.
 */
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
      // The history command returns the conversation's own array, so this changes what the server
      // holds. In row 3 such a text gets " 3" at its end.
      if (message.mediaValue?.startsWith("No. ")) message.mediaValue += ` ${row}`;
    }
  }
}

function sessionHeaders({ demo }: AppServer) {
  const [workspace] = demo.state.workspaces;
  const [agent] = Object.values(workspace.users);
  if (!agent) throw new Error("The demo has no agents");
  // Opened straight in the server's state, so the bare page needs no sign-in form.
  const session = demo.state.sessions.open(agent, workspace.id, "");
  return {
    "Content-Type": "application/json",
    Authorization: `Bearer ${session.token}`,
    "x-refresh": session.refresh,
    "x-tenant": workspace.id,
  };
}

/** The inbox and the bare page, each with conversations of the same messages at its top. */
async function openBoth(history: History) {
  const [app, bare] = [await getApp(), await getBareTimeline()];
  const ids = (await conversations()).slice(0, ROWS).map(({ id }) => id);
  // The bare page has a server and data of its own, hence ids of its own, conversation-1 to
  // conversation-5.
  const benchIds = ids.map((_, row) => `conversation-${row + 1}`);
  writeHistories(app, ids, history);
  writeHistories(bare, benchIds, history);
  const context = await openPhone(await getBrowser());
  const constants = { benchIds, benchHeaders: sessionHeaders(bare) };
  await context.addInitScript((all) => Object.assign(window, all), constants);
  const pages = { app: await openInbox(), bare: await openSlowly(context, bare.url) };
  await wait(4000);
  return pages;
}

/** Milliseconds from the lifted finger to the end of the first frame that has a message. */
async function tapTime({ page, devtools }: SlowPage, row: number): Promise<number> {
  // The promise is wrapped in an object because evaluateHandle would wait for a bare one, and the
  // finger must come down while it is still pending.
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
        // A message posted from a frame callback is handled in a later task, as a rule after that
        // frame is drawn, so its layout and paint count too.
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
  // Old messages must be gone, else the next tapTime would find them at once and stop its clock
  // too early.
  await slow.page.getByRole("log").waitFor({ state: "detached" });
  await wait(500);
  return time;
}

/** Both pages in turn: a machine is slower at some moments than others. */
async function openingTimes(starts: number, latency = 0) {
  const times = { first: [] as Pair[], later: [] as Pair[] };
  for (let start = 0; start < starts; start++) {
    const { app, bare } = await openBoth({ length: 60 });
    for (const { devtools } of [app, bare]) {
      if (!latency) break;
      const unlimited = { offline: false, downloadThroughput: -1, uploadThroughput: -1 };
      await devtools.send("Network.enable");
      // Set only after the pages have loaded, so the latency slows the visits and not the start. A
      // throughput of -1 means no limit.
      await devtools.send("Network.emulateNetworkConditions", { ...unlimited, latency });
    }
    for (let row = 0; row < ROWS; row++) {
      const pair = { app: await visit(app, row), bare: await visit(bare, row) };
      // Three starts give 3 first pairs and 12 later ones, as four of the five rows follow the
      // first.
      times[row === 0 ? "first" : "later"].push(pair);
    }
    await Promise.all([close(app), close(bare)]);
  }
  return times;
}

/** With the whole history in the first page. */
async function openHistory(slow: SlowPage, length: number) {
  // Must stand before the tap that asks for the messages. A "pageSize":30 in the request becomes
  // "pageSize":2000 for a length of 2000.
  await slow.page.route("**/helpdesk-agent", (route) => {
    const postData = route
      .request()
      .postData()
      ?.replace(/"pageSize":\d+/, `"pageSize":${length}`);
    return route.continue({ postData });
  });
  await tapTime(slow, 0);
  await wait(3000);
}

async function scrolledFrames() {
  const { app, bare } = await openBoth({ length: 2000, mixed: true });
  for (const page of [app, bare]) await openHistory(page, 2000);
  const frames = await inTurn(
    5,
    () => frameWork(app),
    () => frameWork(bare),
  );
  await Promise.all([close(app), close(bare)]);
  return frames;
}

export async function measure(report: Report) {
  const reportOpening = (what: string, worst: number, pairs: Pair[]) =>
    report({ what, worst, ...ratio(pairs) });
  const { first, later } = await openingTimes(3);
  reportOpening("Tap on a row to the first messages, over the bare list", 2.71, later);
  reportOpening("The same for the first tap after the start", 2.65, first);
  const overNetwork = await openingTimes(2, LATENCY);
  const late = `The same for later taps, with ${LATENCY} ms to the service`;
  reportOpening(late, 1.46, overNetwork.later);

  report({
    what: "Work for a scrolled frame of mixed messages, over the bare list",
    worst: 2.15,
    ...ratio(await scrolledFrames(), 1),
  });
}
