import { useAppSelector } from "../hooks";
import { agentViewIds } from "./viewList";

const NOBODY = { tenantId: "", operatorId: "" };

/** The ids of the built-in views that are the signed-in agent's own. */
export function useAgentSpecificViewsIds() {
  return agentViewIds(useAppSelector(({ auth }) => auth.token) || NOBODY);
}
