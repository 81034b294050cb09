/*
 * Reads spending figures by GraphQL: three queries take a customer's uid through the options they
 * share, and the averages of the whole site take no argument.
 */
import type { CustomerMetrics, SiteAverages } from "@/foundation/records/person";
import { UCPGraphQL } from "./graphql";

/**
 * Without `as const` the type of `values` would widen to `string` and lose the literal "inOrder".
 */
const ofCustomer = { variables: { uid: "ID!" }, values: "inOrder" } as const;

/** What customers spend: each of them, and all on average. */
export class Stats extends UCPGraphQL {
  static getMetricByUID = this.query<CustomerMetrics | null, [uid: string]>({
    ...ofCustomer,
    name: "stats",
    field: "metricByUID",
    selection: "orders sessions ltv aov conversations",
  });
  static siteAverage = this.query<SiteAverages | null>({
    name: "siteAverage",
    selection: "avgOrders avgSessions avgFrequency avgLTV avgAOV",
  });
  static nextOrderDate = this.query<unknown, [uid: string]>({
    ...ofCustomer,
    name: "nextOrderDate",
  });
  static pastLTVS = this.query<unknown, [uid: string]>({ ...ofCustomer, name: "pastLTVS" });
}
