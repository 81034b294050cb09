/*
 * Tells the app which visitors are online, from the onlineVisitors of the call's workspace, and
 * declares the shapes of cookies and visitors. The type definitions extend Query and refer to
 * Conversation without declaring either, so they hold only when joined with definitions that do.
 */
import type { Subject } from "./subject.ts";

/** The visitors of the shop's pages, by their cookie ids. */
export const visitors: Subject = {
  typeDefs: `
    extend type Query {
      cookieById(id: ID!): Cookie
      getCookiesStatuses: [ID!]!
      conversationsByCookie(cookieId: ID!): [Conversation!]!
      getVisitorsData(
        skipCount: Int
        velmarionAppClientId: ID!
        onlineCookiesList: [String]
        includeCounts: Boolean
      ): VisitorsPage
      getTotalOnGoingChats: Int!
    }
    type Cookie {
      id: ID!
      name: String
      firstName: String
      lastName: String
      fakeName: String
      createdAt: Float
      updatedAt: Float
      type: String
    }
    type VisitorsPage {
      visitorsData: [Visitor!]!
      todayVisitorsCount: Int
      todayConversationsCount: Int
    }
    type Visitor {
      id: ID!
      firstName: String
      lastName: String
      email: String
      phone: String
      billingEmail: String
      billingPhone: String
      shippingEmail: String
      shippingPhone: String
      facebook: String
      twitter: String
      imageURL: String
      updatedAt: Float
      createdAt: Float
      ip: String
      source: String
      medium: String
      campaign: String
      fakeName: String
      type: String
      browserFamily: String
      eventType: String
      osName: String
      browserName: String
      conversationId: ID
      assignee: String
      personId: ID
      state: String
      city: String
      country: String
      webpage: String
      pagePath: String
      appClientId: ID
    }
  `,
  resolvers: {
    Query: {
      // The spread copies the ids into a new array, so the answer is a snapshot that later
      // arrivals do not alter. With nobody online it is an empty list, which the type [ID!]!
      // allows; null would be an error.
      getCookiesStatuses: (_source, _args, { workspace }) => [...workspace.onlineVisitors],
    },
  },
};
