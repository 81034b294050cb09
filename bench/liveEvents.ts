/*
 * Measures what customers' messages cost an open inbox: the median work for a single one, in a
 * large list and in a small one, and the longest task during a burst. The demo's commands send the
 * messages, and the figures are read from the page that receives them.
 */
import { setTimeout as wait } from "node:timers/promises";
import { median, number, type Report } from "./figures.ts";
import { workDone } from "./page.ts";
import { close, conversations, getApp, openInbox } from "./stage.ts";

/** Milliseconds of work for one message of a customer. */
async function eventCost(size: number) {
  const app = await getApp();
  const inbox = await openInbox(size);
  // Work left over from the start would otherwise count towards the first messages.
  await wait(6000);
  const ids = (await conversations()).map(({ id }) => id);
  const costs: number[] = [];
  for (let i = 0; i < 30; i++) {
    const before = await workDone(inbox);
    // Places 10 to 39 are written to, a different conversation each time, so even the list of 50
    // has enough of them.
    app.demo.commands.customerWrites({ conversationId: ids[10 + i] ?? "", text: "Any news?" });
    await wait(400);
    // The counter gives seconds since the start, hence the difference: from 1.250 to 1.262 is 12
    // ms. The wait comes before the second reading, so that the drawing is counted too.
    costs.push(1000 * ((await workDone(inbox)) - before));
  }
  await close(inbox);
  return median(costs);
}

/** The longest time that the page could not draw while 500 messages came in at once. */
async function longestBlock() {
  const app = await getApp();
  const inbox = await openInbox(2000);
  await wait(4000);
  await inbox.page.evaluate(() => {
    // The browser reports tasks from 50 ms upwards. The 0 is the result when there are none, where
    // Math.max of nothing would give -Infinity.
    const blocks: number[] = [0];
    new PerformanceObserver((list) => {
      for (const { duration } of list.getEntries()) blocks.push(duration);
    }).observe({ type: "longtask" });
    Object.assign(window, { blocks });
  });
  // Nothing is awaited between the messages, which is what makes them a burst.
  for (const { id } of (await conversations()).slice(0, 500)) {
    app.demo.commands.customerWrites({ conversationId: id, text: "Any news?" });
  }
  await wait(5000);
  const blocks = await inbox.page.evaluate(
    () => (window as unknown as { blocks: number[] }).blocks,
  );
  await close(inbox);
  return Math.max(...blocks);
}

export async function measure(report: Report) {
  const event = { many: await eventCost(5000), few: await eventCost(50) };
  report({
    what: "One live event with 5,000 conversations, over 50",
    measured: event.many / event.few,
    worst: 1.13,
    from: `${number(event.many, 1)} and ${number(event.few, 1)} ms`,
  });
  report({
    what: "Longest block in a burst of 500 events",
    measured: await longestBlock(),
    worst: 77,
    unit: " ms",
  });
}
