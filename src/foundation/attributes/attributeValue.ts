import dayjs from "dayjs";
import { readDay } from "../dates";
import { parseJson } from "../json";
import type { PropertyDefinition, WorkspaceConfig } from "../records/workspace";

export interface FileEntry {
  name?: string;
  /** The path of the stored file. */
  url?: string;
}

/** The files that an attribute of type "file" holds, which are stored as JSON text. */
export function readFileList(value: unknown): FileEntry[] {
  const list = parseJson(value);
  if (!Array.isArray(list)) return [];
  return list.filter((entry) => typeof entry === "object" && entry !== null);
}

/** Lists are stored as they are or as JSON text. Nothing where the value is no list. */
export function readListText(value: unknown): string | undefined {
  const list = Array.isArray(value) ? value : parseJson(value);
  return Array.isArray(list) ? list.join(", ") : undefined;
}

/** Agents store the answer of a yes-or-no attribute in words, other apps as a truth value. */
export function readYesOrNo(value: unknown): unknown {
  if (value === true || value === "true") return "Yes";
  return value === false || value === "false" ? "No" : value;
}

function roundToCents(value: unknown): unknown {
  const cents = Math.round(Number(value) * 100);
  return Number.isNaN(cents) ? value : cents / 100;
}

function formatDate(value: unknown): string {
  const date = dayjs(readDay(Number(value)));
  return date.isValid() ? date.format("MMM DD, YYYY") : String(value);
}

/**
 * The value of a customer attribute as the profile shows it, "-" for none. Where the value is
 * absent, the field `key` of `fallback` stands in. `readFileList` gives the files behind a count.
 */
export function getFormattedValue(
  key: string,
  value: unknown,
  property: PropertyDefinition | undefined,
  config: WorkspaceConfig = {},
  fallback: object = {},
): string | number | undefined {
  if (!property) return undefined;
  const given: unknown = value ?? (Reflect.get(fallback, key) || "-");
  const isBlank = given === "-" || String(given).trim() === "";
  let shown = given;

  switch (property.type) {
    case "list":
    case "multiSelect":
    case "radioSelect": {
      const list = readListText(given);
      if (list !== undefined) return list;
      break;
    }
    case "file": {
      const files = readFileList(given);
      return files.length > 1 ? `${files.length} files` : (files[0]?.name ?? "-");
    }
    case "number":
      shown = isBlank ? "" : roundToCents(given);
      break;
    case "yesOrNo":
      shown = readYesOrNo(given);
      break;
    case "date":
      if (!isBlank) return formatDate(given);
      break;
  }

  if (property.propertyName === "revenue" || property.propertyName === "ltv") {
    const symbol = config["get/localization"]?.currency?.symbol ?? "";
    return `${symbol}${isBlank ? 0 : shown}`;
  }
  return typeof shown === "number" ? shown : String(shown);
}
