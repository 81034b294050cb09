import { HelpdeskGraphQL } from "./graphql";

export interface NewCustomerRecord {
  firstName: string;
  lastName: string;
  /** With its calling code. One of the two is given. */
  phone?: string;
  email?: string;
}

interface NewCustomer {
  customer: NewCustomerRecord;
  /** The workspace's `clientId`. */
  velmarionAppId?: string;
}

/** The customers whom agents add by hand. */
export class Customers extends HelpdeskGraphQL {
  /** Gives the new customer's id. */
  static addCustomer = this.mutation<string | null, [NewCustomer]>({
    name: "addCustomer",
    variables: { data: "String!", velmarionAppId: "ID!" },
    values: ({ customer, velmarionAppId }) => ({ data: JSON.stringify(customer), velmarionAppId }),
  });
}
