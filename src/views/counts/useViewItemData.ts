import type { ViewRecord } from "@/foundation/records/view";
import { useAppSelector } from "@/store/hooks";

/** What the row of a view says beside its name. */
export function useViewItemData(view: ViewRecord, selectedView: ViewRecord) {
  return {
    /** Absent where it has not been counted, or could not be. */
    count: useAppSelector(({ filters: { counts, getcounts } }) => {
      const isCounted = !getcounts.error && Object.keys(counts).length > 0;
      return counts[view.id] ?? (isCounted ? 0 : undefined);
    }),
    loading: useAppSelector(({ filters }) => filters.getcounts.loading),
    isThisViewSelected: selectedView.id === view.id,
  };
}
