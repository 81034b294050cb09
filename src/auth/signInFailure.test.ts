/*
 * Checks how failures become a next step or a text for the user, for the three places that show
 * them: sign-in, password reset and two-step settings. The first two readers are given JSON text,
 * as the session's error is kept, while the third is given a `RequestFailure` object. Each table
 * also holds input without a usable message, which must end in the generic text.
 */
import { expect, test } from "vitest";
import { RequestFailure } from "@/services/http/transport";
import { passwordFailureText, readSignInFailure, twoStepFailureText } from "./signInFailure";

/**
 * Nests the record twice, as `data.data`, because that is where `detailsOf` looks for it.
 */
const answered = (data: object) =>
  JSON.stringify({ message: "Request failed with status code 400", data: { data }, status: 400 });
const generic = "Something went wrong. Please try again later.";

// `null` and `undefined` differ here: the first means that nothing failed, the second is a failure
// without a reason.
test.each([
  ["no failure", null, { next: "nothing" }],
  ["an account that must set a password", '"FORCE_CHANGE_PASSWORD"', { next: "changePassword" }],
  [
    "an unknown Google account",
    '"NEW_USER_CREATED"',
    {
      next: "message",
      text: "This gmail id is not associated with your Velmarion account. Please use the correct one",
    },
  ],
  ["another code", '"USER_NOT_FOUND"', { next: "message", text: generic }],
  [
    "two-step verification",
    answered({ message: "MFA Code Required", phone: "+15551234567", sessionId: "s1" }),
    { next: "verifyCode", phone: "+15551234567", sessionId: "s1" },
  ],
  [
    "an expired session",
    answered({ message: "Access Token has expired" }),
    { next: "message", text: "Please resend code and try again." },
  ],
  [
    "a message of the server",
    answered({ message: "Incorrect username or password." }),
    { next: "message", text: "Incorrect username or password." },
  ],
  ["no connection", '{"message":"Network Error"}', { next: "message", text: generic }],
  ["a refusal without a reason", undefined, { next: "message", text: generic }],
  ["a text that is not JSON", "oops", { next: "message", text: generic }],
])("%s", (_, error, expected) => {
  expect(readSignInFailure(error)).toEqual(expected);
});

// An outer `data.message` wins over the inner one, which is used only when the outer is missing.
test.each([
  [JSON.stringify({ data: { message: "Outer", data: { message: "Inner" } } }), "Outer"],
  [answered({ message: "Inner" }), "Inner"],
  ['{"message":"Network Error"}', generic],
  [new TypeError("no JSON text"), generic],
])("a failed password reset: %s", (error, text) => {
  expect(passwordFailureText(error)).toBe(text);
});

test.each([
  [{ data: { message: "Access Token has expired" } }, "Please resend code and try again."],
  [{ data: { message: "Invalid phone number format." } }, "Invalid phone number format."],
  ["<h1>Bad Gateway</h1>", generic],
])("a failed change of two-step verification: %j", (data, text) => {
  // Must be a real `RequestFailure`, since `serverTextOf` ignores other values.
  const failure = new RequestFailure("failed", { method: "POST", url: "" }, { status: 400, data });
  expect(twoStepFailureText(failure)).toBe(text);
});
