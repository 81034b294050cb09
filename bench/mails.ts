import { setTimeout as wait } from "node:timers/promises";
import { NEWSLETTER } from "../demo/data/mails.ts";
import { type Pair, type Report, ratio } from "./figures.ts";
import { type SlowPage, workDone } from "./page.ts";
import { close, conversations, getApp, getInterpreter, openInbox } from "./stage.ts";

const PAIRS = 4;

/** Some thousand tags, as mails have that are too long to be shown whole. */
const LONG_MAIL = NEWSLETTER.sent.slice(0, 50_000);

/** Milliseconds of work for a conversation, from the tap until all that it shows is drawn. */
async function openingWork(slow: SlowPage, row: number): Promise<number> {
  const before = await workDone(slow);
  await slow.page.getByTestId("conversation-row").nth(row).tap();
  await slow.page.getByRole("log").getByText("No. ").last().waitFor();
  await wait(4000);
  const work = 1000 * ((await workDone(slow)) - before);
  await slow.page.getByRole("button", { name: "Back", exact: true }).tap();
  await slow.page.getByRole("log").waitFor({ state: "detached" });
  await wait(500);
  return work;
}

/** Two rows, one with long mails and one with a line in place of each. */
async function openings(): Promise<Pair[]> {
  const { demo } = await getApp();
  const [mails = "", lines = "", first = ""] = (await conversations()).map(({ id }) => id);
  const write = (conversationId: string, visit: number, rest = "") => {
    const messages = demo.commands.history({ conversationId, length: 10 });
    for (const [place, message] of messages.entries()) {
      // No text twice: the app remembers the ones that it has laid out.
      message.mediaValue = `<p>No. ${visit} ${place}</p>${rest}`;
    }
  };
  const pairs: Pair[] = [];
  for (let visit = 0; visit < PAIRS; visit++) {
    write(mails, visit, LONG_MAIL);
    write(lines, visit);
    write(first, visit);
    const rows = (await conversations()).map(({ id }) => id);
    const inbox = await openInbox(undefined, getInterpreter);
    // Slow enough already.
    await inbox.devtools.send("Emulation.setCPUThrottlingRate", { rate: 1 });
    await wait(3000);
    // The first conversation after a start also loads the screen.
    await openingWork(inbox, rows.indexOf(first));
    pairs.push({
      app: await openingWork(inbox, rows.indexOf(mails)),
      bare: await openingWork(inbox, rows.indexOf(lines)),
    });
    await close(inbox);
  }
  return pairs;
}

export async function measure(report: Report) {
  report({
    what: "Work to open a conversation of long mails, over one of short lines",
    worst: 1.96,
    ...ratio(await openings()),
  });
}
