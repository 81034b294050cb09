/** Uncaught script errors, instead of the platform's own handling. */
export function onUncaughtError(handler: (error: unknown, isFatal: boolean) => void): void {
  const { ErrorUtils } = globalThis as {
    ErrorUtils?: { setGlobalHandler(handler: (error: unknown, isFatal?: boolean) => void): void };
  };
  ErrorUtils?.setGlobalHandler((error, isFatal) => handler(error, isFatal ?? false));
}
