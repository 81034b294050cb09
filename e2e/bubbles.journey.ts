/*
 * Opens mails and files in a conversation and checks how they look in their bubble and in the full
 * view. Seeded conversations, chosen by number, hold the difficult cases: long, broken,
 * right-to-left and hostile mail. A full mail is shown in a frame of its own, so checks inside it
 * go through fullMail, while a picture or a film appears in the viewer. Tests that follow links
 * start watching for opened addresses before the first click and compare the whole list at the
 * end. The last test sends a stored draft as a note.
 */
import type { Locator, Page } from "@playwright/test";
import { drag } from "./fingers";
import { openSeeded } from "./reading";
import { button, editor, timeline, watchOpening } from "./screen";
import { expect, test } from "./workspace";

/** Conversations of the demo's showcases. */
const SHOP_MAIL = 175;
const FILES = 247;
const NEWSLETTER = 163;
const RIGHT_TO_LEFT = 299;
const BROKEN = 208;
const HOSTILE = 172;
const WITH_DRAFT = 16;

const fullMail = (page: Page) => page.getByTitle("Full message").contentFrame();
const viewer = (page: Page) => page.getByRole("dialog", { name: "Media viewer" });

/**
 * The "To:" line is the sign that a mail has been rendered. It need not be in view, for the bubble
 * may lie beyond the edge of the screen.
 */
async function open(page: Page, number: number) {
  await openSeeded(page, number);
  await expect(timeline(page).getByText(/^To: /).first()).toBeAttached();
}

/** Opens the mail that holds a text. */
async function showMore(page: Page, text: string) {
  const more = button(page, "Show More");
  // Holds the divs that contain both the text and a "Show More" button. Outer divs fit as well as
  // inner ones, but an inner one comes later in the document, so the last is the closest around
  // the mail.
  const holders = timeline(page).locator("div", { has: more, hasText: text });
  await holders.last().locator(more).click();
}

/** How far the page's content reaches beyond the right edge. */
const overhang = (root: Locator) =>
  root.evaluate((element) => element.scrollWidth - element.clientWidth);

test("a shop's mail is read in its bubble and as it was sent", async ({ page }) => {
  await open(page, SHOP_MAIL);
  const opened = await watchOpening(page);
  await expect(timeline(page).getByText("$165.00")).toBeVisible();
  await expect(timeline(page).getByText("Your order is confirmed")).toHaveCount(0);
  await page.getByRole("link", { name: "View your order" }).click();

  await page.getByText("To: hello, bartholomew,").click();
  const details = page.getByRole("dialog", { name: "Email details" });
  await expect(details).toContainText("CC: bartholomew@office.test, carol@office.test");
  await page.keyboard.press("Escape");

  await showMore(page, "$165.00");
  await expect(fullMail(page).getByRole("img", { name: "Pebble vase" })).toBeVisible();
  // Zero means that the mail can be read without scrolling sideways.
  expect(await overhang(fullMail(page).locator("html"))).toBe(0);
  await fullMail(page).getByRole("link", { name: "Unsubscribe" }).click();
  // Polled, because addresses may arrive after the click. Both links are expected in the order in
  // which they were clicked.
  await expect
    .poll(opened)
    .toEqual(["https://tidewick.test/orders", "https://tidewick.test/unsubscribe"]);

  await button(page, "Back").last().click();
  await expect(page.getByTitle("Full message")).toBeHidden();
});

test("a mail that was sent as text keeps its lines and its addresses", async ({ page, app }) => {
  await open(page, SHOP_MAIL);
  // The address in angle brackets would vanish if the text were read as markup, and the line break
  // would become a space. Comparing innerText with the very same string covers both.
  const text = "From: Tom <tom@example.test>\nSubject: my vase";
  app.demo.commands.customerWrites({ conversationId: `conversation-${SHOP_MAIL}`, text });
  await showMore(page, "my vase");
  await expect(fullMail(page).getByRole("link")).toHaveText("tom@example.test");
  expect(await fullMail(page).locator("body").innerText()).toBe(text);
});

test("half a megabyte of mail begins in its bubble and ends in its stored file", async ({
  page,
  app,
}) => {
  await open(page, NEWSLETTER);
  await expect(timeline(page).getByText("Offer 1", { exact: true })).toBeAttached();
  // The mail has more than a thousand links, yet the timeline stays below a thousand elements: the
  // bubble takes the beginning of it.
  expect(await timeline(page).locator("*").count()).toBeLessThan(1000);

  // While the stored file is refused, the full view has to make do with the part that came with
  // the message, which holds 1001 links. Opened again after calm(), it shows the file's 1101.
  app.demo.commands.fault({ operation: "fileDownload", status: 400, times: 99 });
  await showMore(page, "The autumn catalogue");
  await expect(fullMail(page).getByRole("link")).toHaveCount(1001);
  await button(page, "Back").last().click();
  await expect(page.getByTitle("Full message")).toBeHidden();

  app.demo.commands.calm();
  await showMore(page, "The autumn catalogue");
  await expect(fullMail(page).getByRole("link")).toHaveCount(1101);
});

test("broken and bottomless markup is read to its end", async ({ page }) => {
  await open(page, BROKEN);
  await expect(timeline(page).getByText("It is < 2 m & I need > 3 m")).toBeVisible();
  await showMore(page, "140 × 200");
  await expect(fullMail(page).getByText("Sent from deep inside")).toBeVisible();
});

test("right-to-left text starts at the right", async ({ page }) => {
  await open(page, RIGHT_TO_LEFT);
  await expect(timeline(page).getByText("שלום")).toHaveCSS("text-align", "right");
  // The screen is 390 wide, so a beginning beyond 195 lies in its right half.
  const item = await timeline(page).getByText("متى تصل الشحنة؟").boundingBox();
  expect(item?.x).toBeGreaterThan(195);
});

test("nothing of a hostile mail runs, or leaves its bubble", async ({ page, app }) => {
  await open(page, HOSTILE);
  const opened = await watchOpening(page);
  await timeline(page).getByText("Keep my account").click();
  for (const text of ["Pay now", "URGENT"]) {
    await expect(timeline(page).getByText(text)).toBeInViewport({ ratio: 0.99 });
  }

  await showMore(page, "Pay now");
  await fullMail(page).getByText("Keep my account").click();
  // The elements that could run something or ask for input must be gone from the full mail, not
  // merely hidden.
  await expect(fullMail(page).locator("script, iframe, form, input, svg")).toHaveCount(0);
  await button(page, "Back").last().click();
  await expect(page.getByTitle("Full message")).toBeHidden();
  // Asked once, at the end, after a click in the bubble and one in the full view. Neither may have
  // opened an address, nor may the mail have made a request.
  expect(await opened()).toEqual([]);
  expect(app.demo.requests.filter(({ path }) => path.includes("intruder"))).toEqual([]);
});

test("a picture is pinched, moved, and pulled away", async ({ page }) => {
  await open(page, FILES);
  await button(page, "crack.jpg").click();
  const picture = viewer(page).getByRole("img", { name: "Image" });
  await expect(viewer(page).getByRole("progressbar")).toBeHidden();
  const width = async () => Math.round((await picture.boundingBox())?.width ?? 0);
  await expect.poll(width).toBe(390);

  // Playwright's own touchscreen taps with one finger; two at once need the browser's debugging
  // protocol.
  const touch = await page.context().newCDPSession(page);
  // Both numbers are distances from the middle, at x = 195, to either finger. For pinch(30, 160),
  // step 5 gives 30 + 130 × 5 / 10 = 95, so the fingers are at 100 and 290. Step 0 puts them down,
  // the next ten move them, and an empty list of points lifts them.
  async function pinch(from: number, to: number) {
    for (let step = 0; step <= 10; step++) {
      const apart = from + ((to - from) * step) / 10;
      const touchPoints = [-1, 1].map((side) => ({ x: 195 + side * apart, y: 420 }));
      await touch.send("Input.dispatchTouchEvent", {
        type: step ? "touchMove" : "touchStart",
        touchPoints,
      });
    }
    await touch.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
  }
  const pullDown = () => drag(page, { x: 195, y: 300 }, { x: 195, y: 600 });

  await pinch(30, 160);
  await expect.poll(width).toBeGreaterThan(800);
  // On an enlarged picture the pull moves it and must not close the viewer; the next pinch still
  // needs it. The same pull closes it once the picture is back at its full width of 390.
  await pullDown();
  // Goes far below the starting size, yet the picture must settle at 390 and not smaller.
  await pinch(180, 10);
  await expect.poll(width).toBe(390);
  await pullDown();
  await expect(viewer(page)).toBeHidden();
});

test("video and sound play, and other files go to the browser", async ({ page }) => {
  await open(page, FILES);
  const opened = await watchOpening(page);
  const close = async () => {
    await viewer(page).getByRole("button", { name: "Close" }).click();
    await expect(viewer(page)).toBeHidden();
  };
  for (const name of ["unboxing.mp4", "ringing.mp3"]) {
    await button(page, name).click();
    const player = viewer(page).locator("video");
    // The list of played stretches is empty until playback begins, so this waits for actual
    // playing and not just for a player. Sound is played by a video element too.
    await expect
      .poll(() => player.evaluate((video: HTMLVideoElement) => video.played.length))
      .toBe(1);
    await close();
  }

  await button(page, "spoilt.mov").click();
  await expect(viewer(page)).toContainText("This file cannot be shown here.");
  await button(page, "Open in browser").click();
  await close();
  await button(page, "receipt.pdf").first().click();
  // Just these two were handed to the browser: the film that could not be shown, and the receipt.
  // The files that played are not in the list.
  await expect
    .poll(opened)
    .toEqual([expect.stringMatching(/spoilt.mov$/), expect.stringMatching(/receipt.pdf$/)]);
});

test("a note's draft goes back into a note, which is sent again after a failure", async ({
  page,
  app,
}) => {
  const messages = app.demo.state.workspaces[0].messagesOf(`conversation-${WITH_DRAFT}`);
  const stored = (kind: string) => messages.filter(({ type }) => type === kind);
  // Turns the seeded draft into one of a note. This happens before the page opens, so the page is
  // served the changed draft.
  Object.assign(stored("draft")[0] ?? {}, {
    activeInputTab: "note",
    text: "<p>Ask the courier</p>",
  });
  await open(page, WITH_DRAFT);
  await button(page, "Edit").click();
  await expect(editor(page)).toHaveText("Ask the courier");
  await expect(page.getByText("Draft Message")).toBeHidden();
  // Taking the draft up for editing removes it from the store as well as from the timeline.
  await expect.poll(() => stored("draft")).toEqual([]);

  app.demo.commands.fault({ operation: "createPrivateNote", status: 500 });
  await button(page, "Send").click();
  await button(page, "Failed, try again").click();
  // The first try was refused and the second stored. Exactly one note with this word shows that
  // the repetition did not double it.
  await expect
    .poll(() => stored("note").filter(({ text }) => text?.includes("courier")))
    .toHaveLength(1);
  await expect(timeline(page).getByText(/Failed|Sending/)).toHaveCount(0);
  await expect(timeline(page).getByText("Ask the courier")).toBeVisible();
});
