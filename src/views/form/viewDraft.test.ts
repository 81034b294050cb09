import { expect, test } from "vitest";
import { startEdit, takeNewerView, viewToSave, withVisibility } from "./viewDraft";

const fresh = startEdit();
const draft = { ...fresh.draft, name: "Lamps" };

test.each<[string, string, string[], string[]]>([
  ["with everyone", "PUBLIC", [], []],
  ["with a colleague", "SHARED", ["ben"], ["ben"]],
  ["with nobody", "SHARED", [], ["ann"]],
  ["with nobody's conversations", "SHARED", ["unassigned"], ["ann"]],
])("a view shared %s can be found again", (_, visibility, sharedWith, saved) => {
  const view = viewToSave({ ...fresh, draft: { ...draft, visibility, sharedWith } }, "ann");
  expect(view).toEqual({
    name: "Lamps",
    emoji: "😃",
    filters: [],
    sharing: { type: visibility, sharedWith: saved },
  });
});

test("a view that was the agent's alone keeps that name in its list when others may see it", () => {
  const mine = withVisibility({ ...draft, sharedWith: ["ben", "mia"] }, "PRIVATE", "ann");
  expect(withVisibility(mine, "PUBLIC", "ann")).toMatchObject({
    visibility: "PUBLIC",
    sharedWith: ["ann"],
  });
});

test("what a colleague has made of a view outlives another's edit", () => {
  const tags = { property: "tags", values: ["damaged"] };
  const agent = { property: "assignee", values: ["ben"] };
  const mentions = { property: "mentions", values: ["ann"] };
  const sharing = { type: "PUBLIC", sharedWith: [] };
  const view = { id: "v1", name: "Urgent", emoji: "😃", filters: [tags], sharing };
  const { draft, selections, ...edit } = startEdit(view);
  const mine = {
    ...edit,
    draft: { ...draft, emoji: "🔥" },
    selections: { ...selections, agentFilters: ["ben"] },
  };
  const newer = { ...view, name: "Late orders", emoji: "⏰", filters: [mentions] };
  expect(viewToSave(takeNewerView(mine, newer), "ann")).toEqual({
    ...view,
    name: "Late orders",
    emoji: "🔥",
    filters: [agent, mentions],
  });
});
