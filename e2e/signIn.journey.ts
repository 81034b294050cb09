/*
 * Drives the sign-in form and the life of a session: signing in and out, remembered credentials,
 * refused input, failures, and expiry. The tests judge by what the page shows and, where traffic
 * matters, by the demo's request log. Steps that hold, break or expire something come before the
 * action they are to affect.
 */
import { button } from "./screen";
import { expect, holdRequests, signIn, test } from "./workspace";

test("an agent signs in, stays signed in over a reload, and signs out", async ({ page }) => {
  await page.goto("/");
  // Stray spaces and capitals around the address must not prevent signing in.
  await signIn(page, "  ANN@demo.test ");
  await expect(button(page, "Inbox")).toHaveAttribute("aria-selected", "true");

  // An init script runs before the page's own scripts, so it has to be registered before the
  // reload. The observer then catches even a brief flash of the sign-in screen, which a check
  // after loading would miss. It watches the document because the body may not exist yet.
  await page.addInitScript(() => {
    new MutationObserver((_, observer) => {
      if (!document.body?.textContent?.includes("Sign in to Velmarion")) return;
      Object.assign(window, { sawSignIn: true });
      observer.disconnect();
    }).observe(document, { childList: true, subtree: true });
  });
  await page.reload();
  await expect(button(page, "Inbox")).toBeVisible();
  expect(await page.evaluate(() => "sawSignIn" in window)).toBe(false);

  await button(page, "More").click();
  await page.getByRole("button", { name: "Sign Out" }).click();
  await expect(page.getByText("Sign in to Velmarion")).toBeVisible();
  await expect(button(page, "Inbox")).toBeHidden();
});

test("a remembered sign-in is offered and signs in with one tap", async ({ page }) => {
  await page.goto("/");
  await page.getByRole("checkbox", { name: "Remember Me" }).click();
  await signIn(page);
  await button(page, "More").click();
  await page.getByRole("button", { name: "Sign Out" }).click();

  await expect(page.getByText("Saved Credentials")).toBeVisible();
  await page.getByRole("button", { name: "ann@demo.test" }).click();
  await expect(button(page, "Inbox")).toBeVisible();
});

test("what is missing is said without a request", async ({ page, app }) => {
  await page.goto("/");
  // Both fields are wrong here, and the address is complained of first. Once it is valid, its
  // message gives way to the one about the password.
  await signIn(page, "ann@demo", "");
  await expect(page.getByText("Invalid Email entered.")).toBeVisible();
  await signIn(page, "ann@demo.test", "");
  await expect(page.getByText("Invalid Email entered.")).toBeHidden();
  await expect(page.getByText("Password is required.")).toBeVisible();
  expect(app.demo.requests.filter(({ path }) => path.startsWith("auth"))).toEqual([]);
});

test("failures are told and leave the fields as they were", async ({ page, app }) => {
  await page.goto("/");
  await signIn(page, "ann@demo.test", "wrong");
  await expect(page.getByText("Incorrect username or password.")).toBeVisible();
  await expect(page.getByLabel("Email", { exact: true })).toHaveValue("ann@demo.test");

  app.demo.commands.network({ up: false });
  await signIn(page);
  await expect(page.getByText("Something went wrong. Please try again later.")).toBeVisible();
});

test("a second press while the first still runs sends nothing", async ({ page, app }) => {
  await page.goto("/");
  // Holding the first request open makes sure the Enter below falls while it is still running.
  const release = await holdRequests(page, "**/auth");
  await signIn(page);
  await page.getByLabel("Password", { exact: true }).press("Enter");
  release();
  await expect(button(page, "Inbox")).toBeVisible();
  expect(app.demo.requests.filter(({ path }) => path === "auth")).toHaveLength(1);
});

test("a session that ends under way is refreshed once, and once refused leads out", async ({
  page,
  app,
}) => {
  await page.goto("/");
  await signIn(page);
  await expect(button(page, "Inbox")).toBeVisible();

  // Away first: a request of the old page would refresh the session too.
  await page.goto("about:blank");
  app.demo.commands.expire();
  // Emptied in place, so the counts below cover just what the reopened page sends.
  app.demo.requests.length = 0;
  await page.goto("/");
  await expect(button(page, "Inbox")).toBeVisible();
  // The last config request must end in 200, which shows that the work was repeated after the
  // refresh.
  await expect
    .poll(() => app.demo.requests.filter(({ path }) => path === "tenant/config").at(-1)?.status)
    .toBe(200);
  expect(app.demo.requests.some(({ status }) => status === 401)).toBe(true);
  // Several requests may meet the expired session together, yet they must share a single refresh.
  expect(app.demo.requests.filter(({ path }) => path.endsWith("/refresh"))).toHaveLength(1);

  // Expiry forces the page to ask for a refresh, and the revoked session makes that refresh fail.
  app.demo.commands.revoke();
  app.demo.commands.expire();
  await page.reload();
  await expect(page.getByText("Your session has ended. Please sign in again.")).toBeVisible();
});
