/*
 * Runs the older token functions on short HTML and compares whole output strings, so a changed
 * blank or tag shows up. The migration is checked by a round trip: its output goes through
 * parsePropertyTagsV2, which has to ask for the same name.
 */
import { expect, test, vi } from "vitest";
import {
  getSamplePropertyNode,
  migrateOldMacroToNewSequence,
  parsePropertyTags,
  parsePropertyTagsV3,
  parseScenarioPropertyTagsV2,
} from "./olderTokens";
import { parsePropertyTagsV2 } from "./propertyTokens";

const oldest =
  '<p>Hi <no-data data-name="firstName" data-fallback="there"> First name </no-data></p>';

test("puts values in as text", () => {
  expect(parsePropertyTags(oldest, (name, fallback) => `<b>${name}</b> ${fallback}`)).toBe(
    "<p>Hi &lt;b&gt;firstName&lt;/b&gt; there</p>",
  );
  const tokens = `${getSamplePropertyNode({ propertyName: "a" })}<vm-prop data-property-name="b">%b%</vm-prop>`;
  // Two blanks shrink to one first, and only then does the paragraph match as empty and go. The
  // one with a break stays, since only parsePropertyTagsV3 removes it.
  expect(
    parseScenarioPropertyTagsV2(`${tokens}<p>&nbsp;&nbsp;</p><p><br></p>`, (name) => `<${name}>`),
  ).toBe("&lt;a&gt;&lt;b&gt;<p><br></p>");
});

test("goes on when a value of a topic cannot be found", () => {
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  const html = '<vm-prop data-property-name="b">%b%</vm-prop>';
  const fail = () => {
    throw new Error("no value");
  };
  expect(parseScenarioPropertyTagsV2(html, fail)).toBe(html);
  expect(log).toHaveBeenCalledOnce();
});

test("tidies blanks", () => {
  expect(parsePropertyTagsV3("<p><br></p><p> </p><p>&nbsp;&nbsp;</p>a&nbsp;&nbsp;&nbsp;b")).toBe(
    "a&nbsp;b",
  );
});

test("turns the oldest tokens into ones that resolve", () => {
  const migrated = migrateOldMacroToNewSequence(oldest);
  expect(migrated).toContain("%firstName%");
  // The type and category come from the sample node, not from the old token, whose fallback
  // "there" is dropped.
  expect(parsePropertyTagsV2(migrated, (...asked) => asked.join())).toBe(
    "<p>Hi firstName,text,person</p>",
  );
});
