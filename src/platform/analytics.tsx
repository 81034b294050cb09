import { PostHog, PostHogProvider } from "posthog-react-native";
import type { ReactNode } from "react";
import { storage } from "./storage";

export type EventProperties = Record<string, string | number | boolean | null | undefined>;

let client: PostHog | undefined;

/** Without a project key nothing is recorded. */
export function startAnalytics(projectKey: string, options: { host: string }): void {
  if (!projectKey || client) return;
  client = new PostHog(projectKey, {
    host: options.host || undefined,
    // The library reports the link that has started the app, and that may hold anything.
    before_send(event) {
      delete event.properties?.url;
      return event;
    },
    customStorage: {
      getItem: async (key) => (await storage.get(key)) ?? null,
      setItem: storage.set,
    },
  });
}

/** Records touches by the names of components, never the texts in them: those are customers' words. */
export function AnalyticsProvider({ children }: { children: ReactNode }) {
  if (!client) return children;
  return (
    <PostHogProvider
      client={client}
      autocapture={{
        captureTouches: true,
        captureScreens: false,
        propsToCapture: ["testID", "ph-label"],
      }}
    >
      {children}
    </PostHogProvider>
  );
}

export function captureEvent(name: string, properties?: EventProperties): void {
  client?.capture(name, definedOnly(properties));
}

export function captureScreen(routeName: string): void {
  client?.screen(routeName);
}

export function identifyAgent(id: string, properties: EventProperties): void {
  client?.identify(id, definedOnly(properties));
}

export function resetIdentity(): void {
  client?.reset();
}

function definedOnly(properties: EventProperties = {}) {
  const given: Record<string, string | number | boolean | null> = {};
  for (const [key, value] of Object.entries(properties))
    if (value !== undefined) given[key] = value;
  return given;
}
