import { useNavigation } from "@react-navigation/native";
import { useEffect, useEffectEvent, useLayoutEffect, useState } from "react";
import { useStore } from "react-redux";
import {
  CONVERSATION_FETCH_ERROR,
  type ConversationStatus,
  type InboxTab,
} from "@/foundation/constants";
import { renderToast } from "@/foundation/toasts";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { Socket } from "@/store/live/socket";
import { LONGEST_HEAD_START_MS } from "@/store/startup/startup";
import type { RootState } from "@/store/store";
import { type ConversationMap, LIST_LAG_MS } from "../conversationMap";
import { refreshViewCounts } from "../live/viewCounts";
import { createPager, type Paging } from "./pager";

/** A list is asked for by the agent's teams, and by the shops and mailboxes of a brand. */
const ENTRIES = ["get/teams", "get/connector", "get/emails"];

/** After so long a list of which nothing could be loaded is asked for again: longer each time. */
const FIRST_PAUSE_MS = 15_000;
const LONGEST_PAUSE_MS = 5 * 60_000;

/** Loads the conversations of a list into the map, with the numbers of the tabs beside them. */
export function usePages(map: ConversationMap, status: ConversationStatus, tab: InboxTab) {
  const { getState } = useStore<RootState>();
  const countRows = () => getState().inbox[status].length;
  const dispatch = useAppDispatch();
  const filters = useAppSelector((state) => state.filters.selectedFilters);
  const sortBy = useAppSelector((state) => state.filters.sortBy);
  const isReady = useAppSelector(({ auth }) => auth.config !== undefined);
  const liveChannels = useAppSelector(
    ({ auth }) => auth.config?.["get/brand/single"]?.liveChannelsList,
  );
  const missing = useAppSelector(({ auth: { config } }) =>
    config ? ENTRIES.filter((name) => !config[name]).length : 0,
  );
  const [missingBefore] = useState(missing);
  const refreshes = useAppSelector(({ system }) => system.triggertRefresh);
  const [refreshesBefore] = useState(refreshes);
  const { isFocused } = useNavigation();
  const frontRefreshes = useAppSelector(({ system }) => system.frontRefresh);
  const [frontRefreshesBefore] = useState(frontRefreshes);
  const [paging, setPaging] = useState<Paging>({ isLoading: true, hasFailed: false });
  const [isRefreshing, setIsRefreshing] = useState(false);
  const [pager] = useState(() => createPager(map, setPaging));

  // biome-ignore lint/correctness/useExhaustiveDependencies: the live channels decide what the tabs hold
  useLayoutEffect(() => {
    if (!isReady) return;
    let isShown = true;
    const countAgain = (hasChanged?: boolean) => {
      if (isShown) dispatch(refreshViewCounts(status, hasChanged));
    };
    // The rows come first: half a dozen requests would hold them up. A silent service holds up no number.
    const silence = setTimeout(countAgain, LONGEST_HEAD_START_MS);
    pager.open({ status, tab, filters, sortBy }).then(() => {
      clearTimeout(silence);
      countAgain();
    });
    const stopCounting = map.subscribe((_, isNews) => countAgain(isNews));
    return () => {
      isShown = false;
      clearTimeout(silence);
      stopCounting();
      pager.open(undefined);
    };
  }, [pager, map, status, tab, filters, sortBy, isReady, liveChannels, dispatch]);

  const refresh = useEffectEvent(async () => {
    try {
      await pager.refresh(countRows());
      dispatch(refreshViewCounts(status));
    } catch {
      // Nobody has asked for it, so nobody is told, and a service that is away is not asked for more.
    }
  });
  useEffect(() => {
    if (refreshes === refreshesBefore) return;
    refresh();
    // No event has told of an outage's last seconds, and the service's lists may lack them yet.
    const again = setTimeout(() => Socket.socket?.connected && refresh(), LIST_LAG_MS);
    return () => clearTimeout(again);
  }, [refreshes, refreshesBefore]);

  useEffect(() => {
    // What could not be asked for without them is not among the rows.
    if (missing !== missingBefore) refresh();
  }, [missing, missingBefore]);

  // A service that has been in trouble does not tell when it is back. Where it counts again, it is.
  const isCounted = useAppSelector((state) => state.filters.liveChannelsCounts !== undefined);
  const isMissing = paging.hasFailed && paging.isUnread;
  const refreshMissing = useEffectEvent(() => void (isMissing && refresh()));
  useEffect(() => {
    if (isCounted) refreshMissing();
  }, [isCounted]);
  useEffect(() => {
    if (!isMissing) return;
    let timer: ReturnType<typeof setTimeout>;
    const refreshAfter = (pause: number) => {
      timer = setTimeout(() => {
        refreshMissing();
        refreshAfter(Math.min(2 * pause, LONGEST_PAUSE_MS));
      }, pause);
    };
    refreshAfter(FIRST_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [isMissing]);

  const refreshInFront = useEffectEvent(() => void (isFocused() && refresh()));
  useEffect(() => {
    if (frontRefreshes !== frontRefreshesBefore) refreshInFront();
  }, [frontRefreshes, frontRefreshesBefore]);

  return {
    paging,
    loadMore: () => pager.loadMore(countRows()),
    isRefreshing,
    /** The agent has pulled the list down. */
    async onRefresh() {
      setIsRefreshing(true);
      await pager.refresh(countRows()).catch(() => renderToast(CONVERSATION_FETCH_ERROR));
      setIsRefreshing(false);
      dispatch(refreshViewCounts(status));
    },
  };
}
