/*
 * These tests cover the list of views: pinning, ordering by drag and by key, searching, choosing
 * and deleting. What the page shows is checked against the orders and views that the demo server
 * holds, and once more after a reload. Saves run one at a time, so the steps wait for each to
 * finish before the next. The last test taps by position, to see where the second of two quick
 * taps ends up.
 */
import type { Page } from "@playwright/test";
import { answer } from "./alerts";
import { dragUntil, heightOf } from "./fingers";
import { button } from "./screen";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";

/** The row of a view to choose; a favourite stands in its own group too. */
const row = (page: Page, name: string) =>
  page.getByRole("button", { name: new RegExp(`^${name}\\s*\\d+`) });
/**
 * The match is exact because "Move All" could otherwise fit a longer label that begins the same
 * way.
 */
const handle = (page: Page, name: string) => page.getByLabel(`Move ${name}`, { exact: true });
const heading = (page: Page, name: string) => page.getByRole("heading", { name, exact: true });

/**
 * Takes the upper position from the lower one and asks for more than zero: 300 and 240 give 60,
 * which passes, and the other way round gives -60. It polls because rows are still moving after a
 * drag or a key.
 */
async function expectBelow(lower: ReturnType<typeof row>, upper: ReturnType<typeof row>) {
  await expect
    .poll(async () => (await heightOf(lower)) - (await heightOf(upper)))
    .toBeGreaterThan(0);
}

test("views are pinned and dragged, and stand so after a restart", async ({ page, app }) => {
  // Ann's record is read anew each time, and may be absent, hence the optional access further
  // down.
  const orders = () => app.demo.state.workspaces[0].users["agent-ann"];
  await page.goto("/");
  await signIn(page);
  await button(page, "Views").click();
  await expect(row(page, "Emails")).toHaveCount(1);
  await expect(heading(page, "Favourites")).toHaveCount(0);

  await button(page, "Edit").click();
  await button(page, "Pin Emails").click();
  // A pinned view has two rows, one among the favourites and one in its own group. Waiting for
  // both before the next pin also fixes the order in which the pins are saved.
  await expect(button(page, "Unpin Emails")).toHaveCount(2);
  await button(page, "Pin Drafts").click();
  await expect(button(page, "Unpin Drafts")).toHaveCount(2);
  expect(orders()?.viewOrder).toEqual(["emails_view", "drafts-tenant-tidewick-agent-ann"]);

  // Each pinned view has two handles as well, and `first` takes the one that comes earlier on the
  // page for both the drag and the check.
  await dragUntil(handle(page, "Emails").first(), handle(page, "Drafts").first(), () =>
    expectBelow(handle(page, "Emails").first(), handle(page, "Drafts").first()),
  );
  await expect
    .poll(() => orders()?.viewOrder)
    .toEqual(["drafts-tenant-tidewick-agent-ann", "emails_view"]);
  await handle(page, "My Inbox").tap();
  await dragUntil(handle(page, "My Inbox"), handle(page, "All"), () =>
    expectBelow(handle(page, "My Inbox"), handle(page, "All")),
  );
  // Moving one view saves the order of its whole group, all eleven ids, and the next line shows
  // that the other group's order is not written along with it.
  await expect.poll(() => orders()?.defaultViewOrder).toHaveLength(11);
  expect(orders()).not.toHaveProperty("channelViewOrder");
  // Until its answer is here nothing else is saved.
  const loader = page.getByRole("progressbar");
  await expect(loader).toHaveCount(0);
  // The key undoes the drag and "ArrowDown" below repeats it, so the order expected after the
  // reload is that of the drag.
  await handle(page, "My Inbox").press("ArrowUp");
  await expectBelow(handle(page, "All"), handle(page, "My Inbox"));
  await expect(loader).toHaveCount(0);
  // `page.keyboard` sends its key to whatever has the focus. If the handle lost it when its row
  // moved, the next press would go nowhere.
  await expect(handle(page, "My Inbox")).toBeFocused();
  await page.keyboard.press("ArrowDown");
  await expectBelow(handle(page, "My Inbox"), handle(page, "All"));
  // Two pins, two drags and two keys: the tap on a handle has moved nothing.
  const saves = app.demo.requests.filter(({ path }) => path.includes("set-all-orders"));
  expect(saves).toHaveLength(6);

  await page.reload();
  await button(page, "Views").click();
  await expectBelow(row(page, "Emails").first(), row(page, "Drafts").first());
  await expectBelow(row(page, "My Inbox"), row(page, "All"));
  await expectBelow(row(page, "Unassigned"), row(page, "My Inbox"));
});

test("a view is chosen for the inbox, and deleted", async ({ page, app }) => {
  const views = () => app.demo.state.workspaces[0].views.map(({ id }) => id);
  // The ids are noted before the deletion, so the final check can show that one view went and the
  // rest kept their order.
  const before = views();
  await page.goto("/");
  await signIn(page);
  await button(page, "Views").click();
  await page.getByPlaceholder("Search Views").fill("URGENT");
  await expect(row(page, "Emails")).toHaveCount(0);
  await row(page, "Urgent orders").click();
  const shownView = (name: string) => button(page, `${name}, choose another view`);
  await shownView("Urgent orders").click();

  await button(page, "Edit").click();
  await expect(handle(page, "Urgent orders")).toHaveCount(0);
  const press = () => button(page, "Delete Urgent orders").click();
  // Dismissing comes first and must delete nothing, since the same view is needed for the refused
  // attempt and for the one that succeeds.
  expect(await answer(page, press, "dismiss")).toContain("delete this view?");
  app.demo.commands.fault({ method: "DELETE", path: "tenant/views/view-urgent", status: 400 });
  await answer(page, press, "accept");
  await expectToast(page, "Something went wrong");
  await expect(row(page, "Urgent orders")).toBeVisible();

  // The failed deletion has ended the editing, so it has to be started again before the button to
  // delete can be pressed.
  await button(page, "Edit").click();
  await answer(page, press, "accept");
  await expect(row(page, "Urgent orders")).toHaveCount(0);
  await expect(button(page, "Edit")).toBeVisible();
  await button(page, "Close").click();
  // The deleted view was the one that the inbox showed, so the inbox has to fall back to another.
  await expect(shownView("All")).toBeVisible();
  expect(views()).toEqual(before.filter((id) => id !== "view-urgent"));

  // A view that is shown again begins at its first tab.
  const newest = page.getByTestId("conversation-row").first();
  // Goes from one view to another through the search. It needs the name of the view now shown,
  // because that name is part of the button that opens the list.
  const choose = async (from: string, to: string) => {
    await shownView(from).click();
    await page.getByPlaceholder("Search Views").fill(to);
    await row(page, to).click();
  };
  await choose("All", "Emails");
  // The "Chats" tab of "Emails" is empty, which makes the tab visible in the result: if it were
  // remembered, no row would show after the way through "Closed" and back.
  await button(page, /^Chats/).click();
  await expect(newest).toBeHidden();
  await choose("Emails", "Closed");
  await choose("Closed", "Emails");
  await expect(newest).toBeVisible();
});

test("a double tap on a view or on the close button ends in the inbox", async ({ page }) => {
  await page.goto("/");
  await signIn(page);
  for (const target of [row(page, "All"), button(page, "Close")]) {
    await button(page, /Views$/).click();
    // The place is measured before the first tap, since that tap may take the target away. The
    // second then lands on whatever has come under the finger: with x 20 and width 350, both go to
    // 195.
    const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {};
    for (let taps = 0; taps < 2; taps++) {
      await page.touchscreen.tap(x + width / 2, y + height / 2);
    }
    // Opening and closing the filter proves that the inbox is in front and takes presses, and that
    // the second tap has opened nothing over it.
    await button(page, "Filter").click();
    await button(page, "Cancel").click();
    await expect(button(page, "Cancel")).toHaveCount(0);
  }
});
