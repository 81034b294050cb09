import type { Page } from "@playwright/test";

/** Holds the timers of one length, and gives what ends them: the page's others must go on running. */
export async function holdTimers(page: Page, length: number) {
  const waiting = await page.evaluateHandle((heldTime) => {
    const { setTimeout } = window;
    const held: (() => void)[] = [];
    const holding = (run: () => void, time?: number, ...values: unknown[]) =>
      time === heldTime ? -held.push(run) : setTimeout(run, time, ...values);
    Object.assign(window, { setTimeout: holding });
    return { held, setTimeout };
  }, length);
  return () =>
    waiting.evaluate(({ held, setTimeout }) => {
      Object.assign(window, { setTimeout });
      for (const run of held) run();
    });
}
