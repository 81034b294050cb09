import type { Subject } from "./subject.ts";

export const visitors: Subject = {
  typeDefs: `
    extend type Query {
      getCookiesStatuses: [ID!]!
    }
  `,
  resolvers: {
    Query: {
      getCookiesStatuses: (_source, _args, { workspace }) => [...workspace.onlineVisitors],
    },
  },
};
