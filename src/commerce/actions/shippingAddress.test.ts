/*
 * Pins how an order's address is read, checked and sent, and how the country and province lists
 * mark the current choice.
 */
import { expect, test } from "vitest";
import { addressOf, addressRequest, countryRows, problemIn, provinceRows } from "./shippingAddress";

/**
 * Has an empty city and no address lines at all, to tell "" from null in the request.
 */
const order = {
  id: "o1",
  orderDbKey: "5001",
  shippingFirstName: "Ada",
  shippingLastName: "Byron",
  shippingCity: "",
  shippingState: "Ontario",
  shippingCountry: "Canada",
  shippingPostcode: "K1A",
};

test("an address goes out as held: null for what the order never had", () => {
  const address = { ...addressOf(order), last_name: " Lovelace " };
  // The outer id stays text while the inner one is converted to a number. The space around the
  // last name is not trimmed.
  expect(addressRequest(order, "tidewick", address)).toEqual({
    id: "5001",
    name: "tidewick",
    order: {
      id: 5001,
      shipping_address: {
        first_name: "Ada",
        last_name: " Lovelace ",
        address1: null,
        address2: null,
        city: "",
        province: "Ontario",
        country: "Canada",
        zip: "K1A",
      },
    },
  });
});

test.each([
  [{}, ""],
  [{ address1: "", city: null }, ""],
  [{ first_name: " " }, ""],
  [{ first_name: "", zip: "" }, "Please provide First name"],
  [{ province: null }, "Please provide Province"],
])("the address with %o: %s", (change, problem) => {
  // Only required fields count, and a single space passes as filled. With two of them empty, the
  // first in form order is named.
  expect(problemIn({ ...addressOf(order), ...change })).toBe(problem);
});

test("the order's country is marked in any letter case, and has provinces only as the table writes it", () => {
  const chosen = (rows: ReturnType<typeof countryRows>) =>
    rows.filter(({ isSelected }) => isSelected).map(({ id }) => id);
  expect(chosen(countryRows("canada"))).toEqual(["Canada"]);
  expect(chosen(countryRows("CA"))).toEqual([]);
  expect(chosen(provinceRows("Canada", "ontario"))).toEqual(["Ontario"]);
  // The country must match exactly to find its provinces, unlike the marking of rows, which
  // ignores case.
  expect(provinceRows("canada", "Ontario")).toEqual([]);
  expect(provinceRows(null, null)).toEqual([]);
});
