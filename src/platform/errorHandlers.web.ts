/** Browsers go on after an uncaught error, so none is fatal. */
export function onUncaughtError(handler: (error: unknown, isFatal: boolean) => void): void {
  globalThis.addEventListener("error", (event) => handler(event.error, false));
}
