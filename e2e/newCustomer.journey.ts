/*
 * Walks through the Add customer sheet: a number or an address is typed, a known customer is
 * offered or a new one saved, and from the profile a conversation is begun. The helpers find the
 * parts of the sheet, while `customersWith` looks into the demo's state, so that a test can tell
 * one stored customer from two. Faults and held requests put answers late, wrong or missing at a
 * chosen moment. They are set up before the press they are meant for, and a wait for a response is
 * registered before the request is let go.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { button, editor, timeline } from "./screen";
import { expectNoToast, expectToast } from "./toasts";
import { expect, holdRequests, signIn, test } from "./workspace";

const sheet = (page: Page) => page.getByRole("dialog", { name: "Add customer" });
/**
 * Exact, unlike `pick`: "Email" would otherwise match other buttons that contain the word. `pick`
 * has to be loose, because a customer's row holds the phone and the address beside the name.
 */
const press = (page: Page, name: string) =>
  sheet(page).getByRole("button", { name, exact: true }).click();
const pick = (page: Page, name: string) => sheet(page).getByRole("button", { name }).click();
const phone = (page: Page) => page.getByPlaceholder("Enter phone number");
/**
 * Searched on the whole page, because the same placeholder serves the sheet's Email ID tab and the
 * dialog for missing data.
 */
const email = (page: Page) => page.getByPlaceholder("Enter email ID");
const save = (page: Page) => sheet(page).getByRole("button", { name: "Save Contact" });
const missing = (page: Page) => page.getByRole("dialog", { name: "Add missing data" });

async function openSheet(page: Page) {
  await page.goto("/");
  await signIn(page);
  await button(page, "Add customer").click();
  // Focus in the number field is the sign that the sheet is open and ready for typing.
  await expect(phone(page)).toBeFocused();
}

async function openEmailTab(page: Page) {
  await openSheet(page);
  await sheet(page).getByRole("radio", { name: "Email ID" }).click();
}

const customersWith = ({ demo }: AppServer, known: { email?: string; phone?: string }) =>
  [...demo.state.workspaces[0].customers.values()].filter((one) =>
    known.email ? one.email === known.email : one.phone === known.phone,
  );

test("a known number leads to its customer, and to a conversation of theirs that is open", async ({
  page,
  app,
}) => {
  const { commands, state } = app.demo;
  const [{ conversations, customers }] = state.workspaces;
  const { conversationId } = commands.customerStarts({ text: "Where is my rug?" });
  const creatorId = conversations.get(conversationId)?.creatorId ?? "";
  const customer = customers.get(creatorId);
  if (!customer) throw new Error("Nobody has started the conversation");
  // As some shops keep it.
  customer.phone = "5550143434";
  await openSheet(page);
  // The customer is stored as 5550143434, without the country code, and must be found all the
  // same. The field keeps the digits alone, 15550143434, as the check after Back shows.
  await phone(page).fill("+1 (555) 014-3434");
  await expect(sheet(page)).toContainText("Existing customers");
  // As long as somebody matches, saving is not offered, which keeps a second record from being
  // made.
  await expect(save(page)).toBeHidden();

  // The second half of a double press must not start a conversation.
  await sheet(page).getByRole("button", { name: customer.lastName }).dblclick();
  await expect(sheet(page)).toContainText("Start a new conversation");
  await button(page, "Back").click();
  await expect(phone(page)).toHaveValue("15550143434");
  await pick(page, customer.lastName);

  // What is open is asked for when the profile shows: the first press waits for it.
  const letThrough = await holdRequests(page, "**/helpdesk-agent", "fetchConversationByUserId");
  // The profile has been shown once already. Going back and picking the customer again makes it
  // ask anew, this time into the held request, so that SMS is pressed while the answer is still
  // out.
  await button(page, "Back").click();
  await pick(page, customer.lastName);
  await press(page, "SMS");
  letThrough();
  const open = page.getByRole("dialog", { name: "Open conversations" });
  await expect(open).toContainText(/This customer has \d+ open conversations/);
  await expect(button(page, "Start SMS conversation ->")).toBeVisible();
  await open.getByRole("button", { name: "Where is my rug?" }).click();
  await expect(timeline(page).getByText("Where is my rug?")).toBeVisible();
  await expect(sheet(page)).toBeHidden();
  await expectNoToast(page);
});

test("a new customer is added once and gets a first SMS, also after an outage", async ({
  page,
  app,
}) => {
  // Lasts until `calm`, so that each attempt to begin the SMS fails while the customer can still
  // be added.
  app.demo.commands.fault({ path: "channel/twilio-sms", status: 400, times: Infinity });
  await openSheet(page);
  await phone(page).fill("15550143535");
  await sheet(page).getByLabel("First name (optional)").fill("Ada");
  await save(page).dblclick();
  await expectToast(page, "Customer added successfully");
  await expect(sheet(page)).toContainText("+15550143535");
  const added = customersWith(app, { phone: "+15550143535" });
  // An array in `toMatchObject` must also have the same length, so this proves that the double
  // click on Save made one customer. The number typed as 15550143535 is stored with its plus sign.
  expect(added).toMatchObject([{ firstName: "Ada", lastName: "", email: "" }]);

  await press(page, "SMS");
  await expectToast(page, "Something went wrong. Please try again later.");
  // An outage must not be reported as a phone number that was never connected, which would send
  // the agent to the settings for nothing.
  await expect(page.getByText("Please connect your Phone number.")).toHaveCount(0);
  app.demo.commands.calm();
  // Presses again until the sheet closes; the short timeout keeps one vain press from using up the
  // time. The single conversation expected at the end shows that the repeated presses do not add
  // up.
  await expect(async () => {
    await press(page, "SMS");
    await expect(sheet(page)).toBeHidden({ timeout: 2000 });
  }).toPass();
  await editor(page).fill("Hello Ada, your lamp is here");
  await button(page, "Send").click();
  const begun = () =>
    [...app.demo.state.workspaces[0].conversations.values()].filter(
      ({ creatorId }) => creatorId === added[0]?.id,
    );
  await expect.poll(begun).toMatchObject([{ type: "twilio-sms" }]);
});

test("a missing address is added on the way to a mail", async ({ page, app }) => {
  await openSheet(page);
  await phone(page).fill("5559870001");
  await pick(page, "Greta Solberg");
  // The second half of a double press must not close the dialog.
  await sheet(page).getByRole("button", { name: "Email", exact: true }).dblclick();
  await expectToast(page, "Email Id not available. Please update user profile.");
  // An address without a domain is turned down in the dialog itself. The fault for the update is
  // set only afterwards, so that it meets the first valid save.
  await email(page).fill("greta@");
  await missing(page).getByRole("button", { name: "Save" }).click();
  await expect(missing(page)).toContainText("Please enter a valid email ID");
  await email(page).fill("Greta@Example.com");

  app.demo.commands.fault({ path: "ucp/update_customer_props_helpdesk", status: 500 });
  await missing(page).getByRole("button", { name: "Save" }).click();
  await expectToast(page, "Something went wrong. Please try again later.");
  // What was typed survives the failure, and is already in lower case. The fault is spent by now,
  // so the same press succeeds next.
  await expect(email(page)).toHaveValue("greta@example.com");
  await missing(page).getByRole("button", { name: "Save" }).click();
  await expect(missing(page)).toBeHidden();
  // The lookup is exact, so one hit means that the address was also stored in lower case.
  expect(customersWith(app, { email: "greta@example.com" })).toHaveLength(1);

  await press(page, "Email");
  await expect(sheet(page)).toBeHidden();
  await expect(page.getByRole("heading", { name: "New Message" })).toBeVisible();
  await expect(page.getByText("Greta Solberg")).toBeVisible();
});

test("a customer whose creation lost its answer is found, not added again", async ({
  page,
  app,
}) => {
  await openEmailTab(page);
  // The capitals and the trailing space belong to the test: Nadia must be found despite both.
  await email(page).fill("Nadia.Rahimi@Example.com ");
  await expect(sheet(page).getByRole("button", { name: "Nadia Rahimi" })).toBeVisible();
  await expect(save(page)).toBeHidden();

  await email(page).fill("ada@example.com");
  await expect(save(page)).toBeVisible();
  // Status 200 without a customer in it. The app has to take this for a failure, although the
  // request itself went well.
  const answer = { data: { addCustomer: null } };
  app.demo.commands.fault({ operation: "addCustomer", status: 200, answer });
  await save(page).click();
  await expectToast(page, "Something went wrong. Please try again later.");
  // Here the server does add the customer and only the answer is lost. The app shows the same
  // error as before, but the sheet must now offer the new record instead of another save.
  app.demo.commands.fault({ operation: "addCustomer", drop: "answer" });
  await save(page).click();
  await expectToast(page, "Something went wrong. Please try again later.");
  // No name was given, so the row can be found by the address alone.
  await pick(page, "ada@example.com");
  await expect(sheet(page)).toContainText("Start a new conversation");
  expect(customersWith(app, { email: "ada@example.com" })).toHaveLength(1);
});

test("a customer whom a colleague has added meanwhile is not added again", async ({
  page,
  app,
}) => {
  await openEmailTab(page);
  await email(page).fill("ada@example.com");
  await expect(save(page)).toBeVisible();
  // Written after the sheet has found nobody, so what the agent sees is out of date when she
  // saves. The capital A checks that the comparison ignores case here too.
  const [greta] = customersWith(app, { phone: "+15559870001" });
  Object.assign(greta ?? {}, { email: "Ada@example.com" });
  await save(page).click();
  await expectToast(page, "Customer already exists.");
  await expect(sheet(page).getByRole("button", { name: "Greta Solberg" })).toBeVisible();

  // Closing must also forget the input: the sheet opens again on the phone field, and that is
  // empty.
  await press(page, "Close");
  await expect(sheet(page)).toBeHidden();
  await button(page, "Add customer").click();
  await expect(phone(page)).toHaveValue("");
});

test("what changes about a customer is theirs alone, and holds for the next mail", async ({
  page,
}) => {
  await openSheet(page);
  // One digit short of a whole number, so that it matches both Greta and Hugo and their rows can
  // be compared later.
  await phone(page).fill("555987000");
  await pick(page, "Greta Solberg");
  await press(page, "Email");
  await email(page).fill("greta@example.com");
  // Holds Greta's update while the agent closes the dialog and goes on to Hugo, whose profile must
  // not take over her address.
  const letThrough = await holdRequests(page, "**/update_customer_props_helpdesk/**");
  await missing(page).getByRole("button", { name: "Save" }).click();
  await missing(page).getByRole("button", { name: "Close" }).click();
  await button(page, "Back").click();
  await pick(page, "Hugo Lind");
  await expect(sheet(page)).toContainText("Start a new conversation");
  // Registered before the release, since a response that came in between would be missed and the
  // wait would not end.
  const isSaved = page.waitForResponse("**/update_customer_props_helpdesk/**");
  letThrough();
  await isSaved;
  await button(page, "Back").click();
  const found = sheet(page).getByRole("button", { name: "Phone:" });
  // Two rows in this order. In the second, "Phone" follows directly on the name, so Hugo has
  // received no address.
  await expect(found).toHaveText([/Greta.*greta@example.com/, /Hugo LindPhone/]);

  await pick(page, "Greta Solberg");
  // The address stands in two places on the profile, and the last one opens the attribute. Both
  // must show the new address afterwards.
  await sheet(page).getByText("greta@example.com").last().click();
  const attribute = page.getByRole("dialog", { name: "Email" });
  await attribute.getByRole("textbox").fill("solberg@example.com");
  await attribute.getByRole("button", { name: "Save" }).click();
  await expect(sheet(page).getByText("solberg@example.com")).toHaveCount(2);
  await expect(sheet(page).getByText("greta@example.com")).toHaveCount(0);
});

test("nothing slides over an agent who has turned to somebody else", async ({ page, app }) => {
  const { commands, state } = app.demo;
  const [{ conversations, customers }] = state.workspaces;
  const { conversationId } = commands.customerStarts({ text: "Where is my rug?" });
  const customer = customers.get(conversations.get(conversationId)?.creatorId ?? "");
  if (!customer) throw new Error("Nobody has started the conversation");
  await openSheet(page);
  await phone(page).fill(customer.phone);
  await pick(page, customer.lastName);
  await press(page, "SMS");
  const open = page.getByRole("dialog", { name: "Open conversations" });
  // Holds the loading of the conversation until the agent has left the dialog and the profile.
  // When it arrives late, it must not open over the sheet.
  const openConversation = await holdRequests(page, "**/helpdesk-agent", "getConversationById");
  await open.getByRole("button", { name: "Where is my rug?" }).click();
  await page.keyboard.press("Escape");
  await expect(open).toBeHidden();
  await button(page, "Back").click();
  // The operations share one URL, so the response is recognised by the body of its request. A
  // request without a body does not count.
  const isLoaded = page.waitForResponse(
    (response) => response.request().postData()?.includes("getConversationById") ?? false,
  );
  openConversation();
  await isLoaded;

  await phone(page).fill("5550143535");
  await sheet(page).getByLabel("First name (optional)").fill("Ada");
  // Ada's creation hangs while the form is filled in for Bea. Its late success must neither clear
  // Bea's name nor move the agent to Ada's profile.
  const add = await holdRequests(page, "**/helpdesk-agent", "addCustomer");
  await save(page).click();
  await phone(page).fill("5550143636");
  await sheet(page).getByLabel("First name (optional)").fill("Bea");
  add();
  await expectToast(page, "Customer added successfully");
  await expect(sheet(page).getByLabel("First name (optional)")).toHaveValue("Bea");
  await save(page).click();
  await expect(sheet(page)).toContainText("Bea");
  await expect(sheet(page)).toContainText("+15550143636");
  // Ada was stored with the number and name that stood in the form when she was saved, not with
  // Bea's.
  expect(customersWith(app, { phone: "+15550143535" })).toMatchObject([{ firstName: "Ada" }]);

  await button(page, "Back").click();
  await phone(page).fill("5550143737");
  // A further number starts with an empty name, so that the next customer does not become another
  // Bea.
  await expect(sheet(page).getByLabel("First name (optional)")).toHaveValue("");
});
