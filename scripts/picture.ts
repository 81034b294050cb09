// Draws the picture at the top of the README anew, from the demo: node scripts/run.mjs picture
import { writeFileSync } from "node:fs";
import { chromium } from "@playwright/test";
import { serveFiles, startAppServer } from "./appServer.ts";
import { buildWeb } from "./buildWeb.ts";
import { findChromium } from "./chromium.ts";

const PICTURE = "docs/screens.png";
/** The demo's customer who has everything. */
const CONVERSATION = "/inbox?id=conversation-112";

/**
 * Port 0 lets the system choose a free one, so the address has to be read from `server.url`.
 */
const server = await startAppServer({ port: 0, app: serveFiles(buildWeb()) });
// The offer of two-step verification would cover the inbox.
server.demo.commands.fault({
  path: "auth/mfa-status",
  times: Infinity,
  status: 200,
  answer: { isMFAenabled: true },
});
const browser = await chromium.launch({ executablePath: findChromium() });
const phone = { width: 390, height: 844 };
const page = await browser.newPage({
  baseURL: server.url,
  viewport: phone,
  deviceScaleFactor: 1.25,
  hasTouch: true,
});

/**
 * `exact` matters for plain names only; Playwright ignores it for a regular expression.
 */
const button = (name: string | RegExp) => page.getByRole("button", { name, exact: true });
const tab = (name: string) => page.getByRole("tab", { name, exact: true });

/** Once every picture has come and nothing moves. */
async function take(): Promise<string> {
  // A quiet network does not mean that animations have ended, hence the fixed wait after it.
  await page.waitForLoadState("networkidle");
  await page.waitForTimeout(2000);
  return (await page.screenshot()).toString("base64");
}

await page.goto("/");
await page.getByLabel("Email", { exact: true }).fill("ann@demo.test");
await page.getByLabel("Password", { exact: true }).fill("demo-demo");
await button("Login").click();
// The rows appear only once the login has gone through; leaving the page earlier could cut it off.
await page.getByTestId("conversation-row").first().waitFor();
const inbox = await take();

await page.goto(CONVERSATION);
await page.getByText(/^The money back.*bookcase/).waitFor();
const conversation = await take();

await tab("Profile").click();
await button("View more").first().click();
// The details have to be open before the first Refund button is looked for.
await page.getByText("Net payment").waitFor();
await button("Refund").first().click();
await button(/^More of Pebble vase/).click();
const refund = await take();

// Loading the conversation again drops the refund form, which would otherwise still be open in the
// last screen.
await page.goto(CONVERSATION);
await tab("Suggest a reply").click();
await button("Discard").waitFor();
const assistant = await take();

/**
 * The screens are embedded as data, so the page that joins them loads nothing from the server.
 */
const screens = [inbox, conversation, refund, assistant].map(
  (png) => `<img src="data:image/png;base64,${png}">`,
);
const gap = 32;
// Four phones with a gap before, between and after them: 4 × 390 + 5 × 32 = 1720 wide and 844 + 2
// × 32 = 908 high. The scale of 1.25 makes that 2150 by 1135 pixels in the file.
await page.setViewportSize({ width: 4 * phone.width + 5 * gap, height: phone.height + 2 * gap });
await page.setContent(`
  <style>
    body { display: flex; gap: ${gap}px; margin: ${gap}px; background: #e9edf2; }
    img { width: ${phone.width}px; border-radius: 28px; box-shadow: 0 4px 16px #0003; }
  </style>
  ${screens.join("")}`);
writeFileSync(PICTURE, await page.screenshot());
await browser.close();
// A server that still listens would keep the process from ending.
await server.close();
console.log(`${PICTURE} is drawn`);
