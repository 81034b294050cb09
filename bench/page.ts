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

/** The share of frames that came later than 20 ms after the one before, in percent. */
export async function lateFrames(
  { page, devtools }: SlowPage,
  towards: "bottom" | "top" = "bottom",
): Promise<number> {
  await page.evaluate(() => {
    const frames: number[] = [];
    const note = (time: number) => {
      frames.push(time);
      requestAnimationFrame(note);
    };
    requestAnimationFrame(note);
    Object.assign(window, { frames });
  });
  for (const way of [12000, 12000, -12000, 12000]) {
    await devtools.send("Input.synthesizeScrollGesture", {
      x: 195,
      y: 500,
      yDistance: towards === "top" ? way : -way,
      speed: 4000,
      gestureSourceType: "touch",
    });
  }
  const frames = await page.evaluate(() => (window as unknown as { frames: number[] }).frames);
  const late = frames.filter((time, i) => time - (frames[i - 1] ?? time) > 20);
  return (100 * late.length) / frames.length;
}

/** Megabytes of the page's objects that are still needed. */
export async function memoryInUse({ devtools }: SlowPage): Promise<number> {
  await devtools.send("HeapProfiler.collectGarbage");
  const { usedSize } = await devtools.send("Runtime.getHeapUsage");
  return usedSize / 2 ** 20;
}
