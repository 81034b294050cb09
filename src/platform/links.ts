import { addEventListener, clearInitialURL, getLinkingURL } from "expo-linking";

/** The link that started the app, or that came while nobody listened. It is given once. */
export function takeLaunchLink(): string | undefined {
  const link = getLinkingURL();
  clearInitialURL();
  return link ?? undefined;
}

export function onLink(listener: (link: string) => void): () => void {
  const subscription = addEventListener("url", ({ url }) => {
    // The library also keeps it as the launch link, for the next session to find.
    clearInitialURL();
    listener(url);
  });
  return () => subscription.remove();
}
