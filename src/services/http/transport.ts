export type Method = "GET" | "POST" | "PUT" | "PATCH" | "DELETE";

export interface HttpRequest {
  method: Method;
  url: string;
  headers?: Record<string, string>;
  /** Sent as JSON. */
  body?: unknown;
  /** Milliseconds until the answer's last byte. */
  timeout?: number;
  signal?: AbortSignal;
  /** "blob" for a file; without it the answer is read as JSON or text. */
  responseType?: "blob";
}

export interface HttpResponse<T = unknown> {
  status: number;
  data: T;
}

/**
 * A request without a 2xx answer. Failures are logged and stored whole, so they know which request
 * they belong to, but not its headers or its body: those carry the session and passwords.
 */
export class RequestFailure extends Error {
  override readonly name = "RequestFailure";
  readonly config: { method: Method; url: string };
  readonly response?: HttpResponse;

  constructor(message: string, request: HttpRequest, response?: HttpResponse) {
    super(message);
    this.config = { method: request.method, url: request.url };
    this.response = response;
  }

  toJSON() {
    return { message: this.message, status: this.response?.status, data: this.response?.data };
  }
}

/**
 * Whether the service may have done what it was asked: it has not answered, or broke off while it was at
 * work. What was refused before it went out is no `RequestFailure`.
 */
export const isAnswerLost = (failure: unknown): boolean =>
  failure instanceof RequestFailure && (failure.response?.status ?? 500) >= 500;

/** The phones set no limit of their own: in a tunnel a request would wait for ever. */
export const DEFAULT_TIMEOUT = 30_000;

export async function send<T>(request: HttpRequest): Promise<HttpResponse<T>> {
  const { method, url, headers, body, timeout = DEFAULT_TIMEOUT, signal, responseType } = request;
  const abort = new AbortController();
  const stop = () => abort.abort();
  signal?.addEventListener("abort", stop);
  const timer = setTimeout(stop, timeout);
  try {
    const answer = await fetch(url, {
      method,
      headers,
      body: body === undefined ? undefined : JSON.stringify(body),
      signal: abort.signal,
    });
    const isFile = responseType === "blob" && answer.ok;
    const data = isFile ? await answer.blob() : parseBody(await answer.text());
    const response = { status: answer.status, data: data as T };
    if (!answer.ok) {
      throw new RequestFailure(
        `Request failed with status code ${answer.status}`,
        request,
        response,
      );
    }
    return response;
  } catch (failure) {
    if (failure instanceof RequestFailure) throw failure;
    if (signal?.aborted) throw new RequestFailure("Request cancelled", request);
    if (abort.signal.aborted) throw new RequestFailure(`timeout of ${timeout}ms exceeded`, request);
    throw new RequestFailure("Network Error", request);
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener("abort", stop);
  }
}

/** JSON where it is JSON; some answers are plain text. */
function parseBody(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/** Exactly one "/" between the two; an absolute address stays as it is. */
export function joinUrl(base: string, path: string): string {
  if (/^[a-z][a-z\d+.-]*:\/\//i.test(path)) return path;
  return `${base.replace(/\/+$/, "")}/${path.replace(/^\/+/, "")}`;
}

/** A path in which each inserted value is one segment or query value, whatever it holds. */
export function path(
  parts: TemplateStringsArray,
  ...values: (string | number | undefined)[]
): string {
  return parts.reduce((built, part, i) => built + encodeURIComponent(values[i - 1] ?? "") + part);
}
