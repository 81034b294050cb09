import { expect, type Page, test } from "@playwright/test";
import { MOST_REPEATS, watchForStorms } from "./storms";

const ask = (page: Page, bodies: string[]) =>
  page.evaluate(async (all) => {
    for (const body of all) await fetch("/list", { method: "POST", body });
  }, bodies);

const same = (times: number) => Array.from({ length: times }, () => "count=10");

test("one request over and over is a storm, unless something calls for it", async ({ page }) => {
  const errors = async () => (await page.pageErrors()).map(({ message }) => message);
  await watchForStorms(page);
  await page.route("**/*", (route) => route.fulfill({ contentType: "text/html", body: "" }));
  await page.goto("http://localhost/");

  await ask(page, Object.keys(same(2 * MOST_REPEATS)));
  for (const cause of [
    () => page.touchscreen.tap(10, 10),
    () => page.keyboard.press("Enter"),
    () => page.evaluate(() => new WebSocket("ws://localhost/").close()),
  ]) {
    await ask(page, same(MOST_REPEATS));
    await cause();
  }
  await ask(page, same(MOST_REPEATS));
  expect(await errors()).toEqual([]);

  await ask(page, same(1));
  await expect.poll(errors).toEqual(["A storm of requests: POST /list count=10"]);
});
