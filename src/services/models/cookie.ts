/*
 * Reads visitors and their conversations with GraphQL queries, and changes a single property of a
 * visitor with a REST call. Each query row becomes a function that sends its arguments as
 * variables and resolves to the field of the answer named like the query. The selections decide
 * which fields come back, so a field that is added to a record type stays undefined until its
 * selection asks for it.
 */
import type { ConversationRecord, Time } from "@/foundation/records/conversation";
import { path } from "../http/transport";
import { HelpdeskGraphQL } from "./graphql";

/**
 * Lists the same eight fields as `CookieRecord`; change the two together.
 */
export const selector = `
  id
  name
  firstName
  lastName
  fakeName
  createdAt
  updatedAt
  type
`;

export const personSelector = `
  id
  firstName
  lastName
  email
  phone
  billingEmail
  billingPhone
  shippingEmail
  shippingPhone
  facebook
  twitter
  imageURL
  updatedAt
  createdAt
  ip
  source
  medium
  campaign
  fakeName
  type
  browserFamily
  eventType
  osName
  browserName
  conversationId
  assignee
  personId
  state
  city
  country
  webpage
  pagePath
  appClientId
`;

export interface CookieRecord {
  id: string;
  name?: string;
  firstName?: string;
  lastName?: string;
  fakeName?: string;
  createdAt?: Time;
  updatedAt?: Time;
  type?: string;
}

export interface VisitorRecord {
  id: string;
  /**
   * Values are unknown on purpose of the type: callers must narrow a field before they use it.
   */
  [field: string]: unknown;
}

interface VisitorsPage {
  visitorsData?: VisitorRecord[];
  todayVisitorsCount?: number;
  todayConversationsCount?: number;
}

/** The visitors of the shop's pages, each known by the id of its browser cookie. */
export class Cookie extends HelpdeskGraphQL {
  static getCookie = this.query<CookieRecord | null, [id: string]>({
    name: "cookieById",
    variables: { id: "ID!" },
    selection: selector,
    values: "inOrder",
  });

  /** The ids of the visitors who are online now. */
  static getCookiesStatuses = this.query<string[]>({ name: "getCookiesStatuses" });

  static getConversationsByCookie = this.query<ConversationRecord[], [cookieId: string]>({
    name: "conversationsByCookie",
    variables: { cookieId: "ID!" },
    selection: `id lastMessageText createdAt updatedAt assignee priority status type appClientId
      subject tags isArchived lastMessageTime facebookConversationType`,
    values: "inOrder",
  });

  /**
   * Arguments are paired with the keys of `variables` by position, so the tuple and that object
   * must keep the same order. For example, `(20, "a", ["c1"], true)` sends 20 as `skipCount` and
   * "a" as `velmarionAppClientId`.
   */
  static getVisitorsData = this.query<
    VisitorsPage,
    [
      skipCount: number,
      velmarionAppClientId: string,
      onlineCookiesList: string[],
      includeCounts: boolean,
    ]
  >({
    name: "getVisitorsData",
    variables: {
      skipCount: "Int",
      velmarionAppClientId: "ID!",
      onlineCookiesList: "[String]",
      includeCounts: "Boolean",
    },
    selection: `visitorsData { ${personSelector} } todayVisitorsCount todayConversationsCount`,
    values: "inOrder",
  });

  static getTotalOnGoingChats = this.query<number>({ name: "getTotalOnGoingChats" });

  static updateProperty = this.restBody<
    unknown,
    [change: { id: string; property: { name: string; value: unknown } }]
  >("POST", ({ id }) => `${this.url}${path`/update_lead_helpdesk/${id}`}`, {
    // The id goes into the path alone; the property's name becomes the key, so `{ name: "vip",
    // value: 1 }` is sent as `{ properties: { vip: 1 } }`.
    body: ({ property }) => ({ properties: { [property.name]: property.value } }),
  });
}
