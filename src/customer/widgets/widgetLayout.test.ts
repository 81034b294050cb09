/*
 * Gives profileWidgets pairs of an agent's and a workspace's layout and checks which of them wins.
 * Whatever is not shown must come back as hidden, in the order of the defaults.
 */
import { expect, test } from "vitest";
import { DEFAULT_WIDGETS } from "@/foundation/constants";
import { profileWidgets } from "./widgetLayout";

/**
 * The hidden list is empty, so shows() is no choice of nothing and falls through to the next
 * source.
 */
const shows = (...visibleWidgets: string[]) => ({ visibleWidgets, hiddenWidgets: [] });
const all = [...DEFAULT_WIDGETS];
const none: string[] = [];

test.each([
  ["the agent's own", shows("Notes", "Orders"), shows("Smile"), ["Notes", "Orders"]],
  ["the workspace's", shows(), shows("Smile"), ["Smile"]],
  ["the usual ones", undefined, { visibleWidgets: [] }, all],
  ["the workspace's", { visibleWidgets: "Notes" }, shows("Smile"), ["Smile"]],
  ["the usual ones", { visibleWidgets: [null] }, "broken", all],
  ["none, by choice", { visibleWidgets: [], hiddenWidgets: all }, shows("Smile"), none],
  ["each once", shows("Notes", "Qualification", "Orders", "Notes"), {}, ["Notes", "Orders"]],
])("shows %s", (_, own, workspaces, expected) => {
  const { visible, hidden } = profileWidgets(own, workspaces);
  expect(visible).toEqual(expected);
  expect(hidden).toEqual(all.filter((name) => !expected.includes(name)));
});
