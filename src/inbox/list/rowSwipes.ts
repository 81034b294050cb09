import { useState } from "react";
import { Platform } from "react-native";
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
interface Pull {
  place: SharedValue<number>;
  style: ReturnType<typeof useAnimatedStyle>;
}

/** A row that has been moved and does not stand still yet. */
export interface Drawn extends Pick<Pull, "style"> {
  /** False once it closes: a tap is meant for the conversation again. */
  isOpen: boolean;
}

/**
 * Tells a row how it is drawn; without that it stands still. One that loses its pull on the way is
 * "dropped". Each row has one of its own.
 */
type Follow = (drawn: Drawn | "dropped" | undefined) => void;

/** How a row is drawn, and how often it has been dropped. */
export interface RowState {
  drawn?: Drawn;
  drops: number;
}

export const followPull = ({ drops }: RowState, drawn: Drawn | "dropped" | undefined): RowState =>
  drawn === "dropped" ? { drops: drops + 1 } : { drawn, drops };

const SPRING = { mass: 2, damping: 1000, stiffness: 700, overshootClamping: true };

/**
 * Knows the row under the finger, and those that are drawn or stand open. On a phone the finger moves a pull
 * before this thread hears of it, so the pull that was moved decides, not the one that was meant.
 */
export function createRowSwipes(
  pulls: Pull[],
  turn: SharedValue<number>,
  start: SharedValue<number>,
  canSwipe: SharedValue<boolean>,
) {
  const rows: (Follow | undefined)[] = pulls.map(() => undefined);
  let touched: Follow | undefined;
  let held: number | undefined;
  let latest = 0;

  function tell(place: number, isOpen: boolean) {
    const style = pulls[place]?.style;
    if (style) rows[place]?.({ style, isOpen });
  }

  function letGo(place: number, how?: "dropped") {
    rows[place]?.(how);
    rows[place] = undefined;
  }

  /** At once. */
  function reset(place: number) {
    letGo(place, "dropped");
    pulls[place]?.place.set(0);
  }

  /** It has come to rest. */
  function settled(place: number) {
    if (place !== held) letGo(place);
  }

  function closeAt(place: number) {
    if (!rows[place]) return;
    tell(place, false);
    pulls[place]?.place.set(
      withSpring(0, SPRING, (isFinished) => {
        "worklet";
        if (isFinished) scheduleOnRN(settled, place);
      }),
    );
  }

  function closeAll() {
    for (const place of rows.keys()) closeAt(place);
  }

  return {
    /** A finger has come down on a row, or beside them all. */
    touch(row?: Follow) {
      touched = row;
      let next = rows.indexOf(row);
      if (next < 0) next = rows.indexOf(undefined);
      if (next < 0) {
        next = 1 - latest;
        if (row) reset(next);
      }
      turn.set(next);
    },
    /** The finger has begun to draw. */
    grab(place: number) {
      if (!touched) return;
      held = latest = place;
      if (rows[place] !== touched) {
        if (rows[place]) start.set(0);
        letGo(place, "dropped");
        const before = rows.indexOf(touched);
        if (before >= 0) {
          rows[before] = undefined;
          pulls[before]?.place.set(0);
        }
        rows[place] = touched;
      }
      tell(place, true);
      closeAt(1 - place);
    },
    release(place: number, isOpen: boolean) {
      held = undefined;
      if (rows[place]) tell(place, isOpen);
      else pulls[place]?.place.set(0);
    },
    settled,
    closeAll,
    /** Closes this row alone: the agent may have opened another since. */
    close(row: Follow) {
      closeAt(rows.indexOf(row));
    },
    /** While the agent drags the list no row moves. */
    pause() {
      canSwipe.set(false);
      closeAll();
    },
    resume: () => canSwipe.set(true),
    /** The list gives the row to another conversation: it closes at once. */
    reuse(row: Follow) {
      const place = rows.indexOf(row);
      if (place >= 0) reset(place);
    },
  };
}

export type RowSwipes = ReturnType<typeof createRowSwipes>;

function usePull(): Pull {
  const place = useSharedValue(0);
  return { place, style: useAnimatedStyle(() => ({ transform: [{ translateX: place.get() }] })) };
}

/**
 * Hears of each touch without taking it. On a phone a list that still glides would keep it from the rows'
 * responders.
 */
export const onTouch = (hear: () => void): object =>
  Platform.OS === "web"
    ? {
        onStartShouldSetResponderCapture: () => {
          hear();
          return false;
        },
      }
    : { onTouchStartCapture: hear };

/** Swipes that begin here belong to the system. */
const EDGES = { left: -30, right: -30 };

/** One gesture for the whole list: a gesture for each row would cost more than what the row shows. */
export function useRowSwipes() {
  const pulls = [usePull(), usePull()];
  const places = pulls.map(({ place }) => place);
  /** The pull for the next move. */
  const turn = useSharedValue(0);
  /** The one that the finger moves, whatever else is touched meanwhile. */
  const held = useSharedValue(0);
  const start = useSharedValue(0);
  const canSwipe = useSharedValue(true);
  const [swipes] = useState(() => createRowSwipes(pulls, turn, start, canSwipe));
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
      const own = turn.get();
      held.set(own);
      start.set(places[own]?.get() ?? 0);
      scheduleOnRN(grab, own);
    },
    onUpdate: ({ translationX }) => {
      "worklet";
      places[held.get()]?.set(drawnPlace(start.get(), translationX));
    },
    onDeactivate: ({ canceled, translationX, velocityX }) => {
      "worklet";
      const own = held.get();
      const target = canceled ? 0 : restingPlace(start.get(), translationX, velocityX);
      scheduleOnRN(release, own, target !== 0);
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
