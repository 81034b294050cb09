/*
 * Answers the requests of an in-memory backend that lives inside another HTTP server. A request
 * goes through handle either to control, which runs commands and shows what was recorded, or to
 * serve, which logs it, takes a fault from traffic and lets answerRow run the matching row. What
 * control or a row throws becomes an answer in outcomeOf. A reset replaces the state and the
 * customer side, so the other parts reach both through functions, while traffic, live and the
 * problems array stay the same objects.
 */
import type {
  Server as HttpServer,
  IncomingHttpHeaders,
  IncomingMessage,
  ServerResponse,
} from "node:http";
import { setTimeout as wait } from "node:timers/promises";
import { Problem, Refusal } from "./answers.ts";
import { StreamedEvents } from "./assistant/streamedEvents.ts";
import { createCommands, runCommand } from "./commands.ts";
import { CustomerSide, type Pace } from "./customerSide.ts";
import { type Answer, breakOff, readBody, send } from "./exchange.ts";
import { graphqlRows } from "./graphql/index.ts";
import { Live } from "./live.ts";
import { restRows } from "./rest/index.ts";
import { checkFields, createTable } from "./rows.ts";
import { createState, type StateOptions } from "./state.ts";
import { type LoggedRequest, Traffic } from "./traffic.ts";

export type DemoOptions = StateOptions & { pace?: Pace };
export type Demo = ReturnType<typeof createDemo>;

/** The first part of every path that belongs to the backend. */
const SERVICES = new Set([
  ...["auth", "users", "tenant", "channel", "helpdesk-agent", "ucp", "analytics", "shopify"],
  ...["v1", "v2", "velmarion-people-segment", "brevanto", "bucket", "websocket", "demo", "v0"],
]);

const findRow = createTable([...restRows, ...graphqlRows]);

/** A whole backend, to be put into a server that also serves the app's files. */
export function createDemo(options: DemoOptions = {}) {
  let state = createState(options);
  const traffic = new Traffic();
  const problems: string[] = [];
  const live = new Live({ traffic, problems, state: () => state });
  // The callback reads commands, which is declared further down, so it must not be called while
  // the first CustomerSide is still being constructed.
  const createCustomers = (): CustomerSide =>
    new CustomerSide((answer) => commands.customerWrites(answer), options.pace);
  let customers = createCustomers();
  const commands = createCommands({
    traffic,
    live,
    state: () => state,
    customers: () => customers,
    reset() {
      // The old customers stop first: what they write goes through commands, which would put it
      // into the new state.
      customers.stop();
      customers = createCustomers();
      state = createState(options);
      traffic.calm();
      // Both lists are emptied in place because callers hold references to these very arrays.
      traffic.requests.length = 0;
      problems.length = 0;
    },
  });

  /** Answers a request of the backend; false when it is somebody else's. */
  async function handle(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    const url = new URL(`http://demo${request.url}`);
    const path = url.pathname.slice(1);
    // Empty parts are dropped, so "/v1//users" gives the service "v1" and the name "users".
    const [service = "", name = ""] = path.split("/").filter(Boolean);
    // This comes before the body is read, so the host server can still answer the request from the
    // start.
    if (!SERVICES.has(service)) return false;
    // Socket.IO listens on the server itself.
    if (service === "websocket" && live.isAttached) return true;

    // Requests under /demo/ bypass traffic: they are not logged and take no fault.
    if (service === "demo") send(response, await outcomeOf(path, () => control(request, name)));
    else await serve(request, response, path, Object.fromEntries(url.searchParams));
    return true;
  }

  async function control(request: IncomingMessage, name: string) {
    if (request.method === "POST") return runCommand(commands, name, await readBody(request));
    if (name === "problems") return problems;
    if (name === "requests") return traffic.requests;
    if (name === "app-versioning.json") return state.appVersions;
    throw new Refusal(`There is nothing to see at /demo/${name}`, 404);
  }

  async function serve(
    request: IncomingMessage,
    response: ServerResponse,
    path: string,
    query: Record<string, string>,
  ) {
    const { method = "GET", headers } = request;
    const body = await readBody(request);
    // An app that leaves in the middle of asking has not asked.
    if (!request.complete) return;
    // The name of a GraphQL operation: "query Orders($id: ID)" gives "Orders". Without a query in
    // the body, or with an unnamed one, it stays undefined.
    const operation = /^\s*(?:query|mutation)\s+(\w+)/.exec(String(body.query))?.[1];
    const at = state.clock.now();
    const logged = traffic.log({ at, method, path, operation, query, headers, body });
    const fault = traffic.take(logged);

    let answer: Answer | undefined;
    // With a status in the fault, or with drop "request", the row never runs and the state stays
    // as it was. With drop "answer" it does run, and just its answer is lost.
    if (fault.status) answer = { status: fault.status, body: fault.answer ?? refused("As asked") };
    else if (fault.drop !== "request")
      answer = await outcomeOf(path, () => answerRow(headers, logged));
    const stream = answer?.body instanceof StreamedEvents ? answer.body : undefined;
    // What happens in the middle of a stream is up to the stream.
    const first = stream && fault.after !== undefined ? {} : fault;
    if (first.delay) await wait(first.delay);
    await first.until;

    // An outage is looked up after the waiting, so one that begins during the delay counts too.
    // Status 0 in the log means that no full answer was sent.
    if (!answer || first.drop || traffic.isDown) {
      logged.status = 0;
      if (first.drop === "answer") breakOff(response);
      else request.socket.destroy();
      return;
    }
    if (stream) {
      const writing = { pause: customers.pace.writeEvery, fault, isDown: () => traffic.isDown };
      logged.status = (await stream.write(response, writing)) ? answer.status : 0;
      return;
    }
    logged.status = answer.status;
    send(response, answer);
  }

  function answerRow(headers: IncomingHttpHeaders, { method, path, query, body }: LoggedRequest) {
    const type = headers["content-type"] ?? "";
    const { row, params } = findRow(method, path, type);
    // An empty body passes whatever its content type.
    if (Object.keys(body).length && !/^(application\/json|multipart\/form-data)/.test(type)) {
      throw new Problem(`The body of ${method} ${path} came as "${type}"`, 415);
    }
    checkFields("query", query, row.query ?? []);
    if (row.body) checkFields("body", body, row.body);
    const call = { state, headers, params, query, body };
    // Open rows answer before the session is looked up, so they work without any session headers.
    if (row.open) return row.answer(call);
    const session = state.sessions.fromHeaders(headers);
    const agent = state.agentOf(session);
    const workspace = state.workspace(session.tenantId);
    const emit = (event: string, data: unknown) => live.emit(workspace.id, event, data);
    return row.answer({ ...call, session, agent, workspace, customers, emit });
  }

  async function outcomeOf(path: string, run: () => unknown): Promise<Answer> {
    try {
      return { status: 200, body: await run() };
    } catch (failure) {
      // Anything but a Refusal counts as a failure of the demo itself and becomes a 500. A Refusal
      // keeps its own status, and is recorded among the problems if it is a Problem.
      if (!(failure instanceof Refusal)) {
        problems.push(`The demo failed: ${failure instanceof Error ? failure.stack : failure}`);
        return { status: 500, body: refused("The demo failed.") };
      }
      const { message, status, details } = failure;
      if (failure instanceof Problem) problems.push(`${path}: ${message}`);
      return { status, body: refused(message, details) };
    }
  }

  return {
    handle,
    /** Adds the live events to the server. */
    attachSockets: (server: HttpServer) => live.attach(server),
    close() {
      customers.stop();
      live.close();
    },
    /** What the app did wrong: a journey fails when there is anything. */
    problems,
    requests: traffic.requests,
    commands,
    /** The workspaces and all else that a reset brings back to the seed. */
    get state() {
      // Read through a getter, since a plain property would keep pointing at the state from before
      // a reset.
      return state;
    },
  };
}

const refused = (message: string, details = {}) => ({
  status: false,
  data: { message, ...details },
});
