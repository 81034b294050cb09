/*
 * Checks which composer elements a macro yields, from its own older fields or from its first
 * reply, and how the search treats a missing name.
 */
import { expect, test } from "vitest";
import type { MacroRecord } from "@/foundation/records/macro";
import { findMacros, macroElements } from "./macros";

test("an older macro gives its first text and its own actions, less those that name nothing", () => {
  const macro = {
    name: "Old",
    replies: [],
    actions: [{ payload: "<p>Hello</p>" }, { payload: "<p>Unused</p>" }],
    actionList: [
      { action: "/assign", value: { id: "ben", name: "Ben" } },
      {
        action: "/http target",
        value: { first: { id: "one" }, second: { id: "two" }, gone: null },
      },
      { action: "/priority", value: "HIGH" },
      { action: "/tag" },
      { action: "/last order", value: { id: "refund" } },
      { action: "/close" },
    ],
  };
  // "/tag" has no value and "/last order" is no action the code knows, so both drop out, as does
  // the null target. The match is partial: the extra label and key of "/close" are allowed.
  expect(macroElements(macro, [])).toMatchObject([
    { embedType: "text", value: "<p>Hello</p>" },
    { embedType: "/assign", id: "ben", name: "Ben" },
    { embedType: "/http target", id: "one" },
    { embedType: "/http target", id: "two" },
    { embedType: "/priority", value: "HIGH" },
    { embedType: "/close" },
  ]);
  // As soon as there is a reply, the macro's own actions no longer count, even though this reply
  // has none.
  expect(macroElements({ ...macro, replies: [{ value: "New" }] }, [])).toEqual([
    { embedType: "text", value: "New" },
  ]);
});

test("a macro without a name is listed and never found", () => {
  const [nameless, thanks] = [{} as MacroRecord, { name: "Many Thanks" }];
  const macros = [nameless, thanks];
  expect(findMacros(macros, "")).toEqual([nameless, thanks]);
  expect(findMacros(macros, "tHANK")).toEqual([thanks]);
});
