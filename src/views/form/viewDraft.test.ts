/*
 * Checks how touched fields are laid over a view for saving, and who is left in its list.
 */
import { expect, test } from "vitest";
import { viewToSave, visibilityChange } from "./viewDraft";

// The last column is the list that is saved. An empty one, or "unassigned" alone, becomes "ann"
// when the type is "SHARED", while "PUBLIC" may stay empty.
test.each<[string, string, string[], string[]]>([
  ["with everyone", "PUBLIC", [], []],
  ["with a colleague", "SHARED", ["ben"], ["ben"]],
  ["with nobody", "SHARED", [], ["ann"]],
  ["with nobody's conversations", "SHARED", ["unassigned"], ["ann"]],
])("a view shared %s can be found again", (_, visibility, sharedWith, saved) => {
  const draft = { name: "Lamps", visibility, sharedWith };
  const view = viewToSave({ draft, selections: {} }, "ann");
  expect(view).toEqual({
    name: "Lamps",
    emoji: "😃",
    filters: [],
    sharing: { type: visibility, sharedWith: saved },
  });
});

test("a view that was the agent's alone keeps that name in its list when others may see it", () => {
  // "PRIVATE" replaces ben and mia by ann. "PUBLIC" then sets the visibility alone, so ann stays.
  const mine = { sharedWith: ["ben", "mia"], ...visibilityChange("PRIVATE", "ann") };
  const draft = { ...mine, ...visibilityChange("PUBLIC", "ann") };
  expect(draft).toEqual({ visibility: "PUBLIC", sharedWith: ["ann"] });
});

test("what a colleague has made of a view outlives another's edit", () => {
  const mentions = { property: "mentions", values: ["ann"] };
  const sharing = { type: "PUBLIC", sharedWith: [] };
  const view = { id: "v1", name: "Late orders", emoji: "⏰", filters: [mentions], sharing };
  // Name, id and sharing are untouched and come from the record.
  const touched = { draft: { emoji: "🔥" }, selections: { agentFilters: ["ben"] } };
  expect(viewToSave({ view, ...touched }, "ann")).toEqual({
    ...view,
    emoji: "🔥",
    filters: [{ property: "assignee", values: ["ben"] }, mentions],
  });
});
