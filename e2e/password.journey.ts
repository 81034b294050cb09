/*
 * Leads agents through setting a new password from the login page: after forgetting it, with a
 * temporary one, and when no code can be sent. Once a code is requested, setPassword fills in and
 * submits the form, and signInAgain checks the way back to the login and signs in with the new
 * password. Refusals come from wrong input or from a fault that answers in place of the demo.
 */
import type { Page } from "@playwright/test";
import { button } from "./screen";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";

const press = (page: Page, name: string) => page.getByRole("button", { name }).click();

/**
 * Does not wait for an outcome, so it serves refused attempts too. fill() replaces earlier input,
 * which lets it run repeatedly on the same form.
 */
async function setPassword(page: Page, code: string, password: string) {
  await page.getByLabel("OTP (one time passcode)").fill(code);
  await page.getByLabel("New Password").fill(password);
  await page.getByLabel("Confirm Password").fill(password);
  await press(page, "Continue");
}

async function signInAgain(page: Page, email: string, password: string) {
  await expectToast(page, "Password reset successfully.");
  await expect(page.getByText("Reset Password")).toBeHidden();
  // The address is carried over to the login as it was typed, capital included.
  await expect(page.getByLabel("Email", { exact: true })).toHaveValue(email);
  await signIn(page, email, password);
  await expect(button(page, "Inbox")).toBeVisible();
}

test("an agent who forgot her password sets a new one", async ({ page, app }) => {
  await page.goto("/");
  await page.getByLabel("Email", { exact: true }).fill("Ann@demo.test");
  await press(page, "Forgot password?");
  await press(page, "Request OTP");
  await expectToast(page, "New OTP has been sent");
  await expect(page.getByText("Note: Don't use")).toBeHidden();

  // Lacks only the capital of the accepted "Harbour1". The strength stands at 80, and the form is
  // refused.
  await setPassword(page, "123456", "harbour1");
  await expect(page.getByText("The password does not match all the requirements")).toBeVisible();
  await expect(page.getByLabel("Password strength")).toHaveAttribute("aria-valuenow", "80");
  await setPassword(page, "000000", "Harbour1");
  await expect(page.getByText("Invalid code or auth state for the user.")).toBeVisible();

  // The request itself succeeds with 200 and only its body reports the failure, which the page
  // must still show. The fault is used up by one request, so pressing "Continue" again with the
  // same input succeeds.
  app.demo.commands.fault({ path: "auth/forgot-password", status: 200, answer: { status: false } });
  await setPassword(page, "123456", "Harbour1");
  await expect(page.getByText("Something went wrong.")).toBeVisible();
  await press(page, "Continue");
  await signInAgain(page, "Ann@demo.test", "Harbour1");
});

test("an account with a temporary password is led to a new one", async ({ page, app }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto("/");
  await signIn(page, "new@demo.test");
  await press(page, "Request OTP");
  await expect(page.getByText("Note: Don't use any of your previous passwords")).toBeVisible();
  await expect(page.getByText("Email: new@demo.test")).toBeVisible();

  // The wheel scrolls whatever lies under the mouse, so the pointer has to be over the form first.
  await page.getByLabel("OTP (one time passcode)").hover();
  await page.mouse.wheel(0, 1000);
  await expect(page.getByText("Back to Login")).toBeInViewport();
  await setPassword(page, "123456", "Harbour1");
  await signInAgain(page, "new@demo.test", "Harbour1");
  // Both names must be sent and hold at least one character.
  expect(app.demo.requests.find(({ path }) => path === "auth/setpassword")?.body).toMatchObject({
    firstName: expect.stringMatching(/./),
    lastName: expect.stringMatching(/./),
  });
});

test("a code that cannot be sent is told under the address", async ({ page, app }) => {
  await page.goto("/");
  // No address has been entered, so the request is refused as invalid.
  await press(page, "Forgot password?");
  await press(page, "Request OTP");
  await expect(page.getByText("Invalid Email entered.")).toBeVisible();

  await page.getByLabel("Email address").fill("nobody@demo.test");
  await press(page, "Request OTP");
  await expect(page.getByText("User does not exist.")).toBeVisible();

  // Here the same kind of answer, 200 with a false status, meets the sending of the code.
  app.demo.commands.fault({ path: "auth/forgot-password", status: 200, answer: { status: false } });
  await page.getByLabel("Email address").fill("ann@demo.test");
  await press(page, "Request OTP");
  await expect(page.getByText("Something went wrong.")).toBeVisible();

  await press(page, "Back to Login");
  await expect(page.getByText("Reset Password")).toBeHidden();
});
