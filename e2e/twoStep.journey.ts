/*
 * Signs in with a second step, and turns that step on and off, against a demo server that records
 * each request. The page clock is installed before loading wherever a test must get past the 30
 * seconds before a code can be sent again. A complete code of six digits is sent without a button.
 * What the page shows is compared with the bodies the server received, which tells a check made in
 * the app from one made by the service.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { button } from "./screen";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";

test.use({ offersTwoStep: true });

const codeField = (page: Page) => page.getByLabel("Verification code", { exact: true });
/**
 * The bodies come in the order in which they were sent, so the tests can tell a first attempt from
 * a second.
 */
const sent = (app: AppServer, path: string) =>
  app.demo.requests.filter((request) => request.path === path).map(({ body }) => body);

/** Types as an agent does: without a tap, into whatever has the focus. */
async function typeCode(page: Page, code: string) {
  // Keys go to whatever has the focus, so typing before the field has it would lose digits.
  await expect(codeField(page)).toBeFocused();
  await page.keyboard.type(code);
}

test("Mia gives a wrong code, has another sent, and signs in with it", async ({ page, app }) => {
  // Collected from before the first load, so that the check at the end covers the whole sign-in:
  // no code may be printed to the console.
  const printed: string[] = [];
  page.on("console", (message) => printed.push(message.text()));
  await page.clock.install();
  await page.goto("/");
  await page.getByRole("checkbox", { name: "Remember Me" }).click();
  await signIn(page, " Mia@demo.test");
  await expect(page.getByText("Enter the code sent to +1 ******2368")).toBeVisible();
  await expect(page.getByText(/^Please wait \d+ secs before resending code\.$/)).toBeVisible();
  await expect(button(page, "Resend code")).toBeHidden();

  await typeCode(page, "654321");
  await expect(page.getByText("Incorrect code. Please check the code and try again")).toBeVisible();
  // A refused code is cleared away, so the next one can be typed without deleting.
  await expect(codeField(page)).toHaveValue("");

  await page.clock.fastForward(30_000);
  await button(page, "Resend code").click();
  await expectToast(page, "Verification code sent.");
  await expect(button(page, "Resend code")).toBeHidden();

  // Five digits are not sent yet. A click on the fourth cell drops what stands from there on,
  // leaving 123, and typing 456 completes 123456.
  await codeField(page).fill("12399");
  await page.getByTestId("code-cell").nth(3).click();
  await typeCode(page, "456");
  await expect(button(page, "Inbox")).toBeVisible();
  const [wrong, right, ...more] = sent(app, "auth/validate-code");
  expect(right).toMatchObject({ username: "mia@demo.test", code: "123456" });
  // The resend starts a new session, and the code has to be sent with that one.
  expect(right?.sessionId).not.toBe(wrong?.sessionId);
  expect(more).toEqual([]);
  expect(printed.join()).not.toMatch(/demo-demo|123456|654321/);

  await button(page, "More").click();
  await button(page, "Sign Out").click();
  // Remember Me keeps the account as a button, which leads straight to the code.
  await button(page, "mia@demo.test").click();
  await expect(codeField(page)).toBeFocused();
  // Spaces, as a pasted code may have them, do not count towards the six digits.
  await codeField(page).fill(" 123 456");
  await expect(button(page, "Inbox")).toBeVisible();
});

test("a failed resend keeps the code that was sent, and Back keeps the fields", async ({
  page,
  app,
}) => {
  await page.clock.install();
  await page.goto("/");
  await signIn(page, "mia@demo.test");
  await button(page, "Back").click();
  await expect(codeField(page)).toBeHidden();
  // Pressed without filling anything in, so it works only if Back has kept the name and the
  // password.
  await button(page, "Login").click();
  await expect(codeField(page)).toBeFocused();

  const answer = { data: { message: "No SMS for now" } };
  app.demo.commands.fault({ path: "auth/resend", status: 400, answer });
  await page.clock.fastForward(30_000);
  await button(page, "Resend code").click();
  await expect(page.getByText("No SMS for now")).toBeVisible();
  // The resend failed, so the code and the session from the sign-in must still be accepted.
  await codeField(page).fill("123456");
  await expect(button(page, "Inbox")).toBeVisible();
});

test("the offer follows a sign-in, and not a restart", async ({ page, app }) => {
  await page.goto("/");
  await signIn(page);
  await button(page, "Skip for now").click();
  await expect(page.getByText("Secure your account using")).toBeHidden();

  await page.reload();
  // The inbox must be there first, as on a blank page the offer would count as hidden.
  await expect(page.getByTestId("conversation-row").first()).toBeVisible();
  await expect(page.getByText("Secure your account using")).toBeHidden();
  // One request in all: the reload did not ask again.
  expect(sent(app, "auth/mfa-status")).toHaveLength(1);
});

test("Ben takes the offer and turns it on for his number", async ({ page, app }) => {
  await page.goto("/");
  await signIn(page, "ben@demo.test");
  await button(page, "Enable").click();
  await button(page, "Enable 2-Step verification").click();

  await page.getByLabel("Phone Number").fill("770090012");
  await button(page, "Get Code").click();
  await expect(page.getByText("Invalid mobile number.")).toBeVisible();
  // The app itself turned the number down, before any request.
  expect(sent(app, "auth/get-verification-code")).toEqual([]);

  await page.getByRole("button", { name: /^Country/ }).click();
  await page.getByRole("dialog", { name: "Country" }).getByRole("textbox").fill("kingdom");
  await page.getByRole("button", { name: "United Kingdom (+44)" }).click();
  await expect(page.getByRole("dialog", { name: "Country" })).toBeHidden();
  await page.getByLabel("Phone Number").fill("7700 900123");

  // What is typed while the code is on its way changes nothing of what the code confirms.
  const held = Promise.withResolvers<void>();
  // The request waits for the promise, which leaves time to change the number in between. The code
  // must still go to, and confirm, the number ending in 0123 and not 0999.
  await page.route("**/get-verification-code", (route) =>
    held.promise.then(() => route.continue()),
  );
  await button(page, "Get Code").click();
  await page.getByLabel("Phone Number").fill("7700900999");
  held.resolve();
  await expect(page.getByText("+44 ******0123")).toBeVisible();

  // Three digits are refused in the app. The list at the end shows that only the two full codes
  // reached the service.
  await typeCode(page, "123");
  await button(page, "Verify Code").click();
  await expect(page.getByText("Incorrect code.")).toBeVisible();
  await codeField(page).fill("000000");
  await expect(page.getByText("Invalid code or auth state for the user.")).toBeVisible();
  await typeCode(page, "123456");
  await expectToast(page, "2-step verification has been set up successfully");
  await expect(page.getByText("+447700900123")).toBeVisible();
  expect(sent(app, "auth/verify-phone").map(({ Code }) => Code)).toEqual(["000000", "123456"]);
});

test("Mia turns it off, after a code that could not be sent", async ({ page, app }) => {
  await page.clock.install();
  await page.goto("/");
  await signIn(page, "mia@demo.test");
  await typeCode(page, "123456");
  await button(page, "More").click();
  await button(page, "Edit Profile").click();
  await expect(page.getByText("+15550142368")).toBeVisible();

  // The answer succeeds as a request but says false in its body, so the app has to look at the
  // body to notice the failure.
  app.demo.commands.fault({
    path: "auth/get-disable-code",
    status: 200,
    answer: { status: false },
  });
  await button(page, "Disable").click();
  // The code screen opens even so, because the resend on it is the way on.
  await expect(page.getByText("+1 ******2368 to disable 2-Step verification")).toBeVisible();
  await expect(page.getByText("Something went wrong.")).toBeVisible();

  await page.clock.fastForward(30_000);
  await button(page, "Resend code").click();
  await expect(page.getByText("Something went wrong.")).toBeHidden();
  await expect(button(page, "Verify Code")).toBeEnabled();
  await codeField(page).fill("123456");
  await expectToast(page, "2-Step verification has been disabled");
  await expect(button(page, "Enable 2-Step verification")).toBeVisible();
});
