export interface SuggestionItem {
  id: string;
  title?: string;
}

export type Direction = "down" | "up";

/** A title in three parts, of which the middle one is the typed text, whatever its case. */
export function splitAtMatch(title: string, typed: string): [string, string, string] {
  const start = typed ? title.toLowerCase().indexOf(typed.toLowerCase()) : -1;
  if (start < 0) return [title, "", ""];
  const end = start + typed.length;
  return [title.slice(0, start), title.slice(start, end), title.slice(end)];
}

export function filterByTitle<Item extends SuggestionItem>(items: Item[], typed: string): Item[] {
  return typed ? items.filter(({ title = "" }) => splitAtMatch(title, typed)[1] !== "") : items;
}

/** Grows a size by a fifth of what the screen is wider than a small phone. */
export function moderateScale(size: number, screenWidth: number): number {
  return size + (size * (screenWidth / 350) - size) * 0.2;
}
