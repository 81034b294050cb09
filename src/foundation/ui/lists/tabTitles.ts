const LONGEST_ON_ONE_LINE = 12;

/**
 * The lines of each tab's label. Once one title is too long for a line, every tab shows its first
 * two words under each other: the inbox tabs then read as a word above its count.
 */
export function splitTabTitles(titles: readonly string[]): string[][] {
  if (titles.every((title) => title.length <= LONGEST_ON_ONE_LINE))
    return titles.map((title) => [title]);
  return titles.map((title) => {
    const [first = "", second = ""] = title.split(" ");
    return [first, second];
  });
}
