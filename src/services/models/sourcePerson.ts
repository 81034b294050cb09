/*
 * Looks up, searches, changes and exports customers, and reads the records that shops and partners
 * keep of them. The GraphQL and REST functions are built once, as static fields, while the class
 * is set up. Private queries hold the request details, and small methods around them refuse empty
 * ids, unwrap one field or choose between two searches. Static fields are set from top to bottom,
 * so one that another reads while being built, such as `search`, must stay above it. Queries with
 * `values: "inOrder"` match the call's arguments to `variables` by position, so both orders have
 * to change together.
 */
import { Config } from "@/foundation/config";
import type {
  ChargeRecord,
  LoyaltyRecord,
  PersonProperties,
  PersonRecord,
  SourcePersonRecord,
} from "@/foundation/records/person";
import { joinUrl, path, send } from "../http/transport";
import { UCPGraphQL } from "./graphql";

type Fields = Record<string, unknown>;

/**
 * Shared by the two selections below: a field added here is also requested by the queries built on
 * either of them.
 */
const CONTACT = `firstName lastName email phone billingEmail billingPhone shippingEmail
  shippingPhone facebook twitter imageURL updatedAt`;
const PERSON = `id ${CONTACT} ip createdAt visits ltv ordersCount aov fakeName type`;
const SOURCE_PERSON = `uid appClientId ${CONTACT}`;

const inShops = { id: "String!", appClientIdList: "[String!]" };

/** The customers, and each shop's own record of them. */
export class SourcePerson extends UCPGraphQL {
  static getAll = this.query<PersonRecord[], [updatedAt: number]>({
    name: "persons",
    variables: { updatedAt: "Float!" },
    values: "inOrder",
    selection: `${PERSON} city state country postcode`,
  });
  /**
   * The operation is called `source`, but its reply is read from `person`; `field` is needed
   * wherever the two names differ.
   */
  private static person = this.query<PersonRecord | null, [uid: string]>({
    name: "source",
    field: "person",
    variables: { uid: "ID!" },
    values: "inOrder",
    selection: PERSON,
  });
  /**
   * Being `async` turns the refusal of an empty id into a rejected promise, so callers handle it
   * like a failed request.
   */
  static async getOne(uid: string) {
    if (!uid) throw new Error("ID not defined");
    return this.person(uid);
  }
  static getAllAddresses = this.query<Fields[], [personId: string]>({
    name: "getAllAddresses",
    field: "addressesByPerson",
    variables: { personId: "ID!" },
    values: "inOrder",
    selection: "type line1 line2 postcode city state country",
  });
  static searchSourcePersonByEmail = this.query<
    Pick<PersonRecord, "email" | "firstName" | "lastName">[],
    [email: string]
  >({
    name: "searchSourcePersonByEmail",
    variables: { email: "String" },
    values: "inOrder",
    selection: "email firstName lastName",
  });

  private static acquisition = this.query<{ acquisition?: Fields }, [uid: string]>({
    name: "acquisition",
    field: "person",
    variables: { uid: "ID!" },
    values: "inOrder",
    selection: "acquisition { content medium source campaign lastInteraction }",
    isSentOnce: true,
  });
  /**
   * For a customer whom the service does not know there is no object to read `acquisition` from,
   * so the call rejects. `cookies` does the same, while `sourcepersons` answers undefined.
   */
  static async trafficSource(uid: string) {
    return (await this.acquisition(uid)).acquisition;
  }
  private static visitors = this.query<{ cookies?: { id: string }[] }, [uid: string]>({
    name: "cookies",
    field: "person",
    variables: { uid: "ID!" },
    values: "inOrder",
    selection: "cookies { id }",
    isSentOnce: true,
  });
  static async cookies(uid: string) {
    return (await this.visitors(uid)).cookies;
  }
  private static inEachShop = this.query<
    { sourcepersons?: SourcePersonRecord[] } | null,
    [uid: string]
  >({
    name: "sourcepersons",
    field: "person",
    variables: { uid: "ID!" },
    values: "inOrder",
    selection: `sourcepersons { ${SOURCE_PERSON} }`,
    isSentOnce: true,
  });
  /**
   * The `?.` lets an unknown customer pass for one without shop records: a null person gives
   * undefined and no rejection.
   */
  static async sourcepersons(uid: string) {
    return (await this.inEachShop(uid))?.sourcepersons;
  }

  static getLocationByIP = this.query<Fields, [ip: string]>({
    name: "location",
    variables: { ip: "String!" },
    values: "inOrder",
    selection: "city country countryCode regionName timezone zip region",
  });
  /**
   * Both searches spread this, so they share the operation name, the variables and the selection,
   * and differ only in the field they ask for.
   */
  private static search = {
    name: "searchByName",
    variables: { query: "String!", isPhone: "Boolean" },
    selection: PERSON,
  };
  private static persons = this.query<PersonRecord[], [{ query: string; isPhone: boolean }]>({
    ...this.search,
    field: "searchPersonsByName",
  });
  private static cookiesAndPersons = this.query<
    PersonRecord[],
    [{ query: string; isPhone: boolean }]
  >({ ...this.search, field: "searchPersonsAndCookiesByName" });
  /** The kind "cookiesAndPersons" finds visitors too. */
  static searchByName(query: string, kind = "persons", isPhone = false) {
    // Any text other than exactly "cookiesAndPersons" searches persons only, so a misspelt kind
    // gives narrower results and no error.
    const search = kind === "cookiesAndPersons" ? this.cookiesAndPersons : this.persons;
    // The chosen function is called detached from the class, so what `query` builds must not rely
    // on `this`.
    return search({ query, isPhone });
  }
  private static clientMetric = this.query<
    { eventsCount?: number; personsCount?: number },
    [id: string]
  >({
    name: "getCountMetrics",
    field: "clientMetric",
    variables: { id: "ID!" },
    values: "inOrder",
    selection: "eventsCount personsCount",
  });
  static async getCountMetrics(id: string) {
    // `ID!` rules out null, but an empty string is still a valid ID to GraphQL, so it has to be
    // caught here.
    if (!id) throw new Error("ID not found");
    return this.clientMetric(id);
  }
  /** Asked without a session. */
  static async getConnectorDetails(appClientId: string) {
    if (!appClientId) throw new Error("ID not found");
    // `path` encodes the id, so that a slash in it cannot begin another segment.
    const to = path`v1/auth/verify-appclientid/${appClientId}`;
    return send<unknown>({ method: "GET", url: joinUrl(Config.URL.API_URL, to) });
  }

  static createVelmarionSourcePerson = this.mutation<
    SourcePersonRecord,
    [{ email: string; velmarionAppId: string; personId: string }]
  >({
    name: "createVelmarionSourcePerson",
    variables: { email: "ID!", velmarionAppId: "ID!", personId: "ID!" },
    selection: SOURCE_PERSON,
  });
  static filterPersons = this.query<
    Fields,
    [{ sorter: object; filters?: object[]; page?: number; size?: number; search: string }]
  >({
    name: "filterPersons",
    field: "personsByFilter",
    variables: {
      sorter: "SortingInput!",
      filters: "[PersonFilterInput]",
      page: "Int",
      size: "Int",
      search: "String!",
    },
    selection: `personsCount totalPersonsCount
      personsSummary { totalRevenue totalQtyRefund maxRevenue totalOrder totalAov }
      persons {
        id firstName lastName email visits ltv lastOrderAt firstOrderAt ordersCount refunds aov
        createdAt updatedAt tags city state country postcode coupons source medium campaign
      }`,
  });
  /**
   * Serves only for its text, which `downloadPersonsAsCSV` posts by REST: the reply is a file and
   * not the JSON of a GraphQL answer.
   */
  private static csv = this.query<unknown, [{ filters?: object[] }]>({
    name: "downloadPersonsAsCSV",
    variables: { filters: "[FilterInput]" },
  });
  /**
   * The file is in the `data` of the response. As a blob its content stays as it came: `12`
   * remains two characters, where reading it as JSON would give a number.
   */
  static downloadPersonsAsCSV = this.rest<Blob, [{ filters?: object[] }]>("POST", this.url, {
    isRead: true,
    responseType: "blob",
    // A GraphQL request put together by hand, so the names in `variables` must match those that
    // `csv` declares. An empty filter list is sent as `{ filters: [] }`.
    body: ({ filters }) => ({ query: this.csv.text, variables: { filters } }),
  });
  static createSegment = this.mutation<unknown, [{ name: string; filters: object[] }]>({
    name: "createSegment",
    variables: { name: "String!", filters: "[FilterInput]!" },
  });
  static fetchSegments = this.query<{ name?: string; filters?: Fields[] }[]>({
    name: "fetchSegments",
    field: "segments",
    selection: "name filters { property operator value }",
  });
  static removePersons = this.mutation<unknown, [{ ids: string[] }]>({
    name: "removePersons",
    variables: { ids: "[ID!]!" },
  });

  static getPersonProperties = this.restBody<
    PersonProperties,
    [id: string, type: string | undefined, properties: string[]]
  >("POST", `${this.url}/getPersonProperties`, {
    isRead: true,
    // A workspace may have a property of that name.
    answersStatus: (_id, _type, properties) => properties.includes("status"),
    body: (id, type, properties) => ({ id, type, properties }),
  });
  static downloadPersonCSV = this.restBody<
    unknown,
    [{ appliedFilterGroups: unknown; operatorEmail: string }]
  >("POST", "analytics/customer_csv", {
    body: ({ appliedFilterGroups, operatorEmail }) => ({ appliedFilterGroups, operatorEmail }),
  });
  static getPersonPropertiesByEmail = this.restBody<
    PersonProperties,
    [properties: string[], propertyName: string, type: string, value: string]
  >("POST", `${this.url}/getPersonPropertiesByEmail`, {
    isRead: true,
    // As in `getPersonProperties`: once "status" is among the properties asked for, the `status`
    // in the answer is the customer's own value and not the outcome of the request.
    answersStatus: (properties) => properties.includes("status"),
    body: (properties, propertyName, type, value) => ({ properties, propertyName, type, value }),
  });
  /** `appClientId` is the shop connection that the edit is made for. */
  static updateProperty = this.restBody<
    unknown,
    [{ id: string; property: { name: string; value: unknown }; appClientId?: string }]
  >("POST", ({ id }) => this.url + path`/update_customer_props_helpdesk/${id}`, {
    // The property's name becomes the key: `{ name: "city", value: "Oslo" }` is sent as `{
    // properties: { city: "Oslo" } }`. The id stays out of the body, since the path carries it.
    body: ({ property, appClientId }) => ({
      properties: { [property.name]: property.value },
      appClientId,
    }),
  });

  static fetchSmileIOProperties = this.query<
    LoyaltyRecord[],
    [{ id: string; appClientIdList?: string[]; type?: string }]
  >({
    name: "fetchSmileIOProperties",
    variables: inShops,
    selection: `id firstName lastName email dateOfBirth pointsBalance referralUrl state vipTierId
      createdAt updatedAt appClientId`,
  });
  static fetchRechargeCustomer = this.query<
    Fields[],
    [{ id: string; appClientIdList?: string[]; type?: string }]
  >({
    name: "fetchRechargeCustomer",
    variables: inShops,
    selection: `id hash shopifyCustomerId email createdAt updatedAt firstName lastName processorType
      status hasValidPaymentMethod reasonPaymentMethodNotValid hasCardErrorInDunning
      numberActiveSubscriptions numberSubscriptions firstChargeProcessedAt appClientId`,
  });
  static fetchChargeSubscription = this.query<
    ChargeRecord[],
    [{ subscriptionId: string; appClientId?: string }]
  >({
    name: "fetchChargeSubscription",
    variables: { id: "String!", appClientId: "String" },
    // The query knows the subscription as `id`: `{ subscriptionId: "s1", appClientId: "store" }`
    // is sent as `{ id: "s1", appClientId: "store" }`.
    values: ({ subscriptionId, appClientId }) => ({ id: subscriptionId, appClientId }),
    selection: `id status shopifyOrderId type updatedAt created_at scheduledAt shipmentsCount
      totalRefunds totalPrice appClientId`,
  });
  static mergeCreators = this.mutation<Fields, [{ visitor: object; customer: object }]>({
    name: "mergeCreators",
    variables: { visitor: "Creators!", customer: "Creators!" },
    selection: "sourcepersonId sourcepersonAppClientId customerId visitorId",
  });
}
