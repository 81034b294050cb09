import { parseJson } from "@/foundation/json";
import { storage } from "@/platform/storage";

const KEY = "unansweredOrderChanges";

const known = new Map<string, string>();
let isRestored = false;

async function read(): Promise<void> {
  const stored: Record<string, string> = Object(parseJson(await storage.get(KEY)));
  for (const [task, figures] of Object.entries(stored)) known.set(task, figures);
}

/**
 * By task: the figures from before a send that the store may have carried out without saying so. They
 * outlive the app, which the phone may end while the store is still at work.
 */
export const unanswered = {
  /** Each dialog does so as it opens, long before anybody has filled it in. */
  restore(): void {
    if (!isRestored) read().catch(() => {});
    isRestored = true;
  },
  get: (task: string): string | undefined => known.get(task),
  set(task: string, figures: string | undefined): void {
    if (figures === undefined) known.delete(task);
    else known.set(task, figures);
    storage.set(KEY, JSON.stringify(Object.fromEntries(known))).catch(() => {});
  },
};
