import { Config } from "@/foundation/config";
import { joinUrl, type Method, RequestFailure, send } from "./transport";

const DEFAULT_TIMEOUT = 3000;

interface Options {
  timeout?: number;
}

/** The sign-in screens read failures as text, whoever they come from. */
export function rejectWithErrorJson(failure: {
  message?: string;
  data?: unknown;
  status?: number;
}): never {
  const { message, data, status } = failure;
  throw JSON.stringify({ message, data, status });
}

async function request<T>(method: Method, path: string, body?: unknown, options?: Options) {
  try {
    return await send<T>({
      method,
      url: joinUrl(Config.URL.WS_URL, path),
      headers: { Accept: "application/json", "Content-Type": "application/json" },
      body,
      timeout: options?.timeout ?? DEFAULT_TIMEOUT,
    });
  } catch (failure) {
    const response = failure instanceof RequestFailure ? failure.response : undefined;
    return rejectWithErrorJson({ message: (failure as Error).message, ...response });
  }
}

/** For requests without a session: no session headers, no repeats, no refresh. */
export const authClient = {
  get: <T>(path: string, options?: Options) => request<T>("GET", path, undefined, options),
  post: <T>(path: string, body?: unknown, options?: Options) =>
    request<T>("POST", path, body, options),
  put: <T>(path: string, body?: unknown, options?: Options) =>
    request<T>("PUT", path, body, options),
};
