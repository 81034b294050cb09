/*
 * Adds a customer from a JSON string, after checking the workspace's client id and the exact
 * fields of the record.
 */
import type { NewCustomerRecord } from "../../src/services/models/customers.ts";
import { Problem } from "../answers.ts";
import { createContact } from "../data/customers.ts";
import { clientOf } from "../sessions.ts";
import type { Subject } from "./subject.ts";

/** Customers whom an agent adds by hand. The service takes one twice: looking is the app's business. */
export const newCustomers: Subject = {
  typeDefs: `
    extend type Mutation {
      addCustomer(data: String!, velmarionAppId: ID!): ID
    }
  `,
  resolvers: {
    Mutation: {
      addCustomer(_, { data, velmarionAppId }: Added, { workspace, state }) {
        if (velmarionAppId !== clientOf(workspace.id)) {
          throw new Problem(
            `A customer is added by the workspace's client id, not ${velmarionAppId}`,
          );
        }
        const record: NewCustomerRecord = JSON.parse(data);
        // Key order matters: "firstName,lastName,email" passes, while the same names in another
        // order, or phone and email together, are turned down.
        const names = Object.keys(record).join();
        if (!/^firstName,lastName,(?:phone|email)$/.test(names)) {
          throw new Problem(`A new customer is not made of ${names}`);
        }
        const { customers } = workspace;
        // Counted from the map's size: with 12 customers the next is customer-added-13. Ids stay
        // distinct as long as no customer is removed.
        const id = `customer-added-${customers.size + 1}`;
        customers.set(id, createContact(id, record, state.clock.now()));
        return id;
      },
    },
  },
};

interface Added {
  data: string;
  velmarionAppId: string;
}
