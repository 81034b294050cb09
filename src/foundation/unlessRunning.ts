const running = new Set<string>();

/**
 * Runs a task unless one of the same name still runs: a second press does nothing and gets nothing.
 * The name says what must not happen twice at once, with the id of the record that it happens to.
 */
export async function unlessRunning<Result>(
  name: string,
  task: () => Promise<Result>,
): Promise<Result | undefined> {
  if (running.has(name)) return undefined;
  running.add(name);
  try {
    return await task();
  } finally {
    running.delete(name);
  }
}
