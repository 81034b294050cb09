import {
  SHARING_TYPE_PRIVATE,
  SHARING_TYPE_PUBLIC,
  SHARING_TYPE_SHARED,
  UNASSIGNED,
} from "@/foundation/constants";
import type { ViewRecord } from "@/foundation/records/view";
import type { ViewToSave } from "@/services/models/viewsModel";
import type { SentView } from "@/store/filters/createNewView";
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
  /** A new view that was sent, and may be there though the agent has seen a failure. */
  sent?: SentView;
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

/** A view, and what the agent has touched of it in the form. */
export interface ViewEdit {
  /** A new one has none. */
  view?: ViewRecord;
  draft: Partial<ViewDraft>;
  selections: Partial<FilterSelections>;
}

/** What a choice of the visibility changes. */
export const visibilityChange = (visibility: string, myId: string): Partial<ViewDraft> =>
  visibility === SHARING_TYPE_PRIVATE ? { visibility, sharedWith: [myId] } : { visibility };

/** The view as it is saved. One that is shared with nobody would be out of everybody's reach. */
export function viewToSave({ view, draft, selections }: ViewEdit, myId: string): ViewToSave {
  const { name, emoji, visibility, sharedWith } = { ...draftOf(view), ...draft };
  const chosen = { ...readFilterList(view?.filters), ...selections };
  const filters = buildFilterList(chosen, view?.filters);
  const isOutOfReach =
    visibility === SHARING_TYPE_SHARED && sharedWith.every((one) => one === UNASSIGNED);
  const sharing = { type: visibility, sharedWith: isOutOfReach ? [myId] : sharedWith };
  return { ...(view && { id: view.id }), filters, name, emoji, sharing };
}
