// Left alone, the app asks for nothing. A storm is told by its lack of a cause and not by its pace, so
// a slow machine and a fast one judge alike.
import type { Page } from "@playwright/test";

/** A read that fails goes out six times, and a few parts of the app may want the same. */
export const MOST_REPEATS = 25;

/**
 * Raises an error in the page when the app sends one request again and again while nothing happens
 * that could call for it: no finger, no key, no live event, no attempt at the live connection, and no
 * answer to a new question.
 */
export async function watchForStorms(page: Page) {
  await page.addInitScript((mostRepeats) => {
    if (window !== window.top) return;
    const repeats = new Map<string, number>();
    const asked = new Set<string>();
    const forget = () => {
      repeats.clear();
      asked.clear();
    };

    // Keys in the editor's frame arrive as messages. Scrolling is no cause: a spinner can bring it about.
    for (const cause of ["pointerdown", "touchmove", "wheel", "keydown", "input", "message"]) {
      window.addEventListener(cause, forget, { capture: true, passive: true });
    }
    window.WebSocket = class extends WebSocket {
      constructor(address: string | URL, protocols?: string | string[]) {
        super(address, protocols);
        forget();
        this.addEventListener("message", forget);
      }
    };

    const { fetch } = window;
    window.fetch = (address, options) => {
      const request = `${options?.method ?? "GET"} ${address} ${options?.body ?? ""}`;
      const times = (repeats.get(request) ?? 0) + 1;
      repeats.set(request, times);
      if (times === mostRepeats + 1) reportError(new Error(`A storm of requests: ${request}`));
      if (asked.has(request)) return fetch(address, options);
      asked.add(request);
      // On a slow machine the answers that one burst has called for come singly, and each is counted in.
      return fetch(address, options).finally(() => repeats.clear());
    };
  }, MOST_REPEATS);
}
