/*
 * Fetches customers from the analytics service and reads, saves and deletes the segments of a
 * tenant. The operations made with this.query go through run, the segment methods through
 * requestSegments; each of the two sets its own address right before the request. Segment queries
 * are written by hand because their field names contain the tenant id, which
 * getPeopleSegmentTableConvention checks and spells. Failures differ by method: fetching rejects,
 * saving returns a result with an error flag, and deleting returns the caught error.
 */
import type { Time } from "@/foundation/records/conversation";
import type { PersonRecord } from "@/foundation/records/person";
import { AbstractGraphQL } from "./graphql";

/** A customer with the figures of the analytics service. */
export interface CustomerRecord extends Omit<PersonRecord, "id"> {
  /**
   * PersonRecord's own id is omitted first, because an interface may not redeclare an inherited
   * property with a type that does not fit it.
   */
  id?: string;
  name?: string;
  lastOrderAt?: Time;
  firstOrderAt?: Time;
  refunds?: number;
  lastSeen?: Time;
  orderIds?: string[];
  lastOrderNumber?: string;
  lastOrderAppClientId?: string;
}

interface Totals {
  personsCount?: number;
  revenue?: number;
  ordersCount?: number;
  totalPersonsCount?: number;
  totalRevenue?: number;
  totalOrdersCount?: number;
  maxRevenue?: number;
  totalAov?: number;
}

/** The service's whole answer; the result lies under the name of the field. */
interface Body<Field extends string, Result> {
  /**
   * Body<"customersCountByFilterGroup", Totals> is read as data.customersCountByFilterGroup. The
   * data, the field and its value can each be missing or null, so callers must check at each step.
   */
  data?: { [Name in Field]?: Result | null } | null;
  errors?: { message: string }[];
}

interface ListOrder {
  filters: object;
  sortKey?: string;
  direction?: string;
  searchQuery?: string;
}
interface ListPage extends ListOrder {
  skip?: number;
  limit?: number;
}

interface SegmentPage {
  offset: number;
  pageSize: number;
  tenantId: string;
}
interface SegmentDays {
  segmentId: string;
  startDate?: string;
  endDate?: string;
  tenantId: string;
}
interface SegmentChange {
  segmentId?: string;
  segmentName: string;
  filters: object;
  tenantId: string;
}

const ANALYTICS = "analytics";
const SEGMENTS = "/velmarion-people-segment/graph/";
const PROCESS_FILTER_GROUP = "/velmarion-people-segment/segment/process-filter-group";

/**
 * The download asks for these fields alone; the lists on screen add those of CUSTOMER, such as
 * name and phone.
 */
const EXPORTED = `id ltv lastOrderAt firstOrderAt aov email firstName lastName updatedAt createdAt
  ordersCount refunds city state country`;
const CUSTOMER = `${EXPORTED} lastSeen name orderIds lastOrderNumber lastOrderAppClientId phone`;
const TOTALS = `personsCount revenue ordersCount totalPersonsCount totalRevenue totalOrdersCount
  maxRevenue totalAov`;
const REPORT = `date revenue persons orders totalRevenue totalOrders totalPersons newPersons
  removedPersons`;

/**
 * Variable names with their GraphQL types; "!" marks a required one. The download takes these and
 * the filters, but no skip or limit.
 */
const order = { sortKey: "String", direction: "String", searchQuery: "String" };
const page = { filters: "Filter!", skip: "Int", limit: "Int", ...order };

/**
 * The same object is returned for each failed save, so callers must not alter it.
 */
const FAILURE = { error: true, message: "Internal Server Error Occured.Please try again." };

/** The customers as the analytics service knows them, and saved groups of them. */
export class PeopleSegmentModel extends AbstractGraphQL {
  /**
   * The starting address only; run and requestSegments each set theirs anew.
   */
  static override url: string = SEGMENTS;

  /** The operations of the table below. Unlike those of other models they yield the whole answer. */
  static override async run({ query, variables }: Parameters<typeof AbstractGraphQL.run>[0]) {
    // Both services are reached through this one class, so the address is set in the same step as
    // the request. Keep the two lines together, with no await between them.
    this.setURL(ANALYTICS);
    return this.request(query, variables);
  }

  static getAllPeoplesData = this.query<
    Body<"customersDataByFilterGroup", CustomerRecord[]>,
    [ListPage & { ignoreValue?: boolean }]
  >({
    name: "customersDataByFilterGroup",
    variables: { ...page, ignoreValue: "Boolean" },
    selection: CUSTOMER,
  });

  static getAllPeoples = this.query<
    Body<"customersByFilterGroup", Totals & { persons?: CustomerRecord[] }>,
    [ListPage]
  >({
    name: "customersByFilterGroup",
    variables: page,
    selection: `${TOTALS} persons { ${CUSTOMER} }`,
  });

  static getAllPeoplesCount = this.query<Body<"customersCountByFilterGroup", Totals>, [ListPage]>({
    name: "customersCountByFilterGroup",
    variables: page,
    selection: TOTALS,
  });

  static downloadAllPeoples = this.query<
    Body<"customersByFilterGroupForDownload", Totals & { persons?: CustomerRecord[] }>,
    [ListOrder]
  >({
    name: "customersByFilterGroupForDownload",
    variables: { filters: "Filter!", ...order },
    selection: `${TOTALS} persons { ${EXPORTED} }`,
  });

  /**
   * The counterpart of run for queries written by hand. It yields the whole answer too, with
   * "data" around the result.
   */
  private static requestSegments(query: string, variables: Record<string, unknown>) {
    this.setURL(SEGMENTS);
    return this.request(query, variables);
  }

  /** A page of the segments, each with its newest report. */
  static async fetchSegments({ offset, pageSize, tenantId }: SegmentPage) {
    // For "north_store" these are "allNorthStoreSegments" and
    // "northStoreSegmentReportsBySegmentId". GraphQL has no variables for field names, so they
    // must go into the text.
    const segments = getPeopleSegmentTableConvention("all", tenantId, "Segments");
    const reports = getPeopleSegmentTableConvention("", tenantId, "SegmentReportsBySegmentId");
    // The aliases "segments" and "reports" give the answer the same shape for each tenant,
    // whatever the real fields are called.
    const query = `query segments($offset: Int, $pageSize: Int) {
  segments: ${segments}(orderBy: CREATED_AT_DESC, offset: $offset, first: $pageSize) {
    nodes {
      segmentId segmentName
      reports: ${reports}(orderBy: DATE_DESC, first: 1) { nodes { ${REPORT} } totalCount }
    }
    totalCount
  }
}`;
    return this.requestSegments(query, { offset, pageSize });
  }

  /** One segment with its daily reports: all, or those between two days. */
  static async fetchOneSegment({ segmentId, startDate, endDate, tenantId }: SegmentDays) {
    const segments = getPeopleSegmentTableConvention("all", tenantId, "Segments");
    const reports = getPeopleSegmentTableConvention("", tenantId, "SegmentReportsBySegmentId");
    // The range needs both days. With one missing or empty, no filter is written and all reports
    // come back.
    const days = startDate && endDate ? { startDate, endDate } : undefined;
    const filter =
      "filter: { date: { greaterThanOrEqualTo: $startDate, lessThanOrEqualTo: $endDate } }";
    // The two days are declared only when the filter uses them, as GraphQL rejects a query that
    // declares a variable and never uses it.
    const query = `query segment($segmentId: String ${days ? "$startDate: Date $endDate: Date" : ""}) {
  segments: ${segments}(filter: { segmentId: { equalTo: $segmentId } }) {
    nodes {
      segmentId segmentName filters
      reports: ${reports}(orderBy: DATE_DESC ${days ? filter : ""}) { nodes { ${REPORT} } }
    }
  }
}`;
    // Spreading undefined adds nothing, so without days only segmentId is sent. Unlike
    // fetchSegments, this returns the content of "data", not the whole answer.
    return (await this.requestSegments(query, { segmentId, ...days })).data;
  }

  /** Saves a segment, a new one where no id is given. Never fails: the result says what became of it. */
  static async createNewPeopleSegment({
    segmentId,
    segmentName,
    filters,
    tenantId,
  }: SegmentChange) {
    // The names are built inside the try, so a tenant id that is refused also ends in FAILURE
    // instead of a rejection.
    try {
      const segment = getPeopleSegmentTableConvention("", tenantId, "Segment");
      // Without an id, both its declaration and its use are left out. The alias "instance" lets
      // the code below read the saved segment without knowing the tenant's field name.
      const query = `mutation saveSegment(
  $segmentName: String $filters: JSON ${segmentId ? "$segmentId: String" : ""}
) {
  segments: ${getPeopleSegmentTableConvention("upsert", tenantId, "Segment")}(input: {
    ${segment}: {
      ${segmentId ? "segmentId: $segmentId" : ""} segmentName: $segmentName filters: $filters
    }
  }) { instance: ${segment} { segmentId segmentName filters } }
}`;
      const variables = { segmentId, segmentName, filters, tenantId };
      const { data } = await this.requestSegments(query, variables);
      const saved = data?.segments as { instance: { segmentId: string } } | null | undefined;
      // An answer can arrive and still hold no saved segment, for instance { data: null }; that
      // counts as a failure.
      if (!saved) return FAILURE;
      // The id comes from the answer, not from the argument, which has none for a new segment.
      const group = { segmentId: saved.instance.segmentId, tenantId };
      // The service works out by itself who belongs to the segment; nobody waits for that.
      this.axios.post(PROCESS_FILTER_GROUP, group).catch(() => {});
      // Reached without waiting for the request above. Its own catch is needed, as this try no
      // longer covers a promise that is not awaited.
      return { error: false, message: "Segment Update Successful" };
    } catch (failure) {
      console.log(`Create Segment API Error: ${JSON.stringify(failure)}`);
      return FAILURE;
    }
  }

  /** Never fails: it yields the failure. */
  static async deleteSegment({ segmentId, tenantId }: { segmentId: string; tenantId: string }) {
    try {
      // For "north_store" the text calls deleteNorthStoreSegmentBySegmentId and reads back
      // deletedNorthStoreSegmentId.
      const query = `mutation deleteSegment($segmentId: String!) {
  ${getPeopleSegmentTableConvention("delete", tenantId, "SegmentBySegmentId")}(
    input: { segmentId: $segmentId }
  ) { ${getPeopleSegmentTableConvention("deleted", tenantId, "SegmentId")} }
}`;
      // The await must stay: a promise returned without it would reject outside this try.
      return await this.requestSegments(query, { segmentId });
    } catch (failure) {
      console.log(`Delete Segment Error ${JSON.stringify(failure)}`);
      // Callers get the error as an ordinary value and have to tell it from an answer themselves.
      return failure;
    }
  }
}

/**
 * The name of a GraphQL field that each workspace has for itself. It becomes part of the query's text,
 * so an id that cannot stand in a name is refused.
 */
export function getPeopleSegmentTableConvention(
  prefix: string,
  tenantId: string,
  suffix: string,
): string {
  // After a prefix the name goes on with a capital, "allNorth…"; without one it starts small,
  // "north…".
  const first = prefix ? tenantId.charAt(0).toUpperCase() : tenantId.charAt(0).toLowerCase();
  const name = prefix + first + generateGraphTenantId(tenantId.slice(1)) + suffix;
  // An empty id must be tested by itself, since prefix and suffix alone form a valid name. The
  // pattern covers the whole name, so a hyphen, space, brace or line break anywhere is refused.
  if (!tenantId || !/^[a-z_]\w*$/i.test(name)) {
    throw new Error(`The tenant id "${tenantId}" cannot be part of a GraphQL name`);
  }
  return name;
}

/** Snake case as the service turns it into camel case, oddities included. */
export function generateGraphTenantId(text = ""): string {
  let result = "";
  let previous = "";
  for (const character of text) {
    // A letter right after a capital is lowered: in "ABC" the B becomes "b", and the C, now
    // following a small letter, stays.
    const next = /[A-Z]/.test(previous) ? character.toLowerCase() : character;
    // The start of the text counts as inside a word, so the first character is not raised.
    const isInWord = !previous || /[a-z]/i.test(previous);
    // After anything but a letter the character is raised and kept, even an underscore: "12_x"
    // gives "12_X". After a letter an underscore is dropped, so "ab_cd" gives "abCd".
    if (!isInWord) result += character.toUpperCase();
    else if (next !== "_") result += next;
    // Remembers the character before it was raised. In "a_bC" the b is written as "B" but
    // remembered as "b", so the C stays a capital and the result is "aBC".
    previous = next;
  }
  return result;
}
