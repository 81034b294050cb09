import { bodyOf, type RestRow, restOperation } from "../http/restRow";
import { axiosGetter, type SessionClient } from "../http/sessionClient";
import type { Method } from "../http/transport";

/** What every model has: a client, and a way to write its REST operations as rows. */
export class BackendModel {
  static get axios(): SessionClient {
    return axiosGetter();
  }

  /** Yields the whole response. */
  static rest<Result = unknown, Args extends unknown[] = [payload: object]>(
    method: Method,
    to: string | ((...args: Args) => string),
    row?: RestRow<Args>,
  ) {
    return restOperation<Result, Args>(this, method, to, row);
  }

  /** Yields the answer's body. */
  static restBody<Result = unknown, Args extends unknown[] = [payload: object]>(
    method: Method,
    to: string | ((...args: Args) => string),
    row?: RestRow<Args>,
  ) {
    return bodyOf(restOperation<Result, Args>(this, method, to, row));
  }
}
