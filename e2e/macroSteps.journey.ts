/*
 * Plays an agent who sends macros to a customer, in a real browser against a demo service whose
 * state the tests read directly. Nearly every test starts with writeToCustomer, which opens a
 * conversation and returns live readers for that customer's sequence, messages and drafts;
 * pickFollowUp then goes from the editor to the macro's steps by keyboard. Faults and held
 * requests have to be set before the click on Send that they are meant for. The service's side is
 * read once a toast, an alert or the vanished timeline shows how the sending ended, or it is
 * polled.
 */
import type { Page } from "@playwright/test";
import { answer } from "./alerts";
import { openSeeded } from "./reading";
import { button, editor, timeline } from "./screen";
import { expectToast } from "./toasts";
import { expect, holdRequests, test } from "./workspace";
import { hasKeyboard, startWriting } from "./writing";

/**
 * The button's whole accessible name, as inPicker matches exactly. The macro itself is stored
 * without the last part, as "Waiting for photos, follow up".
 */
const FOLLOW_UP = "Waiting for photos, follow up, Multi-Step";
const BANNER = "Customer already enrolled in a different macro.";

const picker = (page: Page) => page.getByRole("dialog");
/**
 * Without exact, Playwright would accept every button whose name contains the text, and a click
 * fails when several match.
 */
const inPicker = (page: Page, name: string) =>
  picker(page).getByRole("button", { name, exact: true });
const search = (page: Page) => picker(page).getByPlaceholder("Search");
const delay = (page: Page, step: number) => page.getByLabel(`Delay of step ${step}`);
/**
 * The steps offer the same unit names, so the radio is looked for inside the group of its own
 * step.
 */
const unit = (page: Page, step: number, name: string) =>
  page.getByRole("radiogroup", { name: `Unit of step ${step}` }).getByRole("radio", { name });
/**
 * Clicks Send and dismisses the alert that this raises. Callers compare the result with the
 * alert's words.
 */
const sendAndDecline = (page: Page) =>
  answer(page, () => inPicker(page, "Send").click(), "dismiss");
const hasLeft = (page: Page) => expect(timeline(page)).toHaveCount(0);

/**
 * Needs the keyboard to be in the editor already. The "#" opens the picker; waiting for the focus
 * on its search field keeps "follow" from being typed into the editor instead.
 */
async function pickFollowUp(page: Page, before = "") {
  await page.keyboard.type(`${before}#`);
  await expect(search(page)).toBeFocused();
  await page.keyboard.type("follow");
  await inPicker(page, FOLLOW_UP).click();
}

/**
 * Takes the same arguments as startWriting and hands them on. The messages are counted once
 * writing has begun, so with 5 there at that point, drafts looks only from index 5 onwards and
 * ignores older drafts.
 */
async function writeToCustomer(...[page, app, prepare]: Parameters<typeof startWriting>) {
  const { record } = await startWriting(page, app, prepare);
  const { commands, state } = app.demo;
  const [workspace] = state.workspaces;
  const known = workspace.messagesOf(record.id).length;
  const added = () => workspace.messagesOf(record.id).slice(known);
  return {
    record,
    name: record.creator?.firstName,
    // Looked up anew at each call, so it shows the enrolment as it is at that moment; undefined
    // means that the customer is not enrolled.
    sequence: () => workspace.sequences.get(record.creatorId ?? ""),
    received: () => commands.customerReceived({ conversationId: record.id }),
    drafts: () => added().filter(({ type }) => type === "draft"),
  };
}

/**
 * Goes in through the conversation list, then clicks the editor so that typing lands there.
 */
async function openAgain(page: Page) {
  await page
    .getByTestId("conversation-row")
    .filter({ hasText: "could you send us a photo" })
    .click();
  await editor(page).click();
}

test("a customer is enrolled once with the agent's delays, and taken out again", async ({
  page,
  app,
}) => {
  const { name, sequence, received, drafts } = await writeToCustomer(page, app);
  await pickFollowUp(page);
  const steps = page.getByTestId("macro-step");
  await expect(steps.first()).toContainText(`Hi ${name} 👋`);
  // nth counts from 0 and the labels count from 1: nth(1) is step 2, a message on white, and
  // nth(2) is step 3, a private note on yellow.
  await expect(steps.nth(1)).toHaveCSS("background-color", "rgb(255, 255, 255)");
  await expect(steps.nth(2)).toHaveCSS("background-color", "rgb(255, 227, 173)");
  await expect(page.getByText(BANNER)).toBeHidden();
  // Only step 2 is changed. Step 3 keeps the macro's own delay, which is why 1 DAYS is expected
  // beside 3 WEEKS below.
  await delay(page, 2).fill("3");
  await unit(page, 2, "Week(s)").click();

  // Going back and picking the macro again must lose neither the search word nor the delay just
  // entered.
  await inPicker(page, "Go Back").click();
  await expect(search(page)).toBeFocused();
  await expect(search(page)).toHaveValue("follow");
  await inPicker(page, FOLLOW_UP).click();
  // The second click must not enrol the customer again. The check of received at the end proves
  // it, since toMatchObject also compares the length of an array.
  await inPicker(page, "Send").dblclick();
  await expectToast(page, "Customer enrolled in macro.");
  await hasLeft(page);
  // The sequence keeps the placeholder, while the customer's message has the first name filled in.
  expect(sequence()?.macro).toMatchObject({
    name: "Waiting for photos, follow up",
    value: expect.stringContaining("%First Name%"),
    replies: [
      { attachments: [{ name: "box.jpg" }] },
      { sendAt: { suffix: "WEEKS", value: "3" } },
      { sendAt: { suffix: "DAYS", value: "1" }, tab: "note" },
    ],
  });

  // Drops what the page held in memory, so the banner cannot come from the picker that did the
  // enrolling.
  await page.reload();
  await openAgain(page);
  await expect(timeline(page)).toContainText(`Hi ${name} 👋`);
  await expect(editor(page)).toHaveText("");
  await button(page, "Macros").click();
  await inPicker(page, FOLLOW_UP).click();
  await expect(page.getByText(BANNER)).toBeVisible();
  await inPicker(page, "Unenroll").click();
  await expectToast(page, "Customer unenrolled.");
  await expect(page.getByText(BANNER)).toBeHidden();
  expect(sequence()).toBeUndefined();
  // Unenrolling ends the sequence but does not take back the first message, which has already gone
  // out.
  expect(received()).toMatchObject([{ mediaValue: expect.stringContaining(`Hi ${name} 👋`) }]);
  expect(drafts()).toEqual([]);
});

test("a conversation that is opened again from the list warns of its enrolment", async ({
  page,
  app,
}) => {
  await writeToCustomer(page, app);
  await pickFollowUp(page);
  await inPicker(page, "Send").click();
  await hasLeft(page);
  // No reload here, unlike in the test above: the running app itself has to know of the new
  // enrolment.
  await openAgain(page);
  await hasKeyboard(page);
  await pickFollowUp(page);
  await expect(page.getByText(BANNER)).toBeVisible();
});

test("a refusal keeps the delays, and the words before the “#” become a draft", async ({
  page,
  app,
}) => {
  const { sequence, drafts } = await writeToCustomer(page, app);
  await pickFollowUp(page, "Check the parcel ");
  await delay(page, 3).fill("12");
  await unit(page, 3, "Hour(s)").click();
  // Strikes one request only. The second Send goes through with nothing entered again, so 12 HOURS
  // in the sequence shows that the picker kept the delay.
  app.demo.commands.fault({ operation: "enrollSeq", status: 400 });
  await inPicker(page, "Send").click();
  await expectToast(page, "Something went wrong");
  await inPicker(page, "Send").click();
  await hasLeft(page);
  expect(sequence()?.macro.replies?.[2]?.sendAt).toEqual({ suffix: "HOURS", value: "12" });
  // The draft holds the words up to the "#", with their last space but without the sign. It is
  // polled because it may reach the service after the timeline has gone.
  await expect
    .poll(drafts)
    .toMatchObject([{ text: expect.stringMatching(/>Check the parcel <\//) }]);
});

test("a picker that is opened again waits for the enrolment that runs", async ({ page, app }) => {
  const { received, drafts } = await writeToCustomer(page, app);
  // Keeps the enrolment on its way until letThrough is called, so the picker can be closed and
  // opened again meanwhile.
  const letThrough = await holdRequests(page, "**/helpdesk-agent", "enrollSeq");
  await pickFollowUp(page, "Soon ");
  await inPicker(page, "Send").click();
  await inPicker(page, "Close").click();
  await expect(editor(page)).toHaveText("Soon");
  await hasKeyboard(page);
  await pickFollowUp(page);
  await expect(inPicker(page, "Send")).toBeDisabled();

  letThrough();
  // The second picker's Send is never clicked. The first enrolment, once through, takes the agent
  // out of the conversation.
  await hasLeft(page);
  await expect.poll(drafts).toMatchObject([{ text: expect.stringMatching(/>Soon <\//) }]);
  expect(received()).toHaveLength(1);
});

test("after a lost answer the agent is asked before the customer gets it twice", async ({
  page,
  app,
}) => {
  const { name, received } = await writeToCustomer(page, app);
  await pickFollowUp(page);
  // The service carries out the enrolment and only its answer is lost. The app cannot tell this
  // from a failure, so the next Send has to ask first; declining leaves the customer with one
  // message.
  app.demo.commands.fault({ operation: "enrollSeq", drop: "answer" });
  await inPicker(page, "Send").click();
  await expectToast(page, "Something went wrong");
  expect(await sendAndDecline(page)).toContain("may have been sent");

  await inPicker(page, "Close").click();
  await expect(timeline(page)).toContainText(`Hi ${name} 👋`);
  // Closing after the failure gives back what was typed for the picker, search word included.
  // While an enrolment runs, as in the test above, only the words before the "#" stay.
  await expect(editor(page)).toHaveText("#follow");
  expect(received()).toHaveLength(1);
});

test("a customer without an order gets no steps that name one", async ({ page, app }) => {
  await openSeeded(page, 146);
  await editor(page).click();
  await button(page, "Macros").click();
  await inPicker(page, FOLLOW_UP).click();
  await expect(page.getByTestId("macro-step").first()).toContainText("%Order Number%");
  // Until the customer's values are there, Send says that instead.
  await expect(page.getByTestId("macro-step").first()).not.toContainText("%First Name%");
  await inPicker(page, "Send").click();
  await expectToast(page, "Properties highlighted in red are not available.");
  // One is the sequence that the workspace holds anyway; enrolling this customer would make it
  // two.
  expect(app.demo.state.workspaces[0].sequences.size).toBe(1);
});

test("an agent who may only leave notes enrols nobody", async ({ page, app }) => {
  const { sequence } = await writeToCustomer(page, app, (record) => {
    // The conversation is the agent's own, so it is the role alone that stands in the way.
    record.assignee = "agent-ann";
    const ann = app.demo.state.workspaces[0].users["agent-ann"];
    if (ann) ann.role = "TENANT_COLLABORATOR";
  });
  await pickFollowUp(page);
  expect(await sendAndDecline(page)).toContain("only authorised to leave private notes");
  expect(sequence()).toBeUndefined();
});

// Each row gives one reason for refusal. The second sets blocked to false, so that only the age of
// the customer's last message can count.
for (const [who, why, blocked, fields] of [
  ["is blocked", "has been blocked", true, {}],
  ["wrote long ago", "window has expired", false, { type: "whatsapp", lastUserMessageTime: 1 }],
] as const) {
  test(`a customer who ${who} is not enrolled`, async ({ page, app }) => {
    const { received } = await writeToCustomer(page, app, (record) => {
      Object.assign(record, fields, { creator: { ...record.creator, blocked } });
    });
    await pickFollowUp(page);
    expect(await sendAndDecline(page)).toContain(why);
    expect(received()).toEqual([]);
  });
}

test("on a small phone the delay stays in sight when the keyboard comes", async ({ page, app }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await writeToCustomer(page, app);
  await pickFollowUp(page);
  await delay(page, 3).click();
  // Playwright shows no on-screen keyboard, so taking 300 pixels off the height plays its part. A
  // ratio of 1 asks for the whole control to be visible, not just an edge.
  await page.setViewportSize({ width: 360, height: 340 });
  for (const control of [delay(page, 3), unit(page, 3, "Week(s)"), inPicker(page, "Send")]) {
    await expect(control).toBeInViewport({ ratio: 1 });
  }
});

test("an older macro and one that hands over bring their actions", async ({ page, app }) => {
  const { record } = await writeToCustomer(page, app);
  for (const name of ["Opening hours", "Arrange a pick-up"]) {
    await button(page, "Macros").click();
    await inPicker(page, name).click();
  }
  // The second macro is added to the first one's text instead of replacing it, and the pattern
  // also fixes their order.
  await expect(editor(page)).toContainText(/Monday to Friday.*courier/);
  await button(page, "Send").click();
  await expect.poll(() => record).toMatchObject({ priority: "LOW", assignee: "team-orders" });
  // The list has exactly one entry: the targets go out together in a single request when the reply
  // is sent.
  await expect
    .poll(() => app.demo.requests.filter(({ operation }) => operation === "triggerHTTPTargets"))
    .toMatchObject([
      { body: { variables: { httpTargets: ["target-warehouse", "target-courier"] } } },
    ]);
});
