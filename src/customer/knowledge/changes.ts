import { inTime } from "@/foundation/inTime";
import { renderErrorToast } from "@/foundation/toasts";
import { afterOverlays } from "@/foundation/ui/overlays/overlays";

/**
 * Whether a change is saved. It never fails: toasts tell the agent, and after a failure the state is as
 * it was.
 */
export type Change = Promise<boolean>;

/** Runs what agents change, each kind once at a time: a second press gets the outcome of the first. */
export function createChanges<Kind extends string>(show: (kind: Kind, isRunning: boolean) => void) {
  const running: Partial<Record<Kind, Change>> = {};
  async function start(kind: Kind, save: () => Promise<void>): Change {
    show(kind, true);
    try {
      await save();
      return true;
    } catch {
      renderErrorToast();
      return false;
    } finally {
      running[kind] = undefined;
      show(kind, false);
    }
  }
  return {
    running,
    run(kind: Kind, save: () => Promise<void>): Change {
      running[kind] ??= start(kind, save);
      return running[kind];
    },
  };
}

/**
 * Before the agent chooses: takes what is stored by now. What comes too late for that waits until the picker
 * has closed, or the list would move under the finger. `take` sees to it that nothing newer is lost.
 */
export const catchUp = <Stored>(
  read: Promise<Stored>,
  take: (stored: Stored) => unknown,
): Promise<unknown> =>
  inTime(read).then(take, () => {
    read.then(
      (stored) => afterOverlays(() => take(stored)),
      () => {},
    );
  });
