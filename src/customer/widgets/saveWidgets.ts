import { isRejected } from "@reduxjs/toolkit";
import type { WidgetLayout } from "@/foundation/records/workspace";
import { UCPWidgets } from "@/services/models/ucpWidgets";
import { asyncAction } from "@/store/asyncAction";
import { agentOf } from "@/store/session/agent";
import {
  getConfig,
  getCurrentUser,
  PartlyRefused,
  setCurrentTenant,
} from "@/store/session/workspaceData";
import { writeLayout } from "../arranging/writeLayout";

/** Saves a layout and loads the records that hold it. One that was written before a failure stays. */
export const saveWidgets = asyncAction(
  "customer/saveWidgets",
  async ({ dispatch, getState }, layout: WidgetLayout) => {
    const { operatorRole } = agentOf(getState());
    const { userId } = getState().auth.currentUser;
    if (!userId) throw new Error("The agent's record is not there yet");

    await writeLayout(
      operatorRole,
      () => UCPWidgets.setWidgetsOrder(userId, layout),
      () => UCPWidgets.setTenantWidgets(layout),
    );

    const [config, user] = await Promise.all([dispatch(getConfig()), dispatch(getCurrentUser())]);
    // The brand has come, or is as it was, where any part was refused.
    const hasConfig = !isRejected(config) || config.payload instanceof PartlyRefused;
    if (hasConfig) dispatch(setCurrentTenant(getState().auth.config?.["get/brand/single"]));
    if (!hasConfig || isRejected(user)) throw new Error("The layout could not be read back");
  },
);
