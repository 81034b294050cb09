import { lengthOf } from "../richText/delta";
import type { Delta, Operation } from "../richText/protocol";
import { SPECIAL_KEYS, type SpecialKeyData } from "./embedPayload";

/**
 * The active key after the agent has changed the text. Its search is always exactly what stands behind
 * it: a change anywhere else ends the key, since a choice would then delete other words. A new key
 * begins a word, so `before`, the character in front of the change, is a blank or nothing.
 */
export function followKey(
  active: SpecialKeyData | undefined,
  { ops }: Delta,
  before: string,
): SpecialKeyData | undefined {
  let key = active;
  let position = 0;
  for (const [place, operation] of ops.entries()) {
    const keyType = SPECIAL_KEYS.find((character) => character === operation.insert);
    const isFirst = place === 0 || (place === 1 && !!ops[0]?.retain);
    if (keyType && isFirst && !before.trim()) key = newKey(keyType, position + 1);
    else if (key && !operation.retain) key = withEditedSearch(key, position, operation);
    if (!operation.delete) position += lengthOf(operation);
  }
  return key;
}

export const newKey = (keyType: SpecialKeyData["keyType"], index: number): SpecialKeyData => ({
  keyType,
  isKeyActive: true,
  searchQuery: "",
  index,
});

function withEditedSearch(key: SpecialKeyData, position: number, operation: Operation) {
  const { insert = "", delete: deleted = 0 } = operation;
  const { searchQuery } = key;
  const from = position - key.index;
  const to = from + deleted;
  if (from < 0 || to > searchQuery.length) return undefined;
  if (typeof insert !== "string" || insert.includes("\n")) return undefined;
  return { ...key, searchQuery: searchQuery.slice(0, from) + insert + searchQuery.slice(to) };
}
