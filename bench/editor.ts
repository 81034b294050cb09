import { readFileSync } from "node:fs";
import { setTimeout as wait } from "node:timers/promises";
import { openHost } from "../e2e/editor/hostPage.ts";
import { median, number, type Report } from "./figures.ts";
import { newSlowPage, openPhone, type SlowPage, workDone } from "./page.ts";
import { close, getBrowser } from "./stage.ts";

const WORDS = "Your parcel left our warehouse today. ".repeat(11).slice(0, 398);
const TOKEN =
  '<vm-prop data-property-name="firstName" data-property-display-name="Name"></vm-prop>';
const TYPED = "thank you for waiting ".repeat(5);

/** 20,000 characters in 50 paragraphs. */
const longText = (token: string) => `<p>${token}${WORDS}</p>`.repeat(50);

/** The composer's page as it stands in its frame. */
async function editorPage(initialHtml: string) {
  const context = await openPhone(await getBrowser());
  const page = await context.newPage();
  const host = await openHost(page);
  await host.evaluate(
    ({ showEditor }, initialHtml) => showEditor({ initialHtml }, true),
    initialHtml,
  );
  const html = await page.getByTitle("Message editor").getAttribute("srcdoc");
  await context.close();
  return `<!doctype html>${html}`;
}

function bareEnginePage() {
  const file = (name: string) => readFileSync(`node_modules/quill/dist/${name}`, "utf8");
  return `<!doctype html><meta name="viewport" content="width=device-width">
    <style>${file("quill.snow.css")}</style>
    <div id="editor" style="height: 100vh; font-size: 16px">${longText("%Name%")}</div>
    <script>${file("quill.js")}</script>
    <script>new Quill("#editor", { theme: "snow", modules: { toolbar: false } })</script>`;
}

/** As the phone's channel, it copies the text out of the page; the app reads it on another thread. */
const PHONE_CHANNEL = `<script>
  const [encoder, bytes] = [new TextEncoder(), new Uint8Array(2 ** 20)];
  ReactNativeWebView.postMessage = (text) => encoder.encodeInto(text, bytes);
</script>`;

async function open(html: string) {
  const slow = await newSlowPage(await openPhone(await getBrowser()));
  await slow.page.setContent(html);
  await slow.page.locator("p").nth(25).click();
  return slow;
}

/** Milliseconds of script for one key, with all that follows it. */
async function keyCost(slow: SlowPage, key: string) {
  const before = await workDone(slow, "Script");
  await slow.page.keyboard.type(key);
  await wait(80);
  return 1000 * ((await workDone(slow, "Script")) - before);
}

/** Key by key in turn: a machine is slower at some moments than others. */
async function keyCosts(pages: string[]) {
  const runs: { slow: SlowPage; costs: number[] }[] = [];
  for (const html of pages) runs.push({ slow: await open(html), costs: [] });
  for (const key of TYPED) {
    for (const { slow, costs } of runs) costs.push(await keyCost(slow, key));
  }
  for (const { slow } of runs) {
    await slow.page.getByText(TYPED).waitFor();
    await close(slow);
  }
  return runs.map(({ costs }) => median(costs));
}

export async function measure(report: Report) {
  const html = await editorPage(longText(TOKEN));
  // Outside its frame the page posts to itself, and reads each message as the app would.
  const [editor = 0, bare = 0, bothEnds = 0] = await keyCosts([
    html + PHONE_CHANNEL,
    bareEnginePage(),
    html,
  ]);
  report({
    what: "Script for a key press in 20,000 characters, over the bare engine",
    measured: editor / bare,
    worst: 2.16,
    from: `${number(editor, 1)} and ${number(bare, 1)} ms; ${number(bothEnds, 1)} with posting and reading`,
  });
}
