/*
 * Declares the requests that list, read, delete and save webhook targets, built with the `rest`
 * helper of the base class. The list and the saving share one address, and the others append an
 * escaped id.
 */
import type { HttpTargetRecord } from "@/foundation/records/workspace";
import { path } from "../http/transport";
import { ActiveModel } from "./ActiveModel";

/** The webhooks that agents can trigger for a conversation. */
export class HttpTarget extends ActiveModel {
  /**
   * Static fields are set from top to bottom, so this has to stay above the requests that read it.
   */
  static override API_URL = "tenant/http-targets";

  static fetchAllTargets = this.rest<{ data?: HttpTargetRecord[] }, []>("GET", this.API_URL);
  static fetchSingleTarget = this.rest<{ data?: HttpTargetRecord }, [id: string]>(
    "GET",
    (id) => path`tenant/http-targets/${id}`,
  );
  static deleteSingleTarget = this.rest<unknown, [id: string]>(
    "DELETE",
    (id) => path`tenant/http-targets/${id}`,
  );
  static saveTarget = this.rest<unknown, [target: object]>("POST", this.API_URL);
}
