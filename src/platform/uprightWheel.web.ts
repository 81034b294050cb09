/*
 * Lets the wheel move an upside-down list the way the reader expects: a listener on the
 * surrounding view stops the browser's own scroll and moves the list's scroller the other way.
 */
import { type RefObject, useEffect, useRef } from "react";
import type { HostInstance } from "react-native";
import type { Scrollable } from "./uprightWheel";

/** The browser scrolls an upside-down list against the wheel. Fingers need no such help. */
export function useUprightWheel(list: RefObject<Scrollable | null>) {
  const frame = useRef<HostInstance>(null);
  useEffect(() => {
    const element: unknown = frame.current;
    if (!(element instanceof HTMLElement)) return;
    const turn = (event: WheelEvent) => {
      const scroller = list.current?.getScrollableNode();
      const isSideways = Math.abs(event.deltaX) > Math.abs(event.deltaY);
      // Sideways turns and zooming with ctrl stay with the browser.
      if (!(scroller instanceof HTMLElement) || isSideways || event.ctrlKey) return;
      event.preventDefault();
      scroller.scrollTop -= event.deltaY;
    };
    // In a passive listener `preventDefault` would have no effect.
    element.addEventListener("wheel", turn, { passive: false });
    return () => element.removeEventListener("wheel", turn);
  }, [list]);
  return frame;
}
