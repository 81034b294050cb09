import {
  SHARING_TYPE_PRIVATE,
  SHARING_TYPE_PUBLIC,
  SHARING_TYPE_SHARED,
  UNASSIGNED,
} from "@/foundation/constants";
import type { FilterCondition, ViewRecord } from "@/foundation/records/view";
import type { ViewToSave } from "@/services/models/viewsModel";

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

export function withVisibility(draft: ViewDraft, visibility: string, myId: string): ViewDraft {
  if (visibility !== SHARING_TYPE_PRIVATE) return { ...draft, visibility };
  return { ...draft, visibility, sharedWith: [myId] };
}

/** The view as it is saved. One that is shared with nobody would be out of everybody's reach. */
export function viewToSave(
  { name, emoji, visibility, sharedWith }: ViewDraft,
  filters: FilterCondition[],
  myId: string,
  id?: string,
): ViewToSave {
  const isOutOfReach =
    visibility === SHARING_TYPE_SHARED && sharedWith.every((one) => one === UNASSIGNED);
  const sharing = { type: visibility, sharedWith: isOutOfReach ? [myId] : sharedWith };
  return { ...(id && { id }), filters, name, emoji, sharing };
}
