import { done, Problem } from "../answers.ts";
import type { Customer } from "../data/customers.ts";
import { customerOf, personRecord } from "../graphql/people.ts";
import type { Body, Row } from "../rows.ts";

/** Properties that are part of the customer's own record. */
const OWN = ["firstName", "lastName", "email", "phone", "city", "state", "postcode", "country"];

/** The values of the customers' properties. */
export const customerRows: Row[] = [
  {
    method: "POST",
    path: "ucp/getPersonProperties",
    body: ["id", "type?", "properties"],
    answer({ workspace, body }) {
      const customer = customerOf(workspace, String(body.id));
      return customer ? propertiesOf(customer, body.properties) : {};
    },
  },
  {
    method: "POST",
    path: "ucp/getPersonPropertiesByEmail",
    body: ["properties", "propertyName", "type", "value"],
    answer({ workspace, body }) {
      const customer = [...workspace.customers.values()].find(({ email }) => email === body.value);
      return customer ? propertiesOf(customer, body.properties) : {};
    },
  },
  {
    method: "POST",
    path: "ucp/update_customer_props_helpdesk/:id",
    body: ["properties", "appClientId?"],
    answer({ workspace, params: { id = "" }, body }) {
      const customer = customerOf(workspace, id);
      if (!customer) throw new Problem(`There is no customer ${id}`);
      changeProperties(customer, body.properties as Body);
      return done();
    },
  },
];

export function changeProperties(customer: Customer, properties: Body): void {
  for (const [name, value] of Object.entries(properties)) {
    Object.assign(OWN.includes(name) ? customer : customer.properties, { [name]: value });
  }
}

function propertiesOf(customer: Customer, names: unknown): Body {
  if (!Array.isArray(names)) throw new Problem("The names of the properties are not a list");
  const [lastOrder] = customer.orders;
  const values: Body = {
    ...personRecord(customer),
    ...customer.properties,
    appClientIdList: [...new Set(customer.orders.map(({ appClientId }) => appClientId))],
    lastOrderNumber: lastOrder && String(lastOrder.number),
    lastOrderAppClientId: lastOrder?.appClientId,
  };
  return Object.fromEntries(names.map((name) => [name, values[name]]));
}
