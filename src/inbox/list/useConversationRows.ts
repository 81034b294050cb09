import { useLayoutEffect, useState } from "react";
import type { ConversationStatus, InboxTab } from "@/foundation/constants";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { setConversationData } from "@/store/screens/inboxSlice";
import type { ConversationMap, InboxConversation } from "../conversationMap";
import { placeIn } from "../live/listMembership";
import { createRows } from "./rows";

/** The conversations of a list in the order that the agent has chosen; other screens get them too. */
export function useConversationRows(
  map: ConversationMap,
  status: ConversationStatus,
  tab: InboxTab,
): readonly InboxConversation[] {
  const dispatch = useAppDispatch();
  const sortBy = useAppSelector(({ filters }) => filters.sortBy);
  const filters = useAppSelector((state) => state.filters.selectedFilters);
  // The agent's rights hang on these.
  const users = useAppSelector(({ auth }) => auth.users);
  const config = useAppSelector(({ auth }) => auth.config);
  const [rows, setRows] = useState<readonly InboxConversation[]>([]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the place in a list hangs on the rights too
  useLayoutEffect(() => {
    const arrange = createRows(sortBy, placeIn({ status, tab, filters }));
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
  }, [map, status, tab, filters, sortBy, users, config, dispatch]);
  return rows;
}
