import type { OrderRecord } from "@/foundation/records/order";
import { allCountryWithState } from "@/foundation/reference/countries";
import type { PickListItem } from "@/foundation/ui/lists/pickList";

interface AddressRow {
  /** The shop's name of the field. */
  name: string;
  label: string;
  from: keyof OrderRecord;
  /** What an agent reads who leaves a required field empty. */
  errorMessage?: string;
  /** Chosen from a list in place of typed. */
  pickFrom?: "countries" | "provinces";
}

/** The fields of the form, from the top. */
export const ADDRESS_ROWS = [
  {
    name: "first_name",
    label: "First name",
    from: "shippingFirstName",
    errorMessage: "Please provide First name",
  },
  {
    name: "last_name",
    label: "Last name",
    from: "shippingLastName",
    errorMessage: "Please provide Last name",
  },
  { name: "address1", label: "Address", from: "shippingAddressLine1" },
  { name: "address2", label: "Apartment, suite, etc.", from: "shippingAddressLine2" },
  { name: "city", label: "City", from: "shippingCity" },
  {
    name: "province",
    label: "State/Province",
    from: "shippingState",
    errorMessage: "Please provide Province",
    pickFrom: "provinces",
  },
  {
    name: "country",
    label: "Country",
    from: "shippingCountry",
    errorMessage: "Please provide Country",
    pickFrom: "countries",
  },
  {
    name: "zip",
    label: "PIN code",
    from: "shippingPostcode",
    errorMessage: "Please provide PIN code",
  },
] as const satisfies AddressRow[];

/** A shipping address as the shop writes it. A field that the order lacks stays null until it is typed. */
export type ShippingAddress = Record<(typeof ADDRESS_ROWS)[number]["name"], string | null>;

export function addressOf(order: Partial<OrderRecord>): ShippingAddress {
  return Object.fromEntries(
    ADDRESS_ROWS.map(({ name, from }) => [name, order[from] ?? null]),
  ) as ShippingAddress;
}

export const isComplete = (address: ShippingAddress): boolean =>
  ADDRESS_ROWS.every((row) => !("errorMessage" in row) || Boolean(address[row.name]));

export function addressRequest(
  { orderDbKey, id }: OrderRecord,
  store: string,
  address: ShippingAddress,
) {
  const key = orderDbKey || id;
  return { id: key, name: store, order: { id: Number(key), shipping_address: address } };
}

/** The countries to choose from; the order may write its own in other letter case. */
export const countryRows = (chosen: string | null): PickListItem[] =>
  rowsOf(
    allCountryWithState().map(({ name }) => name),
    chosen,
  );

/** None for a country that the table writes differently. */
export const provinceRows = (country: string | null, chosen: string | null): PickListItem[] =>
  rowsOf(allCountryWithState().find(({ name }) => name === country)?.provinces ?? [], chosen);

const rowsOf = (names: readonly string[], chosen: string | null): PickListItem[] =>
  names.map((name) => ({
    id: name,
    key: name,
    heading: name,
    isSelected: name.toLowerCase() === chosen?.toLowerCase(),
  }));
