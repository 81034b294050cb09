/** Runs a press callback; what it throws at once is dropped, so that the control stays usable. */
export function runQuietly(callback: (() => void) | undefined): void {
  try {
    callback?.();
  } catch {
    // The callback reports its own failures.
  }
}
