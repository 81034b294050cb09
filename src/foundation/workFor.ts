/** Goes on with the work for some milliseconds. Gives its result once it is done. */
export function workFor<Result>(ms: number, work: Generator<unknown, Result>): Result | undefined {
  const end = Date.now() + ms;
  for (let steps = 1; ; steps++) {
    const { done, value } = work.next();
    if (done) return value;
    if (steps % 32 === 0 && Date.now() >= end) return undefined;
  }
}
