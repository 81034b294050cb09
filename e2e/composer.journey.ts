/*
 * Types answers in an open conversation and checks the editor, the stored draft and the replies
 * that the server gets. startWriting brings the page to the editor and gives a function that reads
 * those replies, so tests type without a click first. The formatting test follows one mail from
 * selection to the exact HTML sent, and others look at the editor's height, its focus and the
 * address fields. The polls are needed because saving, layout and sending go on after the key
 * press or click that causes them.
 */
import type { Page } from "@playwright/test";
import { button, editor } from "./screen";
import { expect, test } from "./workspace";
import { attach, hasKeyboard, openMail, startWriting } from "./writing";

/**
 * Gives undefined while the editor is not visible, so a comparison with a number fails instead of
 * passing by chance.
 */
const editorHeight = async (page: Page) =>
  (await page.getByTitle("Message editor").boundingBox())?.height;

test("a mail is answered with bold text, a link and two files", async ({ page, app }) => {
  const { replies } = await startWriting(page, app);
  await page.keyboard.type("It has left. Follow it here");
  await button(page, "Format").click();
  // One key press for each letter, so four presses select "here" from the end of the text.
  for (const _ of "here") await page.keyboard.press("Shift+ArrowLeft");
  await button(page, "Bold").click();
  await expect(editor(page).locator("strong")).toHaveText("here");

  await page.keyboard.press("End");
  // Seven presses from the end select "it here", which is partly plain and partly bold. That is
  // why the expected HTML holds two anchors, one of them inside the strong element.
  for (const _ of "it here") await page.keyboard.press("Shift+ArrowLeft");
  await button(page, "Link").click();
  await expect(page.getByPlaceholder("Name")).toHaveValue("it here");
  await page.getByPlaceholder("Link").fill("tidewick.test/track");
  await button(page, "Insert").click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await hasKeyboard(page);
  await page.getByRole("toolbar").getByRole("button", { name: "Close" }).click();

  await attach(page, "label.txt", "wrong.txt", "invoice.txt");
  // The middle file is removed, so the others must keep both their content and their order.
  await button(page, "Remove wrong.txt").click();
  await button(page, "Send").click();

  await expect.poll(replies).toHaveLength(1);
  const [{ mediaValue, attachments = [] } = {}] = replies();
  const link = '<a href="http://tidewick.test/track" target="_blank" spellcheck="false">';
  expect(mediaValue).toBe(
    `<p style="margin: 0px;">It has left. Follow ${link}it </a><strong>${link}here</a></strong></p>`,
  );
  // Each attachment is a key under "data/" in the demo's files. The content is compared, and is
  // expected to equal the file's name.
  const stored = attachments.map((key) => app.demo.state.files.get(`data/${key}`)?.content ?? "");
  expect(stored.map((content) => Buffer.from(content).toString())).toEqual([
    "label.txt",
    "invoice.txt",
  ]);
  await expect(editor(page)).toHaveText("");
  await expect(button(page, "Remove label.txt")).toBeHidden();
});

test("a note that was typed when the app was killed is there again", async ({ page, app }) => {
  const { replies } = await startWriting(page, app);
  await page.getByRole("button", { name: /^Reply via/ }).click();
  await page.getByRole("radio", { name: "Private Note" }).click();
  await page.keyboard.type("Ask the warehouse\n\nfirst,\nthen\nrefund");
  // The tag's "<" right after the last word shows that the whole note was saved, not a state from
  // the midst of typing.
  await expect.poll(() => page.evaluate(() => localStorage.getItem("root"))).toContain("refund<");

  // A crash: the page gets no word of its end.
  const crashed = page.waitForEvent("crash");
  page.goto("chrome://crash").catch(() => {});
  await crashed;
  const again = await page.context().newPage();
  await again.goto("/");
  await openMail(again);
  // Every line break begins a paragraph, and the empty one between two breaks has to survive as
  // well.
  await expect(editor(again).locator("p")).toHaveText([
    "Ask the warehouse",
    "",
    "first,",
    "then",
    "refund",
  ]);
  await expect(editor(again)).toHaveAttribute("contenteditable", "true");
  // A restored draft must not take the focus by itself. The editor stays at its low height of 50,
  // though it holds five paragraphs.
  await expect(editor(again)).not.toBeFocused();
  expect(await editorHeight(again)).toBe(50);

  await editor(again).click();
  // The draft remembers its channel too. Otherwise a private note could go out to the customer as
  // a reply.
  await expect(button(again, "Reply via Private Note")).toBeVisible();
  expect(replies()).toEqual([]);
});

test("the editor grows with its text, and a double tap sends all of it once", async ({
  page,
  app,
}) => {
  const { replies } = await startWriting(page, app);
  await page.keyboard.type("\n".repeat(9));
  // Nine line breaks make ten lines. After sending, the height must fall back to 50.
  await expect.poll(() => editorHeight(page)).toBe(180);

  // "%" and "/" also open lists, but followed by a space they have to stay plain text.
  await page.keyboard.type("50 % off, and / or ");
  // A word that the keyboard has not finished.
  const keyboard = await page.context().newCDPSession(page);
  // The composition is left open, so "gifts" is shown but not yet committed when Send is hit.
  await keyboard.send("Input.imeSetComposition", {
    text: "gifts",
    selectionStart: 5,
    selectionEnd: 5,
  });
  await button(page, "Send").dblclick();
  // Waits for the emptied editor, so that "Bye" becomes a message of its own.
  await expect.poll(() => editorHeight(page)).toBe(50);
  await page.keyboard.type("Bye");
  await button(page, "Send").click();
  await expect
    .poll(() => replies().map(({ mediaValue }) => mediaValue?.replace(/<[^>]*>/g, "")))
    .toEqual(["50 % off, and / or gifts", "Bye"]);

  await page.getByRole("log").click({ position: { x: 5, y: 5 } });
  await expect(button(page, "Send")).toBeHidden();
});

test("on a small phone with its keyboard up three lines and Send stay in sight, whatever the head holds", async ({
  page,
  app,
}) => {
  await startWriting(page, app);
  await page.keyboard.type("\n".repeat(9));
  const isAllInSight = async () => {
    await expect(button(page, "Send")).toBeInViewport({ ratio: 1 });
    // Polled, because the layout settles some time after the window or the head has changed.
    await expect.poll(() => editorHeight(page)).toBeGreaterThanOrEqual(84);
  };
  await page.setViewportSize({ width: 360, height: 310 });
  await isAllInSight();
  // The text gives way first.
  await expect(page.getByLabel("To", { exact: true })).toBeInViewport({ ratio: 1 });

  await button(page, "Expand composer").click();
  await page.getByLabel("Cc", { exact: true }).click();
  for (let count = 0; count < 9; count++) await page.keyboard.type(`${count}@example.com,`);
  await expect(button(page, "8@example.com")).toBeAttached();
  await isAllInSight();
  await expect(page.getByLabel("Cc", { exact: true })).toBeInViewport();
});

test("addresses that are still being typed go with the mail", async ({ page, app }) => {
  const { replies } = await startWriting(page, app);
  await page.keyboard.type("For your records");
  await button(page, "Expand composer").click();
  await page.getByLabel("To", { exact: true }).fill("office@example.com");
  await page.getByLabel("Cc", { exact: true }).fill("ben");
  await button(page, "Send").click();
  // "ben" is no address, so nothing leaves. The later check for exactly one reply would reveal a
  // mail sent here.
  await expect(page.getByText("Please enter a valid email")).toBeVisible();

  await page.getByLabel("Cc", { exact: true }).fill("ben@demo.test");
  await button(page, "Send").click();
  await expect
    .poll(replies)
    .toMatchObject([{ actualToEmails: ["office@example.com"], ccEmails: ["ben@demo.test"] }]);
  await expect(page.getByLabel("Subject")).toBeHidden();
});

test("the agent goes on writing behind a “#” for which no macro was chosen", async ({
  page,
  app,
}) => {
  await startWriting(page, app);
  await page.keyboard.type("Order #");
  await page.getByRole("dialog").getByRole("button", { name: "Close" }).click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await hasKeyboard(page);
  // Typed without a click: closing the list must keep the "#" and put the caret right behind it.
  await page.keyboard.type("1042");
  await expect(editor(page)).toHaveText("Order #1042");
});
