/*
 * Builds one GraphQL schema per endpoint from its subjects and exposes each as a POST row. Schemas
 * are assembled when the module loads, so a resolver without a matching field stops the start. At
 * request time the call travels as the GraphQL context to every subject's resolver.
 */
import { buildSchema, type GraphQLSchema, graphql, isObjectType } from "graphql";
import { Problem, Refusal } from "../answers.ts";
import type { Body, Call, Row } from "../rows.ts";
import { analytics } from "./analytics.ts";
import { conversationChanges } from "./conversationChanges.ts";
import { conversations } from "./conversations.ts";
import { files } from "./files.ts";
import { helpSettings } from "./helpSettings.ts";
import { messages } from "./messages.ts";
import { newConversations } from "./newConversations.ts";
import { newCustomers } from "./newCustomers.ts";
import { notes } from "./notes.ts";
import { orders } from "./orders.ts";
import { people } from "./people.ts";
import { propertyDefinitions } from "./propertyDefinitions.ts";
import { sequences } from "./sequences.ts";
import type { Subject } from "./subject.ts";
import { subscriptions } from "./subscriptions.ts";
import { visitors } from "./visitors.ts";
import { workspaceSettings } from "./workspaceSettings.ts";

/** The subjects of each endpoint: a new one is added here. */
const ENDPOINTS: Record<string, Subject[]> = {
  "helpdesk-agent": [
    conversations,
    conversationChanges,
    sequences,
    newConversations,
    newCustomers,
    messages,
    files,
    propertyDefinitions,
    visitors,
    helpSettings,
  ],
  ucp: [people, notes, orders, subscriptions, workspaceSettings],
  analytics: [analytics],
};

export const schemas = Object.fromEntries(
  Object.entries(ENDPOINTS).map(([path, subjects]) => [path, createSchema(subjects)]),
);

export const graphqlRows: Row[] = Object.entries(schemas).map(([path, schema]) => ({
  method: "POST",
  path,
  body: ["query", "variables?"],
  answer: (call) => answerQuery(schema, call),
}));

function createSchema(subjects: Subject[]): GraphQLSchema {
  // The empty root types give the subjects' "extend type" blocks something to extend.
  const schema = buildSchema(
    [
      "scalar JSON",
      "type Query",
      "type Mutation",
      ...subjects.map(({ typeDefs }) => typeDefs),
    ].join("\n"),
  );
  for (const [typeName, fields] of subjects.flatMap((one) => Object.entries(one.resolvers))) {
    const type = schema.getType(typeName);
    for (const [name, resolve] of Object.entries(fields)) {
      const field = isObjectType(type) && type.getFields()[name];
      if (!field) throw new Error(`The schema has no ${typeName}.${name}`);
      // Drops GraphQL's fourth argument, info; resolvers see only source, args and call.
      field.resolve = (source, args, call) => resolve(source as never, args as never, call);
    }
  }
  // Runs after the resolvers are attached, so ??= fills only the gaps. Nested types are left out
  // and keep GraphQL's default of reading the property of the same name.
  for (const root of [schema.getQueryType(), schema.getMutationType()]) {
    for (const field of Object.values(root?.getFields() ?? {})) {
      field.resolve ??= () => {
        throw new Problem(`The demo does not answer "${field.name}" yet`);
      };
    }
  }
  return schema;
}

async function answerQuery(schema: GraphQLSchema, call: Call) {
  const { query, variables } = call.body;
  const { data, errors } = await graphql({
    schema,
    source: String(query),
    variableValues: variables as Body,
    contextValue: call,
  });
  // A refusal is an answer like any other; all else is a mistake in the query or in a resolver.
  const mistakes = errors?.filter(({ originalError }) => !isMeant(originalError)) ?? [];
  // One mistake fails the whole request, even if other fields have data. Refusals alone are
  // returned beside the data.
  if (mistakes.length) throw new Problem(mistakes.map(String).join("\n"));
  return { data, errors };
}

/**
 * Syntax and validation errors have no originalError, so they count as mistakes. The second test
 * keeps a Problem out even where it is also a Refusal.
 */
const isMeant = (failure: unknown) => failure instanceof Refusal && !(failure instanceof Problem);
