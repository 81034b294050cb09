import { inTurn, type Report, ratio } from "./figures.ts";
import { readFirstRow, type SlowPage } from "./page.ts";
import { close, openBarePage, openInbox } from "./stage.ts";

export async function measure(report: Report) {
  const modules = { app: 0, bare: 0 };
  const start = async (side: keyof typeof modules, open: () => Promise<SlowPage>) => {
    const page = await open();
    const firstRow = await readFirstRow(page);
    await close(page);
    modules[side] = firstRow.modules;
    return firstRow.time;
  };
  const starts = ratio(
    await inTurn(
      9,
      () => start("app", () => openInbox()),
      () => start("bare", () => openBarePage(10)),
    ),
  );
  report({
    what: "Warm start to the first row, over the bare page",
    atMost: 1.5,
    measured: starts.measured,
    from: `${starts.from}; ${modules.app} and ${modules.bare} modules`,
  });
}
