/**
 * A newer form of a record, without undoing what has changed here since it was asked for. `before` is the
 * record as it was then, `now` as it is today. For late answers; a form has `useTouched`, since an agent may
 * also put a value back.
 */
export function takeNewer<T extends object>(before: Partial<T> | undefined, now: T, newer: T): T {
  const taken = new Map(Object.entries(newer));
  const old = new Map(Object.entries(before ?? {}));
  const current = new Map(Object.entries(now));
  for (const name of new Set([...old.keys(), ...current.keys()])) {
    if (isSameValue(old.get(name), current.get(name))) continue;
    if (current.has(name)) taken.set(name, current.get(name));
    else taken.delete(name);
  }
  return Object.fromEntries(taken) as T;
}

/** The same for a list that is saved whole: what others have added comes, what they have taken out goes. */
export function takeNewerList<T>(
  before: readonly T[],
  now: readonly T[],
  newer: readonly T[],
): T[] {
  const isGone = (item: T) => before.includes(item) && !newer.includes(item);
  const come = newer.filter((item) => !before.includes(item) && !now.includes(item));
  return [...now.filter((item) => !isGone(item)), ...come];
}

/**
 * What a form hands to `takeNewerList` as `before`, once an agent has turned `now` into `next`: each item as
 * it was before they touched it last. So one that they have put back is a change, too.
 */
export const touchItems = <T>(before: readonly T[], now: readonly T[], next: readonly T[]): T[] => [
  ...before.filter((item) => now.includes(item) === next.includes(item)),
  ...now.filter((item) => !next.includes(item)),
];

/** Values of records are plain data: lists and records are the same where all their parts are. */
export function isSameValue(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (!isPlain(one) || !isPlain(other) || Array.isArray(one) !== Array.isArray(other)) return false;
  const names = Object.keys(one);
  return (
    names.length === Object.keys(other).length &&
    names.every((name) => name in other && isSameValue(one[name], other[name]))
  );
}

const isPlain = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null;
