import { setTimeout as wait } from "node:timers/promises";
import { median, number, type Report } from "./figures.ts";
import { lateFrames, type SlowPage } from "./page.ts";
import { close, openBarePage, openInbox } from "./stage.ts";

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

export async function measure(report: Report) {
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
}
