import { captureEvent, type EventProperties } from "@/platform/analytics";

export function trackEvent(name: string, properties?: EventProperties): void {
  try {
    captureEvent(name, properties);
  } catch {
    // Analytics never stands in the agent's way.
  }
}

/** The one way to record a named event. */
export function useTrackEvent() {
  return trackEvent;
}
