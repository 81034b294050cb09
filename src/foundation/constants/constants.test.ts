/*
 * Pins down the shared constants and helpers: patterns, number and tag formatting, sorting,
 * tracking links, alerts, setup steps, route names and link prefixes. Most cases call pure
 * functions with literal values. The alert is replaced by a mock, and the link test loads its
 * module only after setting the environment.
 */
import { afterEach, describe, expect, it, test, vi } from "vitest";
import {
  abbreviateNumber,
  EMAIL_REGEX,
  GETTING_STARTED_STEP_IDS,
  getAfterShipURL,
  getColorScheme,
  PHONE_REGEX,
  ROUTE_NAMES,
  santizeTag,
  sortBy,
  transformTrackingUrls,
  validatorWithAlert,
} from "./index";

/**
 * `vi.mock` is moved above the imports, so the mock it refers to must be created in a hoisted
 * block too.
 */
const showAlert = vi.hoisted(() => vi.fn());
vi.mock("@/platform/alert", () => ({ showAlert }));

// Undoes the stubbed settings and drops loaded modules, so a later dynamic import evaluates its
// module afresh. The calls recorded by `showAlert` are not cleared here.
afterEach(() => {
  vi.unstubAllEnvs();
  vi.resetModules();
});

test.each([
  ["first.last+tag_1@mail.shop-24.com", true],
  ['"first last"@shop.com', true],
  ["me@[999.1.1.1]", true],
  ["me@shop", false],
  ["me@shop.c", false],
  ["me@shop.c0m", false],
  ["me@10.0.0.1", false],
  ["first..last@shop.com", false],
  [".first@shop.com", false],
  ["first last@shop.com", false],
  ["me@shop.com ", false],
])("e-mail address %j: %s", (text, valid) => {
  expect(EMAIL_REGEX.test(text)).toBe(valid);
});

// Eleven digits in a row pass with a leading 1 but not with a leading 2.
test.each([
  ["+1 (555) 123-4567", true],
  ["555.123.4567", true],
  ["15551234567", true],
  ["1-555-123-4567", true],
  ["+91-555-123-4567", true],
  ["555-1234", false],
  ["25551234567", false],
  ["+123 5551234567", false],
  ["555 123 4567 ", false],
])("phone number %j: %s", (text, valid) => {
  expect(PHONE_REGEX.test(text)).toBe(valid);
});

// 1050 has four digits and is rounded to hundreds: 10.5 becomes 11, hence "1.1k". Six digits
// already take the next suffix, so 100000 is "0.1m". Beyond "t" there is no suffix, so fifteen
// digits give "123t".
test.each([
  [999.9, 999.9],
  [1000, "1k"],
  [1049, "1k"],
  [1050, "1.1k"],
  [1150, "1.2k"],
  [9999, "10k"],
  [12345, "12k"],
  [99999, "100k"],
  [100000, "0.1m"],
  [123456, "0.1m"],
  [950000, "1m"],
  [1234567, "1.2m"],
  [123456789, "0.1b"],
  [1.5e12, "1.5t"],
  [123456789012345, "123t"],
])("%d in short is %s", (value, short) => {
  expect(abbreviateNumber(value)).toBe(short);
});

test("an avatar's colours follow the name, not its capitals", () => {
  // "bob" sums to 98 + 111 + 98 = 307, and 307 % 15 is 7, the eighth background.
  expect(getColorScheme("Bob").backgroundColor).toBe("#4dd0e1");
  expect(getColorScheme("bob").backgroundColor).toBe("#4dd0e1");
  expect(getColorScheme("").backgroundColor).toBe("#e57373");
});

describe("sortBy", () => {
  interface Row {
    id: number;
    priority?: string;
    time?: string;
  }
  const urgentAndNewest = sortBy<Row>("priority", {
    name: "time",
    // Without the conversion to a number, "9" would rank above "10" as text.
    primer: (time) => Number.parseInt(time ?? "", 10),
    reverse: true,
  });

  it("goes on to the next key only where the first is equal, and compares as told", () => {
    const rows: Row[] = [
      { id: 1, priority: "LOW", time: "1000" },
      { id: 2, priority: "HIGH", time: "9" },
      { id: 3, priority: "HIGH", time: "10" },
    ];
    // "HIGH" precedes "LOW" alphabetically; between the two high rows, the reversed time puts 10
    // before 9.
    expect(rows.sort(urgentAndNewest).map((row) => row.id)).toEqual([3, 2, 1]);
  });

  it("gives one order whatever the list came in, also when fields are absent", () => {
    // An absent time is parsed to NaN, which is neither smaller nor greater than any number. Rows
    // lacking a key must still get a fixed place, here after those that have it.
    const rows: Row[] = [
      { id: 1, priority: "HIGH", time: "5" },
      { id: 2, priority: "HIGH" },
      { id: 3, priority: "LOW", time: "7" },
      { id: 4 },
    ];
    const ids = (list: Row[]) => list.sort(urgentAndNewest).map((row) => row.id);
    // `sort` works in place, so each call gets its own copy.
    expect(ids([...rows])).toEqual([1, 2, 3, 4]);
    expect(ids([...rows].reverse())).toEqual([1, 2, 3, 4]);
  });
});

test("a tag's key keeps letters of every language, and blanks as dashes", () => {
  expect(santizeTag(" Gift Card! ")).toBe("-gift-card-");
  // The tab becomes a dash, and the blanks on both sides of the dropped backslash leave two
  // dashes, which are not merged.
  expect(santizeTag('Größe: 1.5\t[neu] \\ "a" ~`')).toBe("größe-1.5-neu--a-~`");
});

test("tracking pages are used only when they are on for existing shipments", () => {
  // Only one of the two trailing slashes is removed.
  const aftershipConfig = { appUrl: "https://t.co//", isEnabled: true };
  expect(getAfterShipURL({ aftershipConfig })).toBe("");
  expect(
    getAfterShipURL({ aftershipConfig: { ...aftershipConfig, applyToExistingTracking: true } }),
  ).toBe("https://t.co/");
});

test("tracking links without a number stay, and the shipment is not changed", () => {
  const shipment = {
    trackingUrl: "https://carrier/1",
    trackings: [{ trackingNumber: "A7", trackingUrl: "https://carrier/A7" }, { trackingUrl: "x" }],
  };
  // A deep copy, so that a change to a nested tracking would show as well.
  const before = structuredClone(shipment);
  expect(transformTrackingUrls(shipment, "https://t.co")).toEqual({
    trackingUrl: "https://carrier/1",
    trackings: [{ trackingNumber: "A7", trackingUrl: "https://t.co/A7" }, { trackingUrl: "x" }],
  });
  expect(shipment).toEqual(before);
  expect(transformTrackingUrls(shipment, "")).toEqual(before);
});

test("only the first empty field raises an alert", () => {
  // 0 counts as empty, and `c` is not reported because `b` comes first.
  validatorWithAlert({ a: 1, b: 0, c: "" });
  validatorWithAlert({ a: 1 });
  expect(showAlert.mock.calls).toEqual([["b not defined"]]);
});

test("steps of equal order keep their place, and agents see only their own", () => {
  expect(GETTING_STARTED_STEP_IDS("TENANT_OWNER").slice(2, 4)).toEqual([
    "BUSSINESS_HOURS",
    "CONNECT_EMAIL",
  ]);
  expect(GETTING_STARTED_STEP_IDS("TENANT_AGENT")).toEqual([
    "COMPLETE_PROFILE",
    "ENABLE_NOTIFICATIONS",
  ]);
});

test("route names follow their keys, but for the fourteen that the web app writes its own way", () => {
  // The rule turns a key such as "SOME_KEY" into "SomeKey". Adding a route changes the expected
  // counts below.
  const byRule = (key: string) =>
    key.replace(/_?([A-Z])([A-Z]*)/g, (_, first, rest) => first + rest.toLowerCase());
  const entries = Object.entries(ROUTE_NAMES);
  expect(entries).toHaveLength(92);
  expect(entries.filter(([key, name]) => name !== byRule(key))).toHaveLength(14);
});

test("without its setting a link prefix does not make every link a link of the app", async () => {
  vi.stubEnv("EXPO_PUBLIC_APP_ORIGIN", "https://app.example/");
  vi.stubEnv("EXPO_PUBLIC_BETA_APP_ORIGIN", "https://beta.example");
  // Imported here and not at the top, because the prefixes are worked out while the module loads
  // and need the stubs in place.
  const { SUPPORTED_DEEP_LINKS } = await import("./links");
  expect(SUPPORTED_DEEP_LINKS).toEqual(["https://app.example", "https://beta.example"]);
});
