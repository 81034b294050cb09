import * as Sentry from "@sentry/react-native";

/** Without the project's address nothing leaves the phone. Native crashes are the library's to record. */
export function startCrashReports(options: { dsn: string; release: string }): void {
  if (!options.dsn) return;
  Sentry.init({
    dsn: options.dsn,
    release: options.release || undefined,
    sendDefaultPii: false,
    // iOS would record each request a second time, past the filter below.
    enableNetworkBreadcrumbs: false,
    // Addresses may hold tokens and search texts behind the "?".
    beforeBreadcrumb: (crumb) => {
      if (typeof crumb.data?.url === "string") crumb.data.url = crumb.data.url.split("?")[0];
      return crumb;
    },
  });
}

export function recordError(error: unknown): void {
  Sentry.captureException(error);
}

/** The way through the app, by route names alone: parameters may hold a password. */
export function recordRoute(name: string): void {
  Sentry.addBreadcrumb({ category: "navigation", message: name });
}
