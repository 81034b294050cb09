/*
 * Turns typed text into people to write to: `findRecipients` prepares the query for the channel,
 * and `toSuggestion` gives each person found a title. A failed search rejects to the caller, while
 * an answer that is no array counts as nobody.
 */
import { CONVERSATION_TYPE_TWILIO_SMS } from "@/foundation/constants";
import type { PersonRecord } from "@/foundation/records/person";
import { SourcePerson } from "@/services/models/sourcePerson";

export interface RecipientSuggestion extends PersonRecord {
  title: string;
  label: string;
}

/** The service is not asked for less. */
export const MIN_SEARCH_LENGTH = 3;

/**
 * `||` rather than `??`, so that an empty string also falls through to the next field.
 */
export function toSuggestion(person: PersonRecord): RecipientSuggestion {
  const name = [person.firstName, person.lastName].filter(Boolean).join(" ");
  const title = name || person.fakeName || person.email || person.phone || "";
  return { ...person, title, label: title };
}

/** Customers and visitors; for an SMS, by the digits of their number. */
export async function findRecipients(
  text: string,
  channel: string,
): Promise<RecipientSuggestion[]> {
  const isSms = channel === CONVERSATION_TYPE_TWILIO_SMS;
  const query = isSms ? text.replace(/\D/g, "") : text;
  if (!query) return [];
  const people = await SourcePerson.searchByName(query, "cookiesAndPersons", isSms);
  return Array.isArray(people) ? people.map(toSuggestion) : [];
}
