import type { UserRecord } from "@/foundation/records/workspace";
import { renderErrorToast, renderToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import { agentOf } from "@/store/session/agent";
import { getCurrentUser } from "@/store/session/workspaceData";
import { fillAssignees } from "@/store/startup/startup";
import type { Thunk } from "@/store/store";

/** Where a screen's values stand in the agent's record. */
export interface SettingsPlace<Values extends object> {
  /** What the screen shows first, from the agent's record. */
  firstValues: (agent: Partial<UserRecord>) => Values;
  /** The requests that store the values; they start at once. */
  write: (values: Values, id: string, agent: Partial<UserRecord>) => Promise<unknown>[];
}

/** One at a time, whichever screen it comes from: the later one must win. */
export const SETTINGS_SAVE = "save the settings";

/**
 * Writes what the agent has `touched` to their own record, with all else as it is by now, and reads it
 * back. Says whether all writes were accepted.
 */
export const saveSettings =
  <Values extends object>(
    { firstValues, write }: SettingsPlace<Values>,
    touched: Partial<Values>,
  ): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const save = async () => {
      if (!getState().auth.currentUser.operatorId)
        throw new Error("The agent's record is not there yet");
      const agent = await dispatch(getCurrentUser()).unwrap();
      const values = { ...firstValues(agent), ...touched };
      const writes = write(values, agentOf(getState()).operatorId, agent);
      // A failed one must not end the save while another is still under way.
      await Promise.allSettled(writes);
      await Promise.all(writes);
      // Where this fails the screens keep the old record until the next load.
      await dispatch(getCurrentUser());
      dispatch(fillAssignees());
      renderToast("Settings updated successfully.");
      return true;
    };
    try {
      return (await unlessRunning(SETTINGS_SAVE, save)) ?? false;
    } catch {
      renderErrorToast();
      return false;
    }
  };
