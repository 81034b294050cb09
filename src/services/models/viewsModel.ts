import { Config } from "@/foundation/config";
import type { FilterCondition, PermissionFilters, ViewRecord } from "@/foundation/records/view";
import { path } from "../http/transport";
import { ActiveModel, Type } from "./ActiveModel";

const { HELPDESK_SERVICE_URL: helpdesk } = Config;

export interface StatusCountBucket {
  key: string;
  doc_count: number;
}

export interface ViewToCount {
  id: string;
  filters: unknown;
}

/** A custom view as an agent has put it together; one with an id exists already. */
export interface ViewToSave {
  id?: string;
  name: string;
  /** An emoji, or the name of an icon. */
  emoji: string;
  filters: FilterCondition[];
  sharing: { type: string; sharedWith: string[] };
}

export class ViewsModel extends ActiveModel {
  static override API_URL = "tenant/views";
  static override validations = { name: Type.string.required, emoji: Type.string.required };

  static getCount = this.restBody<
    { count?: number },
    [filters: FilterCondition[], permissionFilters: PermissionFilters]
  >("POST", `${helpdesk}/views/counts`, {
    isRead: true,
    body: (filters, permissionFilters) => ({ filters, permissionFilters }),
  });
  static getCountByStatus = this.restBody<
    { buckets?: StatusCountBucket[] },
    [filters: FilterCondition[], status: string, permissionFilters: PermissionFilters]
  >("POST", `${helpdesk}/views/counts/byStatus`, {
    isRead: true,
    body: (filters, status, permissionFilters) => ({ filters, status, permissionFilters }),
  });
  static getMultipleViewsCounts = this.restBody<
    { data?: Record<string, number> },
    [viewsList: ViewToCount[], permissionFilters: PermissionFilters]
  >("POST", `${helpdesk}/multiple-views/counts`, {
    isRead: true,
    body: (viewsList, permissionFilters) => ({ viewsList, permissionFilters }),
  });

  /** The service takes a new view only with the slash at the end. */
  static createView = this.restBody<ViewRecord | "", [view: ViewToSave]>("POST", "tenant/views/");
  static updateView = this.restBody<ViewRecord | "", [view: ViewToSave]>(
    "PUT",
    ({ id }) => path`tenant/views/${id}`,
  );

  static setViewsOrder = this.restBody<unknown, [userId: string, order: string[]]>(
    "POST",
    (userId) => path`tenant/views/order/${userId}`,
    { body: (_, order) => ({ order }) },
  );
  /** The order of one section of the views tab or more, by the section's key. */
  static setAllViewsOrder = this.restBody<
    unknown,
    [userId: string, orders: Record<string, string[]>]
  >("POST", (userId) => path`tenant/views/set-all-orders/${userId}`, {
    body: (_, orders) => ({ orders }),
  });
  static setNonPreferredViewsOrder = this.restBody<unknown, [userId: string, order: string[]]>(
    "POST",
    (userId) => path`tenant/views/non-favorite-order/${userId}`,
    { body: (_, order) => ({ order }) },
  );
}
