/*
 * Holds the comparisons that visibility rules can ask for, grouped by type of property. A caller
 * picks a table from OperatorsMap by type, then an entry by operator name, and gives its matcher
 * the property's value and the rule's value. Numbers and dates are parsed before they are
 * compared, while list and yes-or-no operators lean on the shared list matching. A matcher may
 * throw instead of answering false, for instance where a rule lacks its second bound. Date
 * operators read the clock at each call, so their answers change with time.
 */
import { parseJson } from "@/foundation/json";
import { ArrayToArrayMatcher, checkValueExistence } from "./matching";

/** Whether a property's value fits the value that a rule names for it. */
type Matcher = (value: unknown, ruleValue: unknown) => boolean;

/**
 * A name outside the table gives undefined at run time, so a look-up needs a check.
 */
export type OperatorTable = Record<string, { id: string; matcher: Matcher }>;

/**
 * Copies each key into its entry, so a name is written once: equals: f becomes equals: { id:
 * "equals", matcher: f }.
 */
const table = (matchers: Record<string, Matcher>): OperatorTable =>
  Object.fromEntries(Object.entries(matchers).map(([id, matcher]) => [id, { id, matcher }]));

/**
 * Reads the leading number and ignores the rest, so "10 days" gives 10. Text without one gives
 * NaN, for which equality, less and more are all false.
 */
const decimal = (value: unknown) => Number.parseFloat(String(value));
const integer = (value: unknown) => Number.parseInt(String(value), 10);

/** Both bounds are excluded. */
function isBetween(value: number, ruleValue: unknown, read: (text: string) => number): boolean {
  // "1, 10" splits into "1" and " 10", and parsing skips the space: 5 fits, 1 and 10 do not.
  // Further parts are ignored, and bounds in falling order fit nothing.
  const [low, high] = String(ruleValue).split(",");
  if (low === undefined || high === undefined) throw new Error("The rule names no two bounds");
  return value > read(low) && value < read(high);
}

export const NumberOperators = table({
  // Numbers that are kept as text equal none: rules have been written against that.
  equals: (value, ruleValue) => value === decimal(ruleValue),
  // An absent value counts as 0 here, so it is less than 10. In more_than and between, undefined
  // becomes NaN and does not fit.
  less_than: (value, ruleValue) => Number(value || 0) < decimal(ruleValue),
  more_than: (value, ruleValue) => Number(value) > decimal(ruleValue),
  between: (value, ruleValue) => isBetween(Number(value), ruleValue, decimal),
});

/**
 * Null and undefined become empty text, so an absent value passes is_not "Shipped" and does not
 * turn into the word "undefined".
 */
const lowerCase = (value: unknown) => String(value ?? "").toLowerCase();

export const TextOperators = table({
  is: (value, ruleValue) => lowerCase(value) === lowerCase(ruleValue),
  is_not: (value, ruleValue) => lowerCase(value) !== lowerCase(ruleValue),
  contains: (value, ruleValue) => lowerCase(value).includes(lowerCase(ruleValue)),
  does_not_contains: (value, ruleValue) => !lowerCase(value).includes(lowerCase(ruleValue)),
  starts_with: (value, ruleValue) => lowerCase(value).startsWith(lowerCase(ruleValue)),
  ends_with: (value, ruleValue) => lowerCase(value).endsWith(lowerCase(ruleValue)),
  is_unknown: (value) => !value,
  has_any_value: Boolean,
});

const MINUTE = 1000 * 60;
const DAY = MINUTE * 60 * 24;

/**
 * A list stands for its first entry. An empty list, empty text, null and 0 all come out as
 * undefined, so a time of 0 counts as no date.
 */
const firstOf = (value: unknown): unknown => (Array.isArray(value) ? value[0] : value) || undefined;

/** For a property that has a date. */
const dated =
  (matcher: Matcher): Matcher =>
  (value, ruleValue) => {
    // Without a date the matcher is not run and the answer is false, whatever the comparison.
    const date = firstOf(value);
    return date !== undefined && matcher(date, ruleValue);
  };

/**
 * Times are milliseconds, to match Date.now. A text must hold that number in digits, as
 * "2024-05-10" would be read as 2024.
 */
const timeOf = (date: unknown) => (typeof date === "number" ? date : integer(date));

/** Rounded up: a moment ago is a day ago. */
const ago = (date: unknown, unit: number) => Math.ceil((Date.now() - timeOf(date)) / unit);
/**
 * Also rounded up: 1.5 days ahead gives 2, which is less than 3. A moment less than a day past
 * still gives 0.
 */
const ahead = (date: unknown) => Math.ceil((timeOf(date) - Date.now()) / DAY);

const isOnDate: Matcher = (date, ruleValue) => integer(date) === integer(ruleValue);

/**
 * Rounding decides the edges: for less_than 7, 5.2 days ago becomes 6 and fits, while 6.5 becomes
 * 7 and does not. The operator named is takes only dates kept as numbers, whereas on also reads
 * text.
 */
export const DateOperators = table({
  is: dated((date, ruleValue) => date === decimal(ruleValue)),
  // The negation wraps the whole check, so a property without a date passes as not being that
  // date.
  is_not: (value, ruleValue) => !dated(isOnDate)(value, ruleValue),
  exactly: dated((date, days) => ago(date, DAY) === integer(days)),
  less_than: dated((date, days) => ago(date, DAY) < integer(days)),
  more_than: dated((date, days) => ago(date, DAY) > integer(days)),
  exactly_mins: dated((date, minutes) => ago(date, MINUTE) === integer(minutes)),
  less_than_mins: dated((date, minutes) => ago(date, MINUTE) < integer(minutes)),
  more_than_mins: dated((date, minutes) => ago(date, MINUTE) > integer(minutes)),
  between: dated((date, days) => isBetween(ago(date, DAY), days, integer)),
  exactly_in_future: dated((date, days) => ahead(date) === integer(days)),
  less_than_in_future: dated((date, days) => ahead(date) < integer(days)),
  more_than_in_future: dated((date, days) => ahead(date) > integer(days)),
  between_in_future: dated((date, days) => isBetween(ahead(date), days, integer)),
  is_unknown: (value) => firstOf(value) === undefined,
  has_any_value: (value) => firstOf(value) !== undefined,
  on: dated(isOnDate),
  after: dated((date, ruleValue) => integer(date) > integer(ruleValue)),
  before: dated((date, ruleValue) => integer(date) < integer(ruleValue)),
});

/** For rules that name records: the texts are compared with the ids of those. */
function matchesIds(value: unknown, ruleValue: unknown): boolean {
  // A rule value that is no JSON list leaves no ids, so nothing matches and none_of_object holds.
  // Object() keeps Reflect.get from throwing on entries that are null or plain values.
  const records = typeof ruleValue === "string" ? parseJson(ruleValue) : undefined;
  const ids = Array.isArray(records) ? records.map((one) => Reflect.get(Object(one), "id")) : [];
  // The ids are joined into the comma form that the matcher splits: records with ids a and b
  // become "a,b".
  return ArrayToArrayMatcher(Array.isArray(value) ? JSON.stringify(value) : value, ids.join(","));
}

export const ListOperators = table({
  is_any_of: ArrayToArrayMatcher,
  is_none_of: (value, ruleValue) => !ArrayToArrayMatcher(value, ruleValue),
  is_known_for_list: checkValueExistence,
  is_unknown_for_list: (value) => !checkValueExistence(value),
  // An absent value passes here, unlike in is_any_of, where it fails.
  any_of_object: (value, ruleValue) => !value || matchesIds(value, ruleValue),
  none_of_object: (value, ruleValue) => !matchesIds(value, ruleValue),
});

const asksForUnknown = (ruleValue: unknown) =>
  typeof ruleValue === "string" && ruleValue.split(",").includes("Unknown");

function matchesAnswer(value: unknown, ruleValue: unknown): boolean {
  // true becomes ["Yes"] and false ["No"], to be compared with options such as "Yes,No". An absent
  // value stays as it is and matches nothing.
  const answer = typeof value === "boolean" ? [value ? "Yes" : "No"] : value;
  return ArrayToArrayMatcher(answer, ruleValue);
}

export const YesOrNoOperators = table({
  // "No" also counts as unknown, where a rule asks for that.
  is_any_of_yes_or_no: (value, ruleValue) =>
    (!value && asksForUnknown(ruleValue)) || matchesAnswer(value, ruleValue),
  // false and absent values skip the comparison: they pass for "Yes" and fail for "No,Unknown".
  is_none_of_yes_or_no: (value, ruleValue) =>
    value ? !matchesAnswer(value, ruleValue) : !asksForUnknown(ruleValue),
  is_known_for_yes_or_no: checkValueExistence,
  is_unknown_for_yes_or_no: (value) => !checkValueExistence(value),
});

export const FileOperators = table({
  is_available: checkValueExistence,
  // An empty JSON list, "[]", counts as no file.
  is_not_available: (value) => !checkValueExistence(value),
});

/** The operators of each type of property. */
export const OperatorsMap: Record<string, OperatorTable> = {
  text: TextOperators,
  multiline: TextOperators,
  number: NumberOperators,
  date: DateOperators,
  list: ListOperators,
  dropdownSelect: ListOperators,
  multiSelect: ListOperators,
  radioSelect: ListOperators,
  yesOrNo: YesOrNoOperators,
  file: FileOperators,
};
