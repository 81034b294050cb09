import { useLayoutEffect, useState } from "react";
import type { ConversationStatus } from "@/foundation/constants";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { setConversationData } from "@/store/screens/inboxSlice";
import { TRASH_VIEW } from "@/store/views/builtInViews";
import type { ConversationMap, InboxConversation } from "../conversationMap";
import { createRows } from "./rows";

/** The conversations of a status in the order that the agent has chosen; other screens get them too. */
export function useConversationRows(
  map: ConversationMap,
  status: ConversationStatus,
): readonly InboxConversation[] {
  const dispatch = useAppDispatch();
  const sortBy = useAppSelector(({ filters }) => filters.sortBy);
  const showsArchived = useAppSelector(({ filters }) => filters.selectedView.id === TRASH_VIEW.id);
  const [rows, setRows] = useState<readonly InboxConversation[]>([]);
  useLayoutEffect(() => {
    const arrange = createRows(
      sortBy,
      (one) =>
        one.status === status && Boolean(one.isArchived) === showsArchived && !one.isUnlisted,
    );
    let shown: InboxConversation[] | undefined;
    const show = (changed: Iterable<string>) => {
      const conversationData = arrange(map.get(), changed);
      if (conversationData === shown) return;
      shown = conversationData;
      // The store takes what is frozen as it is, and would freeze thousands of rows one by one.
      setRows(Object.freeze(conversationData));
      dispatch(setConversationData({ status, conversationData }));
    };
    show(Object.keys(map.get()));
    return map.subscribe(show);
  }, [map, status, sortBy, showsArchived, dispatch]);
  return rows;
}
