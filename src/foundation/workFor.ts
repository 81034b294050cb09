const STEP_MS = 8;

/**
 * Does long work in steps, between which the phone draws and hears the agent. What is done within the first
 * is there at once. Gives what stops the rest.
 */
export function workInSteps<Result>(
  work: Generator<unknown, Result>,
  whenDone: (result: Result) => void,
): () => void {
  let next: ReturnType<typeof setTimeout>;
  function goOn() {
    const result = workFor(STEP_MS, work);
    if (result === undefined) next = setTimeout(goOn);
    else whenDone(result);
  }
  goOn();
  return () => clearTimeout(next);
}

/** Goes on with the work for some milliseconds. Gives its result once it is done. */
export function workFor<Result>(ms: number, work: Generator<unknown, Result>): Result | undefined {
  const end = Date.now() + ms;
  for (let steps = 1; ; steps++) {
    const { done, value } = work.next();
    if (done) return value;
    if (steps % 32 === 0 && Date.now() >= end) return undefined;
  }
}
