/*
 * Checks the order and the search of the workspace list on one small set of entries.
 */
import { expect, test } from "vitest";
import { findWorkspaces, sortWorkspaces } from "./workspaceList";

const workspaces = [
  { id: "tenant-zoo", brandName: "zoo" },
  { id: "tenant-eclair", brandName: "Éclair" },
  { id: "tenant-nameless" },
  { id: "tenant-apple", brandName: "apple" },
  { id: "tenant-fig", brandName: "Fig & Co" },
];
const ids = (list: { id: string }[]) => list.map(({ id }) => id.slice("tenant-".length));

test("workspaces stand in the order of the language, those without a name first", () => {
  // Comparing character codes would put "Fig & Co" before "apple" and "Éclair" after "zoo". The
  // nameless entry sorts as an empty text.
  expect(ids(sortWorkspaces(workspaces))).toEqual(["nameless", "apple", "eclair", "fig", "zoo"]);
});

// "tenant-Z" is in no name and fits only the id "tenant-zoo".
test.each([
  ["FIG", ["fig"]],
  ["tenant-Z", ["zoo"]],
  ["nothing", []],
])("%s is looked for in names and ids", (text, found) => {
  expect(ids(findWorkspaces(workspaces, text))).toEqual(found);
});
