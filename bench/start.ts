/*
 * Starts the app and the bare page anew for every timing and reports two things: the ratio of
 * their times to the first row, and the code evaluated up to then.
 */
import { inTurn, number, type Report, ratio } from "./figures.ts";
import { type FirstRow, readFirstRow, type SlowPage } from "./page.ts";
import { close, openBarePage, openInbox } from "./stage.ts";

export async function measure(report: Report) {
  // Each start overwrites its side, so the second report below tells of the last start alone. Both
  // sides are unset until inTurn has run them.
  const last = {} as Record<"app" | "bare", FirstRow>;
  const start = async (side: keyof typeof last, open: () => Promise<SlowPage>) => {
    const page = await open();
    last[side] = await readFirstRow(page);
    await close(page);
    return last[side].time;
  };
  const starts = ratio(
    await inTurn(
      9,
      () => start("app", () => openInbox()),
      () => start("bare", () => openBarePage(10)),
    ),
  );
  report({ what: "Warm start to the first row, over the bare page", worst: 2.17, ...starts });

  // A module too many is lost in the time of a start, but not here.
  const { app, bare } = last;
  report({
    what: "Code evaluated by then",
    measured: app.size / 1000,
    worst: 1955,
    unit: " kB",
    from: `${app.modules} modules; ${number(bare.size / 1000)} kB and ${bare.modules} for the bare page`,
  });
}
