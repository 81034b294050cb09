import type { RootState } from "../store";

/**
 * What the signed-in home can show. Without a configuration there are no tabs, even where a switch of
 * the workspace has ended: its load has failed then.
 */
export function homePhase({
  startup,
  system,
  auth,
}: Pick<RootState, "startup" | "system" | "auth">): "loading" | "failed" | "ready" {
  if (system.loading) return "loading";
  if (startup.isAppLoaded && auth.config) return "ready";
  return startup.error ? "failed" : "loading";
}
