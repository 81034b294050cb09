import { expect } from "@playwright/test";
import { openEditor, test } from "./editor/desk";
import { openHost } from "./editor/hostPage";

const line = (html: string) => `<p style="margin: 0px;">${html}</p>`;

test("one typed letter is told in eight messages, and as no selection change", async ({ page }) => {
  const { box, messages } = await openEditor(page);
  await box.click();
  await page.keyboard.type("a");
  await messages();

  await page.keyboard.type("b");
  const caret = (index: number) => ({ index, length: 0 });
  const delta = { ops: [{ retain: 1 }, { insert: "b" }] };
  const formats = { type: "format-change", data: { formats: {} } };
  const size = { type: "dimensions-change", data: { width: 390, height: 300, contentHeight: 47 } };
  const change = (eventName: string, ...args: unknown[]) => ({
    type: "editor-change",
    data: { eventName, args },
  });
  expect(await messages()).toEqual([
    formats,
    change("text-change", delta, "user"),
    size,
    { type: "text-change", data: { delta, before: "a", source: "user" } },
    formats,
    change("selection-change", caret(2), caret(1), "silent"),
    size,
    { type: "html-change", data: { html: line("ab") } },
  ]);
});

test("the commands that change the document", async ({ page }) => {
  const { call, ops, box } = await openEditor(page);
  expect(await call("getLength")).toBe(1);
  expect(await call("getHtml")).toBe(line("<br>"));
  await call("setPlaceholder", "Say hello");
  await expect(box).toHaveAttribute("data-placeholder", "Say hello");

  await call("setText", "Hello world");
  await call("insertText", 6, "wide ", { italic: true });
  await call("deleteText", 0, 1);
  await call("updateContents", { ops: [{ insert: "J" }] });
  await call("dangerouslyPasteHTML", 16, "<u>!</u>");
  expect(await call("formatText", 0, 5, { bold: true })).toEqual({
    ops: [{ retain: 5, attributes: { bold: true } }],
  });
  expect(await call("getHtml")).toBe(line("<strong>Jello</strong> <em>wide </em>world<u>!</u>"));
  expect(await call("getText", 6, 4)).toBe("wide");
  expect(await call("getText", 11)).toBe("world!\n");
  expect(await call("getContents", 6, 2)).toEqual({
    ops: [{ insert: "wi", attributes: { italic: true } }],
  });
  expect(await call("getFormat", 1, 2)).toEqual({ bold: true });
  expect(await call("getLeaf", 13)).toEqual({
    offset: 2,
    text: "world",
    length: 5,
    index: 11,
    attributes: { style: "margin: 0px;" },
  });
  expect(await call("removeFormat", 0, 5)).toEqual({
    ops: [{ retain: 5, attributes: { bold: null } }],
  });

  expect(await call("setContents", { ops: [{ insert: "New\n" }] })).toEqual({
    ops: [{ insert: "New\n" }, { delete: 18 }],
  });
  await call("insertEmbed", 3, "mention", { id: "7", label: "Ben" });
  expect(await ops()).toEqual([
    { insert: "New" },
    { insert: { mention: { id: "7", label: "Ben" } } },
    { insert: "\n" },
  ]);
});

test("the commands of focus, selection and looks", async ({ page }) => {
  const { call, frame, box, messages } = await openEditor(page, { initialHtml: "One<br>Two" });
  expect([await call("hasFocus"), await call("getSelection")]).toEqual([false, null]);
  expect(await call("getSelection", true)).toEqual({ index: 0, length: 0 });
  await call("setSelection", 4, 3);
  await messages();
  await call("blur");
  expect((await messages()).map(({ type }) => type)).toEqual([
    "blur",
    "editor-change",
    "dimensions-change",
    "selection-change",
  ]);

  await call("format", "bold", true);
  expect((await messages()).findLast(({ type }) => type !== "html-change")).toEqual({
    type: "format-change",
    data: { formats: { bold: true } },
  });
  expect([await call("hasFocus"), await call("getFormat")]).toEqual([true, { bold: true }]);
  await call("blur");
  await call("focus");
  await expect(box).toBeFocused();

  const [first, second] = [await call("getBounds", 0), await call("getBounds", 4, 3)];
  expect(second?.top).toBeGreaterThanOrEqual(first?.bottom ?? Number.NaN);
  expect(await call("getDimensions")).toEqual({ width: 390, height: 300, contentHeight: 70 });

  await call("enable", false);
  await expect(box).toHaveAttribute("contenteditable", "false");
  await call("enable");
  await expect(box).toHaveAttribute("contenteditable", "true");

  await call("changeBg", true);
  await expect(frame.locator("body")).toHaveCSS("background-color", "rgb(255, 252, 242)");
  await call("changeBg", false);
  await expect(frame.locator("body")).toHaveCSS("background-color", "rgb(255, 255, 255)");
  await call("setFull", false);
  await expect(frame.locator("#editor-container")).toHaveAttribute("style", "height: 100%;");
});

test("a document that cannot be set is reported and answered, and the text stays", async ({
  page,
}) => {
  const { call, ops, messages } = await openEditor(page, { initialHtml: "Kept" });
  expect(await call("setContents", { ops: [{ insert: { unheardOf: 1 } }] })).toEqual({});
  const [error, reply] = await messages();
  expect(error).toMatchObject({
    type: "set-contents-error",
    data: { message: expect.any(String) },
  });
  expect(reply).toEqual({ type: "set-contents", key: error?.key, data: {} });
  expect(await ops()).toEqual([{ insert: "Kept\n" }]);
});

test("page and component listen only to each other", async ({ page }) => {
  const { host, box, ops } = await openEditor(page);
  await box.evaluate(() => window.postMessage('{"command":"setText","text":"forged"}', "*"));
  const blurs = await host.evaluate(async ({ editor }) => {
    let count = 0;
    editor.on("blur", () => count++);
    window.postMessage('{"type":"blur"}', "*");
    for (const text of ["{", "null", '{"command":"toString"}']) window[0]?.postMessage(text, "*");
    await editor.getLength();
    return count;
  });
  expect(blurs).toBe(0);
  expect(await ops()).toEqual([{ insert: "\n" }]);

  // As Android delivers it.
  const data = '{"command":"insertText","index":0,"text":"once"}';
  await box.evaluate(
    (_, data) => document.dispatchEvent(new MessageEvent("message", { data })),
    data,
  );
  expect(await ops()).toEqual([{ insert: "once\n" }]);
});

test("tokens are filled where they stand, in their formats and around the caret", async ({
  page,
}) => {
  const { call, box } = await openEditor(page);
  const token = { propertyName: "phone", propertyCategory: "person" };
  await call("insertText", 0, "Call  or  soon");
  await call("insertEmbed", 9, "property", { ...token, showError: true });
  await call("insertEmbed", 5, "property", { ...token, showError: true });
  await call("formatText", 5, 1, { bold: true });
  await box.click();
  await page.keyboard.press("End");
  await page.keyboard.press("ArrowLeft");
  await call("fillTokens", [{ ...token, html: "1 &amp; 2" }]);
  await page.keyboard.type("!");
  await expect(box).toContainText("!");
  expect(await call("getHtml")).toBe(line("Call <strong>1 &amp; 2</strong> or 1 &amp; 2 soo!n"));

  // Also where the agent has gone elsewhere: the keyboard stays there.
  await call("insertEmbed", 0, "property", { ...token, showError: true });
  await call("blur");
  await call("fillTokens", [{ ...token, html: "3 " }]);
  await expect(box).not.toBeFocused();
  await call("focus");
  await page.keyboard.type("?");
  await expect(box).toHaveText("3 Call 1 & 2 or 1 & 2 soo!?n");

  const mark = '<vm-prop data-property-name="phone" data-property-category="person"></vm-prop>';
  await call("setText", "");
  const html = `<ul><li>${mark}</li></ul><table><tr><td>${mark}</td><td>b</td></tr></table>`;
  await call("dangerouslyPasteHTML", 0, html);
  await call("fillTokens", [{ ...token, html: "1<br>2" }]);
  await expect(box.getByRole("listitem")).toHaveText(["1", "2"]);
  await expect(box.getByRole("cell")).toHaveText(["12", "b"]);
});

test("dragging down is reported only at the top of the text", async ({ page }) => {
  const { box, messages } = await openEditor(page, { initialHtml: "Line<br>".repeat(60) });
  async function drag(scrollTop: number, ...heights: number[]) {
    await box.evaluate(
      (target, { scrollTop, heights }) => {
        target.scrollTop = scrollTop;
        for (const [step, pageY] of heights.entries()) {
          const touches = [new Touch({ identifier: 1, target, pageY })];
          target.dispatchEvent(
            new TouchEvent(step ? "touchmove" : "touchstart", { touches, bubbles: true }),
          );
        }
      },
      { scrollTop, heights },
    );
    return messages();
  }
  expect(await drag(0, 50, 60, 70)).toEqual([{ type: "over-scroll" }, { type: "over-scroll" }]);
  expect(await drag(0, 50, 40)).toEqual([]);
  expect(await drag(100, 50, 60)).toEqual([]);
});

test("a plain editor runs nothing of its stored HTML or its placeholder", async ({ page }) => {
  const placeholder = "It's $& \\ </script><!--<script>\n";
  const { call, box } = await openEditor(
    page,
    {
      style: { height: 200 },
      editorOptions: { placeholder },
      initialHtml: `</div></div><p onclick="fail()">Ann $' <a href="javascript:fail()">one</a>
        <a href="https://shop.test/">two</a><script>fail()</script></p>`,
    },
    false,
  );
  await expect(box).toHaveAttribute("data-placeholder", placeholder);
  await call("changeBg", true);
  await call("dangerouslyPasteHTML", 0, '<a href="data:text/html,x">Hi </a>');
  expect(await call("getHtml")).toBe(
    `<p>Hi Ann $' one <a href="https://shop.test/" rel="noopener noreferrer" target="_blank">two</a></p>`,
  );
  await call("enable", false);
  await box.getByRole("link").click();
  expect(await call("getLength")).toBe(18);
});

test("an editor that sizes itself grows and shrinks, in a font of its host", async ({ page }) => {
  const { call, box } = await openEditor(page, {
    autoSize: true,
    style: {},
    customFonts: [{ name: "Shop Sans", css: "" }],
  });
  const height = async () => (await page.getByTitle("Message editor").boundingBox())?.height;
  await call("setText", "1\n2\n3\n4\n5\n6\n7\n8\n9\n10");
  await expect.poll(height).toBeGreaterThan(240);
  await call("setContents", [{ insert: "Hi", attributes: { font: "shop-sans" } }]);
  await expect.poll(height).toBeLessThan(50);
  await expect(box.getByText("Hi")).toHaveCSS("font-family", '"Shop Sans"');
});

test("a page without scripts runs none, and hands over its links", async ({ page }) => {
  const host = await openHost(page);
  await host.evaluate(({ showPage }) =>
    showPage(
      `<a href="https://shop.test/" target="_self"><b>Track</b></a><script>document.body.remove()</script>`,
    ),
  );
  const link = page.getByTitle("Mail").contentFrame().getByRole("link", { name: "Track" });
  await link.click();
  expect(await host.evaluate(({ pressedLinks }) => pressedLinks)).toEqual(["https://shop.test/"]);
  await expect(link).toBeVisible();
});
