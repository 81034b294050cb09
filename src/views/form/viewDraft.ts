import {
  SHARING_TYPE_PRIVATE,
  SHARING_TYPE_PUBLIC,
  SHARING_TYPE_SHARED,
  UNASSIGNED,
} from "@/foundation/constants";
import type { ViewRecord } from "@/foundation/records/view";
import { takeNewer } from "@/foundation/takeNewer";
import type { ViewToSave } from "@/services/models/viewsModel";
import type { FilterSelections } from "../filters/filterKinds";
import { buildFilterList, readFilterList } from "../filters/filterList";

/** What the first page of the form holds. */
export interface ViewDraft {
  name: string;
  /** An emoji, or the name of an icon that another app has saved. */
  emoji: string;
  visibility: string;
  /** The ids of agents. It outlives a change of the visibility. */
  sharedWith: string[];
}

export const visibilities = [
  { value: SHARING_TYPE_PUBLIC, label: "Everyone" },
  { value: SHARING_TYPE_PRIVATE, label: "Only Me" },
  { value: SHARING_TYPE_SHARED, label: "Shared" },
] as const;

export function draftOf(view: Partial<ViewRecord> = {}): ViewDraft {
  return {
    name: view.name ?? "",
    emoji: view.emoji || "😃",
    visibility: view.sharing?.type ?? SHARING_TYPE_PUBLIC,
    sharedWith: view.sharing?.sharedWith ?? [],
  };
}

/** A view in the form, and what the agent has made of it. */
export interface ViewEdit {
  /** As it was when the form last took it; a new one has none. */
  view?: ViewRecord;
  draft: ViewDraft;
  selections: FilterSelections;
}

export const startEdit = (view?: ViewRecord): ViewEdit => ({
  view,
  draft: draftOf(view),
  selections: readFilterList(view?.filters),
});

/** Takes what colleagues have made of the view since. What the agent has touched stays. */
export function takeNewerView({ view, draft, selections }: ViewEdit, newer: ViewRecord): ViewEdit {
  const before = startEdit(view);
  const now = startEdit(newer);
  return {
    view: newer,
    draft: takeNewer(before.draft, draft, now.draft),
    selections: takeNewer(before.selections, selections, now.selections),
  };
}

export function withVisibility(draft: ViewDraft, visibility: string, myId: string): ViewDraft {
  if (visibility !== SHARING_TYPE_PRIVATE) return { ...draft, visibility };
  return { ...draft, visibility, sharedWith: [myId] };
}

/** The view as it is saved. One that is shared with nobody would be out of everybody's reach. */
export function viewToSave({ view, draft, selections }: ViewEdit, myId: string): ViewToSave {
  const { name, emoji, visibility, sharedWith } = draft;
  const filters = buildFilterList(selections, view?.filters);
  const isOutOfReach =
    visibility === SHARING_TYPE_SHARED && sharedWith.every((one) => one === UNASSIGNED);
  const sharing = { type: visibility, sharedWith: isOutOfReach ? [myId] : sharedWith };
  return { ...(view && { id: view.id }), filters, name, emoji, sharing };
}
