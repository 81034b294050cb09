import { useEffect } from "react";
import { setBadge } from "@/platform/notifications";
import { useAppSelector } from "@/store/hooks";
import { useAgentSpecificViewsIds } from "@/store/views/useAgentSpecificViewsIds";

/** Shows the number of the agent's own conversations on the app's icon. */
export function useInboxBadge(): void {
  const { assignedViewId } = useAgentSpecificViewsIds();
  const count = useAppSelector(({ filters }) => filters.counts[assignedViewId]);
  useEffect(() => {
    if (count !== undefined) setBadge(count);
  }, [count]);
  // Nobody's conversations are waiting once the agent has signed out.
  useEffect(() => () => setBadge(0), []);
}
