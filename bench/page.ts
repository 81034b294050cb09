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
  const seen = new MutationObserver(() => {
    if (!document.querySelector('[data-testid="conversation-row"]')) return;
    seen.disconnect();
    requestAnimationFrame(() => Object.assign(window, { firstRowAt: performance.now() }));
  });
  seen.observe(document, { childList: true, subtree: true });
}

/** Milliseconds from the start of the page to its first row. */
export async function firstRowTime({ page }: SlowPage): Promise<number> {
  await page.waitForFunction(() => "firstRowAt" in window);
  return page.evaluate(() => (window as unknown as { firstRowAt: number }).firstRowAt);
}

/** Seconds that the page's main thread has worked so far: on anything, or on scripts. */
export async function workDone(
  { devtools }: SlowPage,
  on: "Task" | "Script" = "Task",
): Promise<number> {
  const { metrics } = await devtools.send("Performance.getMetrics");
  return metrics.find(({ name }) => name === `${on}Duration`)?.value ?? 0;
}

/**
 * The share of frames that came later than 20 ms after the one before, in percent, while the list in the
 * middle of the screen rolls on, back and on at 4,000 points a second. The page moves it itself: the
 * browser's made-up swipes touch the screen and scroll nothing.
 */
export async function lateFrames({ page }: SlowPage): Promise<number> {
  const frames = await page.evaluate(async () => {
    let list = document.elementFromPoint(195, 400);
    while (list && list.scrollHeight - list.clientHeight < 30_000) list = list.parentElement;
    if (!list) throw new Error("There is no long list");
    const times = [await new Promise(requestAnimationFrame)];
    for (const speed of [4, 4, -4, 4]) {
      for (const end = performance.now() + 3000; performance.now() < end; ) {
        const time = await new Promise(requestAnimationFrame);
        list.scrollTop += speed * (time - (times.at(-1) ?? time));
        times.push(time);
      }
    }
    if (list.scrollTop < 12_000) throw new Error(`The list stands at ${list.scrollTop}`);
    return times;
  });
  const late = frames.filter((time, i) => time - (frames[i - 1] ?? time) > 20);
  return (100 * late.length) / frames.length;
}

/** Megabytes of the page's objects that are still needed. */
export async function memoryInUse({ devtools }: SlowPage): Promise<number> {
  await devtools.send("HeapProfiler.collectGarbage");
  const { usedSize } = await devtools.send("Runtime.getHeapUsage");
  return usedSize / 2 ** 20;
}
