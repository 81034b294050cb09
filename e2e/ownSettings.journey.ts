/*
 * Changes an agent's own profile and notification settings in the browser and compares the result
 * with what the demo stored. Before each test the agent is signed in and "More" is pressed; a
 * reload loses that menu, so tests that return to the settings press it again. The helpers open a
 * settings sheet, save it and pick a picture, while `ann` and `writes` read the demo's user and
 * its request log. Faults and held requests are set before the save they concern.
 */
import type { Page } from "@playwright/test";
import { Media } from "../demo/answers";
import type { AppServer } from "../scripts/appServer";
import { button, editor } from "./screen";
import { expectNoToast, expectToast } from "./toasts";
import { expect, holdRequests, signIn, test } from "./workspace";

/**
 * The same bytes are uploaded as me.gif and as me.png, so only the name and type given with them
 * can explain why one is refused and the other taken.
 */
const PNG = Buffer.from(
  "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==",
  "base64",
);
const SAVED = "Settings updated successfully.";

/**
 * Hands out the object in the demo's state and not a copy, so assigning to a field changes what
 * the server holds.
 */
const ann = ({ demo }: AppServer) => {
  const user = demo.state.workspaces[0].users["agent-ann"];
  if (!user) throw new Error("Ann is gone");
  return user;
};
/**
 * Refused writes are listed too, with their status. The `$` leaves out longer paths that merely
 * contain this one.
 */
const writes = ({ demo }: AppServer) =>
  demo.requests.filter(({ method, path }) => method === "PUT" && /users\/agent-ann$/.test(path));

async function open(page: Page, name: string) {
  await button(page, name).click();
  await expect(button(page, "Save Settings")).toBeVisible();
}

/**
 * Only for saves that should succeed, since it waits for the toast and for the sheet to close.
 * Tests of a refused or held save press the button themselves.
 */
async function save(page: Page) {
  await button(page, "Save Settings").click();
  await expectToast(page, SAVED);
  await expect(button(page, "Save Settings")).toBeHidden();
}

async function pickPicture(page: Page, name: string, mimeType: string) {
  await button(page, "Edit profile picture").click();
  // The wait starts before the click that opens the chooser and is awaited after it. Awaiting it
  // here would hang, as nothing would have opened the chooser yet.
  const dialog = page.waitForEvent("filechooser");
  await button(page, "Choose from Gallery").click();
  await (await dialog).setFiles({ name, mimeType, buffer: PNG });
}

const picture = (page: Page) => button(page, "Edit profile picture").locator("img");

test.beforeEach(async ({ page }) => {
  await page.goto("/");
  await signIn(page);
  await button(page, "More").click();
});

test("name, picture and signature are saved again and again, and a mail carries them once", async ({
  page,
  app,
}) => {
  await open(page, "Edit Profile");
  await page.getByLabel("First Name").fill("Annabel");
  await pickPicture(page, "me.gif", "image/gif");
  await expectToast(page, "Something went wrong");
  await pickPicture(page, "me.png", "image/png");
  // Waits until the uploaded picture is in the form; a save before that could still send the old
  // one.
  await expect(picture(page)).toHaveAttribute("src", /pictures-Prod\/.+\.png$/);
  await save(page);
  const { signatureText } = ann(app);
  expect(ann(app)).toMatchObject({
    fullName: "Annabel Whitlock",
    imageURL: expect.stringMatching(/png$/),
  });

  await open(page, "Edit Profile");
  const signature = page.getByTitle("Signature").contentFrame().getByRole("textbox");
  // The editor keeps the placeholder as it is, while the mail below carries a name in its place.
  await expect(signature).toContainText("%Agent name%");
  await signature.click();
  // Puts the caret behind the last line, so the typed words end up after "Tidewick customer care".
  await page.keyboard.press("Control+End");
  await page.keyboard.type(", at the harbour");
  await save(page);
  const edited = ann(app).signatureText;
  expect(edited).not.toBe(signatureText);
  // Opening and saving without a change must give back the very same text. An editor that added
  // markup on each round would let the signature grow.
  await open(page, "Edit Profile");
  await save(page);
  expect(ann(app).signatureText).toBe(edited);

  const { conversationId } = app.demo.commands.customerStarts({ text: "Where is my parcel?" });
  const record = app.demo.state.workspaces[0].conversations.get(conversationId);
  // Turns the new conversation into a mail thread directly in the demo's state. This has to come
  // before the reload, which lets the page fetch the changed record.
  Object.assign(record ?? {}, {
    type: "email",
    email: "care@tidewick.test",
    from: "s@example.com",
  });
  await page.reload();
  await button(page, /Where is my parcel/).click();
  await editor(page).click();
  await page.keyboard.type("It arrives today.");
  await button(page, "Send").click();
  // Each poll releases mail again, because the message may reach the demo only after the first
  // attempt.
  const mails = () => {
    app.demo.commands.releaseMail();
    return app.demo.commands.customerReceived({ conversationId });
  };
  await expect.poll(mails).toHaveLength(1);
  const { htmlValue, signatureDetails } = mails()[0] as unknown as {
    htmlValue: string;
    signatureDetails: { signatureText: string };
  };
  const mail = await page.context().newPage();
  // The signature goes into a `main` of its own, so its lines can be found apart from the message.
  await mail.setContent(`${htmlValue}<main>${signatureDetails.signatureText}</main>`);
  await expect(mail.locator("body")).toContainText("It arrives today.");
  // Leaves out paragraphs without any text.
  const lines = mail.locator("main p", { hasText: /./ });
  await expect(lines).toHaveText(["Ann Whitlock", "Tidewick customer care, at the harbour"]);
  const shop = lines.last().locator("span");
  await expect(shop).toHaveCSS("font-size", "12px");
  await expect(shop).toHaveCSS("font-family", "Georgia, serif");
  const boxes = await Promise.all((await lines.all()).map((line) => line.boundingBox()));
  for (const [place, box] of boxes.entries()) {
    const above = boxes[place - 1];
    // Each line has to begin where the one above ends, with no gap: a line at 20 that is 18 high
    // puts the next at 38. The first line has none above it and is skipped.
    if (above && box) expect(box.y).toBeCloseTo(above.y + above.height);
  }
});

test("a removed picture stays until the profile is saved", async ({ page, app }) => {
  const file = "common/pictures-Prod/ann.png";
  app.demo.state.files.set(file, new Media("image/png", PNG));
  ann(app).imageURL = `/bucket/${file}`;
  await page.reload();
  await button(page, "More").click();

  // Runs twice. The first removal is cancelled, and the second run begins by checking that the
  // picture is back, which proves that cancelling discarded it.
  const remove = async () => {
    await open(page, "Edit Profile");
    await expect(picture(page)).toBeVisible();
    await button(page, "Edit profile picture").click();
    await button(page, "Remove Picture").click();
    // The sheet has a "Cancel" of its own.
    await expect(page.getByRole("dialog")).toHaveCount(0);
    await expect(picture(page)).toHaveCount(0);
  };
  await remove();
  await button(page, "Cancel").click();
  await remove();
  expect(app.demo.state.files.has(file)).toBe(true);
  await save(page);
  // Polled, since the file may disappear a little after the save has been confirmed.
  await expect.poll(() => app.demo.state.files.has(file)).toBe(false);
  expect(ann(app).imageURL).toBe("");
});

test("a save that is refused keeps the choices, and one that is late closes nothing else", async ({
  page,
  app,
}) => {
  await open(page, "Notifications");
  await page.getByRole("radio", { name: "Nothing" }).click();
  const always = page.getByRole("radio", { name: "Notify on mobile always" });
  // `force` skips Playwright's wait for the radio to be ready for a click, so the click is really
  // tried. While "Nothing" is chosen it must have no effect.
  await always.click({ force: true });
  await expect(always).not.toBeChecked();

  // This fault meets one request only: the next save succeeds without calm().
  app.demo.commands.fault({ path: "users/agent-ann", method: "PUT", status: 400 });
  await button(page, "Save Settings").click();
  await expectToast(page, "Something went wrong");
  await expect(page.getByRole("radio", { name: "Nothing" })).toBeChecked();

  const letGo = await holdRequests(page, "**/users/agent-ann", "notificationSettings");
  // Two quick clicks must send one write. The log at the end shows this: 400 for the refused save,
  // 200 for the held one, and no third entry.
  await button(page, "Save Settings").dblclick();
  await expect(button(page, "Save Settings")).toBeDisabled();
  await button(page, "Cancel").click();
  await open(page, "Notifications");
  await expect(page.getByRole("radio", { name: "Nothing" })).toBeChecked();
  await button(page, "Cancel").click();
  // Another sheet is open when the late answer comes. The toast still appears, but this sheet must
  // stay, which the enabled button below shows.
  await open(page, "Edit Profile");
  await expectNoToast(page);
  letGo();
  await expectToast(page, SAVED);
  await expect(button(page, "Save Settings")).toBeEnabled();
  expect(writes(app).map(({ status }) => status)).toEqual([400, 200]);
  expect(ann(app).notificationSettings).toMatchObject({
    notifyUserOn: "nothing",
    notifyOnMobileWhen: "not-active-on-desktop",
  });
});

test("what is typed or put back while a save runs stays to be saved too", async ({ page, app }) => {
  await open(page, "Edit Profile");
  const firstName = page.getByLabel("First Name");
  await firstName.fill("Annabel");
  const letGo = await holdRequests(page, "**/users/agent-ann", "signatureText");
  await button(page, "Save Settings").click();
  // Puts back the name from before the save. Compared with the old profile nothing has changed,
  // yet the running save is about to store "Annabel", so "Ann" has to count as a new change.
  await firstName.fill("Ann");
  await page.getByLabel("Last Name").fill("Reyes");
  letGo();
  await expectToast(page, SAVED);
  // The held save carries the form as it was at the click; the later typing is stored only by the
  // second save.
  expect(ann(app)).toMatchObject({ firstName: "Annabel", lastName: "Whitlock" });
  await save(page);
  expect(ann(app)).toMatchObject({ firstName: "Ann", lastName: "Reyes" });
});

test("an agent who wants no notifications gets none", async ({ page, app }) => {
  // Replaces the browser's Notification with one that is already permitted and notes each body in
  // `shown`. An init script runs before the page's own scripts, but only from the next load on,
  // hence the reload.
  await page.addInitScript(() => {
    const shown: string[] = [];
    class Notification {
      static permission = "granted";
      constructor(_title: string, { body }: { body: string }) {
        shown.push(body);
      }
    }
    Object.assign(window, { shown, Notification });
  });
  await page.reload();
  await button(page, "More").click();
  const told = () => page.evaluate(() => (window as unknown as { shown: string[] }).shown);
  const choose = async (name: string) => {
    await open(page, "Notifications");
    await page.getByRole("radio", { name }).click();
    await save(page);
  };
  // Waits until the reloaded page listens to the demo, so that the events below find a receiver.
  await expect.poll(app.demo.commands.listeners).toBe(1);
  const { conversationId } = app.demo.commands.customerStarts({ text: "Hello?" });
  app.demo.commands.colleagueChanges({ conversationId, assignee: "agent-ann" });
  await expect.poll(told).toContain("You were assigned a new conversation");

  await choose("Nothing");
  app.demo.commands.customerWrites({ conversationId, text: "Anybody?" });
  // Proves that the message reached the page, so a missing notification comes from the setting and
  // not from a slow delivery.
  await expect(page.getByText("Anybody?").first()).toBeAttached();
  await choose("Live channels & Mentions");
  app.demo.commands.customerWrites({ conversationId, text: "Thank you!" });
  await expect.poll(told).toContain("Thank you!");
  // Checked only after the later message was notified, which gives a wrong notification for the
  // earlier one time to show up.
  expect(await told()).not.toContain("Anybody?");
});
