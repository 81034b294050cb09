import dayjs from "dayjs";
import { readFileList } from "@/foundation/attributes/attributeValue";
import type { ConversationForm } from "@/foundation/records/conversationForm";
import type { PropertyDefinition } from "@/foundation/records/workspace";

/** A property of a form, with what one conversation or its customer has for it. */
export interface FormAttribute extends PropertyDefinition {
  /** As it is shown; "-" for none. */
  value: unknown;
}

const NO_VALUE = "-";

/** Values by property name: a record of their own or the conversation's or customer's record. */
export type PropertyValues = object | null | undefined;

/** A property's value as it is shown. `readFileList` gives the files behind a count. */
export function getPropertyVal(
  { propertyName, groupName, type }: PropertyDefinition,
  conversationProperties?: PropertyValues,
  creatorProperties?: PropertyValues,
): unknown {
  const isOfConversation = groupName === "Conversation Data";
  const values = Object(isOfConversation ? conversationProperties : creatorProperties);
  const value: unknown = Reflect.get(values, propertyName);
  if (type === "date") return shownDate(value);
  if (type !== "file" || !value) return value;
  const files = readFileList(value);
  return files.length > 1 ? `${files.length} files` : (files[0]?.name ?? "");
}

/** Dates are kept as whole milliseconds; anything else is shown as it stands. */
function shownDate(value: unknown): unknown {
  const date = dayjs(/^-?\d+$/.test(String(value)) ? Number(value) : Number.NaN);
  return date.isValid() ? date.format("MMM DD, YYYY") : value;
}

/** The properties of all forms. "No" and 0 count as no value. */
export function getAllAttributes(
  forms: ConversationForm[] = [],
  conversationProperties?: PropertyValues,
  creatorProperties?: PropertyValues,
): FormAttribute[] {
  return forms
    .flatMap(({ attributes = [] }) => attributes)
    .map((attribute) => ({
      ...attribute,
      value: getPropertyVal(attribute, conversationProperties, creatorProperties) || NO_VALUE,
    }));
}

export function getRequiredAttributes(attributes: FormAttribute[] = []): FormAttribute[] {
  return attributes.filter(({ required }) => required);
}

export function getAttributesWithValues(attributes: FormAttribute[] = []): FormAttribute[] {
  return attributes.filter(({ value }) => value !== NO_VALUE);
}
