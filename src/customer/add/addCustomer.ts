/*
 * Adds a customer in two steps whose order matters: it searches by the contact first, and asks the
 * service to add only if no hit is reached by it.
 */
import { Customers, type NewCustomerRecord } from "@/services/models/customers";
import { agentOf } from "@/store/session/agent";
import type { Thunk } from "@/store/store";
import { type Contact, isReachedBy, searchesFor } from "./newCustomer";
import { searchCustomers } from "./useCustomerSearch";

/** Adds a customer and yields the id; nothing where somebody is reached by the same contact already. */
export const addCustomer =
  (customer: NewCustomerRecord, contact: Contact): Thunk<Promise<string | undefined>> =>
  async (_, getState) => {
    // One failed search rejects the whole, so nobody is added while their existence is unknown.
    const matches = await Promise.all(
      searchesFor(contact).map((query) => searchCustomers(query, "phone" in contact)),
    );
    // A hit may merely resemble the query.
    if (matches.flat().some((person) => isReachedBy(person, contact))) return undefined;
    const { clientId: velmarionAppId } = agentOf(getState());
    const id = await Customers.addCustomer({ customer, velmarionAppId });
    if (!id) throw new Error("The service has added no customer");
    return id;
  };
