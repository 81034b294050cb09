/*
 * Checks the chip field as pure steps from one state to the next: `typeText` for a change of the
 * input, `commitText` for finishing it. An expected `null` means that the candidate was rejected.
 */
import { expect, test } from "vitest";
import { isEmailInputValid } from "@/foundation/inputChecks";
import { commitText, type TagsState, typeText } from "./tagTyping";

/**
 * The blank is both a separator and the resting text, hence the leading blank in many rows, which
 * is trimmed off.
 */
const rules = { separators: [",", " "], isValid: isEmailInputValid };
const tags = ["ann@a.test"];
const both = { tags: ["ann@a.test", "bo@b.test"], text: " " };

test.each<[string, string, TagsState | null]>([
  ["a comma ends a chip", " bo@b.test,", both],
  ["so does a blank", "bo@b.test ", both],
  ["other letters are text", " bo@", { tags, text: " bo@" }],
  ["separators alone are text", " , ", { tags, text: " , " }],
  ["a chip is not made twice", " ann@a.test,", { tags, text: " ann@a.test," }],
  ["what is no address is rejected", " bo@,", null],
  ["a list is pasted", "bo@b.test, cy@c.test ", { ...both, tags: [...both.tags, "cy@c.test"] }],
  ["one in a list is no address", "bo@b.test, cy@ ", null],
  ["emptying the input takes the last chip back", "", { tags: [], text: "ann@a.test" }],
])("typing: %s", (_, text, next) => {
  expect(typeText({ tags, text: " " }, text, rules)).toEqual(next);
});

test.each<[string, string, TagsState | null]>([
  ["an address becomes a chip", " bo@b.test", both],
  ["blanks are nothing", "  ", { tags, text: " " }],
  ["a chip that is there stays one", " ann@a.test,", { tags, text: " " }],
  ["half an address is rejected, not dropped", " bo@b", null],
  ["a list leaves out who is there", "ann@a.test,bo@b.test, bo@b.test", both],
])("committing: %s", (_, text, next) => {
  expect(commitText({ tags, text }, rules)).toEqual(next);
});
