/*
 * Checks the arithmetic and the texts behind the summary gauges: fill and colour, the written
 * figures, the days between orders and the turn of the arc. The current time is passed in as a
 * fixed value, so the results do not depend on the day of the run.
 */
import { expect, test } from "vitest";
import { gaugeOf, summaryGauges, turnOf } from "./gauges";

const DAY = 86_400_000;
const NOW = Date.UTC(2024, 4, 1);

// The limit is strict: 51 of 100 fills the gauge in green, while exactly 50 stays at 50 in red. 5
// / 0 is infinite and counts as full; 0 / 0 and missing values are not numbers and count as empty.
test.each([
  [250, 100, 100, "green"],
  [51, 100, 100, "green"],
  [50, 100, 50, "red"],
  [20, 100, 20, "red"],
  [5, 0, 100, "green"],
  [0, 5, 0, "red"],
  [0, 0, 0, "red"],
  [undefined, 5, 0, "red"],
  [5, null, 0, "red"],
])("%s against an average of %s fills %s %%, in %s", (value, average, fill, colour) => {
  const tintColor = { green: "#56bfa3", red: "#ff1a62" }[colour];
  expect(gaugeOf(value, average)).toEqual({ fill, tintColor });
});

const texts = (...given: Parameters<typeof summaryGauges>) =>
  summaryGauges(...given).map(({ text1, text2 }) => `${text1} ${text2}`);

test("figures and averages are written out, and what is missing counts as nothing", () => {
  const averages = { avgLTV: 99.999, avgOrders: 2.5, avgAOV: 40, avgFrequency: 10.9 * DAY };
  // Days are cut off, not rounded: 30.5 days over one order give 30, and an average of 10.9 gives
  // 10.
  expect(texts({ ltv: 250, orders: 1, aov: 250 }, averages, NOW - 30.5 * DAY, NOW)).toEqual([
    " $250.00 vs $100.00",
    "1 order vs 2.5",
    "$250.00 vs $40.00",
    "30 Days vs 10 Days",
  ]);
  expect(texts({}, {}, NOW - DAY, NOW)).toEqual([
    " $0.00 vs $0.00",
    "0 orders vs 0",
    "$0.00 vs $0.00",
    "0 Days vs 0 Days",
  ]);
  expect(texts({ ltv: 250, orders: 1, aov: 250 }, undefined, null, NOW)).toEqual([
    " $250.00 ",
    "1 order ",
    "$250.00 ",
    "- ",
  ]);
});

// 30 days over 3 orders make 10, which equals the average and fills the gauge. No orders or an
// unreadable date give 0 days.
test.each([
  [3, String(NOW - 30 * DAY), "10 Days", 100],
  [3, new Date(NOW - 30 * DAY).toISOString(), "10 Days", 100],
  [3, undefined, "0 Days", 0],
  [3, "once", "0 Days", 0],
  [0, NOW - 30 * DAY, "0 Days", 0],
])("%s orders of a customer since %s", (orders, createdAt, text1, fill) => {
  // The frequency is picked by its place as the last gauge.
  const frequency = summaryGauges({ orders }, { avgFrequency: 10 * DAY }, createdAt, NOW).at(-1);
  expect(frequency).toMatchObject({ text1, fill });
});

test.each([
  [150, 180],
  [20, 36],
  [-5, 0],
  [Number.NaN, 0],
  [undefined, 0],
])("a gauge of %s %% is turned by %s degrees", (percentage, degrees) => {
  expect(turnOf(percentage)).toBe(degrees);
});
