import { FlashList, type FlashListRef } from "@shopify/flash-list";
import {
  type ComponentProps,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { StyleSheet, View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";
import type { ConversationStatus, InboxTab } from "@/foundation/constants";
import { useComponentSize } from "@/foundation/ui/hooks/useComponentSize";
import { ListCell } from "@/foundation/ui/lists/ListCell";
import { useAppSelector } from "@/store/hooks";
import { useRowActions } from "../actions/useRowActions";
import type { ConversationMap, InboxConversation } from "../conversationMap";
import { rowHeight } from "../row/rowHeight";
import { FloatingButtons } from "./FloatingButtons";
import { followRows, type KeyedRows, keyOf } from "./heldRow";
import { InboxRow } from "./InboxRow";
import { ListFooter } from "./ListFooter";
import { PullToRefresh } from "./PullToRefresh";
import type { Paging } from "./pager";
import { onTouch, useRowSwipes } from "./rowSwipes";
import { rowsUpTo } from "./rows";
import { useConversationRows } from "./useConversationRows";
import { usePages } from "./usePages";

interface OpenConversationsProps {
  map: ConversationMap;
  status: ConversationStatus;
  activeTab: InboxTab;
}

/**
 * The first item of the list, which is no row. When rows come in, the list holds on to the item at its
 * upper edge: scrolled down that is a row, and nothing moves under the thumb; at the top it is this one,
 * and the new rows show. A finger seldom leaves a list exactly at its top, so this item reaches half a
 * row down. The rows lie over it.
 */
const TOP = "top";
const TOP_HEIGHT = 66;

const Cell = ({ style, ...rest }: ComponentProps<typeof ListCell>) => (
  <ListCell {...rest} style={[style, styles.overTop]} />
);

/** The last item at times, as `KeyedRows` says. */
const FILLER = "filler";

type Item = typeof TOP | typeof FILLER | InboxConversation;

const typeOf = (item: Item) => (typeof item === "string" ? item : "row");

/**
 * How far beyond the screen rows are drawn. Together with it that makes a number of whole rows: then one
 * comes as another goes, and the list draws itself once for each, not twice.
 */
function drawDistance(screen: number, row: number): number {
  const rows = Math.ceil((screen + 2 * SMALLEST_DISTANCE) / row);
  return (rows * row - screen) / 2;
}

const SMALLEST_DISTANCE = 200;

/** The conversations of one status and tab, loaded page by page. */
export function OpenConversations({ map, status, activeTab }: OpenConversationsProps) {
  // In this order: what another choice has taken out of the map is not put into its new order first.
  const pages = usePages(map, status, activeTab);
  const list = useRef<FlashListRef<Item>>(null);
  const rows = useConversationRows(map, status, activeTab);
  const [shown, noteMove] = useShown(rows, pages.paging.edge, list);
  const isEmpty = shown.rows.length === 0;
  const { sheets, ...operations } = useRowActions(map);
  // These stay the same; the record around them does not, and would have every row drawn again.
  const [actions] = useState(operations);
  const layout = useAppSelector(({ auth }) => auth.currentUser.layout);
  const [size, onLayout] = useComponentSize();
  const isSelecting = useAppSelector(({ conversationList }) => conversationList.multiSelectActive);
  const { gesture, swipes } = useRowSwipes();
  const choice = useChoice();
  const areRowsSeen = useSeen(!isEmpty);
  return (
    <View onLayout={onLayout} style={styles.list}>
      <GestureDetector gesture={gesture}>
        <View {...onTouch(() => swipes.touch())} style={styles.list}>
          <FlashList<Item>
            key={choice}
            ref={list}
            data={[TOP, ...shown.rows, ...(shown.hasFiller ? ([FILLER] as const) : [])]}
            keyExtractor={(item) => (typeof item === "string" ? item : keyOf(shown, item))}
            getItemType={typeOf}
            CellRendererComponent={Cell}
            renderItem={({ item }) =>
              typeof item === "string" ? (
                <View style={styles[item]} />
              ) : (
                <InboxRow item={item} map={map} actions={actions} swipes={swipes} />
              )
            }
            onEndReached={pages.loadMore}
            onEndReachedThreshold={0.2}
            // The rows beyond the screen wait for those that the agent is waiting for.
            drawDistance={
              areRowsSeen ? drawDistance(size?.height ?? 0, rowHeight(layout)) : TOP_HEIGHT
            }
            onScroll={noteMove}
            onScrollBeginDrag={swipes.pause}
            onScrollEndDrag={swipes.resume}
            // The browser knows no drags: it takes the finger away from the row when the list scrolls.
            onPointerCancel={swipes.closeAll}
            refreshControl={
              <PullToRefresh refreshing={pages.isRefreshing} onRefresh={pages.onRefresh} />
            }
            ListFooterComponent={
              <ListFooter paging={pages.paging} isEmpty={isEmpty} onTryAgain={pages.loadMore} />
            }
            ListFooterComponentStyle={styles.overTop}
            contentContainerStyle={styles.content}
          />
        </View>
      </GestureDetector>
      {!isSelecting && <FloatingButtons />}
      {sheets}
    </View>
  );
}

/**
 * Another number for each other choice of conversations. Its list begins at the top: the one before it
 * would hold on to where the agent has scrolled it.
 */
function useChoice(): number {
  const filters = useAppSelector((state) => state.filters.selectedFilters);
  const sortBy = useAppSelector((state) => state.filters.sortBy);
  const [choice, setChoice] = useState({ filters, sortBy, number: 0 });
  if (choice.filters !== filters || choice.sortBy !== sortBy)
    setChoice({ filters, sortBy, number: choice.number + 1 });
  return choice.number;
}

/**
 * FlashList notes 100 ms after a scroll which item it holds on to, and hears of no scroll for as long after it
 * has held its place. Another version may say otherwise in `VelocityTracker` and where it ends
 * `ignoreScrollEvents`; the rest is for a busy phone.
 */
const SETTLING_MS = 150;

/**
 * The rows as they come to the list, which shows the ones before until it stands still. It tells of each
 * scroll by the second value.
 */
function useShown(
  rows: KeyedRows["rows"],
  edge: Paging["edge"],
  list: RefObject<FlashListRef<Item> | null>,
): [KeyedRows, noteMove: () => void] {
  const [shown, setShown] = useState<KeyedRows>({ rows });
  const isHeld = useRef(false);
  const movedAt = useRef(0);
  const noteMove = () => {
    movedAt.current = Date.now();
  };
  // The list holds its place once it has drawn the rows, which takes a busy phone a while. This stands before
  // the effect that waits for it: further rows may come in during the same drawing.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each drawing counts
  useLayoutEffect(() => {
    if (isHeld.current) noteMove();
  }, [shown]);
  useLayoutEffect(() => {
    const next = rowsUpTo(edge, rows);
    // Further rows at the end move none, and an agent who scrolls is waiting for them.
    if (shown.rows.every((row, place) => row === next[place])) {
      if (next.length > shown.rows.length) setShown({ ...shown, rows: next });
      return;
    }
    let timer: ReturnType<typeof setTimeout>;
    const show = () => {
      const rest = movedAt.current + SETTLING_MS - Date.now();
      if (rest > 0) {
        timer = setTimeout(show, rest);
        return;
      }
      const { startIndex = 0, endIndex = 0 } = list.current?.computeVisibleIndices() ?? {};
      // At its top the list shows what comes.
      isHeld.current = startIndex > 0;
      // The first item is no row.
      setShown(followRows(shown, next, startIndex - 1, endIndex - 1));
    };
    show();
    return () => clearTimeout(timer);
  }, [rows, edge, list, shown]);
  return [shown, noteMove];
}

/** Whether something has been on the screen for a frame. */
function useSeen(isDrawn: boolean): boolean {
  const [isSeen, setIsSeen] = useState(false);
  useEffect(() => {
    if (!isDrawn) return;
    const frame = requestAnimationFrame(() => setIsSeen(true));
    return () => cancelAnimationFrame(frame);
  }, [isDrawn]);
  return isSeen;
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  top: { height: TOP_HEIGHT },
  filler: { height: 0 },
  overTop: { marginTop: -TOP_HEIGHT },
  /** The last row can be scrolled clear of the floating buttons. */
  content: { paddingBottom: 84 },
});
