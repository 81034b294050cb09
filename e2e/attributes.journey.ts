/*
 * Changes what is known about a customer in the "Profile" tab and compares three things: the row
 * on the page, the record in the demo's state, and the requests that were made. Tests pick a
 * conversation straight from that state, open its profile, and often alter the same objects behind
 * the page's back to play a colleague. Most edits go through change(), which takes the part that
 * differs as a callback. Faults are set just before the step they are to hit, and a restart shows
 * whether a value was really stored. The last tests do the same for the order and visibility of
 * the rows.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import type { ConversationRecord } from "../src/foundation/records/conversation";
import { answer } from "./alerts";
import { dragUntil, heightOf, pressUntil, tapBesideDialog } from "./fingers";
import { button, editor, watchOpening } from "./screen";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";

// The first test reads the clipboard from within the page, which the browser does not allow
// without this permission.
test.use({ permissions: ["clipboard-read", "clipboard-write"] });

/**
 * A row's text is its name with the value right behind it, such as "Email+Add", so only the
 * beginning can be matched. The name goes into the pattern unescaped, which lets expectOrder pass
 * alternatives like "(Last Name|Email|Phone)".
 */
const row = (page: Page, name: string) =>
  page.getByRole("button", { name: new RegExp(`^${name}`) });
const dialog = (page: Page, name: string) => page.getByRole("dialog", { name, exact: true });

/**
 * Finds the first open, unarchived conversation that fits, with the customer who began it. Both
 * are the objects the demo's state holds, not copies: assigning to them changes what the page is
 * served next, and what the page saves can be read from them afterwards.
 */
function openConversation({ demo }: AppServer, fits: (record: ConversationRecord) => boolean) {
  const { conversations, customers } = demo.state.workspaces[0];
  const record = [...conversations.values()].find(
    (one) => one.status === "OPEN" && !one.isArchived && fits(one),
  );
  // A conversation without a creator looks up "" and finds nobody. The test then stops here with a
  // clear message instead of failing later at some row.
  const customer = customers.get(record?.creatorId ?? "");
  if (!record || !customer) throw new Error("There is no such conversation");
  return { record, customer };
}

/** Of somebody about whom the agents know a few things already. */
const regular = ({ type, creator }: ConversationRecord) =>
  type === "email" && creator?.type === "user" && Number(creator.id?.split("-")[1]) % 4 === 0;

/**
 * Signs in on the conversation's own address. Without an agent's name, signIn chooses its default;
 * a test that names one has to see to it that this agent can open the conversation.
 */
async function openProfile(page: Page, { id }: ConversationRecord, agent?: string) {
  await page.goto(`/inbox?id=${id}`);
  await signIn(page, agent);
  await showProfile(page);
}

/**
 * Loads the page afresh, so that what the rows show afterwards was stored and not merely
 * remembered by the open page. It does not sign in, and therefore needs an openProfile before it.
 */
async function restart(page: Page, { id }: ConversationRecord) {
  await page.goto(`/inbox?id=${id}`);
  await showProfile(page);
}

/**
 * The Email row serves as the sign that the attributes have come; the steps that follow may then
 * look for rows at once.
 */
async function showProfile(page: Page) {
  await page.getByRole("tab", { name: "Profile" }).click();
  await expect(row(page, "Email")).toBeVisible();
}

/** Opens an attribute, changes it, saves it, and finds the new value in its row. */
async function change(page: Page, name: string, edit: () => Promise<void>, shown: string) {
  await row(page, name).click();
  await edit();
  // isVisible answers at once and does not wait. A dialog that has no "Save", or that the edit
  // itself has closed, is passed over here, and the check below then covers both kinds.
  const save = dialog(page, name).getByRole("button", { name: "Save" });
  if (await save.isVisible()) await save.click();
  // Within the dialog something may bear the row's name.
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // The whole text is compared, name and value without a gap: "First Name" and "Noor" make "First
  // NameNoor".
  await expect(row(page, name)).toHaveText(name + shown);
}

test("an attribute of each type is changed", async ({ page, app }) => {
  // A regular has a number divisible by four behind the dash of the creator's id: 8 fits, 6 does
  // not, and a missing id gives NaN, which fits nothing.
  const { record, customer } = openConversation(app, regular);
  await openProfile(page, record);
  await pressUntil(row(page, "Wish List"), page.getByText("Value copied to clipboard."));
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(
    "Heron desk lamp, Pebble vase",
  );

  // Returns the edit instead of doing it, as change() expects a callback. Where the dialog is to
  // be left without saving, the result is called on the spot. The old text is selected first, and
  // keys are pressed one by one, so the field can judge each character as it comes.
  const type = (name: string, text: string) => async () => {
    const field = dialog(page, name).getByRole("textbox", { name });
    await field.press("ControlOrMeta+a");
    await field.pressSequentially(text);
  };
  const choose = (option: string) => () => button(page, option).click();
  await change(page, "First Name", type("First Name", "Noor"), "Noor");
  await expect(page.getByRole("heading", { name: `Noor ${customer.lastName}` })).toBeVisible();
  // A tap beside the dialog is no "Close".
  await row(page, "Delivery Notes").click();
  await type("Delivery Notes", "Ring twice")();
  await tapBesideDialog(page);
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // The colleague's value arrives while the dialog is shut. Opened again, the dialog must still
  // hold "Ring twice" and also tell of the other value; saving then writes over the colleague's.
  customer.properties = { ...customer.properties, deliveryNotes: "Leave it at the door" };
  const seeWhatIsThere = () =>
    expect(dialog(page, "Delivery Notes")).toContainText(
      "Changed meanwhile to: Leave it at the door",
    );
  await change(page, "Delivery Notes", seeWhatIsThere, "Ring twice");
  await row(page, "Room Height").click();
  // The field drops the letter, so "1a.5" becomes "1.5". That too is kept when the dialog is left
  // by a tap beside it, and is saved from there on the next visit.
  await type("Room Height", "1a.5")();
  await tapBesideDialog(page);
  await expect(page.getByRole("dialog")).toHaveCount(0);
  const seeWhatWasTyped = () =>
    expect(dialog(page, "Room Height").getByRole("textbox")).toHaveValue("1.5");
  await change(page, "Room Height", seeWhatWasTyped, "1.5");
  await change(page, "Trade Customer", () => page.getByRole("radio", { name: "No" }).click(), "No");
  await change(page, "Favourite Room", choose("Garden"), "Garden");
  await change(page, "Prefers to Hear By", choose("Phone"), "Phone");
  // To leave things as they are, the agent taps what was ticked before a colleague's choice came.
  customer.properties = { ...customer.properties, favouriteRoom: "Living room" };
  const leaveAsItIs = async () => {
    // The mark in the option's button shows that the colleague's choice has reached the dialog.
    // Tapping before that would test an ordinary choice.
    await expect(button(page, "Living room").locator("[aria-hidden]")).toBeVisible();
    await button(page, "Garden").click();
  };
  await change(page, "Favourite Room", leaveAsItIs, "Living room");
  // A date field is filled in the form year-month-day, whatever the row shows afterwards:
  // 1988-03-09 is read back as "Mar 09, 1988".
  const pickDay = async () => {
    await dialog(page, "Birthday")
      .getByRole("button", { name: /^Birthday: / })
      .click();
    await page.getByLabel("Date", { exact: true }).fill("1988-03-09");
    await button(page, "OK").click();
  };
  await change(page, "Birthday", pickDay, "Mar 09, 1988");
  // A regular starts with Rugs and Ceramics. Without Rugs there is Ceramics; Lighting and then
  // Rugs are added behind it, which gives the list expected below.
  const pickInterests = async () => {
    await button(page, "Remove Rugs").click();
    await button(page, "Lighting").click();
    await button(page, "Rugs").click();
  };
  await change(page, "Interests", pickInterests, "Ceramics, Lighting, Rugs");

  // The first name is a field of the customer, while the other values lie in the properties. Room
  // height is stored as a number although it was typed, and of the birthday just the type is
  // asked.
  expect(customer.firstName).toBe("Noor");
  expect(customer.properties).toMatchObject({
    deliveryNotes: "Ring twice",
    roomHeight: 1.5,
    tradeCustomer: "No",
    favouriteRoom: "Living room",
    contactBy: "Phone",
    birthday: expect.any(Number),
    interests: ["Ceramics", "Lighting", "Rugs"],
  });
  const writes = app.demo.requests.filter(({ path }) => path.includes("update_customer_props"));
  // change() was called nine times. The second visit to "Favourite Room" left the value as it was
  // and sent nothing, nor did the two dialogs that were left by a tap beside them.
  expect(writes).toHaveLength(8);
  expect(writes.at(-1)?.body.appClientId).toBe("client-of-tenant-tidewick");
});

test("a visitor's address is filled in, and a mail can leave", async ({ page, app }) => {
  const { record } = openConversation(app, ({ creator }) => creator?.type === "lead");
  await openProfile(page, record);
  await expect(row(page, "Email")).toHaveText("Email+Add");
  await row(page, "Email").click();
  const field = dialog(page, "Email").getByRole("textbox", { name: "Email" });
  await field.fill("rosa@example.com");

  // Refuses one request, so the first "Save" fails and the second, with nothing set anew, goes
  // through. In between the dialog must stay open with the address still in it.
  app.demo.commands.fault({ path: "helpdesk-agent/update_lead_helpdesk", status: 400 });
  const save = dialog(page, "Email").getByRole("button", { name: "Save" });
  await save.click();
  await expectToast(page, "Something went wrong");
  await expect(field).toHaveValue("rosa@example.com");
  await save.click();
  await expect(row(page, "Email")).toHaveText("Emailrosa@example.com");

  // No reload comes between saving and replying: the composer has to learn the new address from
  // the open page.
  await page.getByRole("tab", { name: "Chat" }).click();
  await editor(page).click();
  await button(page, /^Reply via/).click();
  await page.getByRole("radio", { name: "Email", exact: true }).click();
  await expect(page.getByRole("textbox", { name: "To", exact: true })).toHaveValue(
    "rosa@example.com",
  );
  await restart(page, record);
  await expect(row(page, "Email")).toHaveText("Emailrosa@example.com");
});

test("a visitor of whom there is no record yet gets an address", async ({ page, app }) => {
  const { record } = openConversation(app, regular);
  // Cleared after the lookup, which throws for a conversation without a creator, and before the
  // page opens, so the page is served a visitor who is not linked to a person.
  Object.assign(record, { creator: null, creatorId: null, from: null });
  await openProfile(page, record);
  const type = () => dialog(page, "Email").getByRole("textbox").fill("rosa@example.com");
  await change(page, "Email", type, "rosa@example.com");
  await restart(page, record);
  await expect(row(page, "Email")).toHaveText("Emailrosa@example.com");
});

test("what is typed about a visitor goes along to the record of whom they turn out to be", async ({
  page,
  app,
}) => {
  const { record } = openConversation(app, ({ creator }) => creator?.type === "lead");
  const { customer } = openConversation(app, regular);
  customer.properties = { ...customer.properties, deliveryNotes: "Leave it at the door" };
  await openProfile(page, record);
  // Runs as the edit inside change(), with the dialog open. The note is typed about the visitor;
  // then the event says that the visitor's cookie belongs to the customer. The dialog has to live
  // through that with its text. Waiting for the customer's own note makes sure that "Save" comes
  // after the switch.
  const signInAtTheShop = async () => {
    const { id, firstName } = customer;
    const data = { cookieId: record.cookieId, newCreator: { id, firstName, type: "user" } };
    const notes = dialog(page, "Delivery Notes");
    await notes.getByRole("textbox").fill("Ring twice");
    app.demo.commands.emit({ event: "CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID", data });
    await expect(notes).toContainText("Changed meanwhile to: Leave it at the door");
  };
  await change(page, "Delivery Notes", signInAtTheShop, "Ring twice");
  expect(customer.properties.deliveryNotes).toBe("Ring twice");
});

test("files keep the order in which they were picked, and are opened and removed", async ({
  page,
  app,
}) => {
  const { record, customer } = openConversation(app, regular);
  // The property is a JSON string that holds the list of files. It is parsed again at each call,
  // so the names are those of that moment.
  const names = () =>
    JSON.parse(String(customer.properties.documents)).map(({ name }: { name: string }) => name);
  await openProfile(page, record);
  // The first one arrives last.
  const second = page.waitForResponse((response) => isUploadOf(response.request(), "plan.txt"));
  // Holds back the upload of lease.txt until plan.txt has been answered. This works because both
  // uploads are under way together; if the second waited for the first, neither would end and the
  // test would time out.
  await page.route("**/helpdesk-agent", async (route) => {
    if (isUploadOf(route.request(), "lease.txt")) await second;
    await route.continue();
  });

  await row(page, "Documents").click();
  await button(page, "Upload file").click();
  // Listening starts before the click and is awaited after it, otherwise the event could pass
  // unheard.
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Add file").click();
  const files = ["lease.txt", "plan.txt"];
  await (await chooser).setFiles(
    files.map((name) => ({ name, mimeType: "text/plain", buffer: Buffer.from(name) })),
  );
  await expect(row(page, "Documents")).toHaveText("Documents2 files");
  expect(names()).toEqual(files);
  // Nobody tells of what a colleague adds, and it must outlive the next change.
  const stored = JSON.parse(String(customer.properties.documents));
  const ofColleague = { name: "bill.txt", url: "bill.txt" };
  // Put into the state with no event sent, so the page still believes in two files when the
  // removal begins. A save built on the page's own list would lose bill.txt.
  customer.properties.documents = JSON.stringify([...stored, ofColleague]);

  await row(page, "Documents").click();
  const opened = await watchOpening(page);
  await page.getByRole("link", { name: "plan.txt" }).click();
  await expect.poll(opened).toEqual([expect.stringMatching(/plan.txt$/)]);
  const remove = () => button(page, "Remove lease.txt").click();
  // The first question is dismissed and must leave the file where it is, since the second try
  // needs its button again.
  expect(await answer(page, remove, "dismiss")).toContain("Are you sure you want to remove");
  await answer(page, remove, "accept");
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // Three files less one are two, the same number as before the removal. It is the names below
  // that tell the new pair from the old.
  await expect(row(page, "Documents")).toHaveText("Documents2 files");
  expect(names()).toEqual(["plan.txt", "bill.txt"]);
});

/**
 * Uploads share one path with other requests, so the body has to tell them apart: it must be
 * multipart and carry the file's name. The constant may stand below the test that uses it, because
 * a test's body runs after the whole module has been loaded.
 */
const isUploadOf = (
  request: { postDataBuffer(): Buffer | null; headers(): Record<string, string> },
  name: string,
) =>
  !!request.headers()["content-type"]?.startsWith("multipart") &&
  !!request.postDataBuffer()?.includes(`filename="${name}"`);

test("values that could not be loaded look neither empty nor ready to be changed", async ({
  page,
  app,
}) => {
  const { record, customer } = openConversation(app, regular);
  // Some services refuse with success. Of these lists the inbox and the conversation are made.
  const answer = { status: false, data: { message: "Busy" } };
  for (const path of ["ucp/getPersonProperties", "channel/facebook", "channel/twilio-sms"]) {
    app.demo.commands.fault({ path, status: 200, answer, times: Infinity });
  }
  await page.goto(`/inbox?id=${record.id}`);
  await signIn(page);
  await page.getByRole("tab", { name: "Profile" }).click();
  // Three lists are refused, yet the agent is told once. The faults last until calm(), so a
  // repeated request by the page itself would not get past them.
  await expect(page.getByText("Could not be loaded")).toHaveCount(1);
  // "+Add" stands for an empty value, which is more than the page can know here.
  await expect(page.getByText("+Add")).toHaveCount(0);
  app.demo.commands.calm();
  await button(page, "Try again").click();
  await expect(row(page, "Interests")).toHaveText("InterestsRugs, Ceramics");

  // Nor does a value of some time ago pass for the latest.
  customer.properties = { ...customer.properties, deliveryNotes: "Ring twice" };
  // Refuses a single request: the one that fetches the latest value when the dialog opens. "Try
  // again" gets through and brings the change made above.
  app.demo.commands.fault({ path: "ucp/getPersonProperties", status: 400 });
  await row(page, "Delivery Notes").click();
  const notes = dialog(page, "Delivery Notes");
  await expect(notes).toContainText("The latest value could not be loaded");
  await notes.getByRole("button", { name: "Try again" }).click();
  await expect(notes).toContainText("Changed meanwhile to: Ring twice");
});

/** The first rows of the widget. */
const expectOrder = (page: Page, ...names: string[]) =>
  expect(row(page, `(${names.join("|")}|Phone)`)).toHaveText(
    names.map((name) => new RegExp(`^${name}`)),
  );

/**
 * Drags one handle until it lies above the other. The difference of their heights decides: with
 * handles at 260 and 200 it is 60 before, and below zero once they have changed places.
 */
async function dragAbove(page: Page, name: string, upper: string) {
  const handle = (label: string) => page.getByLabel(`Move ${label}`, { exact: true });
  const top = handle(upper);
  await dragUntil(handle(name), top, () =>
    expect.poll(async () => (await heightOf(handle(name))) - (await heightOf(top))).toBeLessThan(0),
  );
}

test("an owner's arrangement outlives a refused save and a restart", async ({ page, app }) => {
  const { record } = openConversation(app, regular);
  await openProfile(page, record);
  await button(page, "Edit attributes").click();
  const arranging = dialog(page, "Attributes");
  const done = arranging.getByRole("button", { name: "Done" });
  // Sets a fault for one request, presses "Done" and accepts the message that comes. The dialog
  // stays open with its arrangement, so a further "Done" can send it again.
  const refuse = async () => {
    app.demo.commands.fault({ path: "tenant/ucp-widgets", status: 400 });
    expect(await answer(page, () => done.click(), "accept")).toContain("Something went wrong.");
  };
  // One of two writes is refused, and the other one taken back.
  const instagram = arranging.getByRole("checkbox", { name: "Instagram" });
  await instagram.click();
  await refuse();
  // The second click takes back the first, so the box ends as it began, with Instagram hidden.
  await instagram.click();
  await done.click();
  await expect(arranging).toBeHidden();
  expect(app.demo.state.workspaces[0].brands[0]).toMatchObject({
    attributes: { hiddenAttributes: ["instagram"] },
  });

  await button(page, "Edit attributes").click();
  const phone = arranging.getByRole("checkbox", { name: "Phone" });
  await phone.click();
  await expect(phone).not.toBeChecked();
  await dragAbove(page, "Last Name", "Email");

  // Nothing is clicked or dragged anew after the refusal. The next "Done" alone must save both the
  // hidden phone and the new order.
  await refuse();
  await done.click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // expectOrder looks for Phone along with the names given. A phone row that was still shown would
  // make the list one longer than expected and fail the check, so this covers hiding as well as
  // order.
  await expectOrder(page, "Last Name", "Email", "First Name", "Last Seen");
  await restart(page, record);
  await expectOrder(page, "Last Name", "Email", "First Name", "Last Seen");
  expect(app.demo.state.workspaces[0].brands[0]).toMatchObject({
    attributes: { hiddenAttributes: ["phone", "instagram"] },
  });
});

test("an agent has the workspace's arrangement until he saves his own", async ({ page, app }) => {
  const { record } = openConversation(app, regular);
  // The conversation goes to Ben, as whom this test signs in.
  record.assignee = "agent-ben";
  const [brand] = app.demo.state.workspaces[0].brands;
  const attributes = { visibleAttributes: ["lastName", "email"], hiddenAttributes: ["phone"] };
  Object.assign(brand ?? {}, { attributes });
  await openProfile(page, record, "ben@demo.test");
  // The arrangement names just Last Name and Email as visible; attributes it does not mention
  // follow behind them, and the hidden phone is left out.
  await expectOrder(page, "Last Name", "Email", "First Name", "Last Seen");

  await button(page, "Edit attributes").click();
  await dragAbove(page, "First Name", "Last Name");
  await button(page, "Done").click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expectOrder(page, "First Name", "Last Name", "Email", "Last Seen");
  const writes = app.demo.requests.filter(({ path }) => path.startsWith("tenant/ucp-widgets"));
  // One write, and its path ends in the agent's id: the arrangement is his own.
  expect(writes.map(({ path }) => path)).toEqual(["tenant/ucp-widgets/attributes/agent-ben"]);
  // toBe asks for the very object put there above, so a new arrangement for the workspace would be
  // noticed even if it were equal.
  expect(brand?.attributes).toBe(attributes);
});
