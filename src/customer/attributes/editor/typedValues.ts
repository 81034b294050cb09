import { readDay, readTime } from "@/foundation/dates";
import { parseJson } from "@/foundation/json";

/** The chosen options, whether they are stored as a list or as its JSON text. */
export function readChosen(value: unknown): string[] {
  const list = Array.isArray(value) ? value : parseJson(value);
  if (Array.isArray(list)) return list.map(String);
  return typeof value === "string" && value.trim() ? [value] : [];
}

/** Where a date picker starts: now, for a value that is no date. */
export function readStartDate(value: unknown): Date {
  const text = typeof value === "number" ? String(value) : value;
  const date = readDay(typeof text === "string" && text.trim() ? readTime(text) : Number.NaN);
  return Number.isNaN(date.getTime()) ? new Date() : date;
}
