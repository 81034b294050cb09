import { expect, test } from "vitest";
import { draftOf, viewToSave, withVisibility } from "./viewDraft";

const draft = draftOf({ name: "Lamps" });

test.each<[string, string, string[], string[]]>([
  ["with everyone", "PUBLIC", [], []],
  ["with a colleague", "SHARED", ["ben"], ["ben"]],
  ["with nobody", "SHARED", [], ["ann"]],
  ["with nobody's conversations", "SHARED", ["unassigned"], ["ann"]],
])("a view shared %s can be found again", (_, visibility, sharedWith, saved) => {
  const view = viewToSave({ ...draft, visibility, sharedWith }, [], "ann");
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
