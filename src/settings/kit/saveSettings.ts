import type { UserRecord } from "@/foundation/records/workspace";
import { renderErrorToast, renderToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import { agentOf } from "@/store/session/agent";
import { getCurrentUser } from "@/store/session/workspaceData";
import { fillAssignees } from "@/store/startup/startup";
import type { Thunk } from "@/store/store";

/** The requests that store a screen's values; they start at once. */
type Write = (operatorId: string, agent: Partial<UserRecord>) => Promise<unknown>[];

/** One at a time, whichever screen it comes from: the later one must win. */
export const SETTINGS_SAVE = "save the settings";

/** Writes to the agent's own record and reads it back. Says whether all writes were accepted. */
export const saveSettings =
  (write: Write): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const save = async () => {
      const { currentUser } = getState().auth;
      if (!currentUser.operatorId) throw new Error("The agent's record is not there yet");
      const writes = write(agentOf(getState()).operatorId, currentUser);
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
