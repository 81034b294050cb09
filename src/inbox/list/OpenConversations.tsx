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

type Item = typeof TOP | InboxConversation;

const typeOf = (item: Item) => (item === TOP ? TOP : "row");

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
  const shown = useShown(rows, pages.paging.edge, list);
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
            data={[TOP, ...shown.rows]}
            keyExtractor={(item) => (item === TOP ? TOP : keyOf(shown, item))}
            getItemType={typeOf}
            CellRendererComponent={Cell}
            renderItem={({ item }) =>
              item === TOP ? (
                <View style={styles.top} />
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
 * FlashList does not hear where it stands for 100 ms after it has held its place, and would miss it next
 * time. Another version may say otherwise where it ends `ignoreScrollEvents`; the rest is for a busy phone.
 */
const SETTLING_MS = 150;

/** The rows as they come to the list, which shows the ones before until then. */
function useShown(
  rows: KeyedRows["rows"],
  edge: Paging["edge"],
  list: RefObject<FlashListRef<Item> | null>,
): KeyedRows {
  const [shown, setShown] = useState<KeyedRows>({ rows });
  const isHeld = useRef(false);
  const heldAt = useRef(0);
  useLayoutEffect(() => {
    const show = () => {
      const { startIndex = 0, endIndex = 0 } = list.current?.computeVisibleIndices() ?? {};
      // At its top the list shows what comes.
      isHeld.current = startIndex > 0;
      // The first item is no row.
      const next = rowsUpTo(edge, rows);
      setShown((before) =>
        before.rows === next ? before : followRows(before, next, startIndex - 1, endIndex - 1),
      );
    };
    const rest = heldAt.current + SETTLING_MS - Date.now();
    if (rest <= 0) {
      show();
      return;
    }
    const timer = setTimeout(show, rest);
    return () => clearTimeout(timer);
  }, [rows, edge, list]);
  // The list holds its place once it has drawn the rows, which takes a busy phone a while.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each drawing counts
  useLayoutEffect(() => {
    if (isHeld.current) heldAt.current = Date.now();
  }, [shown]);
  return shown;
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
  overTop: { marginTop: -TOP_HEIGHT },
  /** The last row can be scrolled clear of the floating buttons. */
  content: { paddingBottom: 84 },
});
