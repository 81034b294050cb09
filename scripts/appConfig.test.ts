import { expect, test } from "vitest";
import config from "../app.config.ts";

// The entitlement alone, also with an empty list, makes Xcode ask for a certificate.
test("without a deployment's links the app builds for a simulator of anybody", () => {
  expect(config.ios?.associatedDomains).toBeUndefined();
});
