import type { PersonRecord } from "@/foundation/records/person";
import type { NewCustomerRecord } from "@/services/models/customers";
import type { LiveEventData } from "@/store/live/liveEventData";

/** What an agent types to find or to add a customer. */
export type Contact =
  | { email: string }
  /** The whole number, with the calling code that it begins with. */
  | { phone: string; callingCode: string };

const digitsOf = (phone: string | undefined) => phone?.replace(/\D/g, "") ?? "";

/** A number without its calling code, as some shops keep it. */
export const withoutCallingCode = (phone: string, callingCode: string) =>
  digitsOf(phone).slice(callingCode.length);

/** Only here a number keeps its first 0 behind the calling code: Italy, San Marino, Benin and so on. */
const KEEP_ZERO = ["39", "378", "379", "225", "229", "241", "242"];

/** A number as it is dialled from abroad: with the 0 that is dialled at home it would reach nobody. */
export const fromAbroad = (phone: string, callingCode: string): string =>
  KEEP_ZERO.includes(callingCode) ? phone : phone.replace(`+${callingCode}0`, `+${callingCode}`);

/** The one test of whether a customer exists already. */
export function isReachedBy(person: Partial<PersonRecord>, contact: Contact): boolean {
  if ("email" in contact) {
    return person.email?.trim().toLowerCase() === contact.email.trim().toLowerCase();
  }
  const { phone, callingCode } = contact;
  const local = withoutCallingCode(phone, callingCode);
  const forms = [callingCode + local, `${callingCode}0${local}`, local, `0${local}`];
  return forms.includes(digitsOf(person.phone));
}

/** All searches that together find everybody who is reached by it. */
export function searchesFor(contact: Contact): string[] {
  if ("email" in contact) return [contact.email];
  return [contact.phone, withoutCallingCode(contact.phone, contact.callingCode)];
}

/** Follows a change of somebody's data, also one that is made in the profile. */
export const afterChange =
  ({ id, properties }: LiveEventData["UPDATE_LEAD"]) =>
  <Person extends Partial<PersonRecord>>(person: Person): Person =>
    person.id === id ? { ...person, ...properties } : person;

export function newCustomerRecord(
  firstName: string,
  lastName: string,
  contact: Contact,
): NewCustomerRecord {
  const names = { firstName, lastName };
  return "email" in contact
    ? { ...names, email: contact.email }
    : { ...names, phone: contact.phone };
}
