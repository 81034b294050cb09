import { createObservable, type ReadonlyObservable } from "./observable";

const running = createObservable<ReadonlySet<string>>(new Set());

/** The names of the tasks that run now, for a control that shows itself busy. */
export const runningTasks: ReadonlyObservable<ReadonlySet<string>> = running;

/**
 * Runs a task unless one of the same name still runs: a second press does nothing and gets nothing.
 * The name says what must not happen twice at once, with the id of the record that it happens to.
 */
export async function unlessRunning<Result>(
  name: string,
  task: () => Promise<Result>,
): Promise<Result | undefined> {
  if (running.get().has(name)) return undefined;
  running.set(new Set(running.get()).add(name));
  try {
    return await task();
  } finally {
    running.set(new Set([...running.get()].filter((other) => other !== name)));
  }
}
