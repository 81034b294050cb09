/*
 * Lists, creates, changes and deletes the workspace's conversation forms, all under one address to
 * which the form's id is added where a single form is meant.
 */
import { Config } from "@/foundation/config";
import type { ConversationForm } from "@/foundation/records/conversationForm";
import type { RequestOptions } from "../http/sessionClient";
import { path } from "../http/transport";
import { ActiveModel } from "./ActiveModel";

export class Forms extends ActiveModel {
  static override API_URL = `${Config.TENANT_MANAGER_URL}/form`;

  static getAllForms = this.rest<{ data?: ConversationForm[] }, []>("GET", this.API_URL);
  static createNewForm = this.rest<unknown, [form: object]>("POST", this.API_URL);
  /**
   * Needs its own `body`, because the first argument is the id and belongs in the path.
   */
  static updateForm = this.rest<unknown, [formId: string, form: object]>(
    "PUT",
    (formId) => this.API_URL + path`/${formId}`,
    { body: (_, form) => form },
  );
  /** A form has no conversations to hand over, so the base's assignee means nothing here. */
  static override delete<Result>(formId: string, options?: RequestOptions | string) {
    // A string here is the base's assignee and is dropped; only real request options are passed
    // on.
    const given = typeof options === "string" ? undefined : options;
    return this.axios.delete<Result>(this.API_URL + path`/${formId}`, given);
  }
}
