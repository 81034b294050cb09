import type { FilterCondition } from "@/foundation/records/view";
import { conditionKinds, type FilterSelections, isDate } from "./filterKinds";

const EDITED: readonly string[] = conditionKinds.map(({ property }) => property);

const noDate = (property: string): FilterCondition => ({
  property,
  valueType: "range",
  values: [],
});

/** What a list of conditions stands for on the filters screen. */
export function readFilterList(list: readonly FilterCondition[] | null = []): FilterSelections {
  const byProperty = new Map((list ?? []).map((condition) => [condition.property, condition]));
  const selections = conditionKinds.map(({ selection, property }) => {
    const condition = byProperty.get(property);
    if (isDate(selection)) return [selection, condition ?? noDate(property)];
    return [selection, [condition?.values ?? []].flat()];
  });
  return Object.fromEntries(selections);
}

/**
 * The conditions that the agent has chosen. Those of the list before them that the screen has no tab
 * for stay as they were: without them "Mentions" would show everything.
 */
export function buildFilterList(
  selections: FilterSelections,
  listThatWasRead: readonly FilterCondition[] | null = [],
): FilterCondition[] {
  const chosen = conditionKinds.flatMap(({ selection, property }): FilterCondition[] => {
    if (!isDate(selection)) {
      const values = selections[selection];
      return values.length ? [{ property, values }] : [];
    }
    const condition = selections[selection];
    return [condition.values ?? []].flat().length ? [condition] : [];
  });
  const others = (listThatWasRead ?? []).filter(({ property }) => !EDITED.includes(property));
  return [...chosen, ...others];
}

/** Equal conditions in the same order, whatever the order of their fields. */
export function isSameFilterList(
  one: readonly FilterCondition[],
  other: readonly FilterCondition[],
): boolean {
  return isSame(one, other);
}

function isSame(one: unknown, other: unknown): boolean {
  if (!isRecord(one) || !isRecord(other)) return one === other;
  const names = Object.keys(one);
  return (
    Array.isArray(one) === Array.isArray(other) &&
    names.length === Object.keys(other).length &&
    names.every((name) => name in other && isSame(one[name], other[name]))
  );
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null;
