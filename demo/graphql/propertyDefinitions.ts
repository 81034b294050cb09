/*
 * Answers the query for a workspace's property definitions with its orderProperties just as they
 * are stored. No field of PropertyDefinition has a resolver, so a key must be spelled in the
 * record as in the schema.
 */
import type { Subject } from "./subject.ts";

export const propertyDefinitions: Subject = {
  typeDefs: `
    extend type Query {
      getPropertiesConfig: [PropertyDefinition!]!
    }
    type PropertyDefinition {
      propertyName: String!
      displayName: String
      type: String
      imageURL: String
      createdAt: Float
      description: String
      isFilter: Boolean
      isAgentEditable: Boolean
      isComputed: Boolean
      dropdownOption: JSON
      dropdownListOption: [String!]
      isToken: Boolean
      filterType: String
      objectKey: String
      addInForm: Boolean
    }
  `,
  resolvers: {
    Query: {
      getPropertiesConfig: (_source, _args, { workspace }) => workspace.orderProperties,
    },
  },
};
