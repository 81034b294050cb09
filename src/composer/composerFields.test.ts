/*
 * Pins down the starting recipients when no `emailTo` is passed, so `firstFields` must take the
 * address from the record.
 */
import { expect, test } from "vitest";
import { firstFields } from "./composerFields";

const creator = { id: "1", email: "yuki@example.com" };

// A `from` without a mail address, like "+15550100", yields the creator's email, or "" where there
// is none.
test.each([
  [{ from: "work@example.com", creator }, "work@example.com"],
  [{ from: "+15550100", creator }, "yuki@example.com"],
  [{ from: "profile-of-7", creator: { id: "1" } }, ""],
  [{ creator }, "yuki@example.com"],
])("for %j a mail goes to “%s” first, and a forward to nobody yet", (record, emailTo) => {
  const fields = firstFields({ id: "1", ...record }, { automaticBcc: [] });
  expect(fields).toMatchObject({ emailTo, forwardToEmail: "" });
});
