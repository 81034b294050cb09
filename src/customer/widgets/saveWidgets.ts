import { isRejected } from "@reduxjs/toolkit";
import { SYSTEM_ADMIN, TENANT_ADMIN, TENANT_OWNER } from "@/foundation/constants";
import type { WidgetLayout } from "@/foundation/records/workspace";
import { UCPWidgets } from "@/services/models/ucpWidgets";
import { asyncAction } from "@/store/asyncAction";
import { agentOf } from "@/store/session/agent";
import { getConfig, getCurrentUser, setCurrentTenant } from "@/store/session/workspaceData";

/** What they arrange for themselves, they arrange for the whole workspace. */
const ARRANGE_FOR_ALL: readonly string[] = [TENANT_ADMIN, TENANT_OWNER, SYSTEM_ADMIN];

/** Saves a layout and loads the records that hold it. One that was written before a failure stays. */
export const saveWidgets = asyncAction(
  "customer/saveWidgets",
  async ({ dispatch, getState }, layout: WidgetLayout) => {
    const { operatorRole } = agentOf(getState());
    const { userId } = getState().auth.currentUser;
    if (!userId) throw new Error("The agent's record is not there yet");

    const writes = [UCPWidgets.setWidgetsOrder(userId, layout)];
    if (ARRANGE_FOR_ALL.includes(operatorRole)) writes.push(UCPWidgets.setTenantWidgets(layout));
    // A failed one must not end the save while the other is still under way.
    await Promise.allSettled(writes);
    await Promise.all(writes);

    const [config, user] = await Promise.all([dispatch(getConfig()), dispatch(getCurrentUser())]);
    if (getConfig.fulfilled.match(config)) {
      dispatch(setCurrentTenant(config.payload["get/brand/single"]));
    }
    if (isRejected(config) || isRejected(user))
      throw new Error("The layout could not be read back");
  },
);
