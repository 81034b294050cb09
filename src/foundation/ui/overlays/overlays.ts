import { useEffect } from "react";
import { useShieldOnClose } from "./TapShield";

let present = 0;
const waiting = new Set<() => void>();

/** Stands in a layer over the screen, which is counted for as long as it is there. */
export function OverlayMark(): null {
  useShieldOnClose();
  useEffect(() => {
    present += 1;
    return () => {
      present -= 1;
      if (present > 0) return;
      const tasks = [...waiting];
      waiting.clear();
      for (const task of tasks) task();
    };
  }, []);
  return null;
}

/** Those that are on screen, also while they fade. */
export const countOverlays = (): number => present;

/** For what an overlay would undo, even while it fades: it holds the focus until it has gone. */
export function afterOverlays(task: () => void): void {
  if (present === 0) task();
  else waiting.add(task);
}
