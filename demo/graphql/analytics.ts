/*
 * Answers the query for a filtered page of customers from the workspace's map. The filter becomes
 * a test, the matches are cut to the page, and only those are turned into records with figures
 * from their orders. The filter it understands is narrow: one "or" group of starts_with conditions
 * on names, email or phone.
 */
import { Problem } from "../answers.ts";
import type { Customer } from "../data/customers.ts";
import { personRecord } from "./people.ts";
import type { Subject } from "./subject.ts";

interface Condition {
  property: string;
  operator: string;
  value: string[];
}
interface Page {
  filters: { groupFilters: { filters: Condition[]; allOrAny: { key: string } }[] };
  skip?: number;
  limit?: number;
}

/** Customers with their figures, in filtered lists. Nothing is changed here; the schema wants a field. */
export const analytics: Subject = {
  typeDefs: `
    extend type Query {
      customersDataByFilterGroup(
        filters: Filter!, skip: Int, limit: Int, sortKey: String, direction: String
        searchQuery: String, ignoreValue: Boolean
      ): [Customer!]
      customersByFilterGroup(
        filters: Filter!, skip: Int, limit: Int, sortKey: String, direction: String
        searchQuery: String
      ): Customers
      customersCountByFilterGroup(
        filters: Filter!, skip: Int, limit: Int, sortKey: String, direction: String
        searchQuery: String
      ): Customers
      customersByFilterGroupForDownload(
        filters: Filter!, sortKey: String, direction: String, searchQuery: String
      ): Customers
    }
    extend type Mutation { none: Boolean }
    scalar Filter
    type Customer {
      id: ID, ltv: Float, lastOrderAt: Float, firstOrderAt: Float, aov: Float, email: String
      firstName: String, lastName: String, updatedAt: Float, createdAt: Float, ordersCount: Int
      refunds: Float, city: String, state: String, country: String, lastSeen: Float, name: String
      orderIds: [ID!], lastOrderNumber: String, lastOrderAppClientId: ID, phone: String
    }
    type Customers {
      personsCount: Int, revenue: Float, ordersCount: Int, totalPersonsCount: Int
      totalRevenue: Float, totalOrdersCount: Int, maxRevenue: Float, totalAov: Float
      persons: [Customer!]
    }
  `,
  resolvers: {
    Query: {
      customersDataByFilterGroup(_, { filters, skip = 0, limit = 10 }: Page, { workspace }) {
        const isWanted = testOf(filters);
        const found = [...workspace.customers.values()].filter(isWanted);
        // The defaults give the first ten matches; skip 20 with limit 10 gives matches 21 to 30,
        // and a skip past the end gives an empty list.
        return found.slice(skip, skip + limit).map(analyzed);
      },
    },
  },
};

function testOf({ groupFilters }: Page["filters"]) {
  const [group, ...others] = groupFilters;
  // Checked once, before any customer is read, whereas an unsupported property or operator is
  // noticed only when meets reaches it.
  if (!group || others.length || group.allOrAny.key !== "or") {
    throw new Problem("The demo knows one group of conditions, of which any is enough");
  }
  // Stops at the first condition that fits, so later ones are not examined for that customer; a
  // group without conditions finds nobody.
  return (customer: Customer) => group.filters.some((condition) => meets(customer, condition));
}

function meets(customer: Customer, { property, operator, value }: Condition): boolean {
  const { firstName, lastName, email, phone } = customer;
  const texts: Record<string, string> = {
    firstName,
    lastName,
    email,
    phone,
    name: nameOf(customer),
  };
  const text = texts[property]?.toLowerCase();
  if (text === undefined || operator !== "starts_with") {
    throw new Problem(`Customers are not searched by "${property}" with "${operator}"`);
  }
  // Ignores case, and one fitting start is enough. By name, "anna b" finds the first name Anna
  // with the last name Berg, because nameOf joins them with one space.
  return value.some((start) => text.startsWith(start.toLowerCase()));
}

const nameOf = ({ firstName, lastName }: Customer) => `${firstName} ${lastName}`;

function analyzed(customer: Customer) {
  const { orders } = customer;
  // Relies on orders running from newest to oldest: the first gives the latest figures, the last
  // gives firstOrderAt. Without orders those fields are undefined and orderIds is empty.
  const [newest] = orders;
  return {
    ...personRecord(customer),
    name: nameOf(customer),
    refunds: 0,
    lastSeen: newest?.updatedAt,
    lastOrderAt: newest?.placedAt,
    firstOrderAt: orders.at(-1)?.placedAt,
    orderIds: orders.map(({ number }) => number),
    lastOrderNumber: newest?.number,
    lastOrderAppClientId: newest?.appClientId,
  };
}
