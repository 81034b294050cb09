/*
 * Tests the storm watcher on an empty page, where requests are sent by hand. Counts are driven
 * exactly to the limit, with and without a cause, before one request more raises the error.
 */
import { expect, type Page, test } from "@playwright/test";
import { MOST_REPEATS, watchForStorms } from "./storms";

const ask = (page: Page, bodies: string[]) =>
  page.evaluate(async (all) => {
    for (const body of all) await fetch("/list", { method: "POST", body });
  }, bodies);

const repeated = (times: number, ...bodies: string[]) =>
  Array.from({ length: times }, () => bodies).flat();

test("one request over and over is a storm, unless something calls for it", async ({ page }) => {
  const errors = async () => (await page.pageErrors()).map(({ message }) => message);
  await watchForStorms(page);
  await page.route("**/*", (route) => route.fulfill({ contentType: "text/html", body: "" }));
  await page.goto("http://localhost/");

  // If a cause failed to reset the count, the next 25 requests would pass the limit and leave an
  // error.
  for (const cause of [
    () => page.touchscreen.tap(10, 10),
    () => page.keyboard.press("Enter"),
    () => page.evaluate(() => new WebSocket("ws://localhost/").close()),
    () => ask(page, ["something new"]),
  ]) {
    await ask(page, repeated(MOST_REPEATS, "count=10"));
    await cause();
  }
  // Alternating two known requests resets nothing: each reaches 25, and the next one is the 26th.
  await ask(page, repeated(MOST_REPEATS, "count=10", "something new"));
  expect(await errors()).toEqual([]);

  await ask(page, ["count=10"]);
  await expect.poll(errors).toEqual(["A storm of requests: POST /list count=10"]);
});
