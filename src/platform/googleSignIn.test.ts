/*
 * Checks that sign-in is offered, and the library configured once, only with the identifiers that
 * the system needs. Both native modules are mocked, so it runs without a phone.
 */
import { GoogleSignin } from "@react-native-google-signin/google-signin";
import { Platform } from "react-native";
import { expect, test, vi } from "vitest";
// The phone's form; the browser's would be taken without the ending.
import { configureGoogleSignIn } from "./googleSignIn.ts";

vi.mock("react-native", () => ({ Platform: { OS: "" } }));
vi.mock("@react-native-google-signin/google-signin", () => ({
  GoogleSignin: { configure: vi.fn() },
}));

test.each([
  ["android", "", "", false],
  ["android", "web", "", true],
  ["ios", "web", "", false],
  ["ios", "web", "own", true],
])("on %s with the identifiers '%s' and '%s'", (system, webClientId, iosClientId, isOffered) => {
  // The rows share one mock, so calls from an earlier row would be counted again.
  vi.mocked(GoogleSignin.configure).mockClear();
  Object.assign(Platform, { OS: system });
  expect(configureGoogleSignIn({ webClientId, iosClientId })).toBe(isOffered);
  expect(GoogleSignin.configure).toHaveBeenCalledTimes(isOffered ? 1 : 0);
});
