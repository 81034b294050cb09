import { Platform } from "react-native";

/** What stands behind a row at either side, and so how far it moves at most. */
export const LEFT_ACTIONS = 96;
export const RIGHT_ACTIONS = 228;

const FRICTION = Platform.OS === "android" ? 2 : 1;
/** Drawn beyond these a row opens; drawn back by as much it closes. */
const LEFT_THRESHOLD = 30;
const RIGHT_THRESHOLD = 40;
/** How much of a second a row that is let go would fly on. */
const TOSS = 0.05;

/** Where a row stands under a finger that has drawn it on from where it began. */
export function drawnPlace(start: number, drawn: number): number {
  "worklet";
  return Math.min(Math.max(-RIGHT_ACTIONS, start + drawn / FRICTION), LEFT_ACTIONS);
}

/** Where it comes to rest when the finger lets go: closed, or with the actions of one side in sight. */
export function restingPlace(start: number, drawn: number, velocity: number): number {
  "worklet";
  const moved = (drawn + TOSS * velocity) / FRICTION;
  const isOpen = start !== 0;
  if (start > 0 || (!isOpen && moved > 0)) {
    return moved > (isOpen ? -LEFT_THRESHOLD : LEFT_THRESHOLD) ? LEFT_ACTIONS : 0;
  }
  return moved < (isOpen ? RIGHT_THRESHOLD : -RIGHT_THRESHOLD) ? -RIGHT_ACTIONS : 0;
}
