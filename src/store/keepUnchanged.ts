import { current, isDraft } from "@reduxjs/toolkit";

/**
 * The new value, with every part that has not changed taken from the previous one. A load mostly
 * brings what is there already, and then nothing is drawn or written again.
 */
export function keepUnchanged<T>(previous: unknown, next: T): T {
  return merge(isDraft(previous) ? current(previous) : previous, next) as T;
}

function merge(previous: unknown, next: unknown): unknown {
  if (!isRecord(previous) || !isRecord(next)) return next;
  if (Array.isArray(previous) !== Array.isArray(next)) return next;
  const before = Object.entries(previous);
  const parts = Object.entries(next).map(([key, part]) => [key, merge(previous[key], part)]);
  const isSame =
    parts.length === before.length &&
    parts.every(([key, part], i) => key === before[i]?.[0] && part === before[i]?.[1]);
  if (isSame) return previous;
  return Array.isArray(next) ? parts.map(([, part]) => part) : Object.fromEntries(parts);
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === "object" && value !== null;
}
