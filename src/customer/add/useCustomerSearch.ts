import { useEffect, useState } from "react";
import type { PersonRecord } from "@/foundation/records/person";
import { useAttempts } from "@/foundation/ui/lists/useAttempts";
import { SourcePerson } from "@/services/models/sourcePerson";
import { useLiveEvents } from "@/store/live/liveEvents";
import { afterChange } from "./newCustomer";

const QUIET_MS = 600;

/** Customers and visitors. */
export const searchCustomers = async (query: string, isPhone: boolean): Promise<PersonRecord[]> =>
  (await SourcePerson.searchByName(query, "cookiesAndPersons", isPhone)) ?? [];

interface Answer {
  value: string;
  attempt: number;
  /** Absent where the search has failed. */
  found?: PersonRecord[];
}

/** Finds customers while a value is typed: once it has rested, and for nothing but the latest. */
export function useCustomerSearch(value: string, isPhone: boolean) {
  const [repeated, setRepeated] = useState({ value: "", times: 0 });
  const { attempt: firstAttempt, tellFailure } = useAttempts();
  const attempt = firstAttempt + (repeated.value === value ? repeated.times : 0);
  const [answer, setAnswer] = useState<Answer>({ value: "", attempt, found: [] });
  useEffect(() => {
    if (!value) return;
    let isWanted = true;
    const timer = setTimeout(async () => {
      const found = await searchCustomers(value, isPhone).catch(() => undefined);
      if (!isWanted) return;
      setAnswer({ value, attempt, found });
      if (!found) tellFailure();
    }, QUIET_MS);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [value, attempt, isPhone, tellFailure]);

  useLiveEvents({
    UPDATE_LEAD: (change) =>
      setAnswer((last) => ({ ...last, found: last.found?.map(afterChange(change)) })),
  });

  const isAnswered = answer.value === value && answer.attempt === attempt;
  return {
    found: (value && isAnswered && answer.found) || [],
    /** Nobody knows whether the customer exists. It is searched again when failed widgets are. */
    hasFailed: value !== "" && isAnswered && !answer.found,
    /** The wait before the search counts, or a new customer would be offered for its length. */
    isSearching: value !== "" && !isAnswered,
    /** Leaves the search alone if something else is typed by then. */
    searchAgain: () => setRepeated(({ times }) => ({ value, times: times + 1 })),
  };
}
