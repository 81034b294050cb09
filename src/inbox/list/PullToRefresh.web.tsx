import {
  type CSSProperties,
  type ReactNode,
  type RefObject,
  type TouchEvent,
  useEffect,
  useRef,
  useState,
} from "react";
import { Spinner } from "@/foundation/ui/loaders/Spinner";

interface PullToRefreshProps {
  refreshing: boolean;
  onRefresh: () => void;
  /** The scroll view. */
  children?: ReactNode;
}

/** How far the list comes down while it is refreshed; a longer pull asks for that. */
const ROOM = 56;

/** Rows that can be swiped forget this of themselves, and then the finger would not scroll the list. */
const LEAVE_SCROLLING_TO_THE_BROWSER =
  ".pull-to-refresh [style*=touch-action] { touch-action: pan-y !important }";

/** The list holds its place itself; the browser would hold on to a line of text in a row that is reused. */
const LEAVE_THE_PLACE_TO_THE_LIST = ".pull-to-refresh * { overflow-anchor: none }";

interface Point {
  x: number;
  y: number;
}

const pointOf = ({ touches }: TouchEvent): Point => ({
  x: touches[0]?.clientX ?? 0,
  y: touches[0]?.clientY ?? 0,
});

/** Phones have this built in. */
export function PullToRefresh({ refreshing, onRefresh, children }: PullToRefreshProps) {
  const list = useRef<HTMLDivElement>(null);
  /** Where the finger came down; nothing when it does something else than pulling. */
  const start = useRef<Point>(undefined);
  const [pulled, setPulled] = useState(0);
  useScrollPlace(list);

  const onTouchMove = (event: TouchEvent) => {
    if (!start.current) return;
    const { x, y } = pointOf(event);
    const down = y - start.current.y;
    // Upwards or sideways the finger scrolls or swipes.
    if (!pulled && (down < 0 || Math.abs(x - start.current.x) > down)) start.current = undefined;
    // The list follows ever more slowly.
    else setPulled(2 * ROOM * (1 - Math.exp(-Math.max(0, down) / (3 * ROOM))));
  };
  const onTouchEnd = () => {
    start.current = undefined;
    if (pulled > ROOM) onRefresh();
    setPulled(0);
  };

  const down = refreshing ? ROOM : pulled;
  return (
    <div
      className="pull-to-refresh"
      style={styles.frame}
      onTouchStart={(event) => {
        const isAtTop = list.current?.firstElementChild?.scrollTop === 0;
        start.current = isAtTop && !refreshing ? pointOf(event) : undefined;
      }}
      onTouchMove={onTouchMove}
      onTouchEnd={onTouchEnd}
      onTouchCancel={onTouchEnd}
    >
      <style>{LEAVE_SCROLLING_TO_THE_BROWSER + LEAVE_THE_PLACE_TO_THE_LIST}</style>
      {down > 0 && (
        <div style={{ ...styles.indicator, opacity: down / ROOM }}>
          <Spinner />
        </div>
      )}
      <div
        ref={list}
        style={{
          ...styles.list,
          transform: down ? `translateY(${down}px)` : undefined,
          transition: pulled ? undefined : "transform 200ms ease-out",
        }}
      >
        {children}
      </div>
    </div>
  );
}

/** For so long after it has moved its rows, the list hears of no scrolling. */
const DEAF_MS = 150;

/**
 * Under another screen the list has no size, and the browser forgets how far it was scrolled. It also passes
 * over where the list itself scrolls to then, to hold its place when rows come in.
 */
function useScrollPlace(list: RefObject<HTMLDivElement | null>): void {
  useEffect(() => {
    const scroller = list.current?.firstElementChild;
    if (!scroller) return;
    let place = 0;
    let isLost = false;
    let hearing: ReturnType<typeof setTimeout>;
    const remember = () => {
      if (isLost && scroller.scrollTop === 0) return;
      place = scroller.scrollTop;
      isLost = false;
    };
    const scroll = scroller.scroll.bind(scroller);
    const scrollOrRemember = (to: ScrollToOptions) => {
      if (!scroller.clientHeight) place = to.top ?? place;
      scroll(to);
    };
    Object.assign(scroller, { scroll: scrollOrRemember });
    const sizes = new ResizeObserver(() => {
      if (!scroller.clientHeight) isLost = true;
      // The rows get their heights back first.
      if (isLost && scroller.scrollHeight > place + scroller.clientHeight) {
        scroller.scrollTop = place;
        clearTimeout(hearing);
        hearing = setTimeout(() => scroller.dispatchEvent(new Event("scroll")), DEAF_MS);
      }
    });
    scroller.addEventListener("scroll", remember);
    for (const element of [scroller, ...scroller.children]) sizes.observe(element);
    return () => {
      scroller.removeEventListener("scroll", remember);
      sizes.disconnect();
      clearTimeout(hearing);
    };
  }, [list]);
}

const column: CSSProperties = { display: "flex", flexDirection: "column", flex: 1, minHeight: 0 };

const styles = {
  // Without the containment the browser would reload the page.
  frame: { ...column, position: "relative", overflow: "hidden", overscrollBehavior: "contain" },
  list: column,
  indicator: {
    position: "absolute",
    top: 0,
    left: 0,
    right: 0,
    height: ROOM,
    display: "flex",
    alignItems: "center",
    justifyContent: "center",
  },
} satisfies Record<string, CSSProperties>;
