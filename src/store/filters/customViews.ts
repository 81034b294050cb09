import type { ViewRecord } from "@/foundation/records/view";
import { ViewsModel } from "@/services/models/viewsModel";
import { loadAction } from "../asyncAction";
import { loadNewer } from "../loadNewer";
import { listIn } from "../workspace/failures";

export const getCustomViews = loadAction("filters/getcustomviews", async (api) => {
  const loaded = await loadNewer(
    api,
    "views",
    ({ filters: { customViews } }) => ({ customViews }),
    async () => {
      const { data } = await ViewsModel.fetchAll<ViewRecord[]>();
      // A later record replaces an earlier one of the same id where that stands.
      return { customViews: [...new Map(listIn(data).map((view) => [view.id, view])).values()] };
    },
  );
  return loaded?.customViews ?? [];
});
