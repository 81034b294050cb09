import { isRejected } from "@reduxjs/toolkit";
import { SYSTEM_ADMIN, TENANT_ADMIN, TENANT_OWNER } from "@/foundation/constants";
import type { AttributeLayout } from "@/foundation/records/workspace";
import { UCPWidgets } from "@/services/models/ucpWidgets";
import { getCurrentUser, modifyUser } from "@/store/session/workspaceData";
import type { AppDispatch, RootState } from "@/store/store";

/** What they arrange for themselves they arrange for the whole workspace. */
const ARRANGE_FOR_ALL: readonly string[] = [TENANT_ADMIN, TENANT_OWNER, SYSTEM_ADMIN];

/** The signed-in agent as the workspace's list of agents has them. */
export const agentRecordIn = ({ auth }: RootState) => auth.users[auth.currentUser.id ?? ""];

/** Fails where a write was refused; one that was accepted stays. */
export const saveArrangement =
  (attributes: AttributeLayout) =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const { id, userId, role } = agentRecordIn(getState()) ?? {};
    if (!id || !userId) throw new Error("The agent's record is not there yet");
    const writes = [UCPWidgets.setVisibleAttributes(userId, attributes)];
    if (ARRANGE_FOR_ALL.includes(role ?? ""))
      writes.push(UCPWidgets.setTenantAttributes(attributes));
    // A failed one must not end the save while the other is still under way.
    await Promise.allSettled(writes);
    await Promise.all(writes);
    // The layout is stored, whether or not it can be read back.
    if (isRejected(await dispatch(getCurrentUser()))) dispatch(modifyUser({ id, attributes }));
  };
