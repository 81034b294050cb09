import type { StackScreenProps } from "@react-navigation/stack";
import { useEffect, useState } from "react";
import { useStore } from "react-redux";
import { SORTING_TYPE_NEWEST_VALUE } from "@/foundation/constants";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { selectView, setSortBy } from "@/store/filters/actions";
import { useAppDispatch } from "@/store/hooks";
import type { RootState } from "@/store/store";
import { ViewForm } from "../form/ViewForm";
import { InboxFilters } from "./InboxFilters";

/** Narrows what the inbox shows, or makes or changes a custom view. */
export function FiltersModal({ route }: StackScreenProps<RootRoutes, "FiltersModal">) {
  const { mode, viewData, ...inbox } = route.params ?? {};
  const { getState } = useStore<RootState>();
  const dispatch = useAppDispatch();
  // Read before the inbox goes back to the view as it was saved.
  const [applied] = useState(() => getState().filters.selectedFilters);
  useEffect(() => {
    dispatch(setSortBy(SORTING_TYPE_NEWEST_VALUE));
    dispatch(selectView(getState().filters.selectedView));
  }, [dispatch, getState]);

  if (mode === "new-view") return <ViewForm viewData={viewData} />;
  return <InboxFilters applied={applied} {...inbox} />;
}
