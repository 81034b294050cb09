import { Config } from "@/foundation/config";
import { joinUrl, type Method, RequestFailure, send } from "./transport";

/** The sign-in screens read failures as text, whoever they come from. */
export function rejectWithErrorJson(failure: {
  message?: string;
  data?: unknown;
  status?: number;
}): never {
  const { message, data, status } = failure;
  throw JSON.stringify({ message, data, status });
}

async function request<T>(method: Method, path: string, body?: unknown) {
  try {
    return await send<T>({
      method,
      url: joinUrl(Config.URL.WS_URL, path),
      headers: { Accept: "application/json", "Content-Type": "application/json" },
      body,
    });
  } catch (failure) {
    const response = failure instanceof RequestFailure ? failure.response : undefined;
    return rejectWithErrorJson({ message: (failure as Error).message, ...response });
  }
}

/** For requests without a session: no session headers, no repeats, no refresh. */
export const authClient = {
  get: <T>(path: string) => request<T>("GET", path),
  post: <T>(path: string, body?: unknown) => request<T>("POST", path, body),
  put: <T>(path: string, body?: unknown) => request<T>("PUT", path, body),
};
