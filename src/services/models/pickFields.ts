/** The named fields of a record. One that the record lacks stays undefined and is not sent. */
export function pickFields<T extends object>(
  record: T,
  names: readonly (keyof T & string)[],
): Record<string, unknown> {
  return Object.fromEntries(names.map((name) => [name, record[name]]));
}
