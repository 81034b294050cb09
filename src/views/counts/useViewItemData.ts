import type { ViewRecord } from "@/foundation/records/view";
import { useAppSelector } from "@/store/hooks";

/** What the row of a view says beside its name. */
export function useViewItemData(view: ViewRecord, selectedView: ViewRecord) {
  return {
    count: useAppSelector(({ filters }) => filters.counts[view.id] ?? 0),
    loading: useAppSelector(({ filters }) => filters.getcounts.loading),
    isThisViewSelected: selectedView.id === view.id,
  };
}
