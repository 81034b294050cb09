/*
 * Drives the dialogs that refund and cancel an order, and compares what the agent reads with what
 * the demo store has recorded. A test takes the store's own order record, opens the dialog in the
 * page, and may change that record behind the app's back as a colleague would. Faults hold, refuse
 * or drop single requests, so that a cancel, a reload or a second press falls at a chosen moment.
 * A fault has to be set before the press that causes its request, and a held answer is let go by
 * resolving its promise. Amounts are cents in the records and decimals on the screen.
 */
import type { Locator, Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { answer } from "./alerts";
import { newestOrder, openAction, openNewestOrder, orderSheet } from "./orders";
import { button } from "./screen";
import { expectToast } from "./toasts";
import { expect, test } from "./workspace";

/**
 * Shown for a lost request as well as for a lost answer, because the app cannot tell one from the
 * other.
 */
const ANSWER_LOST =
  "No answer from the store. This may have gone through: check the order before you send it again.";

const amount = (sheet: Locator) => sheet.getByLabel("Refund Amount");
/**
 * The button's name carries the sum. Asking for a digit leaves out "Refund shipping" and "Refund
 * Order", but also means that nothing is found until the name shows an amount.
 */
const send = (sheet: Locator) => sheet.getByRole("button", { name: /^Refund \S*\d/ });
const spinner = (sheet: Locator) => send(sheet).getByLabel("Loading");
/**
 * The exact match leaves out "Items total". The parent is taken because the sum stands beside the
 * word and not in it.
 */
const totalOf = (sheet: Locator) => sheet.getByText("Total", { exact: true }).last().locator("..");
const closed = (page: Page, name: string) => expect(orderSheet(page, name)).toHaveCount(0);

/** The newest order of a conversation's customer, with the sheet that refunds it. */
async function openRefund(page: Page, app: AppServer, conversation: number) {
  // This is the live record and not a copy of what the page shows: a refund that reaches the store
  // appears in order.refunds, and a test's change to it is what the app loads next.
  const found = newestOrder(app, conversation);
  await openNewestOrder(page, conversation);
  return { ...found, sheet: await openAction(page, "Refund") };
}

/**
 * Returns after the click without waiting for the store, so that callers can look at the time in
 * between.
 */
async function refund(sheet: Locator, sum: string) {
  await amount(sheet).fill(sum);
  await send(sheet).click();
}

/**
 * Waits until the dialog is gone, or the next one opened could be mistaken for it.
 */
async function leave(page: Page, sheet: Locator) {
  await sheet.getByRole("button", { name: "Cancel" }).click();
  await closed(page, "Refund");
}

test("two of three units are refunded with shipping and go back into stock, once", async ({
  page,
  app,
}) => {
  // Makes the first load of the locations fail, which is why "Try again" is pressed further down.
  app.demo.commands.fault({ path: "shopify/get-store-locations", status: 400 });
  const { order, stock, sheet } = await openRefund(page, app, 61);
  const [throws] = order.lines;
  if (!throws) throw new Error("The order has no lines");
  // Taken before the refund, as the base for the two units that come back.
  const inAustin = stock.of(throws.variant.id, 71002);
  const more = sheet.getByRole("button", { name: "More of Linnet linen throw - Oat" }).first();
  // Three were ordered: the fourth press changes nothing.
  for (let press = 0; press < 4; press++) await more.click();
  // Three units less one leaves two, the quantity that the refund must record.
  await sheet.getByRole("button", { name: "Fewer of Linnet linen throw - Oat" }).first().click();
  await sheet.getByText("Refund shipping").click();
  await expect(sheet.getByText("Items total").locator("..")).toContainText("$158.00");

  // A comma is taken as the decimal sign: 150,5 becomes $150.50, or 15050 cents. It is less than
  // the $158.00 worked out above, so the typed sum has to win over the calculated one.
  await amount(sheet).fill("150,5");
  await sheet.getByText("Restock items").click();
  await sheet.getByRole("button", { name: "Try again" }).click();
  // Sent without a location on purpose. The dialog must ask for one and keep everything that was
  // entered.
  await send(sheet).click();
  await expect(sheet).toContainText("Select a location to restock the items.");
  await sheet.getByRole("button", { name: "Choose Option" }).click();
  await page.getByRole("radio", { name: /^4 Mill Lane/ }).click();
  await sheet.getByRole("button", { name: "Reason of refund" }).click();
  // The sheet shortens the two reasons to "Wrong item + 1 more", while the store gets both, joined
  // by an ampersand.
  for (const reason of ["Wrong item", "Goodwill"]) await button(page, reason).click();
  await button(page, "Close").last().click();
  await expect(sheet).toContainText("Wrong item + 1 more");
  await expect(sheet).toContainText("You are about to refund $150.50");

  // Three clicks in a row must still leave a single refund in the record.
  await send(sheet).click({ clickCount: 3 });
  await expectToast(page, "$150.50 refunded.");
  await closed(page, "Refund");
  await expect(page.getByText("-$150.50")).toBeVisible();
  expect(order.refunds).toMatchObject([
    {
      amount: 15050,
      reason: "Wrong item & Goodwill",
      withShipping: true,
      lines: [{ quantity: 2 }],
    },
  ]);
  expect(throws.quantity).toBe(1);
  expect(stock.of(throws.variant.id, 71002)).toBe(inAustin + 2);
});

test("a refund is sent once, however often its button is activated until the sheet is gone", async ({
  page,
  app,
}) => {
  const { order, sheet } = await openRefund(page, app, 221);
  await amount(sheet).fill("5");
  await send(sheet).evaluate(
    (button: HTMLElement) =>
      new Promise<void>((done) => {
        // Presses from inside the page, because Playwright's own click waits for the button to be
        // ready and would miss the moments in question. The timeout between two presses lets the
        // app work and draw; a plain loop would block the page, and the button would never go.
        const press = () => {
          if (!button.isConnected) return done();
          button.click();
          setTimeout(press);
        };
        press();
      }),
  );
  await expectToast(page, "$5.00 refunded.");
  expect(order.refunds).toMatchObject([{ amount: 500 }]);
});

test("an order in another currency is refunded to the cent of its breakdown", async ({
  page,
  app,
}) => {
  const { order, sheet } = await openRefund(page, app, 191);
  for (const name of ["Pebble vase - Tall", "Heron desk lamp"]) {
    const more = sheet.getByRole("button", { name: `More of ${name}` });
    // Three presses may be more than was ordered; the surplus changes nothing, so every unit ends
    // up chosen.
    for (let press = 0; press < 3; press++) await more.click();
  }
  await sheet.getByText("Refund shipping").click();
  // Takes the digits and points at the end of the text, so the currency sign stays out and the sum
  // can be typed into the field as it is.
  const [total = ""] = (await totalOf(sheet).innerText()).match(/[\d.]+$/) ?? [];
  await amount(sheet).fill(total);
  await expect(send(sheet)).toHaveText(`Refund ₹${total}`);
  await send(sheet).click();
  await expectToast(page, `₹${total} refunded.`);
  // All of it, and so all that was paid.
  expect(order.refunds.map((refund) => refund.amount)).toEqual([order.paid]);
  // Close and not equal, since decimals times 100 are inexact: 4.35 * 100 gives
  // 434.99999999999994.
  expect(Number(total) * 100).toBeCloseTo(order.paid);
});

test("an order in another currency shows each of its amounts in that", async ({ page, app }) => {
  const { order } = newestOrder(app, 191);
  // Set before the order is opened, so that it is loaded with the tip. 3.00 shown as ₹249.81 means
  // a rate of 83.27, and at that rate ₹7036.32 is 84.50.
  order.tip = 300;
  await openNewestOrder(page, 191);
  await expect(page.getByText("Tip", { exact: true }).locator("../..")).toContainText("₹249.81");
  await button(page, /^Pebble vase - Tall/).click();
  const info = page.getByRole("dialog", { name: "Product Info" });
  await expect(info.getByText("₹7036.32")).toBeVisible();
});

test("what the store refuses stays in the dialog, and can be corrected there", async ({
  page,
  app,
}) => {
  const { order } = newestOrder(app, 61);
  // The shipping was paid back elsewhere before the dialog opens, so a refund that includes it
  // must be refused.
  order.refunds.push({ at: 0, amount: 695, reason: "", withShipping: true, lines: [] });
  await openNewestOrder(page, 61);
  const sheet = await openAction(page, "Refund");
  await sheet.getByRole("button", { name: "More of Spare bulb" }).click();
  await sheet.getByText("Refund shipping").click();
  await amount(sheet).fill("99999");
  await expect(sheet.getByText("Can’t refund more than available")).toHaveCount(1);
  await send(sheet).click();
  // The first notice comes from typing the sum, the second from pressing the button all the same.
  await expect(sheet.getByText("Can’t refund more than available")).toHaveCount(2);

  await refund(sheet, "4.35");
  await expect(sheet).toContainText("Shipping has been refunded already.");
  await expect(amount(sheet)).toHaveValue("4.35");
  await expect(sheet.getByText("Items total").locator("..")).toContainText("$4.35");
  // The second press on this choice takes back the first, so the next attempt goes without
  // shipping.
  await sheet.getByText("Refund shipping").click();
  await send(sheet).click();
  await expectToast(page, "$4.35 refunded.");
  // One is the refund put in at the start, the other the $4.35; the refused attempts left nothing.
  expect(order.refunds).toHaveLength(2);
});

test("a refund goes on with the lines as they are once some have been shipped", async ({
  page,
  app,
}) => {
  const { order, sheet } = await openRefund(page, app, 221);
  const [throws] = order.lines;
  if (!throws) throw new Error("The order has no lines");
  const more = sheet.getByRole("button", { name: "More of Linnet linen throw - Oat" });
  await more.click();
  // Changed in the store only. The dialog still shows both units as not shipped and has to find
  // out when it sends.
  throws.shipped = 1;
  await amount(sheet).fill("31.19");

  const question = await answer(page, () => send(sheet).click(), "dismiss");
  expect(question).toContain("Linnet linen throw - Oat: 2, now 2 (1 shipped)");
  expect(question).toContain("You are about to refund $31.19 for 1 Linnet linen throw - Oat.");
  await expect(sheet).toContainText("Fulfilled");
  // The question was dismissed, so nothing has been sent yet. This press needs no answer, because
  // the dialog now shows the order as it is.
  await send(sheet).click();
  await expectToast(page, "$31.19 refunded.");
  expect(order.refunds).toMatchObject([{ amount: 3119, lines: [{ quantity: 1 }] }]);
  // One of two units was refunded and one had been shipped. Nothing counts as returned, so the
  // refund took the unit that had not left.
  expect(throws).toMatchObject({ quantity: 1, shipped: 1, returned: 0 });
});

test("a dialog opened again during a slow refund waits for it and shows what it has left", async ({
  page,
  app,
}) => {
  const { order, sheet } = await openRefund(page, app, 221);
  const answered = Promise.withResolvers<void>();
  app.demo.commands.fault({ path: "shopify/refund", until: answered.promise });
  await refund(sheet, "31.19");
  // The store has recorded the refund and only its answer is held back. Waiting for that makes
  // sure that the dialog is left during the refund and not before it.
  await expect.poll(() => order.refunds).toHaveLength(1);
  await send(sheet).click();
  await leave(page, sheet);

  const again = await openAction(page, "Refund");
  await expect(again).toContainText("The last change of this order is on its way");
  answered.resolve();
  await expectToast(page, "$31.19 refunded.");
  // $631.19 less the $31.19 on its way leaves $600.00. The older sum here would mean that the
  // dialog did not wait.
  await expect(again).toContainText("$600.00 available for refund");
  await expect(amount(again)).toHaveValue("");
  expect(order.refunds).toHaveLength(1);
});

test("after a lost answer the agent sees the order as it is before anything is sent again", async ({
  page,
  app,
}) => {
  const { order, sheet } = await openRefund(page, app, 221);
  // The store carries the refund out, but the app never hears of it.
  app.demo.commands.fault({ path: "shopify/refund", drop: "answer" });
  await refund(sheet, "31.19");
  await expect(sheet).toContainText(ANSWER_LOST);
  await expect(sheet).toContainText("$600.00 available for refund");

  const question = await answer(page, () => send(sheet).click(), "dismiss");
  expect(question).toContain("Send again?");
  expect(question).toContain("Before: total $631.19, refundable $631.19");
  expect(question).toContain("Now: total $631.19, refundable $600.00");
  // A no must give the dialog back as it was, with the sum still in its field and nothing under
  // way.
  await expect(spinner(sheet)).toHaveCount(0);
  await expect(amount(sheet)).toHaveValue("31.19");
  expect(order.refunds).toHaveLength(1);
});

test("an agent whose app ended during a refund is asked before the next one", async ({
  page,
  app,
}) => {
  const { order } = newestOrder(app, 221);
  await openNewestOrder(page, 221);
  const sheet = await openAction(page, "Refund");
  const answered = Promise.withResolvers<void>();
  app.demo.commands.fault({ path: "shopify/refund", until: answered.promise });
  await amount(sheet).fill("31.19");
  await send(sheet).click();
  // The page may be left only once the store has the refund; otherwise the reload could stop the
  // request itself.
  await expect.poll(() => order.refunds).toHaveLength(1);
  await page.goto("/inbox?id=conversation-221");
  await page.getByRole("tab", { name: "Profile" }).click();
  await button(page, "View more").first().click();
  await openAction(page, "Refund");
  // A locator is looked up anew at each use, so the one from before the reload finds the new
  // dialog.
  await amount(sheet).fill("31.19");
  const question = await answer(page, () => send(sheet).click(), "dismiss");
  expect(question).toContain("The store did not answer the last change");
  answered.resolve();
  await expect.poll(() => order.refunds.length).toBe(1);
});

test("a dialog that is cancelled while it looks at the order asks nothing and sends nothing", async ({
  page,
  app,
}) => {
  const { order, sheet } = await openRefund(page, app, 221);
  app.demo.commands.fault({ path: "shopify/refund", drop: "answer" });
  await refund(sheet, "5");
  await expect(sheet).toContainText(ANSWER_LOST);
  await expect(sheet).toContainText("$626.19 available for refund");

  const questions: string[] = [];
  // Says yes to whatever is asked. A question that should not come would be noted here, and its
  // refund would show in the record as well.
  page.on("dialog", async (dialog) => {
    questions.push(dialog.message());
    await dialog.accept();
  });
  const answered = Promise.withResolvers<void>();
  // After a lost answer the app loads the order again before it sends. Holding that load leaves
  // time to cancel in the middle of it.
  app.demo.commands.fault({ operation: "getProductsInOrder", until: answered.promise });
  await send(sheet).click();
  // Shows that the look at the order has begun, so the cancel below interrupts it.
  await expect(spinner(sheet)).toBeVisible();
  await leave(page, sheet);
  answered.resolve();
  await expectToast(page, "The dialog was closed before anything was sent to the store.");
  expect(questions).toEqual([]);
  expect(order.refunds).toHaveLength(1);
});

test("a lost request is sent again when the agent says so, also from another dialog", async ({
  page,
  app,
}) => {
  const { order } = newestOrder(app, 221);
  await openNewestOrder(page, 221);
  // The browser repeats it once by itself.
  app.demo.commands.fault({ path: "shopify/refund", drop: "request", times: 9 });
  const first = await openAction(page, "Refund");
  await refund(first, "31.19");
  await expect(first).toContainText(ANSWER_LOST);
  expect(order.refunds).toHaveLength(0);
  // Ends the fault, which still has repeats left and would swallow the next refund too.
  app.demo.commands.calm();
  await leave(page, first);

  const later = await openAction(page, "Refund");
  await amount(later).fill("31.19");
  const question = await answer(page, () => send(later).click(), "accept");
  // The same sum before and after tells the agent that the first attempt never arrived.
  expect(question).toContain("Now: total $631.19, refundable $631.19");
  expect(question).toContain("You are about to refund $31.19.");
  await expectToast(page, "$31.19 refunded.");
  await closed(page, "Refund");
  expect(order.refunds).toHaveLength(1);
});

test("a refund that is opened before the order has come waits for its lines", async ({
  page,
  app,
}) => {
  const products = { operation: "getProductsInOrder", times: Infinity };
  const answered = Promise.withResolvers<void>();
  // Each load of the lines is held until the promise resolves and then fails with 500. It goes on
  // failing until calm is called, so only the later "Try again" can succeed.
  app.demo.commands.fault({ ...products, status: 500, until: answered.promise });
  await openNewestOrder(page, 221);
  const sheet = await openAction(page, "Refund");
  await expect(sheet.getByLabel("Loading")).toBeVisible();
  await expect(amount(sheet)).toHaveCount(0);
  answered.resolve();
  await expect(sheet).toContainText("The order could not be loaded");
  app.demo.commands.calm();
  await sheet.getByRole("button", { name: "Try again" }).click();
  await expect(sheet.getByRole("button", { name: "More of Wren bookcase" })).toBeVisible();
});

test("an order is cancelled with its refund and goes back into stock", async ({ page, app }) => {
  const { order, stock } = newestOrder(app, 221);
  const [throws] = order.lines;
  // A function, because the stock is read once before the cancellation and once after it.
  const inStock = () => stock.of(throws?.variant.id ?? "");
  const before = inStock();
  await openNewestOrder(page, 221);
  const sheet = await openAction(page, "Cancel");
  await sheet.getByRole("button", { name: /Other$/ }).click();
  await page.getByRole("radio", { name: "Items unavailable" }).click();
  await sheet.getByText("Refund Order").click();
  await sheet.getByText("Restock Order").click();
  await expect(sheet).toContainText(
    `You are about to cancel order #${order.number} in Shopify and refund the total amount $631.19.`,
  );
  await sheet.getByRole("button", { name: "Cancel Order" }).click({ clickCount: 3 });
  await expectToast(page, `Order #${order.number} has been cancelled.`);
  await closed(page, "Cancel");
  await expect(page.getByText("Cancelled", { exact: true })).toBeVisible();
  expect(order.cancelled?.reason).toBe("inventory");
  expect(order.refunds).toMatchObject([{ amount: 63119 }]);
  // Both throws of this order go back, even though the button was clicked three times.
  expect(inStock()).toBe(before + 2);
});

test("cancelling pays back the sum that it names, whatever a colleague refunds meanwhile", async ({
  page,
  app,
}) => {
  const { order } = newestOrder(app, 221);
  const refundElsewhere = (amount: number) =>
    order.refunds.push({ at: 0, amount, reason: "", lines: [] });
  await openNewestOrder(page, 221);
  // Comes after the order was opened but before the dialog, which must therefore name $631.19 -
  // $100.00 = $531.19.
  refundElsewhere(10000);
  const sheet = await openAction(page, "Cancel");
  await sheet.getByText("Refund Order").click();
  await expect(sheet).toContainText("refund the total amount $531.19.");

  // Now the open dialog is out of date. The press must ask first and name $481.19, and not quietly
  // pay back another sum than the one on the button's sheet.
  refundElsewhere(5000);
  const cancel = sheet.getByRole("button", { name: "Cancel Order" });
  const question = await answer(page, () => cancel.click(), "dismiss");
  expect(question).toContain("Before: total $631.19, refundable $531.19");
  expect(question).toContain("refund the total amount $481.19.");
  await expect(sheet).toContainText("refund the total amount $481.19.");
  expect(order.cancelled).toBeUndefined();
  // Goes through without a question, since the sheet already names the sum that the store has now.
  await cancel.click();
  await expectToast(page, `Order #${order.number} has been cancelled.`);
  expect(order.refunds.at(-1)?.amount).toBe(48119);
});

test("an agent's own refund is nobody else's, and what it has left is waited for", async ({
  page,
  app,
}) => {
  const { order, sheet } = await openRefund(page, app, 221);
  const { commands } = app.demo;
  /** From the moment of the refund on the store keeps its limit to itself. Gives what lets it tell. */
  const refundAndWait = async (dialog: Locator, sum: string, tell?: () => void) => {
    const [answered, told] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
    const before = order.refunds.length;
    commands.fault({ path: "shopify/refund", until: answered.promise });
    await refund(dialog, sum);
    // Lets the limit of the refund before be told only after this one has been pressed, so the
    // press itself has to wait for it.
    tell?.();
    await expect.poll(() => order.refunds).toHaveLength(before + 1);
    // The order matters here: calm would also end the fault set next, and that one must stand
    // before the answer is let go, because the app then asks for the new limit.
    commands.calm();
    const path = "shopify/maximum-refundable-amount";
    commands.fault({ path, times: Infinity, until: told.promise });
    answered.resolve();
    await closed(page, "Refund");
    return told.resolve;
  };
  let tell = await refundAndWait(sheet, "5");
  const next = await openAction(page, "Refund");
  await expect(next).toContainText("Refund Amount  (waiting for the store)");
  // The old tell is handed over before the new one is stored in its place, so each limit is
  // released by its own function.
  tell = await refundAndWait(next, "6", tell);

  const last = await openAction(page, "Cancel");
  await last.getByText("Refund Order").click();
  await expect(last).toContainText("refund the total amount (waiting for the store).");
  // The question can name a sum only when the store has told it, so the limit is released after
  // the press and not before.
  const press = async () => {
    await last.getByRole("button", { name: "Cancel Order" }).click();
    tell();
  };
  const question = await answer(page, press, "accept");
  expect(question).toContain("Please check what you are about to do");
  expect(question).toContain("refund the total amount $620.19.");
  await expectToast(page, `Order #${order.number} has been cancelled.`);
  // 63119 - 500 - 600 = 62019: the cancellation pays back just what the agent's own two refunds
  // left.
  expect(order.refunds.map((refund) => refund.amount)).toEqual([500, 600, 62019]);
});

test("an order whose store does not name the sum is not cancelled with its refund unasked", async ({
  page,
  app,
}) => {
  const { order } = newestOrder(app, 221);
  const path = "shopify/maximum-refundable-amount";
  // The limit is refused at every request, so waiting or asking again cannot bring the sum.
  app.demo.commands.fault({ path, times: Infinity, status: 400 });
  await openNewestOrder(page, 221);
  const sheet = await openAction(page, "Cancel");
  await sheet.getByText("Refund Order").click();
  const cancel = sheet.getByRole("button", { name: "Cancel Order" });
  const question = await answer(page, () => cancel.click(), "dismiss");
  expect(question).toContain("The store does not say how much");
  expect(order.cancelled).toBeUndefined();
  // The earlier no is not remembered as an answer; the same press asks again, and only the yes
  // cancels the order.
  await answer(page, () => cancel.click(), "accept");
  await expectToast(page, `Order #${order.number} has been cancelled.`);
});

test("the amount and its button are in reach above the keyboard", async ({ page, app }) => {
  const { sheet } = await openRefund(page, app, 61);
  await amount(sheet).click();
  // The low window stands in for the keyboard. It shrinks after the field has been clicked, as it
  // would on a phone.
  await page.setViewportSize({ width: 390, height: 420 });
  // The digit is needed for what follows as well, since send finds its button only by a name with
  // a sum in it.
  await page.keyboard.type("5");
  await expect(amount(sheet)).toBeInViewport({ ratio: 0.5 });
  await send(sheet).scrollIntoViewIfNeeded();
  await expect(send(sheet)).toBeInViewport({ ratio: 1 });
});
