import type { ViewRecord } from "@/foundation/records/view";
import { ViewsModel } from "@/services/models/viewsModel";
import { loadAction } from "../asyncAction";

export const getCustomViews = loadAction("filters/getcustomviews", async () => {
  const { data } = await ViewsModel.fetchAll<ViewRecord[]>();
  const views = Array.isArray(data) ? data : [];
  // A later record replaces an earlier one of the same id where that stands.
  return [...new Map(views.map((view) => [view.id, view])).values()];
});
