/** The browser form is for development: its console is the report. */
export function startCrashReports(_options: { dsn: string; release: string }): void {}

export function recordError(error: unknown): void {
  console.error(error);
}

export function recordRoute(_name: string): void {}
