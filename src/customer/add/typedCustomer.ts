import type { PhoneCountry } from "@/foundation/ui/inputs/usePhoneInput";
import type { ContactTab } from "./useAddNewCustomer";

export interface TypedCustomer {
  selectedTab: ContactTab;
  firstName: string;
  lastName: string;
  emailInput: string;
  phoneInput: string;
  country: PhoneCountry;
}

/**
 * By agent and workspace: what stands in the form for a new customer. Where a link or a notification takes
 * that away, it waits here for the next opening.
 */
export const typedCustomers = new Map<string, TypedCustomer>();
