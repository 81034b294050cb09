/*
 * Scrolls the inbox and a bare list of the same conversations by turns and reports how much more
 * work a frame of the inbox takes.
 */
import { setTimeout as wait } from "node:timers/promises";
import { inTurn, type Report, ratio } from "./figures.ts";
import { frameWork } from "./page.ts";
import { close, openBarePage, openInbox } from "./stage.ts";

export async function measure(report: Report) {
  const [app, bare] = [await openInbox(2000), await openBarePage(2000)];
  await wait(3000);
  // The first rolls compile what draws the rows.
  for (const page of [app, bare, app, bare]) await frameWork(page);
  const frames = await inTurn(
    15,
    () => frameWork(app),
    () => frameWork(bare),
  );
  // Both contexts go, while the browser stays for later subjects.
  await Promise.all([close(app), close(bare)]);
  report({
    what: "Work for a scrolled frame of the inbox, over the bare list",
    worst: 1.59,
    ...ratio(frames, 1),
  });
}
