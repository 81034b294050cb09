/*
 * Handles errors that nothing caught: fatal ones are recorded and lead to a restart, others are
 * just logged.
 */
import { showAlert } from "@/platform/alert";
import { recordError } from "@/platform/crashReports";
import { onUncaughtError } from "@/platform/errorHandlers";
import { restartApp } from "@/platform/updates";

let isShown = false;

export function jsExceptionhandler(error: unknown, isFatal: boolean): void {
  if (!isFatal) {
    console.log(error);
    return;
  }
  recordError(error);
  // Further fatal errors are still recorded, but do not stack a second alert; the flag lasts until
  // the restart.
  if (isShown) return;
  isShown = true;
  showAlert(
    "Unexpected error occurred",
    "We have notified our team. We will need to restart the app.",
    [{ text: "Restart", onPress: restartApp }],
  );
}

/** In development the platform's own error screen says more. */
export function installExceptionHandlers(): void {
  if (!__DEV__) onUncaughtError(jsExceptionhandler);
}
