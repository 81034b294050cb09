import type { Subject } from "./subject.ts";

/** Administration, for which the phone app has no screens. */
export const workspaceSettings: Subject = {
  typeDefs: `
    extend type Query {
      orderStatuses: OrderStatuses
      twitterAccounts: [TwitterAccount!]
      fetchPersonPropertyGroup: PropertyGroups
      fetchEventPropertyGroup: PropertyGroups
      fetchConversationPropertyGroup: PropertyGroups
      getAllCSVfileUploadData: [Upload!]
    }
    extend type Mutation {
      updateOrderStatuses(positiveStatuses: [String], negativeStatuses: [String]): JSON
      deleteTwitterAccount(id: ID!): JSON
      createEventPropertyGroup(EventPropertyGroup: EventPropertyGroup): JSON
      deleteEventPropertyGroup(EventPropertyGroup: EventPropertyGroup): JSON
      deletePersonsNewAttributes(PersonAttributes: PersonAttributes!): JSON
      deleteConversationPropertyGroup(EventPropertyGroup: EventPropertyGroup): JSON
      createConversationPropertyGroup(EventPropertyGroup: EventPropertyGroup): JSON
    }
    scalar EventPropertyGroup
    scalar PersonAttributes
    type OrderStatuses { allStatuses: [String!], activeStatuses: [String!] }
    type TwitterAccount { id: ID!, twitterId: ID, username: String }
    type PropertyGroups { globalEventGroups: [PropertyGroup!], customEventGroups: [PropertyGroup!] }
    type PropertyGroup { name: String, groupId: ID, isGlobal: Boolean }
    type Upload {
      date: Float, email: String, id: ID!, fileName: String, dataType: String, tenantId: ID
      name: String, status: String, totalRecords: Int
    }
  `,
  resolvers: {},
};
