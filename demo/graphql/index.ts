import { buildSchema, type GraphQLSchema, graphql, isObjectType } from "graphql";
import { Problem, Refusal } from "../answers.ts";
import type { Body, Call, Row } from "../rows.ts";
import { propertyDefinitions } from "./propertyDefinitions.ts";
import type { Subject } from "./subject.ts";
import { visitors } from "./visitors.ts";

/** The subjects of each endpoint: a new one is added here. */
const ENDPOINTS: Record<string, Subject[]> = {
  "helpdesk-agent": [propertyDefinitions, visitors],
};

export const graphqlRows: Row[] = Object.entries(ENDPOINTS).map(([path, subjects]) => {
  const schema = createSchema(subjects);
  return {
    method: "POST",
    path,
    body: ["query", "variables?"],
    answer: (call) => answerQuery(schema, call),
  };
});

function createSchema(subjects: Subject[]): GraphQLSchema {
  const schema = buildSchema(
    ["scalar JSON", "type Query", ...subjects.map(({ typeDefs }) => typeDefs)].join("\n"),
  );
  for (const [typeName, fields] of subjects.flatMap((one) => Object.entries(one.resolvers))) {
    const type = schema.getType(typeName);
    for (const [name, resolve] of Object.entries(fields)) {
      const field = isObjectType(type) && type.getFields()[name];
      if (!field) throw new Error(`The schema has no ${typeName}.${name}`);
      field.resolve = (source, args, call) => resolve(source as never, args as never, call);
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
  if (mistakes.length) throw new Problem(mistakes.map(String).join("\n"));
  return { data, errors };
}

const isMeant = (failure: unknown) => failure instanceof Refusal && !(failure instanceof Problem);
