type FieldName<T> = keyof T & string;

/** A field name, or the field with what to make of its values and whether the greatest comes first. */
export type SortKey<T> =
  | FieldName<T>
  | {
      [Name in FieldName<T>]: {
        name: Name;
        primer?: (value: T[Name]) => unknown;
        reverse?: boolean;
      };
    }[FieldName<T>];

/** Compares two records by the first key in which they differ. */
export function sortBy<T>(...keys: SortKey<T>[]): (a: T, b: T) => number {
  const comparators = keys.map(comparatorOf);
  return (a, b) => {
    for (const compare of comparators) {
      const order = compare(a, b);
      if (order !== 0) return order;
    }
    return 0;
  };
}

function comparatorOf<T>(key: SortKey<T>): (a: T, b: T) => number {
  if (typeof key === "string") return (a, b) => compareValues(a[key], b[key], false);
  const { name, primer = (value: unknown) => value, reverse = false } = key;
  return (a, b) => compareValues(primer(a[name]), primer(b[name]), reverse);
}

const isAbsent = (value: unknown) => value === undefined || value === null || Number.isNaN(value);

/** What is absent comes last in both directions, so that a list has one order only. */
function compareValues(a: unknown, b: unknown, reverse: boolean): number {
  if (isAbsent(a) || isAbsent(b)) return Number(isAbsent(a)) - Number(isAbsent(b));
  if (isLess(a, b)) return reverse ? 1 : -1;
  if (isLess(b, a)) return reverse ? -1 : 1;
  return 0;
}

function isLess(a: unknown, b: unknown): boolean {
  return typeof a === "number" && typeof b === "number" ? a < b : String(a) < String(b);
}
