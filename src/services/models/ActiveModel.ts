/*
 * Gives REST models their standard operations on one resource address and checks some records
 * before they are sent. A subclass sets API_URL and, if it wants checks, validations. The static
 * methods read both through `this`, so they must be called on the class itself and not as detached
 * functions. create and updateWorkspace pass through _validate first, while update sends its
 * params unchecked.
 */
import { type HttpResponse, path } from "../http/transport";
import { BackendModel } from "./BackendModel";

export const REQUIRED = "REQUIRED";
export const STRING = "STRING";

/** What a field must be. `required` asks for its presence alone. */
export const Type = {
  string: { type: "string", required: REQUIRED },
  array: { type: "array", required: REQUIRED },
} as const;

type Rule = typeof REQUIRED | (typeof Type)["string" | "array"];

/** Base of the REST models: a resource and its standard operations. */
export class ActiveModel extends BackendModel {
  static API_URL = "";
  static validations?: Record<string, Rule>;

  static fetchAll<Result>(): Promise<HttpResponse<Result>> {
    return this.axios.get(this.API_URL);
  }
  static fetchAllWithPagination<Result>(params: Record<string, unknown>) {
    return this.axios.get<Result>(this.API_URL, { params });
  }
  /**
   * Being async, it turns an error thrown by _validate into a rejected promise, and the post does
   * not go out.
   */
  static async create<Result>(record: Record<string, unknown>) {
    this._validate(record);
    return this.axios.post<Result>(this.API_URL, record);
  }
  static fetchById<Result>(id: string) {
    return this.axios.get<Result>(this.API_URL + path`/${id}`);
  }
  static fetchByIdAndExtraParam<Result>({ id, type }: { id: string; type: string }) {
    return this.axios.get<Result>(this.API_URL + path`/${id}/${type}`);
  }
  /**
   * Without an id it logs, sends nothing and resolves to undefined, so callers must allow for a
   * missing response.
   */
  static async update<Result>(id: string, params: object) {
    if (!id) {
      console.error("ID not found while update the email info");
      return undefined;
    }
    return this.axios.put<Result>(this.API_URL + path`/${id}`, params);
  }
  static async updateWorkspace<Result>(record: Record<string, unknown>) {
    this._validate(record);
    return this.axios.patch<Result>(this.API_URL, record);
  }
  static delete<Result>(id: string, assignTo?: string): Promise<HttpResponse<Result>> {
    return this.axios.delete(this.API_URL + path`/${id}?assignConversationsTo=${assignTo}`);
  }

  /** Fails on the first field that is not what it must be. */
  static _validate(record: Record<string, unknown>): void {
    for (const [field, rule] of Object.entries(this.validations ?? {})) {
      const value = record[field];
      // Presence means a truthy value: an empty text, 0, false and null fail here, while an empty
      // array passes.
      if (rule === REQUIRED) {
        if (!value) throw new Error(`${field} is not defined`);
      } else if (rule.type === "string" && typeof value !== "string") {
        throw new Error(`${field} is not a string`);
      } else if (rule.type === "array" && !Array.isArray(value)) {
        throw new Error(`${field} is not an array`);
      }
    }
  }
}
