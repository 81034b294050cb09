/*
 * Drives the reply composer in a browser and checks what the keys %, @, / and # and the Macros
 * button put into it, and what the customer gets in the end. The tests open a composer through
 * writeToCustomer, type and choose from a popover, then compare the editor with the state of the
 * demo server. That state is read and changed directly, because test and server share the same
 * objects. Faults and customer fields have to be in place before the step that loads them. What
 * arrives over the network is polled, not read once.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { button, editor } from "./screen";
import { expectToast } from "./toasts";
import { expect, test } from "./workspace";
import { hasKeyboard, startWriting } from "./writing";

const popover = (page: Page) => page.getByRole("dialog");
/**
 * Playwright ignores "exact" when the name is a pattern, so callers that pass one anchor it
 * themselves, as in /^First Name/.
 */
const choose = (page: Page, name: string | RegExp) =>
  popover(page).getByRole("button", { name, exact: true }).click();
const search = (page: Page) => page.getByPlaceholder("Search");
/**
 * Puts a line break between neighbouring paragraphs, then strips tags and zero-width spaces:
 * "<p>Hi</p><p>Bo</p>" becomes "Hi", a break and "Bo". Entities stay as they are, so a "<" that
 * was sent as text still reads "&lt;" here.
 */
const textOf = (html = "") => html.replaceAll("</p><p", "</p>\n<p").replace(/<[^>]*>|\u200b/g, "");

/**
 * Opens a composer and overwrites fields of the customer it writes to. Which customer that is
 * follows from the record that the callback receives, so the change has to be made in there. The
 * returned customer is the demo's own object, and expectations built from it use its present
 * values.
 */
async function writeToCustomer(page: Page, app: AppServer, fields = {}) {
  const mail = await startWriting(page, app, (record) => {
    Object.assign(customerOf(app, record.creatorId), fields);
  });
  // A function and not a list, so that expect.poll reads the replies afresh at each try. Entries
  // of the type "bot" are left out.
  const texts = () =>
    mail
      .replies()
      .filter(({ type }) => type !== "bot")
      .map(({ mediaValue }) => textOf(mediaValue));
  return { ...mail, texts, customer: customerOf(app, mail.record.creatorId) };
}

/**
 * Looks in the first workspace only, and throws when nobody is found. Callers can therefore use
 * the result without a check.
 */
function customerOf({ demo }: AppServer, id = "") {
  const customer = demo.state.workspaces[0].customers.get(id);
  if (!customer) throw new Error("The mail has no customer");
  return customer;
}

test("a mention makes a note, which the customer does not get", async ({ page, app }) => {
  const { record } = await writeToCustomer(page, app);
  const received = () => app.demo.commands.customerReceived({ conversationId: record.id });
  // Taken before anything is typed, as the yardstick for the comparison at the end.
  const before = received();
  await page.keyboard.type("Look @oka");
  await choose(page, "Ben Okafor");
  await expect(button(page, "Reply via Private Note")).toBeVisible();
  await expect(editor(page).locator("vm-agent-mention")).toBeVisible();
  await page.keyboard.type("please");
  await expect(editor(page)).toHaveText("Look @Ben Okafor please");
  await button(page, "Send").click();

  // Sending takes a moment, so the request log is polled. The mention has to travel as the agent's
  // id; the name in the text alone would not do.
  await expect
    .poll(() => app.demo.requests.map(({ body }) => JSON.stringify(body)).join())
    .toContain('"mentionsId":["agent-ben"]');
  // Has to come before the comparison, which could otherwise hold merely because nothing had gone
  // out yet.
  app.demo.commands.releaseMail();
  expect(received()).toEqual(before);
});

test("a token is filled as text, and one without a value keeps the reply back until it comes", async ({
  page,
  app,
}) => {
  // The first name contains markup on purpose. Filled in as HTML it would show as a bold "Jo", and
  // the expectation with the visible tags would fail.
  const fields = { firstName: "<b>Jo</b>", phone: "" };
  const { texts, customer } = await writeToCustomer(page, app, fields);
  await page.keyboard.type("%FIRST");
  await choose(page, /^First Name/);
  await expect(editor(page)).toHaveText("<b>Jo</b>");
  // A choice leaves a space behind the value, but the expected text has the comma right after the
  // name: punctuation typed next takes the place of that space.
  await page.keyboard.type(", we call %pho");
  await choose(page, "Phone");
  await expect(editor(page).locator(".vm-error-property")).toHaveText("%Phone%");
  await button(page, "Send").click();
  await expect(page.getByText("Missing Properties")).toBeVisible();

  // The refused Send must leave the text and the caret alone, since the writing simply goes on
  // behind the token.
  await page.keyboard.type("today");
  const data = { id: customer.id, properties: { phone: "+1 555 0100" } };
  app.demo.commands.emit({ event: "UPDATE_LEAD", data });
  await expect(editor(page)).toHaveText("<b>Jo</b>, we call +1 555 0100 today");
  await page.keyboard.type("!");
  await button(page, "Send").click();
  // The list has exactly one entry, which also shows that the first Send sent nothing. The name
  // arrives as entities, because textOf removes tags only.
  await expect.poll(texts).toEqual(["&lt;b&gt;Jo&lt;/b&gt;, we call +1 555 0100 today!"]);
});

test("a value that comes late leaves an open choice, the keyboard and the caret alone", async ({
  page,
  app,
}) => {
  const { customer } = await writeToCustomer(page, app, { phone: "", lastName: "" });
  const know = (properties: Record<string, string>) =>
    app.demo.commands.emit({ event: "UPDATE_LEAD", data: { id: customer.id, properties } });
  // Leaves two tokens unfilled in one text, so that each can get its value at a different moment
  // below.
  for (const [typed, name] of [
    ["We call %pho", "Phone"],
    ["when you pick it up, %lastN", "Last Name"],
  ] as const) {
    await page.keyboard.type(typed);
    await choose(page, name);
  }
  await page.keyboard.type("%firstN");
  await expect(popover(page)).toBeVisible();
  // The phone number arrives while the choice for "%firstN" is still open. Filling the earlier
  // token must neither close the popover nor move the place where the first name will go.
  know({ phone: "+1 555 0100" });
  await choose(page, /^First Name/);
  const written = `We call +1 555 0100 when you pick it up, %Last Name% ${customer.firstName}`;
  await expect(editor(page)).toHaveText(written);

  await page.keyboard.type(" or later");
  // One step for each of the six characters of " later", which puts the caret right behind "or".
  for (const _ of " later") await page.keyboard.press("ArrowLeft");
  await button(page, "Expand composer").click();
  const subject = page.getByLabel("Subject");
  await subject.fill("Your ");
  // Now the value comes while the subject has the focus. "rug" is typed without another click, so
  // it ends up in the subject only if filling the token did not pull the focus into the editor.
  know({ lastName: "Castellanos" });
  await expect(editor(page)).toContainText("up, Castellanos");
  await page.keyboard.type("rug");
  await expect(subject).toHaveValue("Your rug");
  await button(page, "Macros").click();
  await choose(page, "Hello and thanks");
  // The macro has to land between "or" and " later", where the caret was left before the token in
  // front of it grew or shrank. The "s" flag lets the pattern run across the lines of the macro.
  await expect(editor(page)).toHaveText(/ or ?Hi .* later$/s);
});

test("a token asks again for a value that could not be loaded, and Send says why it waits", async ({
  page,
  app,
}) => {
  const path = "ucp/getPersonProperties";
  const refusals = () =>
    app.demo.requests.filter((one) => one.path === path && one.status === 400).length;
  // Two refusals are used up by opening the composer and by choosing the token. The next request,
  // after Send, gets a real answer.
  app.demo.commands.fault({ path, status: 400, times: 2 });
  const { texts, customer } = await writeToCustomer(page, app);
  // Waiting for the first refusal before typing makes sure that the second one belongs to the
  // choice.
  await expect.poll(refusals).toBe(1);
  await page.keyboard.type("Dear %first");
  await choose(page, /^First Name/);
  await expect.poll(refusals).toBe(2);
  await button(page, "Send").click();
  // The first press only tells why it waits, while the value is fetched and filled in. It takes
  // the second press to send, and the single entry expected at the end proves it.
  await expectToast(page, "could not be loaded yet");
  await expect(editor(page)).toHaveText(`Dear ${customer.firstName}`);
  await button(page, "Send").click();
  await expect.poll(texts).toEqual([`Dear ${customer.firstName} `]);
});

test("a macro says so, and is filled, where it was not known yet what an order has", async ({
  page,
  app,
}) => {
  const operation = "getPropertiesConfig";
  // A failure in the manner of GraphQL: the status is 200, and only the "errors" in the body tell
  // that there is no data. It lasts until calm() is called.
  const answer = { data: { [operation]: null }, errors: [{ message: "Too busy" }] };
  app.demo.commands.fault({ operation, times: Infinity, status: 200, answer });
  const { texts, customer } = await writeToCustomer(page, app);
  await button(page, "Macros").click();
  await choose(page, "Order is on its way");
  await expect(editor(page)).toContainText("%Order Number%");
  await button(page, "Send").click();
  await expectToast(page, "could not be loaded yet");

  app.demo.commands.calm();
  // This press fetches what was lacking and fills the token; the next one sends. Between the two
  // the editor has to show the number.
  await button(page, "Send").click();
  const number = `#${customer.orders[0]?.number}`;
  await expect(editor(page)).toContainText(number);
  await button(page, "Send").click();
  // The macro's tag is reported behind it.
  await expect.poll(() => texts()[0]).toContain(number);
});

test("quick actions wait for the reply and run after it", async ({ page, app }) => {
  const { record, texts } = await writeToCustomer(page, app);
  // Picks a priority that the record does not have yet, so that the change can be seen: "HIGH"
  // leads to "low", anything else to "high".
  const priority = record.priority === "HIGH" ? "low" : "high";
  await page.keyboard.type("Done /pri");
  await choose(page, "Priority");
  await choose(page, priority);
  // The typed "/pri" is a command and no text, so it has to be gone once the action is chosen.
  await expect(editor(page)).toHaveText("Done");
  await page.keyboard.type("/");
  await choose(page, "Http targets");
  await choose(page, "Back");
  await choose(page, "Tags");
  await page.keyboard.type("gift");
  await choose(page, "Gift");
  await expect(editor(page)).toHaveText("Done");
  await page.keyboard.type("/");
  await choose(page, "Assign");
  await page.keyboard.type("priya");
  await choose(page, "Priya Raman");
  await expect(page.getByText("Assign to:")).toBeVisible();
  // Chosen actions are only collected. Before Send the record must still be without the tag, and
  // it may have no list of tags at all.
  expect(record.tags ?? []).not.toContain("tag-gift");

  await button(page, "Send").click();
  await expect
    .poll(() => record)
    .toMatchObject({
      priority: priority.toUpperCase(),
      assignee: "agent-priya",
      tags: expect.arrayContaining(["tag-gift"]),
    });
  // Not polled on purpose: the actions are through by now, and as they run after the reply, it has
  // to be there already.
  expect(texts()[0]?.trim()).toBe("Done");
});

test("a macro brings its text, its files and its tag", async ({ page, app }) => {
  const { record, customer, replies, texts } = await writeToCustomer(page, app);
  await page.keyboard.type("%orderN");
  await expect(popover(page)).toContainText(String(customer.orders[0]?.number));
  await choose(page, "Dismiss");
  // Dismissing keeps the typed text, so one Backspace for each of its seven characters clears the
  // editor again.
  for (const _ of "%orderN") await page.keyboard.press("Backspace");

  await page.keyboard.type("#");
  await expect(button(page, "Hello and thanks")).toBeVisible();
  // After "#" the keys belong to the search field. Typing on before it has the focus could send
  // letters elsewhere.
  await expect(search(page)).toBeFocused();
  await page.keyboard.type("PACK");
  await expect(button(page, "Hello and thanks")).toBeHidden();
  await choose(page, "Return: how to pack it");
  await expect(button(page, "Remove receipt.pdf")).toBeVisible();
  await expect(editor(page)).toContainText("receipt.");
  await hasKeyboard(page);
  await page.keyboard.type(" Bye");
  await button(page, "Send").click();

  await expect.poll(() => record.tags).toContain("tag-return");
  // One of the replies has to match in full, with both tokens filled. The files are then gathered
  // over all replies, and their order counts.
  await expect
    .poll(texts)
    .toContain(
      `Hi ${customer.firstName},\nplease pack order #${customer.orders[0]?.number} as in the photo, with the receipt. Bye`,
    );
  expect(replies().flatMap(({ attachments }) => attachments ?? [])).toEqual([
    expect.stringContaining("box.jpg"),
    expect.stringContaining("receipt.pdf"),
  ]);
});

test("a macro sets the mode, but makes no reply of a note that is begun", async ({ page, app }) => {
  await writeToCustomer(page, app);
  const note = button(page, "Reply via Private Note");
  await button(page, "Macros").click();
  await choose(page, "Ask the warehouse");
  await expect(editor(page)).toContainText("shelf count");
  // The note has text by now, so this second macro adds its words but must not turn the note into
  // a reply to the customer.
  await button(page, "Macros").click();
  await choose(page, "Hello and thanks");
  await expect(editor(page)).toContainText("thank you");
  await expect(note).toBeVisible();

  await hasKeyboard(page);
  // With the editor emptied nothing is begun any more, and the same macro may switch to a reply.
  await page.keyboard.press("ControlOrMeta+a");
  await page.keyboard.press("Backspace");
  await page.keyboard.type("#");
  await choose(page, "Hello and thanks");
  await expect(note).toBeHidden();
});

test("ordinary writing goes on through all four keys", async ({ page, app }) => {
  const { texts } = await writeToCustomer(page, app);
  // Keeps a copy of all that was typed, so that each check compares the whole text and a lost or
  // doubled key shows.
  let written = "";
  const write = async (keys: string) => {
    await page.keyboard.type(keys);
    written += keys;
  };
  // A space follows each of these three keys, and that must not open a popover.
  await write("50 % off a / b @ 5pm");
  await expect(editor(page)).toHaveText(written);
  await expect(popover(page)).toHaveCount(0);

  // Three ways to leave the picker that must all give the same result: the search text goes back
  // into the editor as ordinary writing.
  const waysBack = [
    () => button(page, "Keep as text and go on writing").click(),
    () => page.keyboard.press("Enter"),
    () => page.keyboard.press("Escape"),
  ];
  for (const goBack of waysBack) {
    await write(" order ");
    // The first keys reach the editor before the picker is there, the others reach the picker.
    await editor(page).evaluate(async () => {
      // All three keys are inserted within one call in the page. Awaiting a plain value lets only
      // microtasks run in between, so no other input can slip in.
      for (const key of "#10") await document.execCommand("insertText", false, key);
    });
    written += "#10";
    await expect(search(page)).toBeFocused();
    await write("42 has left the warehouse");
    // "10" was taken over from the editor and "42 has left the warehouse" was typed here. Together
    // they must give "1042", without a gap or a repeat.
    await expect(search(page)).toHaveValue("1042 has left the warehouse");
    await goBack();
    await expect(editor(page)).toHaveText(written);
    await hasKeyboard(page);
  }

  await button(page, "Macros").click();
  // Opened by the button, the search was never part of the message. Closing it must drop the
  // words, unlike the three ways above.
  await search(page).fill("only a search");
  await choose(page, "Close");
  await hasKeyboard(page);
  await write(".");
  await button(page, "Send").click();
  await expect.poll(texts).toEqual([written]);
});

test("on a small full screen the popover is whole and leaves the caret's line free", async ({
  page,
  app,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await writeToCustomer(page, app);
  await button(page, "Expand composer").click();
  await expect(page.getByLabel("Subject")).toBeVisible();
  await editor(page).click();
  // First with the caret on the top line, then twelve lines further down, where there is less room
  // below it.
  for (const lines of [0, 12]) {
    await page.keyboard.type(`${"\n".repeat(lines)}%`);
    await expect(popover(page)).toBeInViewport({ ratio: 1 });
    await expect(async () => {
      const card = await popover(page).boundingBox();
      const line = await editor(page).locator("p").last().boundingBox();
      if (!card || !line) throw new Error("Not laid out");
      // The free space on whichever side the popover stands. A line at 100 with height 20 and a
      // card at 128 with height 200 give 8 and -228, so 8 counts. If they overlap, both numbers
      // are negative and the check fails.
      const gap = Math.max(card.y - line.y - line.height, line.y - card.y - card.height);
      expect(gap).toBeGreaterThanOrEqual(0);
      expect(gap).toBeLessThan(16);
    }).toPass();
    await choose(page, /^First Name/);
    await expect(editor(page)).not.toContainText("%");
  }
});
