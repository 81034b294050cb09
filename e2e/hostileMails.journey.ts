import { button, timeline } from "./screen";
import { expect, signIn, test } from "./workspace";

const HOSTILE = [
  `<a${' x="<a "'.repeat(20_000)}<`,
  "<!--x-->".repeat(60_000),
  "<b>".repeat(30_000) + "</i>".repeat(30_000),
];

// A trace copies the huge pages at every step: that is slow, and would count as the app's time.
test.use({ trace: "off" });

test("mails made to freeze the app take as long as others of their size", async ({ page, app }) => {
  test.slow();
  await page.goto("/");
  await signIn(page);
  await expect.poll(app.demo.commands.listeners).toBe(1);
  const devTools = await page.context().newCDPSession(page);
  await devTools.send("Performance.enable");
  /** What the page has computed, without what it has waited on a busy machine. */
  async function processorTime() {
    const { metrics } = await devTools.send("Performance.getMetrics");
    return metrics.find(({ name }) => name === "ThreadTime")?.value ?? Number.NaN;
  }

  /** The messages arrive, the app starts with them, and the agent scrolls and reads each whole. */
  async function timeWith(name: string, mails: string[]) {
    const titles = mails.map((_, place) => `${name} ${place}.`);
    const before = await processorTime();
    mails.forEach((mail, place) => {
      // The words behind it are more than a bubble shows.
      app.demo.commands.customerStarts({ text: `${titles[place]}${mail} ${"and ".repeat(2000)}` });
    });
    const first = page.getByText(`${name} 0.`);
    await expect(first).toBeVisible();
    const arriving = (await processorTime()) - before;
    // The count begins anew with the page.
    await page.reload({ waitUntil: "commit" });
    const atStart = await processorTime();
    await first.hover();
    await page.mouse.wheel(0, 1000);
    await expect(first).not.toBeInViewport();
    await page.mouse.wheel(0, -1000);
    for (const title of titles) {
      await page.getByText(title).click();
      await timeline(page).getByRole("button", { name: "Show More" }).click();
      await expect(page.getByTitle("Full message").contentFrame().getByText(title)).toBeAttached();
      await button(page, "Back").last().click();
      await expect(page.getByTitle("Full message")).toBeHidden();
      await button(page, "Back").click();
      await expect(timeline(page)).toBeHidden();
    }
    return arriving + (await processorTime()) - atStart;
  }

  const paragraph = "<p>Woven by <b>hand</b> from undyed wool, in three sizes.</p>";
  const ofTheirSize = HOSTILE.map(({ length }) => paragraph.repeat(length / paragraph.length));
  const ordinary = await timeWith("Ordinary", ofTheirSize);
  const hostile = await timeWith("Hostile", HOSTILE);
  expect(hostile).toBeGreaterThan(0);
  expect(hostile).toBeLessThan(2 * ordinary);
});
