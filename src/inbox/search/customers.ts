import { returnName } from "@/foundation/people";
import { type CustomerRecord, PeopleSegmentModel } from "@/services/models/peopleSegment";

const PAGE_SIZE = 10;

const FIELDS = [
  ["Name", "name"],
  ["Email", "email"],
  ["Phone", "phone"],
  ["First name", "firstName"],
  ["Last name", "lastName"],
] as const;

/** The customers of whom one of the fields starts with the text; all for the empty text. */
function startingWith(text: string) {
  const conditions = FIELDS.map(([displayName, property]) => ({
    displayName,
    property,
    type: "text",
    propertyName: property,
    operator: "starts_with",
    value: [text],
    ...(property !== "email" && { imageURL: "User-ID.png" }),
  }));
  const group = {
    filters: conditions,
    inclOrEcl: { shortForm: "Inc.", key: "include", displayName: "Include Customers" },
    // The service goes by the key.
    allOrAny: { shortForm: "Any", key: "or", displayName: "Match All Conditions" },
  };
  return { groupFilters: [group], applyType: ["or"] };
}

/** A page of the customers that match, after the `count` that are shown already. */
export async function findCustomers(text: string, count: number): Promise<CustomerRecord[]> {
  const { data } = await PeopleSegmentModel.getAllPeoplesData({
    filters: startingWith(text),
    limit: PAGE_SIZE,
    skip: count,
    sortKey: "",
    direction: "",
    searchQuery: text,
    ignoreValue: true,
  });
  if (!data?.customersDataByFilterGroup) throw new Error("The service sent no customers");
  return data.customersDataByFilterGroup;
}

/** Unlike a visitor, a customer without any name stays without one. */
export function customerName(customer: CustomerRecord): string {
  const { firstName, lastName, fakeName, email, phone } = customer;
  return firstName || lastName || fakeName || email || phone ? returnName(customer) : "";
}
