import { readFileSync } from "node:fs";
import { setTimeout as wait } from "node:timers/promises";
import { openHost } from "../e2e/editor/hostPage.ts";
import { median, number, type Report } from "./figures.ts";
import { newSlowPage, openPhone, type SlowPage, workDone } from "./page.ts";
import { close, getBrowser } from "./stage.ts";

const WORDS = "Your parcel left our warehouse today. ".repeat(11).slice(0, 398);
const TOKEN =
  '<vm-prop data-property-name="firstName" data-property-display-name="Name"></vm-prop>';
const TYPED = "thank you for waiting ";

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

/** Outside a frame the page's messages come back to itself, so reading them is counted too. */
async function open(html: string) {
  const slow = await newSlowPage(await openPhone(await getBrowser()));
  await slow.page.setContent(html);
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
async function keyCosts() {
  const editor = await open(await editorPage(longText(TOKEN)));
  const bare = await open(bareEnginePage());
  for (const { page } of [editor, bare]) await page.locator("p").nth(25).click();
  const costs = { editor: [] as number[], bare: [] as number[] };
  for (const key of TYPED.repeat(5)) {
    costs.editor.push(await keyCost(editor, key));
    costs.bare.push(await keyCost(bare, key));
  }
  for (const slow of [editor, bare]) {
    await slow.page.getByText(TYPED.repeat(5)).waitFor();
    await close(slow);
  }
  return { editor: median(costs.editor), bare: median(costs.bare) };
}

export async function measure(report: Report) {
  const { editor, bare } = await keyCosts();
  report("Script for a key press in 20,000 characters", `${number(editor, 1)} ms`, "8 ms");
  report(
    "That key press, over the bare engine",
    number(editor / bare, 2),
    "2",
    `${number(editor, 1)} and ${number(bare, 1)} ms`,
  );
}
