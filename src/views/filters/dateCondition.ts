import type { DateRangeValue, FilterCondition } from "@/foundation/records/view";

export type Instants = readonly [first: number, second: number];

/** "-" stands for no date at all. */
export const dateOperators = [
  { value: "-", label: "-", instants: 0 },
  { value: "today", label: "Today", instants: 0 },
  { value: "last-7-days", label: "Last 7 days", instants: 0 },
  { value: "last-30-days", label: "Last 30 days", instants: 0 },
  { value: "before", label: "Before", instants: 1 },
  { value: "after", label: "After", instants: 1 },
  { value: "between", label: "Between", instants: 2 },
] as const;

/** Undefined while no date is chosen. */
export function readDateRange({ values }: FilterCondition): DateRangeValue | undefined {
  const [range] = [values ?? []].flat() as Partial<DateRangeValue>[];
  return range?.operator ? { operator: range.operator, values: range.values ?? [] } : undefined;
}

/** Those of the condition; where it has none, those that the agent has last seen. */
export function instantsOf(condition: FilterCondition, [first, second]: Instants): Instants {
  const [from = first, to = second] = readDateRange(condition)?.values ?? [];
  return [from, to];
}

/** The condition with another operator or other instants. */
export function withDateRange(
  { property }: FilterCondition,
  operator: string,
  instants: Instants,
): FilterCondition {
  const choice = dateOperators.find(({ value }) => value === operator);
  const isChosen = choice && choice.value !== "-";
  return {
    property,
    valueType: "range",
    values: isChosen ? [{ operator, values: instants.slice(0, choice.instants) }] : [],
  };
}
