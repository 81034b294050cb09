/*
 * Derives the agent's groups of views from the store in two memoized steps: first the built-in
 * views, then their merge with the custom ones. The first step lists config and assignees as
 * inputs without taking them as arguments, just so that a change of either builds the views anew.
 */
import { createSelector } from "@reduxjs/toolkit";
import { agentRecord } from "@/store/session/agent";
import type { RootState } from "@/store/store";
import { returnAllViews } from "@/store/views/viewList";
import { getFinalViewsList, getViewsOrdersForUser } from "./viewGroups";

/** The built-in views of the agent. They also hold what the workspace and its directory say. */
export const selectBuiltInViews = createSelector(
  [
    ({ auth }: RootState) => (auth.token ? auth.token.tenantId : ""),
    ({ auth }: RootState) => (auth.token ? auth.token.operatorId : ""),
    ({ auth }: RootState) => auth.config,
    ({ auth }: RootState) => auth.assignees,
  ],
  (tenantId, operatorId) => returnAllViews({ tenantId, operatorId }),
);

export const selectViewGroups = createSelector(
  [agentRecord, ({ filters }: RootState) => filters.customViews, selectBuiltInViews],
  (currentUser, customViews, allSystemAndDefaultViews) =>
    getFinalViewsList({
      viewsOrders: getViewsOrdersForUser(currentUser),
      customViews,
      allSystemAndDefaultViews,
      currentUser,
    }),
);
