/*
 * Checks the province lists through `COUNTRIES`, first by rules that hold for all countries and
 * then by exact counts and names for a few. The fixed numbers mean that a deliberate change to the
 * data needs a change here too.
 */
import { expect, test } from "vitest";
import { COUNTRIES } from "./countries";

/**
 * Gives undefined for a name that is not listed exactly so, which makes a misspelt country fail
 * its expectation.
 */
const provincesOf = (country: string) => COUNTRIES.find(({ name }) => name === country)?.provinces;

test("every country offers different, non-empty provinces", () => {
  expect(COUNTRIES).toHaveLength(233);
  expect([COUNTRIES[0]?.name, COUNTRIES.at(-1)?.name]).toEqual(["Afghanistan", "Zimbabwe"]);
  // A set drops duplicates: ["A", "A"] has size 1 against length 2, so that country counts as
  // faulty.
  const faulty = COUNTRIES.filter(
    ({ provinces }) =>
      provinces.some((name) => !name.trim()) || new Set(provinces).size < provinces.length,
  );
  expect(faulty).toEqual([]);
});

test("the shops' largest countries have exactly their states", () => {
  // The 50 states and the District of Columbia, which is ninth by name and so at index 8.
  expect(provincesOf("United States")).toHaveLength(51);
  expect(provincesOf("United States")?.[8]).toBe("District of Columbia");
  expect(provincesOf("Canada")).toEqual([
    "Alberta",
    "British Columbia",
    "Manitoba",
    "New Brunswick",
    "Newfoundland",
    "Northwest Territories",
    "Nova Scotia",
    "Nunavut",
    "Ontario",
    "Prince Edward Island",
    "Quebec",
    "Saskatchewan",
    "Yukon Territory",
  ]);
  expect(provincesOf("Australia")).toHaveLength(8);
  expect(provincesOf("India")).toHaveLength(36);
});

test("the countries of the United Kingdom can all be addressed", () => {
  expect(provincesOf("United Kingdom")).toHaveLength(149);
  expect(provincesOf("United Kingdom")).toContain("Northern Ireland");
  // Scotland and Wales are also entries of their own, beside the United Kingdom.
  expect(provincesOf("Scotland")).toHaveLength(32);
  expect(provincesOf("Wales")).toHaveLength(22);
});

test("a country without provinces repeats its own name", () => {
  expect(["Singapore", "Hong Kong", "Réunion"].map(provincesOf)).toEqual([
    ["Singapore"],
    ["Hong Kong"],
    ["Réunion"],
  ]);
});
