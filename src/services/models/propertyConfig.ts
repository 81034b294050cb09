/*
 * Reads the definitions of order properties with a query that takes no variables; the space ending
 * the selection's first string keeps two field names apart.
 */
import type { PropertyDefinition } from "@/foundation/records/workspace";
import { HelpdeskGraphQL } from "./graphql";

export class PropertyConfig extends HelpdeskGraphQL {
  /** The definitions of the orders' properties. */
  static get = this.query<PropertyDefinition[] | null | undefined>({
    name: "getPropertiesConfig",
    selection:
      "propertyName displayName type imageURL createdAt description isFilter isAgentEditable " +
      "isComputed dropdownOption dropdownListOption isToken filterType objectKey addInForm",
  });
}
