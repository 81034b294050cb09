import { convertArrayToObject } from "@/foundation/lists";
import type { PropertyDefinition } from "@/foundation/records/workspace";

type Definitions = Record<string, PropertyDefinition>;

/** The definitions of properties by their names. */
export const convertArrayToObj = (definitions: unknown): Definitions =>
  Array.isArray(definitions)
    ? convertArrayToObject(definitions as PropertyDefinition[], "propertyName")
    : {};

/** The properties of a form, each with its definition and with what is stored for it. */
export function getFormProperties(
  formProperties: PropertyDefinition[] | undefined,
  ofConversation: Definitions,
  ofPerson: Definitions,
  conversationValues: object = {},
  personValues: object = {},
) {
  return (formProperties ?? []).map((property) => {
    const { propertyName, groupName } = property;
    const [definitions, values] =
      groupName === "Conversation Data"
        ? [ofConversation, conversationValues]
        : [ofPerson, personValues];
    const value: unknown = Reflect.get(values, propertyName);
    const definition = definitions[propertyName];
    return { ...property, ...definition, value, originalValue: value, isAgentEditable: true };
  });
}
