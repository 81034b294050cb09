import { isRejected } from "@reduxjs/toolkit";
import type { AttributeLayout } from "@/foundation/records/workspace";
import { UCPWidgets } from "@/services/models/ucpWidgets";
import { agentRecord } from "@/store/session/agent";
import { getCurrentUser, modifyUser, setCurrentTenant } from "@/store/session/workspaceData";
import type { Thunk } from "@/store/store";
import { arrangesForAll, writeLayout } from "../arranging/writeLayout";

/** Fails where a write was refused; one that was accepted stays. */
export const saveArrangement =
  (attributes: AttributeLayout): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { id, userId, role } = agentRecord(getState()) ?? {};
    if (!id || !userId) throw new Error("The agent's record is not there yet");
    await writeLayout(
      role,
      () => UCPWidgets.setVisibleAttributes(userId, attributes),
      () => UCPWidgets.setTenantAttributes(attributes),
    );
    // A system administrator sees the workspace's arrangement, and must see the change.
    const { brandId, ...brand } = getState().auth.currentTenant;
    if (brandId && arrangesForAll(role)) {
      dispatch(setCurrentTenant({ ...brand, brandId, attributes }));
    }
    // The layout is stored, whether or not it can be read back.
    if (isRejected(await dispatch(getCurrentUser()))) dispatch(modifyUser({ id, attributes }));
  };
