import type { RequestOptions, SessionClient } from "./sessionClient";
import type { HttpResponse, Method } from "./transport";

export interface RestRow<Args extends unknown[]> {
  /** The body; without it a POST, PUT or PATCH sends its first argument as it is. */
  body?: (...args: Args) => unknown;
  /** True for a POST that only reads, false for a GET that changes something. */
  isRead?: boolean;
  timeout?: RequestOptions["timeout"];
  responseType?: RequestOptions["responseType"];
  answersStatus?: (...args: Args) => boolean;
  params?: (...args: Args) => Record<string, unknown>;
}

type PathOf<Args extends unknown[]> = string | ((...args: Args) => string);

const WITH_BODY: Method[] = ["POST", "PUT", "PATCH"];

/** One REST operation: what is sent where. `model.axios` is asked at each call. */
export function restOperation<Result, Args extends unknown[]>(
  model: { readonly axios: SessionClient },
  method: Method,
  path: PathOf<Args>,
  row: RestRow<Args> = {},
): (...args: Args) => Promise<HttpResponse<Result>> {
  return (...args) => {
    const body = row.body ? row.body(...args) : WITH_BODY.includes(method) ? args[0] : undefined;
    const options: RequestOptions = {
      isRead: row.isRead ?? method === "GET",
      timeout: row.timeout,
      responseType: row.responseType,
      answersStatus: row.answersStatus?.(...args),
    };
    if (row.params) options.params = row.params(...args);
    const to = typeof path === "string" ? path : path(...args);
    return model.axios.request<Result>(method, to, body, options);
  };
}

/** The same for callers that want the answer's body alone. */
export function bodyOf<Result, Args extends unknown[]>(
  operation: (...args: Args) => Promise<HttpResponse<Result>>,
): (...args: Args) => Promise<Result> {
  return async (...args) => (await operation(...args)).data;
}
