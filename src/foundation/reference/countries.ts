import { PROVINCES } from "./provinces";

export interface CountryRecord {
  readonly name: string;
  /** Never empty: a country without any repeats its own name. */
  readonly provinces: readonly string[];
}

/** In the order of the address form. A country's provinces are split only when someone asks. */
export const COUNTRIES: readonly CountryRecord[] = Object.entries(PROVINCES).map(
  ([name, provinces]) => ({
    name,
    get provinces() {
      return provinces.split("|");
    },
  }),
);

/** What the address form offers. */
export const allCountryWithState = (): readonly CountryRecord[] => COUNTRIES;
