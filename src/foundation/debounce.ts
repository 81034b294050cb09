/** Runs once the calls have paused for a while, with the arguments of the last. */
export function debounce<Args extends unknown[]>(func: (...args: Args) => void, wait: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (...args: Args): void => {
    clearTimeout(timer);
    timer = setTimeout(() => func(...args), wait);
  };
}
