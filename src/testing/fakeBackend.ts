import { vi } from "vitest";

export interface SentRequest {
  method: string;
  /** The address without its origin, with the query. */
  path: string;
  headers: Record<string, string>;
  /** What the JSON text held, or an upload's parts by name. */
  body: unknown;
}

/**
 * Takes the place of the network and records what is sent. Give it the answers in their order, or a
 * function that answers each request: a record becomes a 200 with this body, a `Response` goes out as
 * it is, and an `Error` is a connection that failed.
 */
export function fakeBackend(answers: unknown[] | ((request: SentRequest) => unknown)) {
  const requests: SentRequest[] = [];
  const next = Array.isArray(answers) ? takeInTurn([...answers]) : answers;
  const real = globalThis.fetch;

  vi.stubGlobal("fetch", async (url: string, init: RequestInit = {}) => {
    // Files that the browser holds itself.
    if (/^(blob|data):/.test(url)) return real(url, init);
    const request = {
      method: init.method ?? "GET",
      path: url.replace(/^\w+:\/\/[^/]+/, ""),
      headers: Object.fromEntries(new Headers(init.headers)),
      body: readBody(init.body),
    };
    requests.push(request);
    const aborted = new Promise<never>((_, reject) => {
      init.signal?.addEventListener("abort", () => reject(init.signal?.reason));
    });
    const answer = await Promise.race([aborted, next(request)]);
    if (answer instanceof Error) throw answer;
    return answer instanceof Response ? answer : Response.json(answer ?? null);
  });
  return requests;
}

/** An answer that never comes. */
export const SILENCE = new Promise<never>(() => {});

function takeInTurn(answers: unknown[]) {
  return ({ method, path }: SentRequest) => {
    if (answers.length) return answers.shift();
    return new Response(`Nobody expected ${method} ${path}`, { status: 400 });
  };
}

function readBody(body: RequestInit["body"]): unknown {
  if (typeof body === "string") return JSON.parse(body);
  return body instanceof FormData ? Object.fromEntries(body) : undefined;
}
