import type { WorkspaceEntry } from "@/services/session/session";

const nameOf = ({ brandName }: WorkspaceEntry) => brandName ?? "";

export function sortWorkspaces(workspaces: readonly WorkspaceEntry[]): WorkspaceEntry[] {
  // Android makes a new collator for every `localeCompare`.
  const { compare } = new Intl.Collator();
  return [...workspaces].sort((one, other) => compare(nameOf(one), nameOf(other)));
}

/** Those with the text in their name or their id, in any letter case. */
export function findWorkspaces(workspaces: readonly WorkspaceEntry[], text: string) {
  const wanted = text.toLowerCase();
  return workspaces.filter((entry) =>
    [nameOf(entry), entry.id].some((value) => value.toLowerCase().includes(wanted)),
  );
}
