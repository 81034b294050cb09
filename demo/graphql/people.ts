/*
 * Answers questions about customers and works out their figures from their orders on each request,
 * so nothing here is stored or can go stale. personRecord is the common path: lists, searches and
 * metrics build on it, and the Person resolvers then add cookies and shops to its records.
 * Spending passes through spentBy, whose sums are divided by 100 for display. A customer is
 * reached by their own id or by that of the visitor they once were, which customerOf reduces to
 * the same entry.
 */
import type { PersonRecord, SourcePersonRecord } from "../../src/foundation/records/person";
import { DOLLARS } from "../data/currency.ts";
import type { Customer } from "../data/customers.ts";
import { amountsOf, sum } from "../data/orders.ts";
import type { Workspace } from "../data/workspace.ts";
import type { Subject } from "./subject.ts";

/**
 * The limit for each kind of result: a search over persons and cookies together can return up to
 * 40.
 */
const FOUND = 20;

/** Customers and what the service works out about them. */
export const people: Subject = {
  typeDefs: `
    extend type Query {
      persons(updatedAt: Float!): [Person!]!
      person(uid: ID!): Person
      addressesByPerson(personId: ID!): [Address!]!
      searchSourcePersonByEmail(email: String): [Person!]!
      location(ip: String!): Location
      searchPersonsByName(query: String!, isPhone: Boolean): [Person!]!
      searchPersonsAndCookiesByName(query: String!, isPhone: Boolean): [Person!]!
      clientMetric(id: ID!): ClientMetric
      personsByFilter(
        sorter: SortingInput!, filters: [PersonFilterInput], page: Int, size: Int, search: String!
      ): PersonsPage
      downloadPersonsAsCSV(filters: [FilterInput]): JSON
      segments: [Segment!]
      fetchSmileIOProperties(id: String!, appClientIdList: [String!]): [LoyaltyMember!]!
      fetchRechargeCustomer(id: String!, appClientIdList: [String!]): [RechargeCustomer!]!
      fetchChargeSubscription(id: String!, appClientId: String): [Charge!]!
      metricByUID(uid: ID!): CustomerMetric
      siteAverage: SiteAverage
      nextOrderDate(uid: ID!): JSON
      pastLTVS(uid: ID!): JSON
    }
    extend type Mutation {
      createVelmarionSourcePerson(email: ID!, velmarionAppId: ID!, personId: ID!): SourcePerson
      createSegment(name: String!, filters: [FilterInput]!): JSON
      removePersons(ids: [ID!]!): JSON
      mergeCreators(visitor: Creators!, customer: Creators!): Merge
    }
    scalar SortingInput
    scalar PersonFilterInput
    scalar FilterInput
    scalar Creators

    type Person {
      id: ID!, firstName: String, lastName: String, email: String, phone: String
      billingEmail: String, billingPhone: String, shippingEmail: String, shippingPhone: String
      facebook: String, twitter: String, ip: String, updatedAt: Float, createdAt: Float
      imageURL: String, visits: Int, ltv: Float, ordersCount: Int, aov: Float, fakeName: String
      type: String, city: String, state: String, country: String, postcode: String
      acquisition: Acquisition, cookies: [Cookie!], sourcepersons: [SourcePerson!]
    }
    type SourcePerson {
      uid: ID!, appClientId: ID, updatedAt: Float, firstName: String, lastName: String
      email: String, phone: String, billingEmail: String, billingPhone: String
      shippingEmail: String, shippingPhone: String, facebook: String, twitter: String
      imageURL: String
    }
    type Acquisition {
      content: String, medium: String, source: String, campaign: String, lastInteraction: Float
    }
    type Cookie { id: ID! }
    type Address {
      type: String, line1: String, line2: String, postcode: String, city: String, state: String
      country: String
    }
    type Location {
      city: String, country: String, countryCode: String, regionName: String, timezone: String
      zip: String, region: String
    }
    type ClientMetric { eventsCount: Int, personsCount: Int }
    type PersonsPage {
      personsCount: Int, totalPersonsCount: Int, personsSummary: PersonsSummary
      persons: [FilteredPerson!]
    }
    type PersonsSummary {
      totalRevenue: Float, totalQtyRefund: Float, maxRevenue: Float, totalOrder: Float
      totalAov: Float
    }
    type FilteredPerson {
      id: ID!, firstName: String, lastName: String, email: String, visits: Int, ltv: Float
      lastOrderAt: Float, firstOrderAt: Float, ordersCount: Int, refunds: Float, aov: Float
      createdAt: Float, updatedAt: Float, tags: String, city: String, state: String
      country: String, postcode: String, coupons: String, source: String, medium: String
      campaign: String
    }
    type Segment { name: String, filters: [SegmentFilter!] }
    type SegmentFilter { property: String, operator: String, value: String }
    type LoyaltyMember {
      id: ID!, firstName: String, lastName: String, email: String, dateOfBirth: String
      pointsBalance: Int, referralUrl: String, state: String, vipTierId: ID, createdAt: Float
      updatedAt: Float, appClientId: ID
    }
    type RechargeCustomer {
      id: ID!, hash: String, shopifyCustomerId: ID, email: String, createdAt: Float
      updatedAt: Float, firstName: String, lastName: String, processorType: String, status: String
      hasValidPaymentMethod: Boolean, reasonPaymentMethodNotValid: String
      hasCardErrorInDunning: Boolean, numberActiveSubscriptions: Int, numberSubscriptions: Int
      firstChargeProcessedAt: Float, appClientId: ID
    }
    type Charge {
      id: Int!, status: String, shopifyOrderId: ID, type: String, updatedAt: Float
      created_at: Float, scheduledAt: Float, shipmentsCount: Int, totalRefunds: String
      totalPrice: String, appClientId: ID
    }
    type CustomerMetric { orders: Int, sessions: Int, ltv: Float, aov: Float, conversations: Int }
    type SiteAverage {
      avgOrders: Float, avgSessions: Float, avgFrequency: Float, avgLTV: Float, avgAOV: Float
    }
    type Merge { sourcepersonId: ID, sourcepersonAppClientId: ID, customerId: ID, visitorId: ID }
  `,
  resolvers: {
    Query: {
      // Mapped before the filter, because updatedAt is worked out by personRecord and takes in the
      // orders. The comparison is strict, so a customer changed exactly at the given time is not
      // sent again.
      persons: (_, { updatedAt }: { updatedAt: number }, { workspace }) =>
        [...workspace.customers.values()]
          .map(personRecord)
          .filter((one) => one.updatedAt > updatedAt),
      // Asked by a visitor's id, this still returns the customer under the customer's own id.
      person(_, { uid }: { uid: string }, { workspace }) {
        const customer = customerOf(workspace, uid);
        return customer && personRecord(customer);
      },
      addressesByPerson(_, { personId }: { personId: string }, { workspace }) {
        const customer = customerOf(workspace, personId);
        if (!customer) return [];
        // Both addresses are the same place under two types. The customer's city, state, postcode
        // and country come from the spread; only the street needs another name.
        return ["billing", "shipping"].map((type) => ({
          ...customer,
          type,
          line1: customer.street,
        }));
      },
      // An exact match, including case, unlike the search by name below.
      searchSourcePersonByEmail: (_, { email }: { email?: string }, { workspace }) =>
        [...workspace.customers.values()].filter((one) => one.email === email).map(personRecord),
      searchPersonsByName: (_, search: Search, { workspace }) => find(workspace, search),
      searchPersonsAndCookiesByName: (_, search: Search, { workspace }) => [
        ...find(workspace, search),
        ...findVisitors(workspace, search),
      ],
      fetchSmileIOProperties(_, { id, appClientIdList }: Member, { workspace }) {
        const customer = customerOf(workspace, id);
        // Membership begins with the second order.
        if (!customer || customer.orders.length < 2) return [];
        const { firstName, lastName, email, createdAt } = customer;
        const shops = new Set(customer.orders.map((order) => order.appClientId));
        // Only shops that were both asked about and ordered from are answered, in the order of the
        // request.
        const joined = appClientIdList.filter((appClientId) => shops.has(appClientId));
        return joined.map((appClientId) => ({
          ...{ firstName, lastName, email, createdAt, appClientId },
          id: customer.id.replace("customer-", "88"),
          pointsBalance: Math.round(spentBy(customer) / 100),
          referralUrl: `https://tidewick.test/friends/${customer.id}`,
          state: "member",
          vipTierId: customer.orders.length > 3 ? "gold" : null,
        }));
      },
      metricByUID(_, { uid }: { uid: string }, { workspace }) {
        const customer = customerOf(workspace, uid);
        if (!customer) return null;
        // Taken from personRecord so that these figures match the ones shown on the person.
        const { visits, ltv, aov, ordersCount } = personRecord(customer);
        return { orders: ordersCount, sessions: visits, ltv, aov };
      },
      // Averages over all customers. It takes at least one customer and one order, since both
      // totals are divisors.
      siteAverage(_, _args, { workspace, state }) {
        const everybody = [...workspace.customers.values()];
        const orders = sum(everybody.map((one) => one.orders.length));
        const spent = sum(everybody.map(spentBy)) / 100;
        // The ages of all customers added together, despite the name. Divided by the orders below,
        // it gives the average time per order: ages of 60 and 40 with 4 orders make 25.
        const oldest = sum(everybody.map((one) => state.clock.now() - one.createdAt));
        return {
          avgOrders: Math.round((orders / everybody.length) * 10) / 10,
          avgLTV: spent / everybody.length,
          avgAOV: spent / orders,
          avgFrequency: oldest / orders,
        };
      },
    },
    Person: {
      acquisition: () => ({ source: "newsletter", medium: "email", campaign: "spring" }),
      // The prefix is the one that customerOf strips, so this id leads back to the same customer.
      cookies: ({ id }: PersonRecord) => [{ id: `visitor-of-${id}` }],
      // One source person for each shop ordered from, however many orders there were. A visitor's
      // id finds no customer when it is not built on one, and the set is then empty. The uid is
      // the person's id, so the entries differ by appClientId.
      sourcepersons: ({ id }: PersonRecord, _args, { workspace }): SourcePersonRecord[] => {
        const customer = customerOf(workspace, id);
        const shops = new Set(customer?.orders.map(({ appClientId }) => appClientId));
        return [...shops].map((appClientId) => ({ ...customer, uid: id, appClientId }));
      },
    },
  },
};

interface Search {
  query: string;
  isPhone?: boolean;
}
interface Member {
  id: string;
  appClientIdList: string[];
}

/** By the customer's id, or by the visitor's that the customer once was. */
export const customerOf = (workspace: Workspace, id: string) =>
  workspace.customers.get(id.replace(/^visitor-of-/, ""));

/**
 * Adds up what is still refundable on each order, with amounts taken in dollars so that orders can
 * be summed. Drafts do not count.
 */
const spentBy = ({ orders }: Customer) =>
  sum(orders.map((order) => amountsOf(order, DOLLARS).refundable));

/**
 * Builds the record that the service would send. With three orders worth 10000 together, ltv is
 * 100, aov is 33.33 and visits is 11. The latest change of an order counts as a change of the
 * customer; without orders updatedAt is createdAt, and aov is 0 rather than a division by zero.
 */
export function personRecord(customer: Customer) {
  const { id, firstName, lastName, email, phone, createdAt, orders } = customer;
  const { city, state, postcode, country } = customer;
  const ltv = spentBy(customer) / 100;
  return {
    ...{ id, firstName, lastName, email, phone, createdAt, city, state, postcode, country },
    updatedAt: Math.max(createdAt, ...orders.map(({ updatedAt }) => updatedAt)),
    ordersCount: orders.length,
    ltv,
    aov: orders.length ? Math.round((ltv / orders.length) * 100) / 100 : 0,
    visits: 2 + orders.length * 3,
    type: "user",
  } satisfies PersonRecord;
}

/**
 * Searches by phone or by name and mail. For phones "(555) 010" becomes 555010, and a query
 * without digits finds nobody, since an empty text would be part of each number. Name and mail are
 * joined by spaces, so "ann lee" matches across first and last name; an empty query there returns
 * the first customers up to the limit.
 */
function find(workspace: Workspace, { query, isPhone }: Search): PersonRecord[] {
  const text = query.trim().toLowerCase();
  const digits = query.replace(/\D/g, "");
  const found = [...workspace.customers.values()].filter(({ firstName, lastName, email, phone }) =>
    isPhone
      ? digits !== "" && phone.includes(digits)
      : `${firstName} ${lastName} ${email}`.toLowerCase().includes(text),
  );
  return found.slice(0, FOUND).map(personRecord);
}

/** Nobody knows more of them than the city that they look in from. */
function findVisitors({ conversations }: Workspace, { query, isPhone }: Search): PersonRecord[] {
  if (isPhone) return [];
  // Keyed by cookie, so a visitor with several conversations appears once, with the creator of the
  // latest one read.
  const visitors = new Map<string, PersonRecord>();
  for (const { cookieId: id = "", creator = {} } of conversations.values()) {
    const { type, fakeName = "" } = creator;
    // Creators of type "user" are customers, whom find already covers. A missing name counts as
    // empty, so only an empty query matches it.
    if (type === "user" || !fakeName.toLowerCase().includes(query.trim().toLowerCase())) continue;
    visitors.set(id, { id, fakeName, type });
  }
  return [...visitors.values()].slice(0, FOUND);
}
