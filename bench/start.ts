import { number, type Report } from "./figures.ts";
import { firstRowTime } from "./page.ts";
import { close, openBarePage, openInbox } from "./stage.ts";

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

export async function measure(report: Report) {
  const start = await startRatio();
  report(
    "Warm start to the first row, over the bare page",
    number(start.app / start.bare, 2),
    "1.5",
    `${number(start.app)} and ${number(start.bare)} ms`,
  );
}
