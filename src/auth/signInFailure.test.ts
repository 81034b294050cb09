import { expect, test } from "vitest";
import { readSignInFailure } from "./signInFailure";

const answered = (data: object) =>
  JSON.stringify({ message: "Request failed with status code 400", data: { data }, status: 400 });
const generic = "Something went wrong. Please try again later.";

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
