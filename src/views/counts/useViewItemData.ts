import type { ViewRecord } from "@/foundation/records/view";
import { useAppSelector } from "@/store/hooks";

/** What the row of a view says beside its name. */
export function useViewItemData(view: ViewRecord, selectedView: ViewRecord) {
  return {
    /** Absent where it could not be counted. */
    count: useAppSelector(
      ({ filters }) => filters.counts[view.id] ?? (filters.getcounts.error ? undefined : 0),
    ),
    loading: useAppSelector(({ filters }) => filters.getcounts.loading),
    isThisViewSelected: selectedView.id === view.id,
  };
}
