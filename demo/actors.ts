import type { Live } from "./live.ts";
import type { DemoState } from "./state.ts";

/** What customers and colleagues do while the app is open: it changes the data and tells the apps. */
export function createActors({ live, state }: { live: Live; state: () => DemoState }) {
  return {
    /** A visitor opens or leaves the shop's page. */
    visitor({ cookieId, online }: { cookieId: string; online: boolean }) {
      const [workspace] = state().workspaces;
      if (online) workspace.onlineVisitors.add(cookieId);
      else workspace.onlineVisitors.delete(cookieId);
      live.emit(workspace.id, "COOKIE_STATUS_CHANGED", { cookieId, status: online });
    },
  };
}
