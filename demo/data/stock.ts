import type { Product } from "./products.ts";

const COUNTRY = { country_name: "United States" };

/** Where a shop keeps its goods. Orders leave from the first. */
export const LOCATIONS = [
  { id: 71001, address1: "12 Dock Road", city: "Portland", province: "Oregon", zip: "97209" },
  {
    id: 71002,
    address1: "4 Mill Lane",
    address2: "Gate 3",
    city: "Austin",
    province: "Texas",
    zip: "78702",
  },
].map((place) => ({ ...place, ...COUNTRY }));

/** How many of each variant lie at each location, not counting what orders wait for. */
export class Stock {
  private readonly units = new Map<string, number>();

  constructor(products: Product[]) {
    for (const { id, stock } of products.flatMap(({ variants }) => variants)) {
      LOCATIONS.forEach((place, index) => {
        this.add(id, stock[index] ?? 0, place.id);
      });
    }
  }

  /** At one location, or at all. */
  of(variantId: string, locationId?: number): number {
    const places = LOCATIONS.filter(({ id }) => locationId === undefined || id === locationId);
    return places.reduce((sum, { id }) => sum + (this.units.get(`${id} ${variantId}`) ?? 0), 0);
  }

  add(variantId: string, quantity: number, locationId = LOCATIONS[0]?.id): void {
    const key = `${locationId} ${variantId}`;
    this.units.set(key, (this.units.get(key) ?? 0) + quantity);
  }

  /** From the first location that has some, then from the next. */
  take(variantId: string, quantity: number): void {
    let missing = quantity;
    for (const { id } of LOCATIONS) {
      const taken = Math.min(missing, this.of(variantId, id));
      this.add(variantId, -taken, id);
      missing -= taken;
    }
  }
}
