import type { IncomingHttpHeaders } from "node:http";

/** A request as journeys look it up. Live events that the app sends are here too, as "EMIT". */
export interface LoggedRequest {
  at: number;
  method: string;
  path: string;
  /** The name of a GraphQL operation. */
  operation?: string;
  query: Record<string, string>;
  headers: IncomingHttpHeaders;
  body: Record<string, unknown>;
  /** What it was answered; nothing while it waits, 0 when the connection was dropped. */
  status?: number;
}

/** Trouble for the next requests that fit. */
export interface Fault {
  /** How the path begins; every path without it. */
  path?: string;
  method?: string;
  operation?: string;
  /** How many requests it hits; 1 unless told otherwise. */
  times?: number;
  /** Milliseconds that the answer is held back. */
  delay?: number;
  /** Holds the answer back until this is done, for a test in the same process. */
  until?: Promise<unknown>;
  /** Answers with this status in place of doing what was asked. */
  status?: number;
  /** The body that goes with the status. */
  answer?: unknown;
  /** Drops the connection: before anything is done, or when only the answer is missing. */
  drop?: "request" | "answer";
  /**
   * Lets so many bytes of a streamed answer through before `delay`, `until` or `drop` hits it. Below
   * 1 it is a share of the answer.
   */
  after?: number;
  /** Ends a streamed answer there, as if it was whole or with an "error" event. */
  ends?: "early" | "error";
}

const LOG_LENGTH = 1000;
const LOGGED_HEADERS = ["authorization", "x-refresh", "x-tenant", "content-type", "accept"];

/** The request log and the trouble that journeys make. */
export class Traffic {
  readonly requests: LoggedRequest[] = [];
  isDown = false;
  private faults: Fault[] = [];

  log(request: LoggedRequest): LoggedRequest {
    const shown = LOGGED_HEADERS.map((name) => [name, request.headers[name]]);
    const logged = { ...request, headers: Object.fromEntries(shown) };
    this.requests.push(logged);
    if (this.requests.length > LOG_LENGTH) this.requests.shift();
    return logged;
  }

  add(fault: Fault): void {
    this.faults.push({ times: 1, ...fault });
  }

  /** The fault for this request, if one is waiting. */
  take({ method, path, operation }: LoggedRequest): Fault {
    if (this.isDown) return { drop: "request" };
    const fault = this.faults.find(
      (one) =>
        path.startsWith(one.path ?? "") &&
        (one.method ?? method) === method &&
        (one.operation ?? operation) === operation,
    );
    if (!fault) return {};
    fault.times = (fault.times ?? 1) - 1;
    if (fault.times <= 0) this.faults = this.faults.filter((one) => one !== fault);
    return fault;
  }

  calm(): void {
    this.faults = [];
    this.isDown = false;
  }
}
