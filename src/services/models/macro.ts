/*
 * Points the shared record model at the macros' address and requires a name and a list of actions.
 */
import type { MacroRecord } from "@/foundation/records/macro";
import { ActiveModel, Type } from "./ActiveModel";

/** What `Macro.fetchAll` answers. */
export interface MacroList {
  macros?: MacroRecord[];
}

/** The saved replies. */
export class Macro extends ActiveModel {
  static override API_URL = "tenant/macros";
  static override validations = { name: Type.string.required, actions: Type.array.required };
}
