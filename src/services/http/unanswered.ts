import { parseJson } from "@/foundation/json";
import { storage } from "@/platform/storage";

const KEY = "unansweredChanges";

type Notes = Record<string, unknown>;
let restoring: Promise<Notes> | undefined;

function notes(): Promise<Notes> {
  restoring ??= storage.get(KEY).then(
    (text) => Object(parseJson(text)),
    () => ({}),
  );
  return restoring;
}

/**
 * By task: what was known before a change that the service may have carried out without saying so. Written
 * down before the change goes out, it outlives the app, which the phone may end while the service is still
 * at work.
 */
export const unanswered = {
  get: async (task: string): Promise<unknown> => (await notes())[task],
  /** Nothing, where there is nothing left to ask. */
  async set(task: string, note: unknown): Promise<void> {
    const known = await notes();
    known[task] = note;
    await storage.set(KEY, JSON.stringify(known)).catch(() => {});
  },
};
