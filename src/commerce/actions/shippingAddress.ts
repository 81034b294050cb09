import type { OrderRecord } from "@/foundation/records/order";
import { allCountryWithState } from "@/foundation/reference/countries";

/** A shipping address as the shop writes it. A field that the order lacks stays null until it is typed. */
export type ShippingAddress = Record<
  "first_name" | "last_name" | "address1" | "address2" | "city" | "province" | "country" | "zip",
  string | null
>;

interface AddressRow {
  name: keyof ShippingAddress;
  label: string;
  from: keyof OrderRecord;
  /** What an agent reads who leaves a required field empty. */
  errorMessage?: string;
  /** Chosen from a list in place of typed. */
  pickFrom?: "countries" | "provinces";
}

const required = (name: string) => ({ errorMessage: `Please provide ${name}` });

/** The fields of the form, from the top. */
export const ADDRESS_ROWS: readonly AddressRow[] = [
  {
    name: "first_name",
    label: "First name",
    from: "shippingFirstName",
    ...required("First name"),
  },
  { name: "last_name", label: "Last name", from: "shippingLastName", ...required("Last name") },
  { name: "address1", label: "Address", from: "shippingAddressLine1" },
  { name: "address2", label: "Apartment, suite, etc.", from: "shippingAddressLine2" },
  { name: "city", label: "City", from: "shippingCity" },
  {
    name: "province",
    label: "State/Province",
    from: "shippingState",
    pickFrom: "provinces",
    ...required("Province"),
  },
  {
    name: "country",
    label: "Country",
    from: "shippingCountry",
    pickFrom: "countries",
    ...required("Country"),
  },
  { name: "zip", label: "PIN code", from: "shippingPostcode", ...required("PIN code") },
];

export function addressOf(order: Partial<OrderRecord>): ShippingAddress {
  return Object.fromEntries(
    ADDRESS_ROWS.map(({ name, from }) => [name, order[from] ?? null]),
  ) as ShippingAddress;
}

export const addressText = ({ first_name, last_name, ...place }: ShippingAddress): string => {
  const { address1, address2, city, province, country, zip } = place;
  const name = [first_name, last_name].filter(Boolean).join(" ");
  return [name, address1, address2, city, province, country, zip].filter(Boolean).join(", ");
};

/** What the first required field that is empty says; the empty text when the address can be sent. */
export const problemIn = (address: ShippingAddress): string =>
  ADDRESS_ROWS.find(({ name, errorMessage }) => errorMessage && !address[name])?.errorMessage ?? "";

export function addressRequest(
  { orderDbKey, id }: OrderRecord,
  store: string,
  address: ShippingAddress,
) {
  const key = orderDbKey || id;
  return { id: key, name: store, order: { id: Number(key), shipping_address: address } };
}

/** The countries to choose from; the order may write its own in other letter case. */
export const countryRows = (chosen: string | null) =>
  rowsOf(
    allCountryWithState().map(({ name }) => name),
    chosen,
  );

/** None for a country that the table writes differently. */
export const provinceRows = (country: string | null, chosen: string | null) =>
  rowsOf(allCountryWithState().find(({ name }) => name === country)?.provinces ?? [], chosen);

const rowsOf = (names: readonly string[], chosen: string | null) =>
  names.map((name) => ({
    id: name,
    key: name,
    heading: name,
    isSelected: name.toLowerCase() === chosen?.toLowerCase(),
  }));
