/*
 * Compares showcase conversations, as the timeline draws them, with lists of patterns, and tries
 * what their files and forwards can do. The reading tests go through read, which opens a seeded
 * conversation by its number and checks its rows in order. The other tests first change the demo's
 * state or set a fault, then act on the page, and at the end look at what was opened or sent.
 */
import type { Page } from "@playwright/test";
import { pressUntil } from "./fingers";
import { openSeeded, readTimeline } from "./reading";
import { button, editor, timeline, watchOpening } from "./screen";
import { expect, test } from "./workspace";
import { attach, startWriting } from "./writing";

/** Conversations of the demo's showcases. */
const FORMS = 69;
const FILES = 78;
const FORWARDS = 260;

/**
 * The rows must match in number and order as well as in text, so one that draws too much or too
 * little fails the test. The first text drawn is skipped: eight patterns for FORMS stand for nine
 * texts that are not empty.
 */
async function read(page: Page, number: number, rows: RegExp[]) {
  await openSeeded(page, number);
  const drawn = (await readTimeline(page)).filter(Boolean);
  expect(drawn.slice(1)).toEqual(rows.map((row) => expect.stringMatching(row)));
}

test("forms, topics and ratings are read, and the broken ones draw nothing wrong", async ({
  page,
}) => {
  // A pattern that ends in $ also proves that nothing is drawn behind it in that row. The <b> in
  // the company's name has to show as plain text, not as markup.
  await read(page, FORMS, [
    /is anybody there\?$/,
    /Ordered On Photo$/,
    /Rate your Conversation$/,
    /Orders > Invoices and receipts > Made out to a company$/,
    /Company Name Whitaker & <b>Daughters<\/b> .* Delivered On March [56], 2024 .* Copies 2 Asked for Phone Number$/,
    /The new invoice/,
    /Rate your Conversation$/,
    /Thank you!$/,
  ]);
  await expect(page.getByRole("img", { name: "Not rated" })).toBeVisible();
  // The watch has to be set before the tap, or the opening could be missed. The address must keep
  // its %2B: a bare plus sign would not match.
  const opened = await watchOpening(page);
  await page.getByRole("link", { name: "invoice-20... .pdf" }).click();
  await expect.poll(opened).toEqual([expect.stringMatching(/seed\/invoice-2024%2Bmarch.pdf$/)]);
  await expect(page.getByRole("img", { name: "Rated great, 4 of 5" })).toBeAttached();
});

test("a file opens in the viewer or outside, and a long press is its message's", async ({
  page,
}) => {
  const visitors = /Visitor from Bristol [\d:]+ [ap]m$/;
  await read(page, FILES, [
    /how it arrived/,
    visitors,
    visitors,
    /unbox... .mp4 Visitor/,
    visitors,
    /recei... .pdf/,
    /[\d:]+ [ap]m$/,
    /leaves tonight/,
  ]);
  // One watch runs through the whole test, so that its end can tell what went outside and what
  // stayed in the viewer.
  const opened = await watchOpening(page);
  const viewer = page.getByRole("dialog", { name: "Media viewer" });
  for (const [name, shown] of Object.entries({ "box.jpg": "img", "unboxing.mp4": "video" })) {
    await button(page, name).click();
    await expect(viewer.locator(shown)).toHaveAttribute("src", new RegExp(`${name}$`));
    await viewer.getByRole("button", { name: "Close" }).click();
    await expect(viewer).toBeHidden();
  }
  await button(page, "File").click();
  await button(page, "receipt.pdf").click();
  // The same button that a tap has just opened is now held until the dialog is there.
  await pressUntil(
    button(page, "receipt.pdf"),
    page.getByRole("dialog", { name: "Message actions" }),
  );
  // Exactly one opening, that of the tap: neither the picture, the video nor the long press may
  // add another.
  expect(await opened()).toEqual([expect.stringMatching(/receipt.pdf$/)]);
});

test("a file that was deleted elsewhere says so", async ({ page, app }) => {
  // The message is changed before the page opens the conversation, so it is loaded as already
  // deleted. Without a file in the conversation the change would go to an empty object, and the
  // expected text would never show.
  const messages = app.demo.state.workspaces[0].messagesOf(`conversation-${FILES}`);
  const file = messages.findLast(({ mediaType }) => mediaType === "file");
  const mediaValue = "This message was deleted";
  Object.assign(file ?? {}, { mediaValue, isDeleted: true, deletedBy: "agent-ben" });
  await openSeeded(page, FILES);
  await expect(timeline(page).getByText(`${mediaValue} by Ben Okafor`)).toBeVisible();
});

test("forwards name all their recipients", async ({ page }) => {
  await read(page, FORWARDS, [
    /The tracking page/,
    /Forward Conversation .* To: warehouse, bartholomew.featherstonehaugh, carol, archive Has this one left .* recei... .pdf$/,
    /Forward Conversation .* To: claims$/,
    /To: To nobody.$/,
    /This message was deleted by Ben Okafor$/,
    /I have asked our warehouse/,
  ]);
});

test("a mail is forwarded with a file, refused, and sent again", async ({ page, app }) => {
  // The conversation's own address is compared by the part before its @, which is what the row
  // shows.
  const { replies, record } = await startWriting(page, app);
  const rows = page.getByTestId(/^timeline-row /);
  const mailbox = record.email?.split("@")[0];
  await expect(rows.filter({ hasText: "Any news for me?" })).toContainText(`To: ${mailbox}`);

  await button(page, /^Reply via/).click();
  await page.getByRole("radio", { name: "Forward Conversation" }).click();
  await page.getByRole("textbox", { name: "To", exact: true }).fill("claims@courier.test");
  await editor(page).click();
  await page.keyboard.type("Please trace this one");
  await attach(page, "label.txt");
  // The fault meets the first sending and is used up by it, so the resend below gets through
  // without a call to calm.
  app.demo.commands.fault({ operation: "createMessage", status: 400 });
  await button(page, "Send").click();

  const forward = rows.filter({ hasText: "Please trace this one" });
  await expect(forward).toContainText("label.txt");
  await expect(button(page, "Failed, tap to resend")).toBeVisible();
  await button(page, "Failed, tap to resend").click();
  await expect(forward.getByRole("button", { name: /label.txt$/ })).toBeVisible();
  // The failed row must turn into the sent one: no trace of failing or sending may be left beside
  // it.
  await expect(timeline(page).getByText(/Failed|Sending/)).toHaveCount(0);
  // The list must have one entry, so a resend that sent the forward twice would fail here, as
  // would one that lost the file.
  expect(replies().filter(({ type }) => type === "forward_conversation")).toMatchObject([
    { forwardToEmail: "claims@courier.test", attachments: [expect.stringMatching(/label.txt$/)] },
  ]);

  await forward.getByRole("button", { name: "Show email details" }).click();
  const details = page.getByRole("dialog", { name: "Email details" });
  await expect(details).toContainText("To: claims@courier.test");
});
