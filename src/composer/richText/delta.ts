import type { Delta, Operation } from "./protocol";

/** The positions that an operation covers. */
export function lengthOf({ insert, retain, delete: deleted }: Operation): number {
  const content = insert ?? retain ?? deleted;
  if (typeof content === "number") return content;
  return typeof content === "string" ? content.length : 1;
}

/** Stands for a token, a mention or a picture. */
export const EMBED = "\ufffc";

/** A document with one character for each position. */
export const textOf = ({ ops }: Delta): string =>
  ops.map(({ insert }) => (typeof insert === "string" ? insert : EMBED)).join("");

/** Where the last insertion or deletion ended; nothing for a change of formats alone. */
export function endOf({ ops }: Delta): number | undefined {
  let position = 0;
  let end: number | undefined;
  for (const operation of ops) {
    if (!operation.delete) position += lengthOf(operation);
    if (!operation.retain) end = position;
  }
  return end;
}

/** Where a place in the text has gone with a change. What is inserted just there comes behind it. */
export function movedBy({ ops }: Delta, place: number): number {
  let position = 0;
  let moved = place;
  for (const operation of ops) {
    if (position >= moved) break;
    const length = lengthOf(operation);
    if (operation.delete) moved -= Math.min(length, moved - position);
    else position += length;
    if (operation.insert !== undefined) moved += length;
  }
  return moved;
}
