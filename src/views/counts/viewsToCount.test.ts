/*
 * Checks which views are sent to be counted, in which of the two lists, and with which conditions.
 * A view with an empty filter list is counted, while one without filters, or a system view absent
 * from the given ones, is left out.
 */
import { expect, test } from "vitest";
import { CLOSED_VIEW, TRASH_VIEW } from "@/store/views/builtInViews";
import { addIsFavouriteData } from "../groups/viewGroups";
import { viewsToCount } from "./viewsToCount";

test("each view is counted by its own conditions, and not at all without any", () => {
  const excluded = { property: "excludeTags", values: ["t"] };
  const preferredViews = addIsFavouriteData([CLOSED_VIEW]);
  const defaultViews = addIsFavouriteData([CLOSED_VIEW, TRASH_VIEW]);
  const sharedViews = addIsFavouriteData([
    { id: "custom", filters: [excluded] },
    { id: "everything", filters: [] },
    { id: "several", filters: [{ property: "status", values: ["CLOSED", "SNOOZED"] }] },
    { id: "broken" },
    { id: "unknown", system: true },
  ]);
  const groups = { preferredViews, defaultViews, sharedViews };
  // Expected twice, because the closed view stands among both the preferred and the default views.
  const closed = { id: "closed_view", filters: CLOSED_VIEW.filters };
  expect(viewsToCount(groups, [CLOSED_VIEW, TRASH_VIEW])).toEqual({
    viewsList: [
      { id: "trash", filters: TRASH_VIEW.filters },
      { id: "custom", filters: [{ property: "tags", values: ["t"], operator: "not_equal" }] },
      { id: "everything", filters: [] },
      { id: "several", filters: [{ property: "status", values: ["SNOOZED"] }] },
    ],
    fetchByStatusList: [closed, closed],
  });
});
