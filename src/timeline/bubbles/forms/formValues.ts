import { formatTime } from "@/foundation/dates";
import { parseJson } from "@/foundation/json";
import { shortFileName } from "@/foundation/media";
import { capitalize } from "@/foundation/people";
import type { FormValue } from "@/foundation/records/message";

/** "orderNumber" reads "Order Number". */
export const labelOf = (name: string): string => capitalize(name.replace(/[A-Z]/g, " $&").trim());

/** Dates and files come as JSON text. */
const formattedValueOf = (value: string): unknown => Object(parseJson(value)).formattedValue;

/** Empty for what is no date. */
export function getFormattedDateValue(value: string): string {
  const time = Number.parseInt(String(formattedValueOf(value)), 10);
  return formatTime(time, "MMMM D, YYYY", "");
}

/** The first file of an answer. */
export function answeredFile(value: string): { path: string; name: string } | undefined {
  const paths = formattedValueOf(value);
  const path: unknown = Array.isArray(paths) && paths[0];
  if (typeof path !== "string") return undefined;
  return { path, name: shortFileName(path.split("/")[2], 10) };
}

/** The titles from the top-level topic down to the chosen one; nothing where there is no list. */
export function returnJourney(fields: FormValue[] | undefined): string[] | undefined {
  const titles = parseJson(fields?.[0]?.value);
  if (!Array.isArray(titles)) return undefined;
  return titles.filter((title) => ["string", "number"].includes(typeof title)).map(String);
}
