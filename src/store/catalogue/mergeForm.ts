import type { ConversationForm } from "@/foundation/records/conversationForm";
import type { PropertyDefinition } from "@/foundation/records/workspace";

/**
 * The form with each attribute as the workspace defines it now. The form alone says whether it is
 * required and where its value is found; an attribute that is not defined any more is left out.
 */
export function mergeForm(
  form: ConversationForm,
  definitions: PropertyDefinition[],
): ConversationForm {
  const attributes = (form.attributes ?? []).flatMap((attribute) => {
    const definition = definitions.find((one) => one.propertyName === attribute.propertyName);
    return definition ? [mergeAttribute(attribute, definition)] : [];
  });
  return { ...form, attributes };
}

function mergeAttribute(
  attribute: PropertyDefinition,
  definition: PropertyDefinition,
): PropertyDefinition {
  const { required: _, elasticPropertyMapper: __, config, ...defined } = definition;
  const mapper: unknown = Reflect.get(Object(attribute.config), "elasticPropertyMapper");
  return {
    ...attribute,
    ...defined,
    config: mapper ? { ...Object(config), elasticPropertyMapper: mapper } : config,
  };
}
