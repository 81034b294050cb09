/** Runs once for all calls of a while, which begins with the first, with the arguments of the last. */
export function oncePerBurst<Args extends unknown[]>(func: (...args: Args) => void, wait: number) {
  let latest: Args | undefined;
  return (...args: Args): void => {
    if (!latest)
      setTimeout(() => {
        const now = latest;
        latest = undefined;
        if (now) func(...now);
      }, wait);
    latest = args;
  };
}

/** Runs once the calls have paused for a while, with the arguments of the last. */
export function debounce<Args extends unknown[]>(func: (...args: Args) => void, wait: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (...args: Args): void => {
    clearTimeout(timer);
    timer = setTimeout(() => func(...args), wait);
  };
}
