/*
 * Edits an order and its address through the order's dialogs and compares the result with the
 * lines, stock and address that the demo shop holds. Most tests take the shop's side from
 * `newestOrder`, open the same order with `openNewestOrder` and reach a dialog through
 * `openAction`. In between they change the order directly, as a colleague would, or delay and drop
 * requests. The dialog must then ask before it overwrites anything, and a change must be made once
 * however often it is sent. `answer` takes the pressing as a function, because the question comes
 * up while the press is under way.
 */
import type { Locator, Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { answer } from "./alerts";
import { newestOrder, openAction, openNewestOrder, orderSheet } from "./orders";
import { button, editor } from "./screen";
import { expectToast } from "./toasts";
import { expect, holdRequests, test } from "./workspace";

/**
 * Appears both when the answer was dropped and when the request was, as the dialog cannot tell the
 * two apart.
 */
const ANSWER_LOST =
  "No answer from the store. This may have gone through: check the order before you send it again.";

/**
 * The name of the line in the dialog's buttons and questions. `linesOf` joins product and variant
 * with a comma instead.
 */
const THROW = "Linnet linen throw - Oat";

/**
 * One button with two labels: it reads "Send Invoice" while nothing is changed. Only the start is
 * matched, so words after the label do no harm.
 */
const send = (sheet: Locator) =>
  sheet.getByRole("button", { name: /^(Update Order|Send Invoice)/ });
const press = (sheet: Locator, name: string) => sheet.getByRole("button", { name }).first().click();
/**
 * Asks for no such sheet at all, not merely a hidden one, so that a later sheet of the same name
 * cannot be mixed up with it. The promise has to be awaited.
 */
const closed = (page: Page, name: string) => expect(orderSheet(page, name)).toHaveCount(0);

/** What an order has of each variant. */
const linesOf = ({ order }: ReturnType<typeof newestOrder>) =>
  order.lines.map(
    ({ product, variant, quantity }) => `${quantity} ${product.name}, ${variant.name}`,
  );

/** The first variant of a product. */
function productNamed({ demo }: AppServer, name: string) {
  // Throws on an unknown product, so that a wrong name fails here and not later as a puzzling
  // stock figure.
  const [{ products }] = demo.state.workspaces;
  const variant = products.find((one) => one.name === name)?.variants[0];
  if (!variant) throw new Error(`Nobody sells ${name}`);
  return variant;
}

/**
 * `variant` is the label of the checkbox with its price, such as "Pebble vase Tall, $84.50", while
 * `search` may be part of the name. The tick is awaited before the picker is dismissed, and the
 * edit sheet is in front again at the end.
 */
async function addProduct(page: Page, sheet: Locator, search: string, variant: string) {
  await press(sheet, "Search Products");
  const picker = orderSheet(page, "Add Product");
  await picker.getByPlaceholder("Search Products").fill(search);
  await picker.getByRole("checkbox", { name: variant }).click();
  await expect(picker.getByRole("checkbox", { name: variant })).toBeChecked();
  await press(picker, "Dismiss");
  await closed(page, "Add Product");
}

test("a variant is added and a line lowered, once for three presses", async ({ page, app }) => {
  const shop = newestOrder(app, 221);
  const [throws] = shop.order.lines;
  const brass = productNamed(app, "Marlow floor lamp");
  // A function, because the stock is read before and after the edit. It is read from the shop and
  // does not depend on what the page shows.
  const inStock = () => [throws?.variant.id ?? "", brass.id].map((id) => shop.stock.of(id));
  const [throwsBefore = 0, lampsBefore = 0] = inStock();
  await openNewestOrder(page, 221);
  const sheet = await openAction(page, "Edit");

  await press(sheet, `Fewer of ${THROW}`);
  await expect(sheet).toContainText("Original Quantity: 2");
  await expect(sheet).toContainText("You’ll need to refund your customer");
  await addProduct(page, sheet, "marlow", "Marlow floor lamp Brass, $189.00");
  // The sum stands beside its label, hence the step up to the parent. "$118.8" is matched as a
  // part, which leaves the last digit open.
  await expect(sheet.getByText("Amount to collect").locator("..")).toContainText("$118.8");

  await send(sheet).click({ clickCount: 3 });
  await expectToast(page, `Order #${shop.order.number} has been updated.`);
  await closed(page, "Edit");
  expect(linesOf(shop)).toEqual([
    "1 Linnet linen throw, Oat",
    "1 Wren bookcase, Standard",
    "1 Marlow floor lamp, Brass",
  ]);
  // One throw comes back and one lamp goes out. Had two of the three clicks each sent the edit,
  // the stock would have moved by two.
  expect(inStock()).toEqual([throwsBefore + 1, lampsBefore - 1]);
  await expect(page.getByText("Balance (customer owes you)")).toBeVisible();
});

test("an edit keeps what colleagues have done to the order since its card was drawn", async ({
  page,
  app,
}) => {
  const shop = newestOrder(app, 221);
  const [throws] = shop.order.lines;
  if (!throws) throw new Error("The order has no lines");
  await openNewestOrder(page, 221);
  // Changed after the card was drawn with 2 but before the dialog opens. The dialog must start
  // from 1: only the bookcase then shows an original quantity, where a stale 2 would mark the
  // throw as well.
  throws.quantity = 1;
  const sheet = await openAction(page, "Edit");
  await press(sheet, "More of Wren bookcase");
  await expect(sheet.getByText("Original Quantity")).toHaveCount(1);

  // A second change, now under the open dialog, is what brings up the question. Once accepted, the
  // throw keeps the colleague's 3, and the bookcase goes from 1 to the agent's 2.
  throws.quantity = 3;
  const question = await answer(page, () => send(sheet).click(), "accept");
  expect(question).toContain("Somebody may have changed order");
  await expectToast(page, `Order #${shop.order.number} has been updated.`);
  expect(linesOf(shop)).toEqual(["3 Linnet linen throw, Oat", "2 Wren bookcase, Standard"]);
});

test("an edit makes the order what the agent saw, also when some is shipped meanwhile", async ({
  page,
  app,
}) => {
  const shop = newestOrder(app, 221);
  const [throws] = shop.order.lines;
  if (!throws) throw new Error("The order has no lines");
  await openNewestOrder(page, 221);
  const sheet = await openAction(page, "Edit");
  await press(sheet, `More of ${THROW}`);
  // The quantity stays at 2 but one of them is now shipped, and that alone is enough for the
  // question. The agent's 3 means three in all, shipped one included, not three more to send.
  throws.shipped = 1;

  const question = await answer(page, () => send(sheet).click(), "accept");
  expect(question).toContain(`${THROW}: 2, now 2 (1 shipped)`);
  expect(question).toContain(`Your edit: 3 ${THROW} in all. Amount to collect: $`);
  await expectToast(page, `Order #${shop.order.number} has been updated.`);
  expect(linesOf(shop)).toEqual(["3 Linnet linen throw, Oat", "1 Wren bookcase, Standard"]);
});

test("an order that stays as it is owes nobody anything", async ({ page }) => {
  await openNewestOrder(page, 61);
  const sheet = await openAction(page, "Edit");
  // A string here must equal the whole label, so an amount after the words would fail the test.
  await expect(send(sheet)).toHaveText("Send Invoice");
});

test("the newest search shows, and an edit that the store refuses can be corrected", async ({
  page,
  app,
}) => {
  const shop = newestOrder(app, 221);
  const heron = productNamed(app, "Heron desk lamp");
  // Takes the whole stock of the lamp, so that the store has a reason to refuse the edit later on.
  shop.stock.take(heron.id, shop.stock.of(heron.id));
  // Matches the search for "h" alone, the first key of "heron". It is held back until the newer
  // searches have been answered.
  const overtaken = "**/HD-products/search*query=h&*";
  const release = await holdRequests(page, overtaken);
  await openNewestOrder(page, 221);
  const sheet = await openAction(page, "Edit");
  await press(sheet, "Search Products");
  const picker = orderSheet(page, "Add Product");
  const lamp = picker.getByRole("checkbox", { name: "Heron desk lamp Standard" });
  await picker.getByPlaceholder("Search Products").pressSequentially("heron");
  await expect(picker.getByRole("checkbox")).toHaveCount(1);
  app.demo.commands.fault({
    path: "v2/velmarion-shopify-connector/HD-products",
    times: Infinity,
    status: 400,
  });
  const field = picker.getByPlaceholder("Search Products");
  await field.pressSequentially(" ");
  await expect(picker).toContainText("Could not be loaded");
  // A failed search must not pass for one that found nothing, or the agent would tell the customer
  // that the product does not exist.
  await expect(picker).not.toContainText("No products found");
  app.demo.commands.calm();
  await press(picker, "Try again");
  await expect(picker.getByRole("checkbox")).toHaveCount(1);
  const late = page.waitForResponse(overtaken);
  release();
  // Waits for the whole body of the overtaken answer. Only then do the checks below mean
  // something: the lamp must still be the single result, and stay ticked.
  await (await late).finished();
  await lamp.click();
  await expect(lamp).toBeChecked();
  await expect(picker.getByRole("checkbox")).toHaveCount(1);
  await press(picker, "Dismiss");

  await sheet.getByLabel("Reason of edit").fill("Asked by phone");
  await press(sheet, `More of ${THROW}`);
  await send(sheet).click();
  await expect(sheet).toContainText("Unable to update order.");
  await expect(sheet).toContainText("Heron desk lamp Standard");
  await expect(sheet).toContainText("Original Quantity: 2");
  await expect(sheet.getByLabel("Reason of edit")).toHaveValue("Asked by phone");
  // The refusal is for the whole edit: the additional throw was not stored either, although that
  // line alone could have been changed.
  expect(linesOf(shop)).toEqual(["2 Linnet linen throw, Oat", "1 Wren bookcase, Standard"]);

  // From one to none takes the added product out of the edit. The rest, with its third throw, is
  // then accepted.
  await press(sheet, "Fewer of Heron desk lamp Standard");
  await expect(sheet).not.toContainText("Added Products");
  await send(sheet).click();
  await expectToast(page, `Order #${shop.order.number} has been updated.`);
  expect(linesOf(shop)).toEqual(["3 Linnet linen throw, Oat", "1 Wren bookcase, Standard"]);
});

test("a dialog that is closed and opened again during a slow edit changes the order once", async ({
  page,
  app,
}) => {
  const shop = newestOrder(app, 221);
  await openNewestOrder(page, 221);
  const sheet = await openAction(page, "Edit");
  // Keeps the edit pending until the test resolves it, with no guess at a time.
  const answered = Promise.withResolvers<void>();
  app.demo.commands.fault({ path: "shopify/edit-order", until: answered.promise });
  await press(sheet, `More of ${THROW}`);
  await send(sheet).click();
  // Before that the dialog looks at the order, and leaving it then sends nothing.
  await expect
    .poll(() => app.demo.requests.map(({ path }) => path))
    .toContainEqual(expect.stringContaining("shopify/edit-order"));
  // The request is already out, so Cancel closes the dialog but does not take the change back.
  await press(sheet, "Cancel");
  await closed(page, "Edit");

  const again = await openAction(page, "Edit");
  await expect(again).toContainText("The last change of this order is on its way");
  answered.resolve();
  await expectToast(page, `Order #${shop.order.number} has been updated.`);
  await expect(again.getByText("3", { exact: true })).toBeVisible();
  // The 3 is now the order's own quantity and not a pending change. It came from 2 plus one, and a
  // second run of the edit would have made it 4.
  await expect(again).not.toContainText("Original Quantity");
  expect(shop.order.lines[0]?.quantity).toBe(3);
});

test("after a lost answer the agent sees that the edit is there, and sends no second one", async ({
  page,
  app,
}) => {
  const shop = newestOrder(app, 221);
  await openNewestOrder(page, 221);
  const sheet = await openAction(page, "Edit");
  // The store carries out the edit and only its answer is lost, so sending again without a look
  // would add a second vase.
  app.demo.commands.fault({ path: "shopify/edit-order", drop: "answer" });
  await addProduct(page, sheet, "pebble", "Pebble vase Tall, $84.50");
  await send(sheet).click();
  await expect(sheet).toContainText(ANSWER_LOST);

  const question = await answer(page, () => send(sheet).click(), "dismiss");
  // The two totals let the agent see that the edit is there: they differ by $91.26, the vase's
  // $84.50 and 8 per cent more.
  expect(question).toContain("Before: total $631.19");
  expect(question).toContain("Now: total $722.45");
  await expect(sheet.getByLabel("Loading")).toHaveCount(0);
  await expect(sheet).toContainText("Added Products");
  // Two lines and the one vase. Dismissing the question sent nothing, and the sheet still shows
  // the edit.
  expect(linesOf(shop)).toHaveLength(3);
});

test("a lost edit is sent again when the agent says so", async ({ page, app }) => {
  const shop = newestOrder(app, 221);
  await openNewestOrder(page, 221);
  const sheet = await openAction(page, "Edit");
  // The browser repeats it once by itself.
  app.demo.commands.fault({ path: "shopify/edit-order", drop: "request", times: 9 });
  await press(sheet, `More of ${THROW}`);
  await send(sheet).click();
  await expect(sheet).toContainText(ANSWER_LOST);
  // Still 2: this time nothing reached the store, though the dialog says the same as after a lost
  // answer.
  expect(shop.order.lines[0]?.quantity).toBe(2);

  app.demo.commands.calm();
  const question = await answer(page, () => send(sheet).click(), "accept");
  // The total is the one from before the edit, which tells the agent that it is missing and may be
  // sent again.
  expect(question).toContain("Now: total $631.19");
  await expectToast(page, `Order #${shop.order.number} has been updated.`);
  await closed(page, "Edit");
  expect(shop.order.lines[0]?.quantity).toBe(3);
});

test("an order goes to another country, once the province lies in it", async ({ page, app }) => {
  const { order } = newestOrder(app, 221);
  await openNewestOrder(page, 221);
  await button(page, "More actions").first().click();
  const sheet = await openAction(page, "Change address");
  // Exact, because one label can be contained in another.
  const field = (name: string) => sheet.getByLabel(name, { exact: true });
  const change = sheet.getByRole("button", { name: "Change Address" });

  await field("First name").fill("");
  await field("PIN code").fill("K1A 0A6");
  await change.click();
  await expect(sheet).toContainText("Please provide First name");
  await expect(field("First name")).toBeFocused();
  // Typed without clicking a field, so the text arrives only if the dialog itself has moved the
  // focus to the missing name.
  await page.keyboard.type("Zoë");
  await expect(sheet).not.toContainText("Please provide First name");

  await press(sheet, "Country: United States");
  await page.getByPlaceholder("Search", { exact: true }).fill("cana");
  await button(page, "Canada").click();
  await closed(page, "Select Country");
  // The country is Canada now while the state is still the old one, and this is refused. The input
  // has to survive that, and the order must have no new address yet.
  await change.click();
  await expect(sheet).toContainText("Failed to change address.");
  await expect(field("First name")).toHaveValue("Zoë");
  await expect(field("PIN code")).toHaveValue("K1A 0A6");
  expect(order.shipTo).toBeUndefined();

  // What was searched for before is gone.
  await press(sheet, "Country: Canada");
  await expect(button(page, "Albania")).toBeVisible();
  await press(orderSheet(page, "Select Country"), "Close");
  // The button's name goes on after "State", so only its start is fixed.
  await sheet.getByRole("button", { name: /^State/ }).click();
  await button(page, "Ontario").click();
  await closed(page, "Select State/Province");
  await change.click({ clickCount: 3 });
  await expectToast(page, "The order goes to the new address.");
  await closed(page, "Change address");
  expect(order.shipTo).toMatchObject({
    firstName: "Zoë",
    state: "Ontario",
    country: "Canada",
    postcode: "K1A 0A6",
  });
  await expect(page.getByText(/Ontario, Canada, K1A 0A6/)).toBeVisible();
});

test("an address that a colleague has changed meanwhile stays, but for what the agent has touched", async ({
  page,
  app,
}) => {
  const { order } = newestOrder(app, 221);
  await openNewestOrder(page, 221);
  await button(page, "More actions").first().click();
  const sheet = await openAction(page, "Change address");
  await sheet.getByLabel("First name").fill("Zoë");
  const city = sheet.getByLabel("City", { exact: true });
  // Kept from before the colleague's change, to be typed in again further down.
  const oldCity = await city.inputValue();
  const street = { lastName: "Berg", street: "7 Harbour Steps", city: "Austin" };
  // Replaces the whole address while the dialog is open and only the first name has been touched.
  order.shipTo = {
    firstName: "Ida",
    ...street,
    state: "Texas",
    country: "United States",
    postcode: "73301",
  };

  const change = sheet.getByRole("button", { name: "Change Address" });
  const question = await answer(page, () => change.click(), "dismiss");
  expect(question).toContain("now Ida Berg, 7 Harbour Steps, Austin");
  expect(question).toContain("You are about to send it to Zoë Berg, 7 Harbour Steps, Austin");
  expect(order.shipTo.firstName).toBe("Ida");
  // After the question the untouched fields take the colleague's values, though the agent
  // dismissed it. The first name she typed stays.
  await expect(sheet.getByLabel("Address", { exact: true })).toHaveValue("7 Harbour Steps");
  // This is what the field held when the dialog opened. Typing it again still counts as the
  // agent's change, so it must win over "Austin" and not be taken for an untouched field.
  await city.fill(oldCity);
  await expect(city).toHaveValue(oldCity);
  await change.click();
  await expectToast(page, "The order goes to the new address.");
  // Last name and street are the colleague's, first name and city the agent's.
  expect(order.shipTo).toMatchObject({ ...street, firstName: "Zoë", city: oldCity });
});

test("a reply names the address that the agent has just changed", async ({ page }) => {
  await openNewestOrder(page, 221);
  await button(page, "More actions").first().click();
  const sheet = await openAction(page, "Change address");
  await sheet.getByLabel("Address", { exact: true }).fill("7 Harbour Steps");
  await sheet.getByRole("button", { name: "Change Address" }).click();
  await closed(page, "Change address");

  await page.getByRole("tab", { name: "Chat" }).click();
  await editor(page).click();
  // The percent sign opens a choice of values, and the letters after it narrow the choice. The
  // picked value replaces "%Address", so the text ends up without it.
  await page.keyboard.type("It goes to %Address");
  await page
    .getByRole("dialog")
    .getByRole("button", { name: /^Order Shipping Address1/ })
    .click();
  // Must be the new street: a value kept from when the order was first loaded would send the
  // customer the old one.
  await expect(editor(page)).toHaveText("It goes to 7 Harbour Steps");
});

test("fields and buttons are in reach above the keyboard", async ({ page }) => {
  await openNewestOrder(page, 221);
  // Leaves the height that remains above an open keyboard. It is set after the order is open, so
  // only the dialog has to cope with it.
  await page.setViewportSize({ width: 390, height: 420 });
  const sheet = await openAction(page, "Edit");
  await sheet.getByLabel("Reason of edit").click();
  await expect(sheet.getByLabel("Reason of edit")).toBeInViewport({ ratio: 1 });
  await send(sheet).scrollIntoViewIfNeeded();
  // A ratio of 1 asks for the whole button, not just an edge of it. It may take scrolling to get
  // there, but it must not stay cut off.
  await expect(send(sheet)).toBeInViewport({ ratio: 1 });
});
