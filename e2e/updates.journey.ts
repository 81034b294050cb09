/*
 * Both tests set the version that the demo server offers, open the app and look for the screen
 * that asks for an update. A mandatory newer version puts that screen in place of the sign-in,
 * while an optional one lets the agent work. The second test then changes the stored version while
 * the app is open and signs out, which makes the screen appear.
 */
import type { Page } from "@playwright/test";
import { button } from "./screen";
import { expect, signIn, test } from "./workspace";

const title = (page: Page) => page.getByRole("heading", { name: "We're better than ever!" });

/** Where "Update App" leads; nothing outside this machine is opened. */
async function updateLink(page: Page) {
  await page.evaluate(() => {
    window.open = (address) => {
      document.body.dataset.opened = String(address);
      return null;
    };
  });
  await page.getByRole("button", { name: "Update App" }).click();
  return page.locator("body").getAttribute("data-opened");
}

test("a newer mandatory version stops the app with its notes", async ({ page, app }) => {
  app.demo.commands.version({ version: "1.1.0", isMandatory: true });
  await page.goto("/");
  await expect(title(page)).toBeVisible();
  await expect(page.getByText("- Replies are saved while you type")).toBeVisible();
  await expect(page.getByRole("link", { name: "See more details" })).toBeVisible();
  // A list here also checks the count, so one more button beside "Update App" would fail.
  await expect(page.getByRole("button")).toHaveText(["Update App"]);
  expect(await updateLink(page)).toBe("https://tidewick.test/app");
});

test("an optional version stops nobody, until it becomes mandatory", async ({ page, app }) => {
  const checks = () => app.demo.requests.filter(({ path }) => path.includes("app-versioning"));
  app.demo.commands.version({ version: "1.1.0", isMandatory: false });
  await page.goto("/");
  await signIn(page);
  await button(page, "More").click();
  await expect(page.getByRole("button", { name: "Sign Out" })).toBeVisible();
  // Two checks have been made by now, and neither carried the agent's token, although one may
  // follow the sign-in.
  expect(checks().map(({ status, headers }) => [status, headers.authorization])).toEqual([
    [200, undefined],
    [200, undefined],
  ]);
  await expect(title(page)).toBeHidden();

  app.demo.state.appVersions.web = {
    version: "1.1.0",
    isMandatory: "true",
    releaseNotes: [],
    releaseNotesUrl: "",
  };
  await page.getByRole("button", { name: "Sign Out" }).click();
  await expect(title(page)).toBeVisible();
  await expect(page.getByText(/whats new|See more details/)).toHaveCount(0);
  expect(await updateLink(page)).toContain("play.google.com");
});
