import { expect, type Locator } from "@playwright/test";
import { type Desk, openEditor, test } from "./editor/desk";
import { phoneKeyboard } from "./editor/phoneKeyboard";

const FLAT = 'style="margin: 0px;"';
const line = (html: string) => `<p ${FLAT}>${html}</p>`;
const NAME = {
  type: "text",
  propertyName: "firstName",
  propertyCategory: "person",
  displayName: "First Name",
};
const BEN = { id: "7", label: "Ben <B>", type: "user" };
const token = { insert: { property: { ...NAME, hasError: true } } };
const mention = { insert: { mention: BEN } };
const TOKEN_HTML =
  '<vm-prop data-type="text" data-property-name="firstName" data-property-category="person"' +
  ' data-property-display-name="First Name" class="vm-inserted-property vm-error-property">' +
  "\u200B<span>%First Name%</span>\u200B</vm-prop>";

async function lastHtml({ messages }: Desk) {
  return (await messages()).findLast(({ type }) => type === "html-change")?.data;
}

test("a reply is written, undone, redone, and comes back from its own HTML", async ({ page }) => {
  const { box, call, ops, paste } = await openEditor(page);
  await box.click();
  const steps = [
    () => page.keyboard.type("Dear ,  ask "),
    () => call("insertEmbed", 5, "property", { ...NAME, embedType: "property", showError: true }),
    () => call("insertEmbed", 13, "mention", BEN),
    () =>
      call("updateContents", [
        { retain: 14 },
        { insert: " " },
        { insert: "here", attributes: { link: { href: "https://shop.test/" } } },
        { insert: " " },
      ]),
    () => call("formatText", 0, 6, { bold: true }),
    () => call("setSelection", 20),
    () => paste({ "text/html": "<p></p><ol><li>One</li></ol><ul><li><i>Two</i></li></ul>" }),
  ];
  for (const step of steps) await step();
  const written = await ops();
  expect(written).toEqual([
    { insert: "Dear ", attributes: { bold: true } },
    { ...token, attributes: { bold: true } },
    { insert: ",  ask " },
    mention,
    { insert: " " },
    { insert: "here", attributes: { link: "https://shop.test/" } },
    { insert: " \nOne" },
    { insert: "\n", attributes: { list: "ordered" } },
    { insert: "Two", attributes: { italic: true } },
    { insert: "\n", attributes: { list: "bullet" } },
    { insert: "\n" },
  ]);
  const html = await call("getHtml");
  expect(html).toContain(TOKEN_HTML);
  expect(html).toContain(
    '<a href="https://shop.test/" target="_blank" spellcheck="false">here</a>',
  );
  expect(html).toContain(
    `<ol ${FLAT}><li data-list="ordered">One</li></ol><ul ${FLAT}><li data-list="bullet"><em>Two`,
  );

  for (const _ of [...steps, ...steps]) await page.keyboard.press("Control+z");
  expect(await call("getHtml")).toBe(line("<br>"));
  for (const _ of [...steps, ...steps]) await page.keyboard.press("Control+Shift+z");
  expect(await call("getHtml")).toBe(html);

  for (const draft of [html, html.replace(line("<br>"), "")]) {
    await call("setText", "");
    await call("dangerouslyPasteHTML", 0, draft);
    expect(await call("getHtml")).toBe(draft);
  }
});

test("a draft comes back in front of what is being typed, and takes no key", async ({ page }) => {
  const { box, call } = await openEditor(page);
  await call("putInFront", line("Dear"));
  await expect(box).not.toBeFocused();
  expect(await call("getHtml")).toBe(line("Dear"));

  await call("setText", "");
  await box.click();
  await page.keyboard.type("It left ");
  await call("putInFront", line("Dear"));
  await page.keyboard.type("today");
  expect(await call("getHtml")).toBe(line("Dear") + line("It left today"));
  await page.keyboard.press("ArrowLeft");
  await call("putInFront", line("Hi"));
  await page.keyboard.type("!");
  await expect(box).toHaveText("HiDearIt left toda!y");
});

test("a tap before the editor is there gives it the keyboard", async ({ page }) => {
  await page.addInitScript(() => {
    const watch = new MutationObserver(() => {
      if (window === top || !document.body) return;
      watch.disconnect();
      document.body.dispatchEvent(new PointerEvent("pointerdown", { bubbles: true }));
    });
    watch.observe(document, { childList: true, subtree: true });
  });
  const { box } = await openEditor(page);
  await expect(box).toBeFocused();
});

test("a text that is put in at the caret lets the agent write on behind it", async ({ page }) => {
  const { box, call, ops } = await openEditor(page, { initialHtml: "Dear Sam" });
  await box.click();
  await page.keyboard.press("End");
  // The text was on its way to the eighth place already.
  await page.keyboard.type(" S");
  await call("dangerouslyPasteHTML", 8, ", thanks.");
  await page.keyboard.type("o");
  expect(await ops()).toEqual([{ insert: "Dear Sam, thanks. So\n" }]);
  await call("dangerouslyPasteHTML", 20, "!");
  await page.keyboard.type("?");
  expect(await ops()).toEqual([{ insert: "Dear Sam, thanks. So!?\n" }]);
});

test("a text that was read for sending leaves, and what was typed since stays", async ({
  page,
}) => {
  const { box, call } = await openEditor(page);
  await call("setContents", [{ insert: "One" }, { insert: "\n", attributes: { list: "bullet" } }]);
  await call("getHtml");
  await call("clearRead");
  expect(await call("getHtml")).toBe(line("<br>"));

  await box.click();
  await page.keyboard.type("One");
  await call("getHtml");
  await page.keyboard.type("more");
  await call("clearRead");
  await page.keyboard.type(" thing");
  expect(await call("getHtml")).toBe(line("more thing"));

  // A phone's keyboard corrects the last word as it lets go of the text.
  await call("setText", "I dont");
  await call("getHtml");
  await call("enable", false);
  await box.evaluate(({ firstChild }) => {
    if (firstChild) firstChild.textContent = "I don't";
  });
  await call("clearRead");
  await call("enable");
  expect(await call("getHtml")).toBe(line("<br>"));

  // The caret still stands where the agent has mended a word.
  await call("setText", "Dear San, bye");
  await call("setSelection", 7);
  await call("getHtml");
  await page.keyboard.type("Th");
  await call("clearRead");
  await page.keyboard.type("anks");
  expect(await call("getHtml")).toBe(line("Thanks"));
});

test("a token that is deleted or cut comes back with its mark", async ({ page }) => {
  const { call, ops } = await openEditor(page, { initialHtml: `a${TOKEN_HTML}` });
  await call("setSelection", 2);
  await page.keyboard.press("Backspace");
  expect(await ops()).toEqual([{ insert: "a\n" }]);
  await page.keyboard.press("Control+z");
  expect(await call("getHtml")).toBe(line(`a${TOKEN_HTML}`));

  await call("setSelection", 1, 1);
  for (const key of ["Control+x", "Home", "Control+v"]) await page.keyboard.press(key);
  expect(await ops()).toEqual([token, { insert: "a\n" }]);

  await call("insertEmbed", 0, "property", {
    propertyName: "city",
    displayName: "null",
    showError: false,
  });
  expect(await call("getHtml")).toContain('class="vm-inserted-property">\u200B<span>%city%</span>');
});

const link = (address: string) => ({ attributes: { link: address } });
const PASTED: [what: string, html: string, ops: object[]][] = [
  [
    "a mail",
    `<html><head><style>p { color: red }</style></head><body><div dir="ltr">
      <p style="color: red; background: yellow">Hi <b>Ann</b></p>
      <div><a href="mailto:a@b.test">write <b>us</b></a></div></div></body></html>`,
    [
      { insert: "Hi " },
      { insert: "Ann", attributes: { bold: true } },
      { insert: "\n" },
      { insert: "write us", ...link("mailto:a@b.test") },
      { insert: "\n" },
    ],
  ],
  [
    "a web page",
    `<pre>let a</pre><script>fail()</script><iframe src="https://ads.test/"></iframe>
      <p onclick="fail()"><a href=" java\nscript:fail()">x</a><a href="file:///etc">y</a><a>z</a></p>`,
    [{ insert: "let a\nxyz\n" }],
  ],
  [
    "a newsletter",
    "<font>a</font><hr><pre>b</pre><center>c</center><center>d</center>",
    [{ insert: "a\nb\nc\nd\n" }],
  ],
  [
    "words in front of a block",
    "<div><b>Hi Tom,</b>\n<!-- body -->\n<div>it left.</div></div><ul><li><p>One</p>\n<ul><li>Two</li></ul></li></ul>",
    [
      { insert: "Hi Tom,", attributes: { bold: true } },
      { insert: "\nit left.\nOne" },
      { insert: "\n", attributes: { list: "bullet" } },
      { insert: "Two" },
      { insert: "\n", attributes: { list: "bullet", indent: 1 } },
      { insert: "\n" },
    ],
  ],
  [
    "what a page's styles set apart",
    `<div style="display: flex"><i><svg></svg></i><span>Status</span><span>Delivered</span></div>
      <div style="display: flex"><span>Total</span> <span>$120</span></div>
      <a href="https://shop.test/" style="display: block">Rug</a><span style="display: block">$120</span>`,
    [
      { insert: "Status Delivered\nTotal $120\n" },
      { insert: "Rug", ...link("https://shop.test/") },
      { insert: "\n$120\n" },
    ],
  ],
  [
    "lines from another app on Android",
    '<p dir="ltr">12 High St<br>\nLondon<br>\n<b>N1</b></p>\n',
    [
      { insert: "12 High St\nLondon\n" },
      { insert: "N1", attributes: { bold: true } },
      { insert: "\n" },
    ],
  ],
  [
    "a review whose lines end without a tag",
    '<div style="white-space: pre-wrap">Lovely rug.\n  But it\n<b>sheds</b>\na lot.\n</div><p>Sam\nLee</p>',
    [
      { insert: "Lovely rug.\nBut it\n" },
      { insert: "sheds", attributes: { bold: true } },
      { insert: "\na lot.\nSam Lee\n" },
    ],
  ],
  [
    "the empty lines of Google Docs",
    '<b id="docs-internal-guid-1" style="font-weight:normal"><p>Hi Tom,</p><br><p>it left.</p></b>',
    [{ insert: "Hi Tom,\n\nit left.\n" }],
  ],
  [
    "the older form of a token",
    `<span data-at-name="property" contenteditable="false"><span class="vm-inserted-property" data-type="text"
      data-property-name="firstName" data-property-category="person"> %First Name% </span></span>`,
    [token, { insert: "\n" }],
  ],
  [
    "a token without its mark",
    TOKEN_HTML.replace(" vm-error-property", ""),
    [token, { insert: "\n" }],
  ],
  [
    "a token in a link",
    `<a href="tel:1">${TOKEN_HTML}</a>`,
    [{ ...token, ...link("tel:1") }, { insert: "\n" }],
  ],
];

test("what pasted HTML becomes", async ({ page }) => {
  const { call, ops, paste } = await openEditor(page);
  for (const [what, html, expected] of PASTED) {
    await call("setText", "");
    await paste({ "text/html": html });
    expect.soft(await ops(), what).toEqual(expected);
  }
  await call("setText", "We have:");
  await call("setSelection", 8);
  await paste({ "text/html": "<table><tr><td>Vase</td><td>$12</td></tr></table>" });
  expect(await call("getHtml")).toMatch(
    /^<p[^>]*>We have:<\/p><table[^>]*>.*>Vase<.*>\$12<.*<\/table>/,
  );
  await call("setText", "");
  await paste({ "text/plain": "https://shop.test/" });
  expect(await ops()).toEqual([{ insert: "https://shop.test/\n" }]);
});

const cell = (row: number, html: string, style: string) =>
  `<td data-row="${row}" style="${style}">${html}</td>`;
const RULED = "border: 1px solid rgb(204, 204, 204); padding: 2px 5px;";
const numbered = (html: string) => `<li data-list="ordered">${html}</li>`;
const ARRIVING: [what: string, pasted: string, html: string][] = [
  [
    "a table's headings, and the lines of a cell",
    "<table><tr><th>Item</th><td style='font-weight: bold'>Price</td></tr><tr><td><p>Vase</p><p>blue</p></td><td>$12</td></tr></table>",
    `<table style="border-collapse: collapse;"><tbody><tr>${cell(1, "<strong>Item</strong>", RULED)}${cell(1, "<strong>Price</strong>", RULED)}</tr>
    <tr>${cell(2, "Vase<br>blue", RULED)}${cell(2, "$12", RULED)}</tr></tbody></table>`,
  ],
  [
    "a gap between the columns of a spreadsheet",
    "<table cellpadding=0><tr><td width=90 align=right>$12</td><td>Sent</td></tr></table>",
    `${cell(1, "$12", "width: 90px; text-align: right; padding: 1px 3px;")}${cell(1, "Sent", "padding: 1px 3px;")}`,
  ],
  [
    "no lines around what a table only places",
    "<table cellpadding=0><tr><td>Logo</td><td>Ann Lee</td></tr></table>",
    `${cell(1, "Logo", "padding: 1px 3px;")}${cell(1, "Ann Lee", "padding: 1px 3px;")}`,
  ],
  [
    "lists, links and blocks in a cell",
    `<table><tr><td><div><ol start=3><li><p>Open</p></li><li>Send<ul><li>today</li></ul></li></ol></div><p><a href="tel:1">Ann<br>Lee</a></p>
    <pre>a\nb\n</pre><p>c</p></td></tr></table>`,
    `${cell(1, '3. Open<br>4. Send<br>• today<br><a href="tel:1" target="_blank" spellcheck="false">Ann<br>Lee</a><br>a<br>b<br>c', RULED)}</tr>`,
  ],
  [
    "the depth and the numbers of a list",
    "<ol><li>Open<ol><li>Orders</li><li>Return</li></ol></li></ol><ul><li>or call</li></ul><ol><li>Send</li></ol>",
    `<ol ${FLAT}>${numbered(`Open<ol style="margin: 0px; list-style-type: lower-alpha;">${numbered("Orders")}${numbered("Return")}</ol>`)}</ol>
    <ul ${FLAT}><li data-list="bullet">or call</li></ul><ol ${FLAT} start="2">${numbered("Send")}</ol>`,
  ],
  [
    "the direction of each line",
    "<p>مرحبا Sam!</p><p dir=rtl>Sam مرحبا</p>",
    `<p ${FLAT} dir="rtl">مرحبا Sam!</p>${line("Sam مرحبا")}`,
  ],
  [
    "the side on which each item of a list begins",
    "<ol><li>مرحبا Sam</li><li>Sam مرحبا</li></ol>",
    `<ol ${FLAT} dir="rtl"><li data-list="ordered" dir="rtl">مرحبا Sam</li></ol>
    <ol ${FLAT} start="2">${numbered("Sam مرحبا")}</ol>`,
  ],
  [
    "tables that stand together",
    "<table><tr><td>Vase</td><td>$12</td></tr></table><table><tr><td colspan=2 align=right>$12</td></tr></table>",
    `${cell(1, "$12", RULED)}</tr></tbody></table><table style="border-collapse: collapse;"><tbody><tr>
    <td data-row="1" style="${RULED} text-align: right;" colspan="2">$12</td></tr></tbody></table>`,
  ],
  [
    "depth, size and letters that are classes to the engine",
    '<p class="ql-indent-2">a <span class="ql-size-large">b</span><span class="ql-font-serif">c</span></p>',
    `<p style="margin: 0px; padding-left: 6em;" class="ql-indent-2">a <span class="ql-size-large" style="font-size: 1.5em;">b</span>
     <span class="ql-font-serif" style="font-family: Georgia, Times New Roman, serif;">c</span></p>`,
  ],
  [
    "blanks, alignment and the size of pictures",
    '<p>&nbsp;a&nbsp;&nbsp;b</p><p style="text-align: center">c</p><img src="data:image/gif;base64,R0lGODlhAQABAAAAACw=">',
    `${line("&nbsp;a &nbsp;b")}<p style="margin: 0px; text-align: center;" class="ql-align-center">c</p>
    ${line('<img src="data:image/gif;base64,R0lGODlhAQABAAAAACw=" style="max-width: 100%;">')}`,
  ],
];

test("what the editor shows arrives, and comes back as it was", async ({ page }) => {
  const { call, paste } = await openEditor(page);
  for (const [what, pasted, expected] of ARRIVING) {
    await call("setText", "");
    await paste({ "text/html": pasted });
    const html = await call("getHtml");
    expect.soft(html, what).toContain(expected.replace(/\n */g, ""));
    await call("setText", "");
    await call("dangerouslyPasteHTML", 0, html);
    expect.soft(await call("getHtml"), what).toBe(html);
  }
});

test("a key press leaves the table of a signature as it was", async ({ page }) => {
  const { call, box } = await openEditor(page, {
    editorOptions: {},
    initialHtml: `<table cellpadding="0"><tr><td width="80" valign="top">Logo</td>
        <td style="padding-left: 12px">
        <div>
          <b>Ann</b>
          <i>Lee</i>
        </div><dl><dt>Support</dt><dd>Tidewick</dd></dl></td></tr>
        <tr bgcolor="#222222"><td align="center" style="color: white">Sale</td></tr></table>`,
  });
  await box.click();
  await call("setSelection", 4);
  await page.keyboard.type("!");
  expect(await call("getHtml")).toContain(
    `<tr>${cell(1, "Logo!", "padding: 0px; width: 80px; vertical-align: top;")}${cell(1, "<strong>Ann</strong> <em>Lee</em><br>Support<br>Tidewick", "padding: 0px 0px 0px 12px;")}</tr>
    <tr>${cell(2, '<span style="color: white;">Sale</span>', "padding: 0px; text-align: center; background-color: rgb(34, 34, 34);")}</tr>`.replace(
      /\n */,
      "",
    ),
  );
});

test("a table within a signature's cell keeps its rows and columns", async ({ page }) => {
  const { call, box } = await openEditor(page, {
    editorOptions: {},
    initialHtml: `<table cellpadding="0"><tr><td><table cellpadding="0">
      <tr><td>Logo</td><td style="padding-left: 9px"><b>Ann</b> <i>Lee</i><div><table>
        <tr><td>Phone</td><td>030</td></tr><tr><td>Mail</td><td>a@b.test</td></tr>
      </table></div></td></tr></table></td></tr><tr><td>Tidewick</td></tr></table>`,
  });
  const cells = await box.getByRole("cell").evaluateAll((all) =>
    all.map((one) => {
      const { cellIndex, colSpan, rowSpan, textContent, parentElement } =
        one as HTMLTableCellElement;
      return [
        (parentElement as HTMLTableRowElement).rowIndex,
        cellIndex,
        colSpan,
        rowSpan,
        textContent,
      ];
    }),
  );
  expect(cells).toEqual([
    [0, 0, 1, 3, "Logo"],
    [0, 1, 2, 1, "Ann Lee"],
    [1, 0, 1, 1, "Phone"],
    [1, 1, 1, 1, "030"],
    [2, 0, 1, 1, "Mail"],
    [2, 1, 1, 1, "a@b.test"],
    [3, 0, 3, 1, "Tidewick"],
  ]);
  expect(await call("getHtml")).toContain('padding: 0px 0px 0px 9px;" colspan="2"><strong>Ann');
});

test("pictures in a signature keep their size and shape beside its words", async ({ page }) => {
  const picture =
    "data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAQAAAC1HAwCAAAAC0lEQVR42mNk+A8AAQUBAScY42YAAAAASUVORK5CYII=";
  const { box, call } = await openEditor(page, {
    initialHtml: `<table><tr><td><img src="${picture}" width="80" height="80"></td><td>
      <table><tr><td style="width: 100%">Ann Lee</td></tr></table></td>
      <td style="width: 100%">Tidewick</td></tr></table><img src="${picture}" width="900" height="900">`,
  });
  const sizes = (place: Locator) =>
    place
      .getByRole("img")
      .evaluateAll((all) =>
        (all as HTMLImageElement[]).map(({ width, height }) => [width, width === height]),
      );
  const whole = [
    [80, true],
    [expect.any(Number), true],
  ];
  expect(await sizes(box)).toEqual(whole);
  await page.setContent(await call("getHtml"));
  expect(await sizes(page.locator("body"))).toEqual(whole);
});

test("an item's marker stands beside its words on either side", async ({ page }) => {
  const { box } = await openEditor(page, { initialHtml: "<ul><li>مرحبا</li><li>Sam</li></ul>" });
  const gaps = await box.getByRole("listitem").evaluateAll((items) =>
    items.map((item) => {
      const words = document.createRange();
      words.selectNodeContents(item.lastChild ?? item);
      const [line, text] = [item.getBoundingClientRect(), words.getBoundingClientRect()];
      return [text.left - line.left, line.right - text.right].map(Math.round);
    }),
  );
  expect(gaps).toEqual([
    [expect.any(Number), 24],
    [24, expect.any(Number)],
  ]);
});

test("what comes into a cell stays in it, with its lines", async ({ page }) => {
  const { call, paste } = await openEditor(page);
  await paste({ "text/html": "<table><tr><td>Vase</td><td>$12</td></tr></table>" });
  await call("dangerouslyPasteHTML", 4, "<p>, blue</p><p>tall</p>");
  await call("setSelection", 15);
  await paste({ "text/plain": "\nnew" });
  await call("formatText", 16, 3, { bold: true });
  await page.keyboard.press("Enter");
  await page.keyboard.type("!");
  expect(await call("getHtml")).toContain(
    `<tr>${cell(1, "Vase, blue<br>tall<br><strong>new<br>!</strong>", RULED)}${cell(1, "$12", RULED)}</tr>`,
  );
});

test("a pasted cell keeps the blanks between its words, and takes no look from outside", async ({
  page,
}) => {
  const { call, paste } = await openEditor(page);
  const attack = JSON.stringify({ onpointerover: "alert(1)" });
  await paste({
    "text/html": `<table><tr><td><b>Phone: </b>030</td>
      <td><main data-cell='${attack}'>x</main></td><td data-cell="no JSON">y</td></tr></table>`,
  });
  expect(await call("getText")).toContain("Phone: 030");
  expect(await call("getHtml")).not.toContain("onpointerover");
  await call("formatText", 0, 11, { list: "bullet" });
  expect(await call("getHtml")).toMatch(/^<ul[^>]*><li data-list="bullet"><strong>Phone: /);
});

test("a table whose cells claim a million places does not stop the editor", async ({ page }) => {
  const { call, paste } = await openEditor(page);
  const row = "<tr><td colspan=1000 rowspan=65000>a</td></tr>";
  await paste({ "text/html": `<table><tr><td colspan=2>a</td></tr>${row.repeat(300)}</table>` });
  expect((await call("getHtml")).match(/(?:col|row)span="\d+"/g)).toEqual(['colspan="2"']);
});

test("a line that begins with a date keeps its number, and a list begins with its first", async ({
  page,
}) => {
  const { box, call } = await openEditor(page);
  await box.click();
  await page.keyboard.type("10. March or\n[ ] later\n1. call");
  expect(await call("getHtml")).toBe(
    `${line("10. March or")}${line("[ ] later")}<ol ${FLAT}>${numbered("call")}</ol>`,
  );
});

test("lines that are pasted into an item are items", async ({ page }) => {
  const { call, paste } = await openEditor(page, { initialHtml: "<ul><li>One</li></ul>" });
  await call("setSelection", 3);
  await paste({ "text/html": "<p>, two</p><p>three</p>" });
  const item = (text: string) => `<li data-list="bullet">${text}</li>`;
  expect(await call("getHtml")).toContain(`<ul ${FLAT}>${item("One, two")}${item("three")}</ul>`);
  await paste({ "text/html": "<ul><li>!</li></ul><p>Bye</p><p>Ann</p>" });
  expect(await call("getHtml")).toContain(`${item("three!")}</ul>${line("Bye")}`);
  await paste({ "text/html": "<table><tr><td>$12</td></tr></table>" });
  expect((await call("getHtml")).endsWith(`</table>${line("<br>")}`)).toBe(true);
});

test("an item that ends in a mention does not join the list below it", async ({ page }) => {
  const mention = "<b>Ask</b> ";
  const { call } = await openEditor(page, {
    initialHtml: `<ol><li>${mention}<ul><li>check stock</li></ul></li><li>write</li></ol>`,
  });
  expect(await call("getText")).toBe("Ask\ncheck stock\nwrite\n");
});

test("paragraphs that are put into a line part it", async ({ page }) => {
  const { call } = await openEditor(page, { initialHtml: "Thank you.Bye" });
  await call("dangerouslyPasteHTML", 10, "<p>Hi Freya,</p><p>it left.</p>");
  expect(await call("getText")).toBe("Thank you.\nHi Freya,\nit left.\nBye\n");
  await call("dangerouslyPasteHTML", 33, "<p>Ann</p>");
  expect(await call("getText")).toBe("Thank you.\nHi Freya,\nit left.\nBye\nAnn\n");
});

test("paragraphs that are put into a list are items, and behind a heading they are none", async ({
  page,
}) => {
  const { box, call } = await openEditor(page);
  for (const [look, element, lines] of [
    [{ list: "bullet" }, "li", ["News", "Hi Freya,", "it left."]],
    [{ header: 1 }, "p", ["Hi Freya,", "it left."]],
  ] as const) {
    await call("setContents", [{ insert: "News" }, { insert: "\n", attributes: look }]);
    await call("dangerouslyPasteHTML", 4, "<p>Hi Freya,</p><p>it left.</p>");
    await expect(box.locator(element)).toHaveText([...lines]);
  }
});

test("a token that is chosen in bold text is bold, with its value or without, and so is what follows", async ({
  page,
}) => {
  const { box, call } = await openEditor(page);
  await box.click();
  await page.keyboard.type("Hi ");
  await call("format", "bold", true);
  await page.keyboard.type("%fir");
  await call("deleteText", 3, 4);
  await call("dangerouslyPasteHTML", 3, "Jo");
  await page.keyboard.type(" or ");
  await call("insertEmbed", 9, "property", { ...NAME, showError: true });
  await call("insertText", 10, "!");
  expect(await call("getHtml")).toBe(line(`Hi <strong>Jo or ${TOKEN_HTML}!</strong>`));
});

test("a picture travels once, whatever is typed beside it", async ({ page }) => {
  const picture = `<img src="data:image/gif;base64,${"A".repeat(100_000)}">`;
  const desk = await openEditor(page);
  await desk.paste({ "text/html": picture });
  const html = await desk.call("getHtml");
  expect(html).toContain("A".repeat(100_000));
  await desk.messages();
  await page.keyboard.type("lovely");
  const told = await desk.messages();
  expect(told.find(({ type }) => type === "html-change")).toBeTruthy();
  expect(JSON.stringify(told).length).toBeLessThan(20_000);
  expect(await desk.call("getHtml")).toBe(html.replace("</p>", "lovely</p>"));

  // The browser itself puts in what is dragged, and keeps the order of its attributes.
  await desk.box.evaluate(
    (_, dragged) => {
      document.execCommand("insertHTML", false, dragged);
    },
    picture.replace("<img", '<img alt="x"'),
  );
  expect((await desk.call("getHtml")).match(/src="data:/g)).toHaveLength(2);
});

test("no command makes a link of a script", async ({ page }) => {
  const { call } = await openEditor(page, { initialHtml: '<a href="https://shop.test/">a</a>b' });
  await call("formatText", 0, 2, { link: "javascript:fail()" });
  await call("insertText", 2, "c", { link: { href: "data:text/html,x" } });
  expect(await call("getHtml")).toBe(line("abc"));
});

test("what is typed next to a token stays outside it", async ({ page }) => {
  const { call, ops, box } = await openEditor(page);
  await call("setContents", [token, mention, { insert: "\n" }]);
  for (const [index, text] of [
    [2, "ef"],
    [1, "cd"],
    [0, "ab"],
    [3, "1"],
    [2, "2"],
  ] as const) {
    await call("setSelection", index);
    await page.keyboard.type(text);
  }
  expect(await ops()).toEqual([
    { insert: "ab2" },
    token,
    { insert: "1cd" },
    mention,
    { insert: "ef\n" },
  ]);

  await box.getByText("%First Name%").tap({ position: { x: 80, y: 8 } });
  await expect.poll(() => call("getSelection")).toEqual({ index: 4, length: 0 });
  await page.keyboard.type("x");
  expect(await call("getHtml")).toContain(`ab2${TOKEN_HTML}x1cd`);
});

test("a word that a phone's keyboard composes is told letter by letter", async ({ page }) => {
  const desk = await openEditor(page);
  const keyboard = await phoneKeyboard(page);
  await desk.box.click();
  await expect(desk.box).toBeFocused();
  await keyboard.compose("Helo");
  expect(await lastHtml(desk)).toEqual({ html: line("Helo") });
  await keyboard.commit("Hello ");
  await keyboard.compose("an");
  expect(await lastHtml(desk)).toEqual({ html: line("Hello an") });
  await keyboard.commit("Ann");
  await page.keyboard.press("Enter");
  await keyboard.compose("Grüße");
  expect(await lastHtml(desk)).toEqual({ html: line("Hello Ann") + line("Grüße") });

  // The agent sends in the middle of the word, and writes on.
  await desk.call("setText", "");
  await keyboard.commit("Next");
  expect(await lastHtml(desk)).toEqual({ html: line("Next") });
});

test("a word is told while it is composed beside a token or in a new format, and no longer once it is taken back", async ({
  page,
}) => {
  const desk = await openEditor(page);
  const keyboard = await phoneKeyboard(page);
  const places: [index: number, isBold: boolean, html: (word: string) => string][] = [
    [0, false, (word) => line(word + TOKEN_HTML) + line("is")],
    [1, false, (word) => line(TOKEN_HTML + word) + line("is")],
    [4, true, (word) => line(TOKEN_HTML) + line(`is${word && `<strong>${word}</strong>`}`)],
  ];
  for (const [index, isBold, html] of places) {
    await desk.call("setContents", [token, { insert: "\nis\n" }]);
    await desk.call("setSelection", index);
    if (isBold) await desk.call("format", "bold", true);
    await keyboard.compose("ready");
    expect(await lastHtml(desk)).toEqual({ html: html("ready") });
    await keyboard.change(["r", ""]);
    expect(await lastHtml(desk)).toEqual({ html: html("") });
  }
});

test("a word composed behind a token or in a new format is whole, also when it is sent unfinished", async ({
  page,
}) => {
  const desk = await openEditor(page, { initialHtml: TOKEN_HTML });
  const keyboard = await phoneKeyboard(page);
  await desk.call("setSelection", 1);
  await keyboard.compose("one");
  await keyboard.commit("one");
  await desk.call("format", "bold", true);
  expect(await desk.call("getHtml")).toBe(line(`${TOKEN_HTML}one`));
  await keyboard.compose("two");
  expect(await desk.call("getLength")).toBe(8);
  expect(await lastHtml(desk)).toEqual({ html: line(`${TOKEN_HTML}one<strong>two</strong>`) });

  await desk.call("setContents", [token, { insert: "\n" }]);
  await desk.call("setSelection", 1);
  await keyboard.compose("three");
  expect(await desk.call("getLength")).toBe(7);
  expect(await lastHtml(desk)).toEqual({ html: line(`${TOKEN_HTML}three`) });

  await desk.call("setContents", [token, { insert: " bye\n" }]);
  await desk.call("setSelection", 1);
  await desk.call("format", "bold", true);
  await keyboard.compose("no", "n", "");
  await keyboard.compose("it");
  await keyboard.commit("it");
  expect(await desk.ops()).toEqual([token, { insert: "it bye\n" }]);
});

test("what is written in front of a token stays in order and takes formats, also where the app reads it between", async ({
  page,
}) => {
  const { call, ops } = await openEditor(page, { initialHtml: TOKEN_HTML });
  const keyboard = await phoneKeyboard(page);
  await call("setSelection", 0);
  await keyboard.compose("Dear");
  await call("getHtml");
  await keyboard.compose("est");
  await keyboard.commit("est ");
  await call("format", "bold", true);
  await keyboard.commit("Ms ");
  const bold = { insert: "Ms ", attributes: { bold: true } };
  expect(await ops()).toEqual([{ insert: "Dearest " }, bold, token, { insert: "\n" }]);
});

test("a format that is pressed before the keyboard is done with a word begins and ends behind it", async ({
  page,
}) => {
  const desk = await openEditor(page);
  const keyboard = await phoneKeyboard(page);
  const isBold = async () =>
    (await desk.messages()).findLast(({ type }) => type === "format-change")?.data;
  await desk.box.click();
  for (const [word, bold] of [
    ["Price ", true],
    ["now ", false],
  ] as const) {
    await keyboard.compose(word.trim());
    await desk.call("format", "bold", bold);
    expect(await isBold()).toEqual({ formats: { bold } });
    await keyboard.commit(word);
    await expect.poll(() => desk.call("getFormat")).toEqual(bold ? { bold } : {});
  }
  await keyboard.commit("$9");
  expect(await desk.call("getHtml")).toBe(line("Price <strong>now </strong>$9"));

  // A backspace takes the format back, and no letter.
  await desk.call("format", "bold", true);
  await keyboard.backspace();
  expect(await isBold()).toEqual({ formats: {} });
  await keyboard.commit("!");
  expect(await desk.call("getHtml")).toBe(line("Price <strong>now </strong>$9!"));
});

test("a format that is pressed in an empty line goes along with Enter, and keeps the caret when the app writes above", async ({
  page,
}) => {
  const { box, call, ops } = await openEditor(page);
  await box.click();
  await call("format", "bold", true);
  await page.keyboard.press("Enter");
  await page.keyboard.type("Now");
  const now = { insert: "Now", attributes: { bold: true } };
  expect(await ops()).toEqual([{ insert: "\n" }, now, { insert: "\n" }]);

  await page.keyboard.press("Enter");
  await call("format", "italic", true);
  await call("putInFront", "<p>Hi</p>");
  await page.keyboard.type("Ann");
  expect(await call("getText")).toBe("Hi\n\nNow\nAnn\n");
});

type PhoneKeyboard = Awaited<ReturnType<typeof phoneKeyboard>>;
const ADDRESS = "12 High St\nLondon";
const AT_ONCE: [
  what: string,
  boldPresses: number,
  write: (keyboard: PhoneKeyboard, desk: Desk) => Promise<unknown>,
  text: string,
][] = [
  ["copied lines", 0, ({ commit }) => commit(ADDRESS), `Send ${ADDRESS}! now\n`],
  ["lines copied from Windows", 0, ({ commit }) => commit("1\r\n2\r\n3"), "Send 1\n2\n3! now\n"],
  [
    "the same, pasted",
    0,
    (_, { paste }) => paste({ "text/plain": "1\r\n2\r\n3" }),
    "Send 1\n2\n3! now\n",
  ],
  [
    "a shortcut for several lines",
    0,
    async ({ compose, commit }) => {
      await compose("addr");
      await commit(ADDRESS);
    },
    `Send ${ADDRESS}! now\n`,
  ],
  ["nothing, but a format is taken back", 2, ({ backspace }) => backspace(), "Send ! now\n"],
  [
    "a word in a new format, and its blank",
    1,
    async ({ compose, commit }) => {
      await compose("it");
      await Promise.all([commit("it"), commit(" ")]);
    },
    "Send it ! now\n",
  ],
  [
    "a format, after a tap behind one that was taken back at the end",
    0,
    async (_, { box, call }) => {
      await call("setSelection", 9);
      for (const bold of [true, false]) await call("format", "bold", bold);
      await box.tap({ position: { x: 300, y: 20 } });
      await call("format", "bold", true);
    },
    "Send  now!\n",
  ],
  [
    "nothing, but the caret moves on from a new format",
    1,
    (_, { call }) => call("setSelection", 7),
    "Send  n!ow\n",
  ],
  [
    "a word in a new format, in place of one that was taken back",
    1,
    async ({ compose, commit }) => {
      await compose("no", "n", "");
      await compose("it");
      await commit("it");
    },
    "Send it! now\n",
  ],
];

test("the caret stays behind what a phone's keyboard inserts at once", async ({ page }) => {
  const desk = await openEditor(page);
  const { call } = desk;
  const keyboard = await phoneKeyboard(page);
  for (const [what, boldPresses, write, text] of AT_ONCE) {
    await call("setText", "Send  now");
    await call("setSelection", 5);
    for (let press = 1; press <= boldPresses; press++) await call("format", "bold", press === 1);
    await write(keyboard, desk);
    await call("getSelection");
    await keyboard.commit("!");
    expect.soft(await call("getText"), what).toBe(text);
  }
});

test("a list that is begun in the middle of a word holds the word once, however that ends", async ({
  page,
}) => {
  const { box, call, messages } = await openEditor(page);
  const keyboard = await phoneKeyboard(page);
  const begin = async () => {
    await call("setContents", [{ insert: "Hi\n\n" }]);
    await call("setSelection", 3);
    await keyboard.compose("Now");
    await call("format", "list", "bullet");
    const told = (await messages()).findLast(({ type }) => type === "format-change");
    expect(told?.data).toEqual({ formats: { list: "bullet" } });
  };
  // First, since it also takes back what has stood there a second before.
  await begin();
  await page.keyboard.press("Control+z");
  await keyboard.compose("Nowt");
  await expect(box.getByText("Nowt", { exact: true })).toBeVisible();
  await expect(box.locator("li")).toHaveCount(0);

  const next = async () => {
    await keyboard.commit("Nowt");
    await page.keyboard.press("Enter");
  };
  const sendFromOtherLine = async () => {
    await box.getByText("Hi").click();
    await call("getHtml");
  };
  for (const [end, items] of [
    [next, ["Nowt", ""]],
    [sendFromOtherLine, ["Nowt"]],
  ] as const) {
    await begin();
    await keyboard.compose("Nowt");
    await end();
    await expect(box.locator("li")).toHaveText([...items]);
    await expect(box.locator("p")).toHaveText("Hi");
  }
});

test("a phone's backspace takes a token away whole", async ({ page }) => {
  const { call, ops } = await openEditor(page);
  const keyboard = await phoneKeyboard(page);
  await call("setContents", [token, { insert: "a" }, token, mention, { insert: " \n" }]);
  await call("setSelection", 5);
  for (const left of [4, 3, 2, 1, 0]) {
    await keyboard.backspace();
    expect([await call("getLength"), await call("getSelection")]).toEqual([
      left + 1,
      { index: left, length: 0 },
    ]);
  }
  await keyboard.commit("b");
  expect(await ops()).toEqual([{ insert: "b\n" }]);
  expect(await call("getHtml")).toBe(line("b"));
});

test("a phone's backspace takes the marker of an item away, and an empty one above", async ({
  page,
}) => {
  const { call } = await openEditor(page, {
    initialHtml: "<ul><li>One<ul><li>Two</li></ul></li></ul>",
  });
  const keyboard = await phoneKeyboard(page);
  await call("setSelection", 4);
  for (const end of [
    '</li><li data-list="bullet">Two</li></ul>',
    `</ul>${line("Two")}`,
    "OneTwo</li></ul>",
  ]) {
    await keyboard.backspace();
    await expect.poll(async () => (await call("getHtml")).endsWith(end)).toBe(true);
  }

  await call("setContents", [
    { insert: "\n", attributes: { list: "bullet" } },
    { insert: "Bye\n" },
  ]);
  await call("setSelection", 1);
  await keyboard.backspace();
  await expect.poll(() => call("getHtml")).toBe(line("Bye"));
});

test("a phone's backspace takes selected items away, and types none of their letters anew", async ({
  page,
}) => {
  const { call, messages } = await openEditor(page, {
    initialHtml: "<ul><li>One</li><li>#</li><li>Two</li></ul>",
  });
  const keyboard = await phoneKeyboard(page);
  await call("setSelection", 4, 2);
  await messages();
  await keyboard.backspace();
  await expect.poll(() => call("getText")).toBe("One\nTwo\n");
  const changes = (await messages()).filter(({ type }) => type === "text-change");
  const typed = changes.map(({ data }) => JSON.stringify(data)).filter((of) => of.includes("user"));
  expect(typed.join()).not.toContain("#");
});

test("a phone's backspace beside a table leaves its cells, and what is below", async ({ page }) => {
  const { box, call, ops } = await openEditor(page, {
    initialHtml: "<p>Sizes</p><table><tr><td>S</td><td>M</td></tr></table>",
  });
  const keyboard = await phoneKeyboard(page);
  await call("setSelection", 3, 4);
  await keyboard.backspace();
  await expect.poll(() => call("getText")).toBe("Siz\n\nM\n");
  await expect(box.locator("td")).toHaveText(["", "M"]);

  const sizes = [{ insert: "S" }, { insert: "\n", attributes: { table: "1.1" } }];
  const item = { insert: "\n", attributes: { list: "bullet" } };
  await call("setContents", [...sizes, token, item]);
  await call("setSelection", 2);
  for (const press of ["the marker", "nothing"]) {
    await keyboard.backspace();
    await expect.poll(ops, press).toEqual([...sizes, token, { insert: "\n" }]);
  }
});

test.describe("on Android", () => {
  // The engine leaves what is selected there to the browser.
  test.use({ userAgent: "Mozilla/5.0 (Linux; Android 15)" });

  test("a word takes the place of a token that was tapped twice, wherever on its label", async ({
    page,
  }) => {
    const { box, call } = await openEditor(page);
    const keyboard = await phoneKeyboard(page);
    const label = box.getByText("%First Name%");
    const selected = () => box.evaluate((root) => `${root.ownerDocument.getSelection()}`);
    for (const share of [0.02, 0.5, 0.98]) {
      await call("setContents", [{ insert: "Hi " }, token, { insert: " bye\n" }]);
      const { width = 0, height = 0 } = (await label.boundingBox()) ?? {};
      await label.dblclick({ position: { x: share * width, y: height / 2 } });
      await expect.poll(selected).toBe("\u200B%First Name%\u200B");
      await keyboard.compose("Jo");
      await keyboard.commit("Jo");
      expect(await call("getText")).toBe("Hi Jo bye\n");
    }
  });

  test("a link that is typed over is gone whole", async ({ page }) => {
    const { call } = await openEditor(page);
    const keyboard = await phoneKeyboard(page);
    const compose = async (word: string) => {
      await keyboard.compose(word);
      await keyboard.commit(word);
    };
    for (const type of [(word: string) => page.keyboard.type(word), compose]) {
      await call("setContents", [
        { insert: "See " },
        { insert: "here", ...link("tel:1") },
        { insert: " now\n" },
      ]);
      await call("setSelection", 4, 4);
      await type("there");
      expect(await call("getHtml")).toBe(line("See there now"));
    }
  });
});
