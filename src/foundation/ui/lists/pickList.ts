export interface PickListItem {
  id: string | number;
  key?: string;
  /** The row's text; the search looks in it. */
  heading?: string;
  subHeading?: string;
  isSelected?: boolean;
}

/** The items whose heading holds the query, whatever the letter case. */
export function findItems<Item extends PickListItem>(
  items: readonly Item[] = [],
  query: string,
): Item[] {
  const wanted = query.toLowerCase();
  return items.filter(({ heading }) => heading?.toLowerCase().includes(wanted));
}
