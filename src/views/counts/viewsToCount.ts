import { transformFilters } from "@/foundation/filters/transformFilters";
import type { FilterCondition, ViewRecord } from "@/foundation/records/view";
import { type BuiltInView, FETCH_BY_STATUS_VIEWS } from "@/store/views/builtInViews";
import { determineStatusType } from "@/store/views/viewStatuses";
import { VIEW_GROUPS, type ViewGroups } from "../groups/viewGroups";

interface CountedView {
  id: string;
  filters: FilterCondition[];
}

/** What the service is asked to count. A favourite stands there twice, as in the tab. */
export function viewsToCount(groups: Partial<ViewGroups>, allSystemViews: BuiltInView[] = []) {
  const builtIn = new Map(allSystemViews.map((view) => [view.id, view.filters]));
  const viewsList: CountedView[] = [];
  const fetchByStatusList: CountedView[] = [];
  for (const view of VIEW_GROUPS.flatMap(({ group }) => groups[group] ?? [])) {
    const { id, system, filters } = view;
    const conditions = system ? builtIn.get(id) : filters && transformFilters(firstShown(view));
    // Without its conditions a view would count every conversation.
    if (!conditions) continue;
    const list = system && FETCH_BY_STATUS_VIEWS.includes(id) ? fetchByStatusList : viewsList;
    list.push({ id, filters: conditions });
  }
  return { viewsList, fetchByStatusList };
}

/** The inbox shows one status at a time: the number is that of the rows which the agent will find. */
function firstShown(view: ViewRecord): FilterCondition[] {
  const values = [determineStatusType(view)];
  return (view.filters ?? []).map((condition) =>
    condition.property === "status" ? { ...condition, values } : condition,
  );
}
