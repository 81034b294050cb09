import { type FileEntry, readFileList } from "@/foundation/attributes/attributeValue";
import type { PropertyDefinition } from "@/foundation/records/workspace";

/** An attribute with the value that one customer or conversation has for it. */
export interface ProfileAttribute extends PropertyDefinition {
  /** As the service keeps it; absent when unset. */
  originalValue?: unknown;
  /** As its row shows it. */
  formattedValue?: string;
  /** Of an attribute of type "file". */
  fileList?: FileEntry[];
}

export function withValue(
  definition: PropertyDefinition,
  originalValue: unknown,
  formattedValue: unknown,
): ProfileAttribute {
  return {
    ...definition,
    originalValue,
    formattedValue: String(formattedValue ?? ""),
    ...(definition.type === "file" && { fileList: readFileList(originalValue) }),
  };
}

/** What the row of an attribute shows: an empty one that can be filled in asks for it. */
export function shownValue({ formattedValue = "", isAgentEditable }: ProfileAttribute): string {
  const isEmpty = formattedValue === "" || formattedValue === "-";
  return isEmpty && isAgentEditable ? "+Add" : formattedValue;
}

/**
 * A list is saved whole, so an edit of one that has not been seen would wipe it out: it is not opened
 * before the values of its customer or conversation are loaded. Takes their entry in the store.
 */
export function isUnseenList(
  { type }: PropertyDefinition,
  values: { error: unknown } | undefined,
): boolean {
  return (type === "file" || type === "multiSelect") && (!values || Boolean(values.error));
}
