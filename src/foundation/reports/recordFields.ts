import { parseJson } from "../json";

/** A record that nobody has checked: any field may be missing, or of another kind. */
export type Fields = Record<string, unknown>;

export const isRecord = (value: unknown): value is Fields =>
  typeof value === "object" && value !== null && !Array.isArray(value);

/** Nothing for a text that is no JSON, or holds no record. */
export function parseRecord(text: string | undefined): Fields | undefined {
  const parsed = parseJson(text);
  return isRecord(parsed) ? parsed : undefined;
}

export const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});

/** Empty for what is neither a text nor a number. */
export const asText = (value: unknown): string =>
  typeof value === "string" || typeof value === "number" ? String(value) : "";
