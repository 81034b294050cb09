import { useState } from "react";
import { usePanGesture } from "react-native-gesture-handler";
import {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { drawnPlace, restingPlace } from "./swipedPlaces";

/** Moves a row. There are two: one row may still be closing while the next is drawn. */
export interface Pull {
  place: SharedValue<number>;
  style: ReturnType<typeof useAnimatedStyle>;
}

/** Tells a row what it follows; without a pull it stands still. Each row has one of its own. */
type Follow = (pull?: Pull) => void;

const SPRING = { mass: 2, damping: 1000, stiffness: 700, overshootClamping: true };

/** Knows the row under the finger, and those that are drawn or stand open. */
function createRowSwipes(pulls: Pull[], turn: SharedValue<number>, canSwipe: SharedValue<boolean>) {
  const rows: (Follow | undefined)[] = pulls.map(() => undefined);
  let touched: Follow | undefined;
  let next = 0;
  let isHeld = false;

  function letGo(place: number) {
    rows[place]?.(undefined);
    rows[place] = undefined;
  }

  /** It has come to rest. */
  function settled(place: number) {
    if (!isHeld || place !== next) letGo(place);
  }

  function close(place: number) {
    if (!rows[place]) return;
    pulls[place]?.place.set(
      withSpring(0, SPRING, (isFinished) => {
        "worklet";
        if (isFinished) scheduleOnRN(settled, place);
      }),
    );
  }

  function closeAll() {
    for (const place of rows.keys()) close(place);
  }

  return {
    /** Its answer leaves the touch to whoever wants it. */
    touch(row?: Follow): false {
      touched = row;
      const own = row ? rows.indexOf(row) : -1;
      if (own >= 0) next = own;
      else {
        if (rows[next]) next = 1 - next;
        letGo(next);
        pulls[next]?.place.set(0);
      }
      turn.set(next);
      return false;
    },
    /** The finger has begun to draw. */
    grab() {
      if (!touched) return;
      isHeld = true;
      rows[next] = touched;
      touched(pulls[next]);
      close(1 - next);
    },
    release(place: number) {
      isHeld = false;
      // The finger was faster than this thread, and has moved another row.
      if (place !== next) letGo(next);
    },
    settled,
    closeAll,
    /** While the agent drags the list no row moves. */
    pause() {
      canSwipe.set(false);
      closeAll();
    },
    resume: () => canSwipe.set(true),
    /** The list gives the row to another conversation: it closes at once. */
    reuse(row: Follow) {
      const place = rows.indexOf(row);
      if (place < 0) return;
      letGo(place);
      pulls[place]?.place.set(0);
    },
  };
}

export type RowSwipes = ReturnType<typeof createRowSwipes>;

function usePull(): Pull {
  const place = useSharedValue(0);
  return { place, style: useAnimatedStyle(() => ({ transform: [{ translateX: place.get() }] })) };
}

/** Swipes that begin here belong to the system. */
const EDGES = { left: -30, right: -30 };

/** One gesture for the whole list: a gesture for each row would cost more than what the row shows. */
export function useRowSwipes() {
  const pulls = [usePull(), usePull()];
  const places = pulls.map(({ place }) => place);
  /** The pull that the finger moves. */
  const turn = useSharedValue(0);
  const start = useSharedValue(0);
  const canSwipe = useSharedValue(true);
  const [swipes] = useState(() => createRowSwipes(pulls, turn, canSwipe));
  const { grab, release, settled } = swipes;
  const gesture = usePanGesture({
    enabled: canSwipe,
    activeOffsetX: [-10, 10],
    // The list's own way.
    failOffsetY: [-10, 10],
    hitSlop: EDGES,
    testID: "row-swipe",
    onActivate: () => {
      "worklet";
      start.set(places[turn.get()]?.get() ?? 0);
      scheduleOnRN(grab);
    },
    onUpdate: ({ translationX }) => {
      "worklet";
      places[turn.get()]?.set(drawnPlace(start.get(), translationX));
    },
    onDeactivate: ({ translationX, velocityX }) => {
      "worklet";
      const own = turn.get();
      const target = restingPlace(start.get(), translationX, velocityX);
      scheduleOnRN(release, own);
      places[own]?.set(
        withSpring(target, SPRING, (isFinished) => {
          "worklet";
          if (isFinished && target === 0) scheduleOnRN(settled, own);
        }),
      );
    },
  });
  return { gesture, swipes };
}
