import { getCountryDataList, getEmojiFlag } from "countries-list";

export interface CallingCountry {
  /** Two letters. */
  cca2: string;
  callingCode: string;
  name: string;
  flag: string;
}

// Android makes a new collator for every `localeCompare`.
const { compare } = new Intl.Collator();

/** By name. */
export const CALLING_COUNTRIES: readonly CallingCountry[] = getCountryDataList()
  .map(({ iso2, name, phone }) => ({
    cca2: iso2,
    // Kosovo is listed with the codes that it borrowed before it had its own.
    callingCode: iso2 === "XK" ? "383" : withoutAreaCode(String(phone[0])),
    name,
    flag: getEmojiFlag(iso2),
  }))
  .sort((a, b) => compare(a.name, b.name));

/** A country that shares a calling code is listed with its area code, which is typed with the number. */
function withoutAreaCode(prefix: string): string {
  return prefix.match(/^(?:1|47|599)/)?.[0] ?? prefix;
}
