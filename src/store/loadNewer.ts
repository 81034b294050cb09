import { takeNewer } from "@/foundation/takeNewer";
import type { LoadApi } from "./asyncAction";
import type { RootState } from "./store";

interface Request {
  /** The record as it was when it was asked for. */
  before: object;
  /** A later request has been answered first. */
  isOvertaken: boolean;
}

/** The requests for each record that have no answer yet, the oldest first. */
const waiting = new Map<string, Request[]>();

/**
 * Loads a record that is also changed here. What has changed since it was asked for stays, and of
 * requests that overtake one another the latest holds, whichever answer comes last.
 */
export async function loadNewer<T extends object>(
  { getState, isCurrent }: LoadApi,
  name: string,
  read: (state: RootState) => Partial<T> | undefined,
  request: () => Promise<T | undefined>,
): Promise<T | undefined> {
  const mine: Request = { before: read(getState()) ?? {}, isOvertaken: false };
  const requests = waiting.get(name) ?? [];
  waiting.set(name, [...requests, mine]);
  try {
    const answer = await request();
    if (!answer || !isCurrent()) return answer;
    const now = (read(getState()) ?? {}) as T;
    if (mine.isOvertaken) return now;
    const newest = takeNewer(mine.before, now, answer);
    for (const other of waiting.get(name) ?? []) {
      if (requests.includes(other)) other.isOvertaken = true;
      // What this answer has brought is no change of ours to those that still wait.
      else other.before = takeNewer(now, other.before, newest);
    }
    return newest;
  } finally {
    const others = (waiting.get(name) ?? []).filter((other) => other !== mine);
    if (others.length) waiting.set(name, others);
    else waiting.delete(name);
  }
}
