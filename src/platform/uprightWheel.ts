import type { RefObject } from "react";
import type { HostInstance } from "react-native";

export interface Scrollable {
  getScrollableNode(): unknown;
}

/** Gives the ref for the view around an upside-down list. Only a browser has a wheel to turn round. */
export function useUprightWheel(
  _list: RefObject<Scrollable | null>,
): RefObject<HostInstance | null> | undefined {
  return undefined;
}
