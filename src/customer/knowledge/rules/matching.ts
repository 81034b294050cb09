import { parseJson } from "@/foundation/json";

/** Tests all entries at once and waits for every answer; one that fails makes the whole fail. */
export async function AsyncEvery<Item>(list: Item[], test: (item: Item) => Promise<boolean>) {
  return (await Promise.all(list.map(test))).every(Boolean);
}

export async function AsyncSome<Item>(list: Item[], test: (item: Item) => Promise<boolean>) {
  return (await Promise.all(list.map(test))).some(Boolean);
}

/** Whether a property has a value. One that is kept as JSON text counts as what the text says. */
export function checkValueExistence(value: unknown): boolean {
  const parsed = parseJson(value);
  const read = parsed === undefined ? value : parsed;
  if (!read) return false;
  return Array.isArray(read) ? read.length > 0 : String(read).trim() !== "";
}

/** Whether one of the values is among the options, which stand in one text between commas. */
export function ArrayToArrayMatcher(value: unknown, ruleValue: unknown): boolean {
  if (!value || !ruleValue) return false;
  const options = String(ruleValue).toLowerCase().split(",");
  return textsOf(value).some((text) => options.includes(text.toLowerCase()));
}

function textsOf(value: unknown): string[] {
  const parsed = parseJson(value);
  const texts = typeof value === "string" ? value.split(",") : value;
  const list = Array.isArray(parsed) ? parsed : texts;
  if (Array.isArray(list) && list.every((entry) => typeof entry === "string")) return list;
  throw new Error("The property holds no list of texts");
}

export const isStoreNameFilter = (key: string) =>
  key === "appClientIdList" || key === "appClientId";
