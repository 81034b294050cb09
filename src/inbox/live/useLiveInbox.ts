import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useStore } from "react-redux";
import { followChanges } from "@/conversation/changes/outcome";
import type { ConversationStatus, InboxTab } from "@/foundation/constants";
import { navigationRef } from "@/foundation/navigation/navigationRef";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { useAppDispatch } from "@/store/hooks";
import { useLiveEvents } from "@/store/live/liveEvents";
import type { RootState } from "@/store/store";
import type { ConversationMap } from "../conversationMap";
import { handlersFor } from "./handlers";
import { placeIn } from "./listMembership";
import { LiveConversations } from "./liveConversations";
import { useDisplayNotification } from "./useDisplayNotification";
import { refreshViewCounts } from "./viewCounts";

/** Keeps the inbox's conversations up to date with what the agent, colleagues and customers do. */
export function useLiveInbox(
  map: ConversationMap,
  status: ConversationStatus,
  tab: InboxTab,
): void {
  const { getState } = useStore<RootState>();
  const dispatch = useAppDispatch();
  const notify = useDisplayNotification();
  const shown = useRef({ status, tab });
  useEffect(() => {
    shown.current = { status, tab };
  }, [status, tab]);
  const [conversations] = useState(() => new LiveConversations(map));
  useEffect(() => () => conversations.stop(), [conversations]);
  useEffect(() => followChanges(map.update), [map]);

  // Whoever reads a conversation does not see the numbers: they are counted when the agent comes back.
  const areCountsOld = useRef(false);
  const refreshCounts = () => {
    areCountsOld.current = navigationRef.getCurrentRoute()?.name === "Conversation";
    if (!areCountsOld.current) dispatch(refreshViewCounts(status, true));
  };
  const onNavigation = useEffectEvent(() => {
    if (areCountsOld.current) refreshCounts();
    else if (getState().filters.getcountsByStatus.error) dispatch(refreshViewCounts(status));
  });
  useEffect(() => navigationRef.addListener("state", () => onNavigation()), []);
  const isListed = (conversation: ConversationRecord) =>
    placeIn({ ...shown.current, filters: getState().filters.selectedFilters })(conversation);
  useLiveEvents(
    handlersFor({ conversations, getState, dispatch, notify, refreshCounts, isListed }),
  );
}
