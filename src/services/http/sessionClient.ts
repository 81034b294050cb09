import { Config } from "@/foundation/config";
import type { AuthToken } from "@/foundation/records/session";
import { getSession } from "@/foundation/storeAccess";
import { userAgent } from "@/platform/device";
import {
  DEFAULT_TIMEOUT,
  type HttpRequest,
  type HttpResponse,
  joinUrl,
  type Method,
  RequestFailure,
  send,
} from "./transport";

export type ClientKind = "ws" | "api";

export interface RequestOptions {
  params?: Record<string, unknown>;
  /** Neither held by a refresh nor answered by one: for the refresh itself. */
  skipAuthRefresh?: boolean;
  /** A POST that changes nothing. Only reads are repeated after a failure. */
  isRead?: boolean;
  /** Milliseconds, for a request that may take longer than the others, or must not. */
  timeout?: number;
  signal?: AbortSignal;
  responseType?: HttpRequest["responseType"];
  /** Of its answers a result may come together with errors: whoever asks tells them apart. */
  isGraphQL?: boolean;
  /** `status: false` is a part of what it answers: whoever asks tells it from a refusal. */
  answersStatus?: boolean;
}

const FURTHER_ATTEMPTS = 5;
const FIRST_DELAY = 200;

let refreshSession: () => Promise<unknown> = async () => {};

/** The store says how a session is refreshed; the promise settles when the refresh has. */
export function refreshSessionWith(refresh: () => Promise<unknown>): void {
  refreshSession = refresh;
}

export function createHeaders(session: AuthToken | "" | undefined): Record<string, string> {
  if (!session) {
    return {
      Accept: "application/json",
      "Content-Type": "application/json",
      "User-Agent": userAgent(),
    };
  }
  return {
    "Content-Type": "application/json;charset=UTF-8",
    Authorization: `Bearer ${session.token}`,
    "x-refresh": session.refresh,
    "x-tenant": session.tenantId,
    "User-Agent": userAgent(),
  };
}

/**
 * Sends requests with the session of the moment. A 401 leads to one refresh for everybody who waits,
 * and then to one repeat.
 */
export class SessionClient {
  readonly baseURL: string;
  private refreshing?: Promise<unknown>;

  constructor(kind: ClientKind) {
    this.baseURL = kind === "api" ? Config.URL.API_URL : Config.URL.WS_URL;
  }

  get<T>(path: string, options?: RequestOptions) {
    return this.request<T>("GET", path, undefined, { isRead: true, ...options });
  }
  post<T>(path: string, body?: unknown, options?: RequestOptions) {
    return this.request<T>("POST", path, body, options);
  }
  put<T>(path: string, body?: unknown, options?: RequestOptions) {
    return this.request<T>("PUT", path, body, options);
  }
  patch<T>(path: string, body?: unknown, options?: RequestOptions) {
    return this.request<T>("PATCH", path, body, options);
  }
  delete<T>(path: string, options?: RequestOptions) {
    return this.request<T>("DELETE", path, undefined, options);
  }

  async request<T>(
    method: Method,
    path: string,
    body?: unknown,
    options: RequestOptions = {},
  ): Promise<HttpResponse<T>> {
    const request = {
      method,
      url: joinUrl(this.baseURL, path) + queryText(options.params),
      body,
      timeout: options.timeout,
      signal: options.signal,
      responseType: options.responseType,
    };
    return this.attempt<T>(request, options, getSession());
  }

  private async attempt<T>(
    request: HttpRequest,
    options: RequestOptions,
    began?: AuthToken,
  ): Promise<HttpResponse<T>> {
    // No repeat begins later: the agent would wait for minutes, and behind a refresh every request.
    const lastStart = Date.now() + (request.timeout ?? DEFAULT_TIMEOUT);
    for (let attempt = 0; ; attempt++) {
      if (!options.skipAuthRefresh) await this.refreshing;
      // What one agent asked for never goes out in the name of another or of nobody, nor into another
      // workspace.
      const session = getSession();
      if (began && !(session && isSameAgent(began, session))) {
        // A refusal, so that nobody takes it for an answer that got lost.
        throw new RequestFailure("The session has ended", request, {
          status: 401,
          data: undefined,
        });
      }
      try {
        const answer = await send<T>({ ...request, headers: createHeaders(session) });
        const refusal = refusalIn(answer.data, options);
        if (refusal) throw new RequestFailure(refusal, request, answer);
        return answer;
      } catch (failure) {
        if (began && !options.skipAuthRefresh && statusOf(failure) === 401) {
          // A slow refusal may be about a token that has been replaced by now.
          if (getSession()?.token === session?.token) await this.refresh();
          return this.attempt<T>(request, { ...options, skipAuthRefresh: true }, began);
        }
        const again = options.isRead && attempt < FURTHER_ATTEMPTS && isPassing(failure);
        const delay = FIRST_DELAY * 2 ** attempt;
        if (!again || request.signal?.aborted || Date.now() + delay > lastStart) throw failure;
        await new Promise((resolve) => setTimeout(resolve, delay));
      }
    }
  }

  private refresh(): Promise<unknown> {
    this.refreshing ??= refreshSession()
      .catch(() => {})
      .finally(() => {
        this.refreshing = undefined;
        Axios.reinitializeAxios();
      });
    return this.refreshing;
  }
}

/** The two shared clients. */
export const Axios = {
  axios: undefined as SessionClient | undefined,
  apiAxios: undefined as SessionClient | undefined,

  getAxiosInstance(kind: ClientKind = "ws") {
    return new SessionClient(kind);
  },
  reinitializeAxios() {
    Axios.axios = Axios.getAxiosInstance("ws");
    Axios.apiAxios = Axios.getAxiosInstance("api");
  },
  resetAxios() {
    Axios.axios = undefined;
    Axios.apiAxios = undefined;
  },
};

export function axiosGetter(kind: ClientKind = "ws"): SessionClient {
  const holder = kind === "ws" ? "axios" : "apiAxios";
  const client = Axios[holder] ?? Axios.getAxiosInstance(kind);
  Axios[holder] = client;
  return client;
}

function isSameAgent(a: AuthToken, b: AuthToken): boolean {
  return a.operatorId === b.operatorId && a.tenantId === b.tenantId;
}

/** Some services refuse with success, and say so in the body. */
function refusalIn(
  body: unknown,
  { isGraphQL, answersStatus }: RequestOptions,
): string | undefined {
  const { errors, status }: { errors?: { message?: string }[]; status?: boolean } = Object(body);
  if (!isGraphQL && Array.isArray(errors) && errors.length > 0) {
    return errors[0]?.message ?? "The service has answered with errors";
  }
  return status === false && !answersStatus ? "The service has refused the request" : undefined;
}

function statusOf(failure: unknown): number | undefined {
  return failure instanceof RequestFailure ? failure.response?.status : undefined;
}

/** No answer, or a service in trouble: the next attempt may do better. */
function isPassing(failure: unknown): boolean {
  const status = statusOf(failure);
  return status === undefined || status === 429 || status >= 500;
}

function queryText(params: Record<string, unknown> = {}): string {
  const given = Object.entries(params).filter(([, value]) => value !== undefined && value !== null);
  const query = given.map(
    ([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`,
  );
  return query.length ? `?${query.join("&")}` : "";
}
