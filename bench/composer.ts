import { setTimeout as wait } from "node:timers/promises";
import { openHost } from "../e2e/editor/hostPage.ts";
import { median, number, type Report } from "./figures.ts";
import { newSlowPage, openPhone, type SlowPage, slowDown, workDone } from "./page.ts";
import { close, getApp, getBrowser, openInbox } from "./stage.ts";

const WRITTEN = "Your parcel left our warehouse today. ".repeat(10);
const TYPED = "thank you for waiting ".repeat(5);

async function editorAlone() {
  const slow = await newSlowPage(await openPhone(await getBrowser()));
  const host = await openHost(slow.page);
  await host.evaluate(({ showEditor }) => showEditor({ style: { height: 180 } }, true));
  return slow;
}

/**
 * A conversation over its inbox, its customer's profile loaded, and the assistant writing a long reply that
 * is not done before the typing is.
 */
async function conversation() {
  const { url, demo } = await getApp();
  const slow = await openInbox();
  const { page } = slow;
  const tab = (name: string) => page.getByRole("tab", { name, exact: true });
  await page.goto(`${url}/inbox?id=conversation-112`);
  await tab("Profile").click();
  await page.getByRole("button", { name: "View more" }).first().waitFor();
  await tab("Chat").click();
  demo.commands.pace({ writeEvery: 500 });
  await tab("Prompt").click();
  await page.getByRole("button", { name: "Explain it step by step" }).click();
  return slow;
}

/** Gives the milliseconds that app and editor's page work for one key, with all that follows it. */
async function startTyping(slow: SlowPage) {
  const { page } = slow;
  const textbox = page.getByTitle("Message editor").contentFrame().getByRole("textbox");
  await textbox.click();
  await page.keyboard.insertText(WRITTEN);
  await wait(2000);

  // Only a frame in a process of its own has a session, and is not counted with its page.
  const sessions = page
    .frames()
    .slice(1)
    .map((frame) => page.context().newCDPSession(frame));
  const threads = [slow];
  for (const session of await Promise.allSettled(sessions)) {
    if (session.status === "fulfilled")
      threads.push({ page, devtools: await slowDown(session.value) });
  }
  const work = async () =>
    (await Promise.all(threads.map((thread) => workDone(thread)))).reduce((a, b) => a + b);

  return {
    hasAll: () => textbox.getByText(TYPED).waitFor(),
    async keyCost(key: string) {
      const before = await work();
      await page.keyboard.type(key);
      // Long enough for the draft to be written to the device.
      await wait(250);
      return 1000 * ((await work()) - before);
    },
  };
}

export async function measure(report: Report) {
  const pages = [await conversation(), await editorAlone()] as const;
  const [inScreen, alone] = [await startTyping(pages[0]), await startTyping(pages[1])];
  const costs = { inScreen: [] as number[], alone: [] as number[] };
  for (const key of TYPED) {
    costs.inScreen.push(await inScreen.keyCost(key));
    costs.alone.push(await alone.keyCost(key));
  }
  await Promise.all([inScreen.hasAll(), alone.hasAll()]);
  if (await pages[0].page.getByRole("button", { name: "Discard" }).isVisible()) {
    throw new Error("The assistant was done before the typing");
  }
  for (const page of pages) await close(page);

  const [withScreen, without] = [median(costs.inScreen), median(costs.alone)];
  report({
    what: "A key press in a conversation, over the editor alone",
    measured: withScreen / without,
    worst: 1.39,
    from: `${number(withScreen, 1)} and ${number(without, 1)} ms`,
  });
}
