/*
 * Searches for, buys, registers, lists, changes and deletes a workspace's SMS numbers, all by REST
 * under one path; an operation on a single number adds its id to that path.
 */
import type { ChannelRecord } from "@/foundation/records/workspace";
import { path } from "../http/transport";
import { ActiveModel } from "./ActiveModel";

const NUMBERS = "channel/twilio-sms";

/** The workspace's SMS numbers. */
export class Sms extends ActiveModel {
  /**
   * Sent as a POST, so the method alone does not show that it changes nothing; `isRead` has to say
   * it.
   */
  static getAvailableNumbers = this.rest<unknown, [query: object]>("POST", `${NUMBERS}/search`, {
    isRead: true,
  });
  static buyNumberSmsIntegration = this.rest("POST", `${NUMBERS}/buy`);
  static existingNumberSmsIntegration = this.rest("POST", NUMBERS);
  static getAllSmsIntegrations = this.rest<{ data?: ChannelRecord[] }, []>("GET", NUMBERS);
  static getSingleSmsIntegrations = this.rest<{ data?: ChannelRecord }, [id: string]>(
    "GET",
    (id) => path`channel/twilio-sms/${id}`,
  );
  static updateSmsIntegration = this.rest<unknown, [record: { id: string }]>(
    "PATCH",
    ({ id }) => path`channel/twilio-sms/${id}`,
  );
  static deleteSmsIntegration = this.rest<unknown, [id: string]>(
    "DELETE",
    (id) => path`channel/twilio-sms/${id}`,
  );
}
