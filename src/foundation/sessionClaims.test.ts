/*
 * Checks how an agent's claims are read out of a pair of tokens put together here. Only the middle
 * part carries data; the header and the signature are plain words, which works because neither is
 * looked into. The good pair is compared field by field, and broken tokens must fail without
 * showing what they hold.
 */
import { expect, test } from "vitest";
import { setDataFromJWTToken } from "./sessionClaims";

const tokenOf = (claims: unknown) =>
  `header.${Buffer.from(JSON.stringify(claims)).toString("base64url")}.signature`;

const accessToken = tokenOf({ device_key: "device-1" });

test("reads the agent from the two tokens", () => {
  const idToken = tokenOf({
    "cognito:username": "agent-1",
    email: "zoe@shop.test",
    given_name: "Zoë",
    family_name: "Łukasik 🙂 ÿ>?",
    "custom:role": "TENANT_ADMIN",
    "custom:tenantId": "tenant-1",
    iss: "https://identity.test/pool-1",
  });
  // Makes sure that this payload has a character of the URL-safe alphabet, so that the way back to
  // plain base64 is put to work.
  expect(idToken).toMatch(/[-_]/);
  expect(setDataFromJWTToken(idToken, accessToken)).toEqual({
    operatorId: "agent-1",
    operatorEmail: "zoe@shop.test",
    operatorName: "Zoë Łukasik 🙂 ÿ>?",
    operatorRole: "TENANT_ADMIN",
    userPoolId: "pool-1",
    tenantId: "tenant-1",
    isOperatorAuthenticated: true,
    deviceKey: "device-1",
  });
});

test.each([
  ["an empty text", ""],
  ["two parts", "header.e30"],
  ["four parts", "header.e30.signature.more"],
  ["no JSON", "header.c2VjcmV0.signature"],
  ["no UTF-8", "header.eyJhIjoi_yJ9.signature"],
  ["a list", tokenOf(["secret"])],
  ["null", tokenOf(null)],
])("fails on a token of %s, without telling what is in it", (_, token) => {
  expect(() => setDataFromJWTToken(token, accessToken)).toThrow(
    /^The session token cannot be read\.$/,
  );
  // An empty record is a readable token, so this error can only come from the second argument.
  expect(() => setDataFromJWTToken(tokenOf({}), token)).toThrow();
});
