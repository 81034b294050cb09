/*
 * Reads and changes a workspace's demo state, order statuses, Twitter accounts and property
 * definitions. Demo details go by REST, while statuses, accounts and property groups go by
 * GraphQL. Property definitions use REST as well, except that customers' ones are deleted by a
 * mutation. Constants hold what operations share: the wrapper of REST bodies, the variable of
 * group changes and the selection of group lists.
 */
import type { AttributeLists } from "@/foundation/records/workspace";
import { UCPGraphQL } from "./graphql";

interface PropertyGroup {
  name?: string;
  groupId?: string;
  isGlobal?: boolean;
}

export interface PropertyGroups {
  globalEventGroups?: PropertyGroup[];
  customEventGroups?: PropertyGroup[];
}

/** The operations on property definitions wrap their argument. */
const inData = { body: (data: unknown) => ({ data }) };

const groups = "{ name groupId isGlobal }";
/**
 * One selection serves customers, events and conversations, so the three group queries return the
 * same shape, `PropertyGroups`.
 */
const propertyGroups = `globalEventGroups ${groups} customEventGroups ${groups}`;

/** A variable that is named like its type. */
const groupChange = {
  variables: { EventPropertyGroup: "EventPropertyGroup" },
  values: "inOrder",
} as const;

/** The workspace's details, its order statuses and its property definitions. */
export class Tenant extends UCPGraphQL {
  static getTenantDemoStatus = this.rest<unknown, []>("GET", "/tenant/tenant-detail/demo-status", {
    // The `status` in this answer is data for the caller, whatever it holds. The customer lookups
    // decide that by the properties asked for; here it holds for any call.
    answersStatus: () => true,
  });
  static getSystemMessage = this.rest<unknown, []>("GET", "/shopify/get-error-message");
  static getTenantCreatedAt = this.rest<unknown, []>(
    "GET",
    "/tenant/tenant-detail/tenant-created-time",
  );
  /**
   * Called without an argument it switches the demo off, sending `{ isDemoEnabled: false }`. The
   * default replaces only undefined; a null would be passed on.
   */
  static setTenantDemoStatus = this.rest<unknown, [isDemoEnabled?: boolean]>(
    "POST",
    "/tenant/tenant-detail/toggle-demo",
    { body: (isDemoEnabled = false) => ({ isDemoEnabled }) },
  );

  /**
   * The caller passes the bare definition: `{ name: "a" }` is sent as `{ data: { name: "a" } }`,
   * so wrapping it beforehand would nest it twice.
   */
  static createEventProperty = this.rest<unknown, [data: unknown]>(
    "POST",
    "/tenant/attributes/event/insert",
    inData,
  );
  static deleteEventProperty = this.rest<unknown, [data: unknown]>(
    "POST",
    "/tenant/attributes/event/remove",
    inData,
  );
  static createPersonsListing = this.rest<unknown, [data: unknown]>(
    "POST",
    "/tenant/attributes/people/insert",
    inData,
  );
  static getAllPersonsListing = this.rest<AttributeLists, []>("GET", "/tenant/attributes/people");
  static fetchEventProperty = this.rest<AttributeLists, []>("GET", "/tenant/attributes/event");
  static fetchConversationProperty = this.rest<AttributeLists, []>(
    "GET",
    "/tenant/attributes/conversation",
  );
  static createConversationProperty = this.rest<unknown, [data: unknown]>(
    "POST",
    "/tenant/attributes/conversation/insert",
    inData,
  );
  static deleteConversationProperty = this.rest<unknown, [data: unknown]>(
    "POST",
    "/tenant/attributes/conversation/remove",
    inData,
  );

  static getAllOrderStatuses = this.query<{ allStatuses?: string[]; activeStatuses?: string[] }>({
    name: "getAllOrderStatuses",
    field: "orderStatuses",
    selection: "allStatuses activeStatuses",
  });
  static updateOrderStatuses = this.mutation<
    unknown,
    [{ positiveStatuses?: string[]; negativeStatuses?: string[] }]
  >({
    name: "updateOrderStatuses",
    variables: { positiveStatuses: "[String]", negativeStatuses: "[String]" },
  });
  static getAllTwitterAccounts = this.query<
    { id: string; twitterId?: string; username?: string }[]
  >({
    name: "getAllTwitterAccounts",
    field: "twitterAccounts",
    selection: "id twitterId username",
  });
  /**
   * The operation bears the method's name, but its reply is read from `deleteTwitterAccount`.
   */
  static deleteTwitterAccountForId = this.mutation<unknown, [id: string]>({
    name: "deleteTwitterAccountForId",
    field: "deleteTwitterAccount",
    variables: { id: "ID!" },
    values: "inOrder",
  });

  /**
   * The argument is the group itself and not an object of variables: `{ name: "a" }` becomes `{
   * EventPropertyGroup: { name: "a" } }`.
   */
  static createEventPropertyGroup = this.mutation<unknown, [group: unknown]>({
    name: "createEventPropertyGroup",
    ...groupChange,
  });
  static deleteEventPropertyGroup = this.mutation<unknown, [group: unknown]>({
    name: "deleteEventPropertyGroup",
    ...groupChange,
  });
  /**
   * The service knows this as `deletePersonsNewAttributes`, and without a `field` the reply is
   * read under that name too, so `name` cannot follow the method's name.
   */
  static deletePersonsListing = this.mutation<unknown, [attributes: unknown]>({
    name: "deletePersonsNewAttributes",
    variables: { PersonAttributes: "PersonAttributes!" },
    values: "inOrder",
  });
  static fetchPersonPropertyGroups = this.query<PropertyGroups>({
    name: "fetchPersonPropertyGroup",
    selection: propertyGroups,
  });
  static fetchEventPropertyGroups = this.query<PropertyGroups>({
    name: "fetchEventPropertyGroup",
    selection: propertyGroups,
  });
  static fetchConversationPropertyGroups = this.query<PropertyGroups>({
    name: "fetchConversationPropertyGroup",
    selection: propertyGroups,
  });
  /**
   * Conversation groups travel in the variable `EventPropertyGroup` too, so a change to
   * `groupChange` affects them along with the event groups.
   */
  static deleteConversationPropertyGroup = this.mutation<unknown, [group: unknown]>({
    name: "deleteConversationPropertyGroup",
    ...groupChange,
  });
  static createConversationPropertyGroup = this.mutation<unknown, [group: unknown]>({
    name: "createConversationPropertyGroup",
    ...groupChange,
  });
  static csvUploadersTrackingData = this.query<Record<string, unknown>[]>({
    name: "getAllCSVfileUploadData",
    selection: "date email id fileName dataType tenantId name status totalRecords",
  });
}
