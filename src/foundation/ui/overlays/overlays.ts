let present = 0;
const waiting = new Set<() => void>();

/** Counts a layer over the screen. Gives what ends it. */
export function beginOverlay(): () => void {
  present += 1;
  return () => {
    present -= 1;
    if (present > 0) return;
    const tasks = [...waiting];
    waiting.clear();
    for (const task of tasks) task();
  };
}

/** Those that are on screen, also while they fade. */
export const countOverlays = (): number => present;

/** For what an overlay would undo, even while it fades: it holds the focus until it has gone. */
export function afterOverlays(task: () => void): void {
  if (present === 0) task();
  else waiting.add(task);
}
