/*
 * Reads and changes what is known about customers. A property lives either on the customer's own
 * record, if OWN names it, or in customer.properties, and changeProperties and valuesOf both
 * follow that split. Reading gathers the values into one flat object and picks the requested names
 * from it. Writing also updates the contact details that conversations repeat.
 */
import { done, Problem } from "../answers.ts";
import type { Customer } from "../data/customers.ts";
import type { Workspace } from "../data/workspace.ts";
import { customerOf, personRecord } from "../graphql/people.ts";
import type { Body, Row } from "../rows.ts";

/** Properties that are part of the customer's own record. */
const OWN = ["firstName", "lastName", "email", "phone", "city", "state", "postcode", "country"];

/** What their conversations repeat of it. */
const CONTACT = ["firstName", "lastName", "email", "phone"];

/** The values of the customers' properties. */
export const customerRows: Row[] = [
  {
    method: "POST",
    path: "ucp/getPersonProperties",
    body: ["id", "type?", "properties"],
    answer({ workspace, body }) {
      const customer = customerOf(workspace, String(body.id));
      // An unknown person is an empty answer here, whereas the update below treats one as a
      // Problem.
      if (!customer) return {};
      // A type other than "user", or none, gets the visitor's shorter set of values.
      const values = body.type === "user" ? valuesOf(customer) : visitorValues(workspace, customer);
      return pick(values, body.properties);
    },
  },
  {
    method: "POST",
    path: "ucp/getPersonPropertiesByEmail",
    body: ["properties", "propertyName", "type", "value"],
    answer({ workspace, body }) {
      const customer = [...workspace.customers.values()].find(({ email }) => email === body.value);
      return customer ? pick(valuesOf(customer), body.properties) : {};
    },
  },
  {
    method: "POST",
    path: "ucp/update_customer_props_helpdesk/:id",
    body: ["properties", "appClientId?"],
    answer({ workspace, params: { id = "" }, body }) {
      const customer = customerOf(workspace, id);
      if (!customer) throw new Problem(`There is no customer ${id}`);
      const properties = body.properties as Body;
      changeProperties(customer, properties);
      for (const { creator } of workspace.conversations.values()) {
        // Compares with the id as sent. Creators of another type keep their details, even with the
        // same id.
        const isMeant = creator?.id === id && creator.type === "user";
        // Copies just the contact fields, so a changed city, for example, does not end up on the
        // creator.
        if (isMeant) Object.assign(creator, pickKnown(properties, CONTACT));
      }
      return done();
    },
  },
];

function changeProperties(customer: Customer, properties: Body): void {
  for (const [name, value] of Object.entries(properties)) {
    // A "phone" goes onto the customer itself, a name outside OWN into properties. Existing values
    // are overwritten.
    Object.assign(OWN.includes(name) ? customer : customer.properties, { [name]: value });
  }
}

function valuesOf(customer: Customer): Body {
  // Takes the first order as the last one, so the list must have the newest in front.
  const [lastOrder] = customer.orders;
  const record = personRecord(customer);
  // The order of the spreads decides who wins: customer.properties can replace values of the
  // record and lastSeen, but not the three order values after it. Without orders the id list is
  // empty and the other two are undefined.
  return {
    ...record,
    lastSeen: record.updatedAt,
    ...customer.properties,
    appClientIdList: [...new Set(customer.orders.map(({ appClientId }) => appClientId))],
    lastOrderNumber: lastOrder && String(lastOrder.number),
    lastOrderAppClientId: lastOrder?.appClientId,
  };
}

/** Of somebody who has not signed in, the service knows little more than agents have written down. */
function visitorValues({ visitors }: Workspace, { id, city, country, createdAt }: Customer): Body {
  // Values that agents wrote down come last and so replace the customer's city or country.
  return { city, country, createdAt, ...visitors.get(id) };
}

const pickKnown = (properties: Body, names: string[]) =>
  Object.fromEntries(Object.entries(properties).filter(([name]) => names.includes(name)));

/**
 * Each requested name becomes a key, with undefined where there is no value.
 */
function pick(values: Body, names: unknown): Body {
  if (!Array.isArray(names)) throw new Problem("The names of the properties are not a list");
  return Object.fromEntries(names.map((name) => [name, values[name]]));
}
