/*
 * Checks the segment model without a real service: fakeBackend supplies the answers and hands back
 * the requests that were made. Queries for segments are validated against the small schema written
 * here, those for analytics against the demo's schema, so a misspelt field or a missing variable
 * fails a test. The later tests cover the results of saving, the spelling of tenant names and the
 * refusal of ids that do not fit into a query.
 */
import { buildSchema, parse, validate } from "graphql";
import { expect, test, vi } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { schemas } from "../../../demo/graphql/index.ts";
import {
  generateGraphTenantId,
  getPeopleSegmentTableConvention,
  PeopleSegmentModel,
} from "./peopleSegment";

/**
 * The underscore matters: the model must turn this id into "NorthStore" after a prefix and
 * "northStore" without one, the two spellings in the schema below.
 */
const tenantId = "north_store";

/** The part of the segment service's schema that belongs to the workspace "north_store". */
const segmentSchema = buildSchema(`
  scalar JSON
  scalar Date
  enum SegmentsOrder { CREATED_AT_DESC }
  enum ReportsOrder { DATE_DESC }
  input TextFilter { equalTo: String }
  input DateFilter { greaterThanOrEqualTo: Date lessThanOrEqualTo: Date }
  input SegmentFilter { segmentId: TextFilter }
  input ReportFilter { date: DateFilter }
  type Report {
    date: Date revenue: Float persons: Int orders: Int totalRevenue: Float totalOrders: Int
    totalPersons: Int newPersons: Int removedPersons: Int
  }
  type Reports { nodes: [Report] totalCount: Int }
  type Segment {
    segmentId: String segmentName: String filters: JSON
    northStoreSegmentReportsBySegmentId(
      orderBy: ReportsOrder first: Int filter: ReportFilter
    ): Reports
  }
  type Segments { nodes: [Segment] totalCount: Int }
  type Query {
    allNorthStoreSegments(
      orderBy: SegmentsOrder offset: Int first: Int filter: SegmentFilter
    ): Segments
  }
  input SegmentInput { segmentId: String segmentName: String filters: JSON }
  input Upsert { northStoreSegment: SegmentInput }
  type Upserted { northStoreSegment: Segment }
  input Delete { segmentId: String! }
  type Deleted { deletedNorthStoreSegmentId: String }
  type Mutation {
    upsertNorthStoreSegment(input: Upsert): Upserted
    deleteNorthStoreSegmentBySegmentId(input: Delete): Deleted
  }
`);

/**
 * Holds what createNewPeopleSegment reads, the id under data.segments.instance. The other
 * operations under test do not look inside it.
 */
const saved = { data: { segments: { instance: { segmentId: "s1" } } } };
const change = { segmentName: "VIP", filters: {}, tenantId };

// Each row gives a title, a call and the variables it must send. With a start date alone,
// fetchOneSegment sends neither day.
test.each<[string, () => Promise<unknown>, variables: object]>([
  [
    "fetchSegments",
    () => PeopleSegmentModel.fetchSegments({ offset: 10, pageSize: 5, tenantId }),
    { offset: 10, pageSize: 5 },
  ],
  [
    "fetchOneSegment",
    () =>
      PeopleSegmentModel.fetchOneSegment({ segmentId: "s1", startDate: "2026-01-01", tenantId }),
    { segmentId: "s1" },
  ],
  [
    "fetchOneSegment between two days",
    () =>
      PeopleSegmentModel.fetchOneSegment({
        segmentId: "s1",
        startDate: "1",
        endDate: "2",
        tenantId,
      }),
    { segmentId: "s1", startDate: "1", endDate: "2" },
  ],
  ["createNewPeopleSegment", () => PeopleSegmentModel.createNewPeopleSegment(change), change],
  [
    "createNewPeopleSegment with an id",
    () => PeopleSegmentModel.createNewPeopleSegment({ ...change, segmentId: "s1" }),
    { ...change, segmentId: "s1" },
  ],
  [
    "deleteSegment",
    () => PeopleSegmentModel.deleteSegment({ segmentId: "s1", tenantId }),
    { segmentId: "s1" },
  ],
])("the segment service understands %s", async (_, run, variables) => {
  // A function instead of a list of answers, because saving a segment makes a second request after
  // the query.
  const requests = fakeBackend(() => saved);
  await run();
  // Only the first request counts, as it carries the query. The default {} makes a call that sent
  // nothing fail at the path below, not while unpacking.
  const [{ path, body } = {}] = requests as { path?: string; body?: Sent }[];
  expect(path).toBe("/velmarion-people-segment/graph/");
  // An empty list means that the query fits the schema. A missing query fails as well, since an
  // empty text does not parse.
  expect(validate(segmentSchema, parse(body?.query ?? ""))).toEqual([]);
  expect(body?.variables).toEqual(variables);
});

interface Sent {
  query: string;
  variables: object;
}

test.each(
  (["getAllPeoplesData", "getAllPeoples", "getAllPeoplesCount", "downloadAllPeoples"] as const).map(
    (name) => [name, PeopleSegmentModel[name]] as const,
  ),
)("the analytics service understands %s and answers whole", async (_, operation) => {
  const schema = schemas.analytics;
  // Were the demo to have no analytics schema, the left side would be undefined, which does not
  // equal an empty list, so the test cannot pass unnoticed.
  expect(schema && validate(schema, parse(operation.text))).toEqual([]);
  const requests = fakeBackend([{ data: { anything: 1 } }]);
  const answer = await operation({ filters: {}, searchQuery: "Rosa" });
  // The "data" wrapper must still be there: the model's run does not unwrap the answer.
  expect(answer).toEqual({ data: { anything: 1 } });
  expect(requests[0]?.path).toBe("/analytics");
});

test("a saved segment is worked out by the service, a refused one is told", async () => {
  // Answers in order: the first save succeeds, the follow-up request fails with 500, the second
  // save gets no data. The 500 must not change the first result.
  const requests = fakeBackend([saved, new Response("", { status: 500 }), { data: null }]);
  expect(await PeopleSegmentModel.createNewPeopleSegment(change)).toEqual({
    error: false,
    message: "Segment Update Successful",
  });
  expect(requests[1]).toMatchObject({
    path: "/velmarion-people-segment/segment/process-filter-group",
    body: { segmentId: "s1", tenantId },
  });
  const failure = { error: true, message: "Internal Server Error Occured.Please try again." };
  expect(await PeopleSegmentModel.createNewPeopleSegment(change)).toEqual(failure);
});

// The odd cases are deliberate expectations: in "ABC" only the B is lowered, and the underscore
// after a digit in "tenant_12_x" stays.
test.each([
  ["ab_cd", "abCd"],
  ["_abc", "Abc"],
  ["ABC", "AbC"],
  ["x9y", "x9Y"],
  ["tenant_12_x", "tenant12_X"],
  [undefined, ""],
])("%s is %s in a GraphQL name", (text, name) => {
  expect(generateGraphTenantId(text)).toBe(name);
});

// The empty id needs its own check, as "Segment" alone would be a valid name. "9lives" is refused
// where no prefix comes before it, which happens in each of the three calls below.
test.each(["", "north-store", "9lives", "a { secrets }", "a\n"])(
  "the tenant id %j is written into no query",
  async (id) => {
    // createNewPeopleSegment logs the failure it catches; this keeps the test's output quiet.
    const log = vi.spyOn(console, "log").mockImplementation(() => {});
    const requests = fakeBackend([]);
    expect(() => getPeopleSegmentTableConvention("", id, "Segment")).toThrow("GraphQL name");
    await expect(
      PeopleSegmentModel.fetchSegments({ offset: 0, pageSize: 1, tenantId: id }),
    ).rejects.toThrow();
    const result = await PeopleSegmentModel.createNewPeopleSegment({ ...change, tenantId: id });
    expect(result.error).toBe(true);
    // The names are built before anything is sent, so a refused id leaves no request behind.
    expect(requests).toEqual([]);
    log.mockRestore();
  },
);
