import { type FileEntry, readFileList } from "@/foundation/attributes/attributeValue";
import type { PropertyDefinition } from "@/foundation/records/workspace";
import { areUnseen } from "@/store/properties/propertyCaches";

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
 * No editor opens over a value that has not been seen: a save would wipe it out. A list is saved whole,
 * so it must be the latest one. Takes the entry of its customer or conversation in the store.
 */
export function isUnseen(
  { type }: PropertyDefinition,
  values: Parameters<typeof areUnseen>[0],
): boolean {
  const isList = type === "file" || type === "multiSelect";
  return areUnseen(values) || (isList && Boolean(values?.error));
}
