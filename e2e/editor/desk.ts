import { test as base, expect, type Page } from "@playwright/test";
import type { EditorControls } from "../../src/composer/richText/editorBridge";
import type { CommandName, EditorBridgeMessage } from "../../src/composer/richText/protocol";
import type { RichTextEditorProps } from "../../src/composer/richText/RichTextEditor";
import { openHost } from "./hostPage";

export const test = base.extend({
  page: async ({ page }, use) => {
    const faults: string[] = [];
    page.on("pageerror", (error) => faults.push(error.message));
    page.on("request", (request) => faults.push(request.url()));
    await use(page);
    expect(faults, "errors in the page, and what it fetched").toEqual([]);
  },
});

/** An editor that is ready: the composer's, unless told otherwise. */
export async function openEditor(page: Page, props: RichTextEditorProps = {}, isComposer = true) {
  const host = await openHost(page);
  // As text, because the types of a page's arguments cannot hold those of the inputs.
  await host.evaluate(
    ({ showEditor }, given) => showEditor(...(JSON.parse(given) as Parameters<typeof showEditor>)),
    JSON.stringify([props, isComposer]),
  );
  const heard = await page.evaluateHandle(() => {
    const texts: string[] = [];
    window.addEventListener("message", ({ data }) => texts.push(data));
    return texts;
  });
  const frame = page.getByTitle("Message editor").contentFrame();
  const box = frame.getByRole("textbox", { name: "Message editor" });

  /** Calls an operation of the component, and is done when the page has carried it out. */
  function call<Name extends CommandName>(name: Name, ...values: Parameters<EditorControls[Name]>) {
    return host.evaluate(
      async ({ editor }, given) => {
        const [name, ...values] = given as [CommandName, ...unknown[]];
        const answer = (editor[name] as (...values: unknown[]) => unknown)(...values);
        await editor.getText(0, 0);
        return answer;
      },
      [name, ...values] as unknown[],
    ) as Promise<Awaited<ReturnType<EditorControls[Name]>>>;
  }

  return {
    host,
    frame,
    box,
    call,
    ops: async () => (await call("getContents")).ops,
    /** What the page has said since this was last asked. */
    async messages() {
      await call("getText", 0, 0);
      const texts = await heard.evaluate((all) => all.splice(0));
      const messages = texts.map((text) => JSON.parse(text) as EditorBridgeMessage);
      return messages.filter(({ type }) => type !== "get-text");
    },
    paste: (content: Record<string, string>) =>
      box.evaluate((element, entries) => {
        const clipboardData = new DataTransfer();
        for (const [type, text] of entries) clipboardData.setData(type, text);
        element.dispatchEvent(new ClipboardEvent("paste", { clipboardData, cancelable: true }));
      }, Object.entries(content)),
  };
}

export type Desk = Awaited<ReturnType<typeof openEditor>>;
