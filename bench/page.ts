import type {
  Browser,
  BrowserContext,
  BrowserContextOptions,
  CDPSession,
  Page,
} from "@playwright/test";

const SLOWDOWN = 4;

export function openPhone(
  browser: Browser,
  storageState?: BrowserContextOptions["storageState"],
): Promise<BrowserContext> {
  return browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    storageState,
  });
}

/** An empty page on a phone whose processor is four times slower than this machine. */
export async function newSlowPage(context: BrowserContext): Promise<SlowPage> {
  const page = await context.newPage();
  // What waits for a page that has failed would wait for ever.
  page.on("pageerror", (failure) => {
    throw failure;
  });
  return { page, devtools: await slowDown(await context.newCDPSession(page)) };
}

export async function slowDown(devtools: CDPSession): Promise<CDPSession> {
  await devtools.send("Emulation.setCPUThrottlingRate", { rate: SLOWDOWN });
  await devtools.send("Performance.enable");
  return devtools;
}

/** A list of conversations on such a phone. */
export async function openSlowly(context: BrowserContext, url: string): Promise<SlowPage> {
  const { page, devtools } = await newSlowPage(context);
  await page.addInitScript(recordFirstRow);
  await page.goto(url);
  await page.getByTestId("conversation-row").first().waitFor();
  return { page, devtools };
}

export interface SlowPage {
  page: Page;
  devtools: CDPSession;
}

function recordFirstRow() {
  // The bundle defines each module with the function that evaluates it at its first use.
  type Define = (evaluate: (...args: unknown[]) => void, ...rest: unknown[]) => void;
  const evaluated: unknown[] = [];
  let define: Define;
  Object.defineProperty(window, "__d", {
    set: (original: Define) => {
      define = (evaluate, ...rest) =>
        original(
          (...args) => {
            evaluated.push(evaluate);
            evaluate(...args);
          },
          ...rest,
        );
    },
    get: () => define,
  });
  const seen = new MutationObserver(() => {
    if (!document.querySelector('[data-testid="conversation-row"]')) return;
    seen.disconnect();
    const modules = evaluated.length;
    requestAnimationFrame(() => {
      const time = performance.now();
      const size = evaluated
        .slice(0, modules)
        .reduce((sum: number, one) => sum + `${one}`.length, 0);
      Object.assign(window, { firstRow: { time, modules, size } });
    });
  });
  seen.observe(document, { childList: true, subtree: true });
}

export interface FirstRow {
  /** Milliseconds from the start of the page. */
  time: number;
  /** Those evaluated by then, and the characters of their code. */
  modules: number;
  size: number;
}

export async function readFirstRow({ page }: SlowPage): Promise<FirstRow> {
  await page.waitForFunction(() => "firstRow" in window);
  return page.evaluate(() => (window as unknown as { firstRow: FirstRow }).firstRow);
}

/** Seconds that the page's main thread has worked so far: on anything, or on scripts. */
export async function workDone(
  { devtools }: SlowPage,
  on: "Task" | "Script" = "Task",
): Promise<number> {
  const { metrics } = await devtools.send("Performance.getMetrics");
  return metrics.find(({ name }) => name === `${on}Duration`)?.value ?? 0;
}

const ROLLED_FRAMES = 120;

/**
 * Milliseconds of work for one frame, while the list in the middle of the screen rolls on by 60 points with
 * each. The page moves it itself: the browser's made-up swipes touch the screen and scroll nothing.
 */
export async function frameWork(slow: SlowPage): Promise<number> {
  const before = await workDone(slow);
  await slow.page.evaluate(async (frames) => {
    let list = document.elementFromPoint(195, 400);
    while (list && list.scrollHeight - list.clientHeight < 30_000) list = list.parentElement;
    if (!list) throw new Error("There is no long list");
    const start = list.scrollTop;
    for (let frame = 0; frame < frames; frame++) {
      await new Promise(requestAnimationFrame);
      list.scrollTop += 60;
    }
    if (list.scrollTop - start < 40 * frames) throw new Error("The list did not roll");
  }, ROLLED_FRAMES);
  return (1000 * ((await workDone(slow)) - before)) / ROLLED_FRAMES;
}

interface HeapSnapshot {
  snapshot: { meta: { node_fields: string[]; node_types: [string[]] } };
  nodes: number[];
}

async function takeSnapshot({ devtools }: SlowPage): Promise<HeapSnapshot> {
  const chunks: string[] = [];
  const keep = ({ chunk }: { chunk: string }) => void chunks.push(chunk);
  devtools.on("HeapProfiler.addHeapSnapshotChunk", keep);
  await devtools.send("HeapProfiler.takeHeapSnapshot");
  devtools.off("HeapProfiler.addHeapSnapshotChunk", keep);
  return JSON.parse(chunks.join(""));
}

/**
 * Megabytes of the page's objects that are still needed. Compiled code is not among them: only a browser
 * makes more of it while the app runs.
 */
export async function memoryInUse(slow: SlowPage): Promise<number> {
  await slow.devtools.send("HeapProfiler.collectGarbage");
  const { snapshot, nodes } = await takeSnapshot(slow);
  const { node_fields: fields, node_types: types } = snapshot.meta;
  const [type, size] = [fields.indexOf("type"), fields.indexOf("self_size")];
  const code = types[0].indexOf("code");
  let bytes = 0;
  for (let node = 0; node < nodes.length; node += fields.length) {
    if (nodes[node + type] !== code) bytes += nodes[node + size] ?? 0;
  }
  return bytes / 2 ** 20;
}
