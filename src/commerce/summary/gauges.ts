import { readTime } from "@/foundation/dates";
import { money } from "@/foundation/money";
import type { CustomerMetrics, SiteAverages } from "@/foundation/records/person";

export interface GaugeItem {
  heading: string;
  /** In percent. */
  fill: number;
  tintColor: string;
  /** The customer's figure. */
  text1: string;
  /** The average that it is set against. */
  text2: string;
}

type Figure = number | null | undefined;

const RED = "#ff1a62";
const GREEN = "#56bfa3";
const DAY_MS = 24 * 60 * 60 * 1000;

/** From half the average on, a customer counts as a good one. */
export function gaugeOf(value: Figure, average: Figure): Pick<GaugeItem, "fill" | "tintColor"> {
  const ratio = ((value ?? Number.NaN) / (average ?? Number.NaN)) * 100;
  if (ratio > 50) return { fill: 100, tintColor: GREEN };
  return { fill: ratio || 0, tintColor: RED };
}

/** Between two orders, since the customer is known; not a number as long as the orders are not known. */
function customerDays(orders: Figure, createdAt: unknown, now: number): number {
  const since = createdAt ? readTime(String(createdAt)) : Number.NaN;
  if (orders === 0 || Number.isNaN(since)) return 0;
  return Math.trunc((now - since) / (orders ?? Number.NaN) / DAY_MS);
}

/**
 * `createdAt` is the customer's property, null before that has been seen. Without the averages nothing is
 * set against the customer's figures. Money always has the dollar's sign.
 */
export function summaryGauges(
  { orders, ltv, aov }: CustomerMetrics,
  averages: SiteAverages | undefined,
  createdAt: unknown,
  now: number,
): GaugeItem[] {
  const { avgOrders, avgLTV, avgAOV, avgFrequency } = averages ?? {};
  const against = (average: string) => (averages ? `vs ${average}` : "");
  const days = customerDays(orders, createdAt, now);
  const averageDays = Math.trunc((avgFrequency ?? Number.NaN) / DAY_MS);
  return [
    {
      heading: "CLV",
      ...gaugeOf(ltv, avgLTV),
      text1: ` $${money(ltv)}`,
      text2: against(`$${money(avgLTV)}`),
    },
    {
      heading: "Total Orders",
      ...gaugeOf(orders, avgOrders),
      text1: `${orders ?? 0} order${orders === 1 ? "" : "s"}`,
      text2: against(`${avgOrders ?? 0}`),
    },
    {
      heading: "AOV",
      ...gaugeOf(aov, avgAOV),
      text1: `$${money(aov)}`,
      text2: against(`$${money(avgAOV)}`),
    },
    {
      heading: "Frequency",
      ...gaugeOf(days, averageDays),
      text1: createdAt === null ? "-" : `${days || 0} Days`,
      text2: against(`${averageDays || 0} Days`),
    },
  ];
}

/** How far the filled half disc is turned, in degrees. */
export const turnOf = (percentage: number | undefined): number =>
  1.8 * Math.min(100, Math.max(0, percentage || 0));
