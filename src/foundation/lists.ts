/** Of a widget, and of what the service cuts for one. Pages count from 1. */
const PAGE_SIZE = 2;

export function maxPage(itemCount: number): number {
  return Math.max(1, Math.ceil(itemCount / PAGE_SIZE));
}

/** The items of a page. */
export function getPaginatedData<T>(page: number, list: T[] | undefined | null): T[] {
  return list?.slice((page - 1) * PAGE_SIZE, page * PAGE_SIZE) ?? [];
}

/** The items by the value that each has in the field. */
export function convertArrayToObject<T extends object>(
  list: T[],
  field: keyof T & string,
): Record<string, T> {
  return Object.fromEntries(list.map((item) => [String(item[field]), item]));
}
