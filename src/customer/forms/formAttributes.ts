import dayjs from "dayjs";
import { readFileList, readYesOrNo } from "@/foundation/attributes/attributeValue";
import { readDay } from "@/foundation/dates";
import type { ConversationForm } from "@/foundation/records/conversationForm";
import type { PropertyDefinition } from "@/foundation/records/workspace";

/** A property of a form, with what one conversation or its customer has for it. */
export interface FormAttribute extends PropertyDefinition {
  /** As it is shown; "-" for none. */
  value: unknown;
}

export const NO_VALUE = "-";

/** Values by property name: a record of their own or the conversation's or customer's record. */
export type PropertyValues = object | null | undefined;

/** A property's value as the service keeps it. */
export function getStoredVal(
  { propertyName, groupName }: PropertyDefinition,
  conversationProperties?: PropertyValues,
  creatorProperties?: PropertyValues,
): unknown {
  const isOfConversation = groupName === "Conversation Data";
  const values = Object(isOfConversation ? conversationProperties : creatorProperties);
  return Reflect.get(values, propertyName);
}

/** A property's value as it is shown. `readFileList` gives the files behind a count. */
export function getPropertyVal(
  attribute: PropertyDefinition,
  conversationProperties?: PropertyValues,
  creatorProperties?: PropertyValues,
): unknown {
  const { type } = attribute;
  const value = getStoredVal(attribute, conversationProperties, creatorProperties);
  if (type === "date") return shownDate(value);
  if (type === "yesOrNo") return readYesOrNo(value);
  if (type !== "file" || !value) return value;
  const files = readFileList(value);
  return files.length > 1 ? `${files.length} files` : (files[0]?.name ?? "");
}

/** Dates are kept as whole milliseconds; anything else is shown as it stands. */
function shownDate(value: unknown): unknown {
  const date = dayjs(readDay(/^-?\d+$/.test(String(value)) ? Number(value) : Number.NaN));
  return date.isValid() ? date.format("MMM DD, YYYY") : value;
}

/** A shown value as text. */
export function inWords(value: unknown): string {
  if (Array.isArray(value)) return value.join(", ");
  return value === true ? "Yes" : String(value ?? "");
}

/** An unticked list of options counts too. */
const isBlank = (value: unknown) => !value || inWords(value) === "" || value === "[]";

/** The properties of all forms. "No" and 0 count as no value. */
export function getAllAttributes(
  forms: ConversationForm[] = [],
  conversationProperties?: PropertyValues,
  creatorProperties?: PropertyValues,
): FormAttribute[] {
  return forms
    .flatMap(({ attributes = [] }) => attributes)
    .map((attribute) => {
      const value = getPropertyVal(attribute, conversationProperties, creatorProperties);
      return { ...attribute, value: isBlank(value) ? NO_VALUE : value };
    });
}

export function getRequiredAttributes(attributes: FormAttribute[] = []): FormAttribute[] {
  return attributes.filter(({ required }) => required);
}

export function getAttributesWithValues(attributes: FormAttribute[] = []): FormAttribute[] {
  return attributes.filter(({ value }) => value !== NO_VALUE);
}
