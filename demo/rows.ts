import type { IncomingHttpHeaders } from "node:http";
import type { UserRecord } from "../src/foundation/records/workspace";
import { Problem } from "./answers.ts";
import type { CustomerSide } from "./customerSide.ts";
import type { Workspace } from "./data/workspace.ts";
import type { Session } from "./sessions.ts";
import type { DemoState } from "./state.ts";

type Method = "GET" | "POST" | "PUT" | "PATCH" | "DELETE";
export type Body = Record<string, unknown>;

/** A request without a session, as its handler sees it. */
export interface OpenCall {
  state: DemoState;
  headers: IncomingHttpHeaders;
  params: Record<string, string>;
  query: Record<string, string>;
  body: Body;
}

export interface Call extends OpenCall {
  session: Session;
  agent: UserRecord;
  workspace: Workspace;
  customers: CustomerSide;
  /** Tells the workspace's apps what the service itself announces. */
  emit: (event: string, data: unknown) => void;
}

interface Common {
  method: Method;
  /** ":name" is one segment, ":name?" may be empty, ":name*" is all that follows. */
  path: string;
  /** The fields of the body; those with "?" may be absent. Without a list the body is free. */
  body?: string[];
  /** The same for the query. Without a list there is none. */
  query?: string[];
  /** Takes only multipart bodies, and leaves the others to a later row. */
  isUpload?: true;
}

export type Row = Common &
  (
    | { open?: false; answer: (call: Call) => unknown }
    /** Needs no session. */
    | { open: true; answer: (call: OpenCall) => unknown }
  );

const PARAMETER = /:(\w+)([?*]?)/g;
const SEGMENTS: Record<string, string> = { "": "[^/]+", "?": "[^/]*", "*": ".+" };

const patternOf = (path: string) =>
  new RegExp(`^${path.replace(PARAMETER, (_, name, kind) => `(?<${name}>${SEGMENTS[kind]})`)}$`);

/** Finds the row of a request; an earlier row wins. */
export function createTable(rows: Row[]) {
  const table = rows.map((row) => ({ row, pattern: patternOf(row.path) }));
  return (method: string | undefined, path: string, type = "") => {
    for (const { row, pattern } of table) {
      if (row.isUpload && !type.startsWith("multipart/form-data")) continue;
      const match = row.method === method && pattern.exec(path);
      if (!match) continue;
      const params = Object.entries(match.groups ?? {});
      return {
        row,
        params: Object.fromEntries(params.map(([name, text]) => [name, decodeURIComponent(text)])),
      };
    }
    throw new Problem(`Nothing answers ${method} ${path}`, 404);
  };
}

export function checkFields(what: string, given: Body, allowed: string[]): void {
  const names = allowed.map((name) => name.replace("?", ""));
  const unknown = Object.keys(given).filter((name) => !names.includes(name));
  const missing = allowed.filter((name) => !name.endsWith("?") && given[name] === undefined);
  if (unknown.length) throw new Problem(`Unknown in the ${what}: ${unknown.join(", ")}`);
  if (missing.length) throw new Problem(`Missing in the ${what}: ${missing.join(", ")}`);
}
