import { Config } from "@/foundation/config";
import { axiosGetter, type ClientKind, type SessionClient } from "../http/sessionClient";
import { BackendModel } from "./BackendModel";

type Variables = Record<string, unknown>;

interface Answer {
  data?: Record<string, unknown> | null;
  errors?: { message: string }[];
}

interface Run {
  query: string;
  variables?: Variables;
  /** The field of the answer that holds the result. */
  queryName: string;
  skipAuthRefresh?: boolean;
  /** A change; a mutation always is one. */
  isChange?: boolean;
}

export interface GraphQLRow<Args extends unknown[]> {
  /** The operation's name. */
  name: string;
  /** The field that it asks for, where it bears another name. */
  field?: string;
  /** Each variable with its type; the field takes them as arguments of the same names. */
  variables?: Record<string, string>;
  /** What to take of the result; nothing for a plain value. */
  selection?: string;
  /**
   * The variables' values, where the first argument is not a record that holds them by name:
   * "inOrder" takes the arguments in the order of the variables.
   */
  values?: "inOrder" | ((...args: Args) => Variables);
  /** Not repeated, whatever the service reports. */
  isSentOnce?: true;
  /** A query by its keyword, with which the service changes something: handled like a mutation. */
  isChange?: true;
}

/** An operation of a model; the text that it sends can be checked against a schema. */
export interface GraphQLOperation<Result, Args extends unknown[]> {
  (...args: Args): Promise<Result>;
  text: string;
}

const ATTEMPTS = 5;
const CONNECTION_RESET = "read ECONNRESET";

const isMutation = (query: string) => query.trimStart().startsWith("mutation");

/** Base of the GraphQL models. One switch chooses the client for all of them. */
export class AbstractGraphQL extends BackendModel {
  static url?: string;
  static selectBaseUrl: ClientKind = "ws";

  static setURL(url: string): void {
    this.url = url;
  }
  static async setAxiosBaseUrl(kind: ClientKind = "ws"): Promise<void> {
    AbstractGraphQL.selectBaseUrl = kind;
  }
  static override get axios(): SessionClient {
    return this.client();
  }
  protected static client(): SessionClient {
    return axiosGetter(AbstractGraphQL.selectBaseUrl);
  }

  static async request(
    query: string,
    variables?: Variables,
    skipAuthRefresh = false,
    isChange = isMutation(query),
  ) {
    if (!this.url) throw new Error("URL must be defined!");
    const options = { skipAuthRefresh, isRead: !isChange, isGraphQL: true };
    return (await this.client().post<Answer>(this.url, { query, variables }, options)).data;
  }

  static async run({ query, variables, queryName, isChange }: Run): Promise<unknown> {
    return resultOf(await this.request(query, variables, false, isChange), queryName);
  }

  static query<Result, Args extends unknown[] = []>(row: GraphQLRow<Args>) {
    return graphqlOperation<Result, Args>(this, "query", row);
  }
  static mutation<Result, Args extends unknown[] = [variables: object]>(row: GraphQLRow<Args>) {
    return graphqlOperation<Result, Args>(this, "mutation", row);
  }
}

function graphqlOperation<Result, Args extends unknown[]>(
  model: typeof AbstractGraphQL,
  kind: "query" | "mutation",
  { name, field = name, variables = {}, selection, values, isSentOnce, isChange }: GraphQLRow<Args>,
): GraphQLOperation<Result, Args> {
  const names = Object.keys(variables);
  const declared = names.map((each) => `$${each}: ${variables[each]}`).join(", ");
  const passed = names.map((each) => `${each}: $${each}`).join(", ");
  const text = `${kind} ${name}${declared && `(${declared})`} {
  ${field}${passed && `(${passed})`}${selection ? ` { ${selection} }` : ""}
}`;
  const valuesOf = (args: Args): Variables => {
    if (values === "inOrder") return Object.fromEntries(names.map((each, i) => [each, args[i]]));
    return values ? values(...args) : ((args[0] ?? {}) as Variables);
  };
  const operation = async (...args: Args) => {
    const given = valuesOf(args);
    const sent = Object.fromEntries(names.map((each) => [each, given[each]]));
    const { run } = isSentOnce ? AbstractGraphQL : model;
    const request = { query: text, variables: sent, queryName: field, isChange };
    return (await run.call(model, request)) as Result;
  };
  return Object.assign(operation, { text });
}

/**
 * What the service has answered. Errors in the place of the result are a failure, for a read as for a
 * change: an empty answer says that there is nothing. A result that came with errors stays a result.
 */
function resultOf({ data, errors }: Answer, queryName: string): unknown {
  const result = data?.[queryName];
  const failure = errors?.[0]?.message;
  const isMissing = result === null || result === undefined;
  if (!data || (isMissing && failure !== undefined)) throw new Error(failure ?? "Error Occured");
  return result;
}

const wasReset = ({ errors }: Answer) => errors?.[0]?.message === CONNECTION_RESET;
const isEmpty = ({ data, errors }: Answer) => !data && !errors?.length;

/** Changes are sent once: after a lost answer nobody knows whether they were made. */
const attemptsFor = (isChange: boolean) => (isChange ? 1 : ATTEMPTS);

export class HelpdeskGraphQL extends AbstractGraphQL {
  static override url: string = Config.HELPDESK_SERVICE_URL;

  static override async run(run: Run) {
    const { query, variables, queryName, skipAuthRefresh, isChange = isMutation(query) } = run;
    for (let left = attemptsFor(isChange) - 1; ; left--) {
      const answer = await this.request(query, variables, skipAuthRefresh, isChange);
      const failure = answer.errors?.[0]?.message;
      if (failure?.includes("Email address is not verified")) throw new Error(failure);
      const isWorthRepeating = isEmpty(answer) || (wasReset(answer) && !answer.data?.[queryName]);
      if (!left || !isWorthRepeating) return resultOf(answer, queryName);
    }
  }

  static getTotalConversations = this.query<number, [{ fromDate: number; toDate: number }]>({
    name: "getTotalConversations",
    variables: { fromDate: "Float", toDate: "Float" },
  });
}

export class UCPGraphQL extends AbstractGraphQL {
  static override url = "ucp";

  static override async run({ query, variables, queryName, isChange = isMutation(query) }: Run) {
    for (let left = attemptsFor(isChange) - 1; ; left--) {
      const answer = await this.request(query, variables, false, isChange);
      if (!left || !wasReset(answer)) return resultOf(answer, queryName);
    }
  }
}

/** The same bases for the API service, with a switch of their own. */
export class AbstractGraphQLAPI extends AbstractGraphQL {
  static override selectBaseUrl: ClientKind = "api";

  static override async setAxiosBaseUrl(kind: ClientKind = "api"): Promise<void> {
    AbstractGraphQLAPI.selectBaseUrl = kind;
  }
  static override get axios(): SessionClient {
    return axiosGetter("api");
  }
  protected static override client(): SessionClient {
    return axiosGetter(AbstractGraphQLAPI.selectBaseUrl);
  }
}

export class UCPGraphQLAPI extends AbstractGraphQLAPI {
  static override url = UCPGraphQL.url;
  static override run = UCPGraphQL.run;
}
