import { test as base, expect, type Page } from "@playwright/test";
import { type AppServer, serveFiles, startAppServer } from "../scripts/appServer";
import { watchForStorms } from "./storms";
import { watchToasts } from "./toasts";

interface Fixtures {
  app: AppServer;
  offersTwoStep: boolean;
}

/** An agent at a phone, with a demo workspace of its own. */
export const test = base.extend<Fixtures, { server: AppServer }>({
  server: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner reads the names from the pattern
    async ({}, use) => {
      const server = await startAppServer({ port: 0, app: serveFiles("dist") });
      await use(server);
      await server.close();
    },
    { scope: "worker" },
  ],
  baseURL: ({ server }, use) => use(server.url),
  /** The offer of two-step verification covers the inbox after a sign-in: only where it is asked for. */
  offersTwoStep: [false, { option: true }],
  app: [
    async ({ server, page, offersTwoStep }, use) => {
      server.demo.commands.reset();
      if (!offersTwoStep) {
        const answer = { isMFAenabled: true };
        server.demo.commands.fault({
          path: "auth/mfa-status",
          times: Infinity,
          status: 200,
          answer,
        });
      }
      const errors: string[] = [];
      page.on("pageerror", (error) => errors.push(error.message));
      await watchToasts(page);
      await watchForStorms(page);
      await page.addInitScript(letSheetsStand);
      await use(server);
      expect(server.demo.problems, "requests that the service does not know").toEqual([]);
      expect(errors, "errors in the page").toEqual([]);
    },
    { auto: true },
  ],
});

/** On a busy machine a press on a sheet that rises can begin on one row and end on the next. */
function letSheetsStand() {
  const style = new CSSStyleSheet();
  style.replaceSync(':has(> [role="dialog"]) { animation: none !important }');
  document.adoptedStyleSheets = [style];
}

export { expect };

export async function signIn(page: Page, email = "ann@demo.test", password = "demo-demo") {
  await page.getByLabel("Email", { exact: true }).fill(email);
  await page.getByLabel("Password", { exact: true }).fill(password);
  await page.getByRole("button", { name: "Login" }).click();
}

/** Holds back the requests to an address, or those with a text in them. Gives what lets them through. */
export async function holdRequests(page: Page, address: string, text = ""): Promise<() => void> {
  const { promise, resolve } = Promise.withResolvers<void>();
  await page.route(address, async (route) => {
    if ((route.request().postData() ?? "").includes(text)) await promise;
    await route.continue();
  });
  return resolve;
}
