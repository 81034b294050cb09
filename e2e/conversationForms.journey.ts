/*
 * Works through the Forms tab of a conversation in the browser: which empty fields refuse a close,
 * how values are picked in dialogs, and what remains on screen when loading or saving fails. The
 * tests open a seeded conversation by its number, switch to the tab with showForms and address its
 * lines through row, whose text is the label and the value run together. Faults are laid on the
 * demo server shortly before the step they are meant to hit. Results are read from the page and,
 * where a close is at stake, also from the server's records.
 */
import type { Page } from "@playwright/test";
import { heightOf } from "./fingers";
import { openSeeded } from "./reading";
import { button, timeline } from "./screen";
import { expectToast } from "./toasts";
import { expect, test } from "./workspace";
import { startWriting } from "./writing";

/** Conversations of the demo. */
const DAMAGED = 5;
const FILLED_IN = 259;
const MISSING_PARTS = 85;
/**
 * This one is looked up in the second workspace, while the record of DAMAGED is read from the
 * first.
 */
const WITHOUT_TOPIC = 900_007;

/**
 * The same words answer a close for an empty form field and for a missing topic.
 */
const REFUSED = "Fill all required fields to close conversation";

/**
 * The pattern is tied to the start only, so a row is found by its label whatever value follows:
 * "Team" matches before and after another team is chosen.
 */
const row = (page: Page, name: string) =>
  page.getByRole("button", { name: new RegExp(`^${name}`) });
const dialog = (page: Page, name: string) => page.getByRole("dialog", { name, exact: true });
/**
 * Hands back the pending expectation, so a caller that does not await it checks nothing. The
 * colour is compared as the browser computes it, in rgb form.
 */
const isRed = (page: Page, name: string) =>
  expect(row(page, name).getByText(name)).toHaveCSS("color", "rgb(219, 0, 0)");

async function showForms(page: Page) {
  await expect(timeline(page)).toBeVisible();
  await page.getByRole("tab", { name: "Forms" }).click();
  // The Assignee row is there even when the forms could not be loaded, which makes it a sign that
  // the tab is drawn in the failing cases too.
  await expect(row(page, "Assignee")).toBeVisible();
}

test("a refused close marks what is missing, and what is filled in lets it close", async ({
  page,
  app,
}) => {
  const { conversations, details } = app.demo.state.workspaces[0];
  const id = `conversation-${DAMAGED}`;
  await openSeeded(page, DAMAGED);
  await showForms(page);
  // With nothing chosen, the label "Reason *" is followed directly by the "+Add" of the empty
  // field.
  await expect(row(page, "Reason *")).toHaveText("Reason *+Add");
  await button(page, "Close").click();
  await expectToast(page, REFUSED);
  for (const name of ["Reason *", "Solution *"]) await isRed(page, name);

  await row(page, "Reason *").click();
  await button(page, "Damaged").click();
  await expect(row(page, "Reason *")).toHaveText("Reason *Damaged");
  await row(page, "Solution *").click();
  await button(page, "Repair").click();
  await expect(row(page, "Solution *")).toHaveText("Solution *Repair");

  await row(page, "Photos of the Damage").click();
  await button(page, "Upload file").click();
  // The wait starts before the click that opens the chooser and is awaited only after it. Started
  // later it could miss the event; awaited here it would block the click.
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Add file").click();
  const photo = { name: "crack.txt", mimeType: "text/plain", buffer: Buffer.from("crack") };
  await (await chooser).setFiles([photo]);
  await expect(row(page, "Photos of the Damage")).toHaveText("Photos of the Damagecrack.txt");
  await page.keyboard.press("Escape");
  // No dialog may be left over, or the next press on Close could be meant for a button inside it.
  await expect(page.getByRole("dialog")).toHaveCount(0);

  await button(page, "Close").click();
  await expectToast(page, "Conversation closed successfully.");
  expect(conversations.get(id)?.status).toBe("CLOSED");
  // The values are kept in details, apart from the status. Further properties, such as one for the
  // photo, do not disturb toMatchObject.
  expect(details.get(id)?.properties).toMatchObject({ reason: "Damaged", solution: "Repair" });
});

test("a macro that brings a form also brings the tab to fill it in", async ({ page, app }) => {
  // Without tags and assignee no form applies at first, so the tab can only come from what the
  // macro does.
  await startWriting(page, app, (record) => Object.assign(record, { tags: [], assignee: "" }));
  const forms = page.getByRole("tab", { name: "Forms" });
  await expect(forms).toBeHidden();
  await page.keyboard.type("#");
  await page
    .getByPlaceholder(/search/i)
    .last()
    .fill("damaged");
  await button(page, "Damaged: ask for photos").click();
  await button(page, "Send").click();
  await expect(timeline(page).getByText("added the tag: Damaged")).toBeVisible();
  // The tag has been added by now, yet the tab stays away. It takes the refused close below to
  // bring it.
  await expect(forms).toBeHidden();
  await button(page, "Close").click();
  await expectToast(page, REFUSED);
  await forms.click();
  await isRed(page, "Reason *");
});

test("forms that could not be loaded have their tab, and come when they are asked for again", async ({
  page,
  app,
}) => {
  const { commands } = app.demo;
  // Infinity keeps the fault in place for loading and closing alike, until calm lifts it.
  commands.fault({ path: "tenant/form", status: 400, times: Infinity });
  await openSeeded(page, DAMAGED);
  await showForms(page);
  await expect(page.getByText("Could not be loaded")).toHaveCount(1);
  await button(page, "Close").click();
  // With the forms unknown nobody can say which fields are missing, so the answer differs from
  // REFUSED.
  await expectToast(page, "The conversation could not be closed.");

  commands.calm();
  await button(page, "Try again").click();
  await expect(row(page, "Reason *")).toHaveText("Reason *+Add");
  await expect(page.getByText("Could not be loaded")).toHaveCount(0);
});

test("where every conversation needs a topic, one is chosen before the close", async ({
  page,
  app,
}) => {
  const record = app.demo.state.workspaces[1]?.conversations.get(`conversation-${WITHOUT_TOPIC}`);
  await openSeeded(page, WITHOUT_TOPIC);
  await showForms(page);
  await button(page, "Close").click();
  await expectToast(page, REFUSED);
  await isRed(page, "Topic Selection *");

  const topic = row(page, "Topic Selection *");
  const picker = dialog(page, "Select a Topic");
  // Hits the first choice only. The picker closes all the same, and the row has to fall back to
  // "+Add" instead of keeping a topic that was not saved.
  app.demo.commands.fault({ operation: "updateConversationScenario", status: 400 });
  await topic.click();
  await button(page, "Care instructions").click();
  await expectToast(page, "Something went wrong");
  await expect(picker).toBeHidden();
  await expect(topic).toHaveText("Topic Selection *+Add");

  await topic.click();
  // Capitals on purpose: "CARE" has to find "Care instructions". That the other topic disappears
  // shows that the filter has run before the choice is made.
  await picker.getByRole("textbox", { name: "Search Topics" }).fill("CARE");
  await expect(button(page, "Delivery times and costs")).toBeHidden();
  await button(page, "Care instructions").click();
  await expectToast(page, "Topic updated");
  await expect(topic).toHaveText("Topic Selection *Care instructions");
  await topic.click();
  // The picker starts afresh each time it opens, without the "CARE" of the last search.
  await expect(picker.getByRole("textbox", { name: "Search Topics" })).toHaveValue("");
  // Looked for inside the picker, because the conversation has a Close of its own.
  await picker.getByRole("button", { name: "Close" }).click();
  await expect(picker).toBeHidden();
  await button(page, "Close").click();
  await expectToast(page, "Conversation closed successfully.");
  expect(record).toMatchObject({ status: "CLOSED", scenarioId: "topic-care" });
});

test("products that are linked and could not be read are shown before others are chosen", async ({
  page,
  app,
}) => {
  const operation = "getProductsInforOfConversation";
  // A GraphQL failure can come with status 200: the data is null and the reason stands in errors.
  // The page must not read this as a conversation without products.
  const answer = { data: { [operation]: null }, errors: [{ message: "Too busy" }] };
  app.demo.commands.fault({ operation, times: Infinity, status: 200, answer });
  await openSeeded(page, FILLED_IN);
  await showForms(page);
  await expect(row(page, "Products")).toHaveText("ProductsCould not be loaded");
  await row(page, "Products").click();
  const products = dialog(page, "Select a Product");
  await expect(products.getByText("Could not be loaded")).toBeVisible();
  // Done would save a selection that lacks the two linked products, so it stays away until they
  // have been read.
  await expect(products.getByRole("button", { name: "Done" })).toBeHidden();
  app.demo.commands.calm();
  await products.getByRole("button", { name: "Try again" }).click();
  await expect(products.getByText("Selected Products : 2")).toBeVisible();
});

test("an order and products are linked, and found again after a restart", async ({ page, app }) => {
  const { commands } = app.demo;
  await openSeeded(page, MISSING_PARTS);
  await showForms(page);
  await expect(row(page, "Order *")).toHaveText("Order *+Add");
  // Under the second half of a double tap lies an order by now.
  await row(page, "Order *").dblclick();
  const orders = dialog(page, "Select an Order");
  // The second click of the double tap must not have chosen an order, only the first may count,
  // and it opened the dialog.
  await expect(orders.getByText("Selected Order")).toBeHidden();
  await orders.getByRole("button", { name: /•/ }).first().click();
  // The order follows the label directly, as in "Order *#1042".
  await expect(row(page, "Order *")).toHaveText(/^Order \*#\d+$/);
  await expect(orders).toBeHidden();

  const products = dialog(page, "Select a Product");
  const tile = (name: string | RegExp) => products.getByRole("button", { name });
  // Only the first request fails, so Try again inside the dialog brings the items of the order.
  commands.fault({ operation: "getProductsInOrder", status: 400 });
  await row(page, "Products").click();
  await expect(products.getByText("Items in last order")).toBeVisible();
  await tile("Try again").click();
  const inOrder = tile(/ \$[\d.]+$/).first();
  // Leaves the bare name for the row checks below. "Oak shelf $45.00" becomes "Oak shelf", and the
  // optional space also covers a text in which name and price touch.
  const name = ((await inOrder.textContent()) ?? "").replace(/ ?\$.*/, "");
  await inOrder.click();
  await expect(products.getByText("Selected Products : 1")).toBeVisible();
  await tile("Search Products").click();
  commands.fault({ path: "v2/velmarion-shopify-connector/HD-products", status: 400 });
  await products.getByRole("textbox", { name: "Search Products" }).fill("heron");
  await tile("Try again").click();
  await tile("Heron desk lamp").click();

  commands.fault({ operation: "updateOrderInConversation", status: 400 });
  await tile("Done").click();
  await expectToast(page, "Something went wrong");
  await tile("Back").click();
  // The refused save has kept both products selected, so Done can simply be pressed again.
  await expect(products.getByText("Selected Products : 2")).toBeVisible();
  await tile("Done").click();
  await expect(products).toBeHidden();
  // The row names the first product and counts the rest, so two products read as one name and "+1
  // products".
  await expect(row(page, "Products")).toHaveText(`Products${name} +1 products`);

  // Loading the page anew drops what it held in memory, so the order and products must come back
  // from what was saved.
  await page.goto(`/inbox?id=conversation-${MISSING_PARTS}`);
  await showForms(page);
  await expect(row(page, "Order *")).toHaveText(/^Order \*#\d+$/);
  await row(page, "Products").click();
  await expect(products.getByText("Selected Products : 2")).toBeVisible();
  await tile("Remove Heron desk lamp").click();
  // The removal was only a change in the dialog. Cancel drops it, and the row still counts both
  // products.
  await tile("Cancel").click();
  await expect(row(page, "Products")).toHaveText(`Products${name} +1 products`);
});

test("two products stand side by side on a narrow phone", async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 780 });
  await openSeeded(page, FILLED_IN);
  await showForms(page);
  await row(page, "Products").click();
  const tiles = dialog(page, "Select a Product").locator("[aria-selected]");
  // Both tiles must be drawn before they are measured, since the comparison below is made once and
  // does not retry.
  await expect(tiles).toHaveCount(2);
  expect(await heightOf(tiles.nth(1))).toBe(await heightOf(tiles.nth(0)));
});

test("assignee, team and tags are changed from the tab, and the forms follow", async ({ page }) => {
  await openSeeded(page, FILLED_IN);
  await showForms(page);
  await expect(row(page, "Call Back On")).toHaveText("Call Back OnSep 25, 2025");
  // Exact also means case-sensitive: "RETURNS" finds the heading of the form, not the team
  // "Returns & Repairs".
  const heading = (name: string) => page.getByRole("heading", { name, exact: true });

  await row(page, "Team").click();
  await page.getByRole("radio", { name: "Returns & Repairs" }).click();
  await expect(row(page, "Team")).toHaveText("TeamReturns & Repairs");
  // Choosing the team is what brings this form. In the same way, removing the tag below takes the
  // form for missing parts away.
  await expect(heading("RETURNS")).toBeVisible();
  await row(page, "Assignee").click();
  await page.getByRole("radio", { name: "Mia" }).click();
  await expect(row(page, "Assignee")).toHaveText(/^AssigneeMia/);

  await row(page, "Tags").click();
  await button(page, "Remove Damaged > Missing parts").click();
  await page.getByRole("textbox", { name: "Search" }).fill("gift");
  await page.getByRole("checkbox", { name: "Gift" }).click();
  // Escape closes the list of tags and keeps the choices made in it, unlike Cancel in the product
  // dialog.
  await page.keyboard.press("Escape");
  await expect(row(page, "Tags")).toContainText("Gift");
  await expect(heading("MISSING PARTS")).toBeHidden();
});
