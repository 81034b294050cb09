import type { Call } from "../rows.ts";

type Resolver = (source: never, args: never, call: Call) => unknown;

/** A part of an endpoint's schema, with what answers it. */
export interface Subject {
  /** May extend Query and Mutation and use the scalar JSON. */
  typeDefs: string;
  /** By type and field. A field without one is read from its record. */
  resolvers: Record<string, Record<string, Resolver>>;
}
