/**
 * Holds the goods the demo shops sell and builds them from short descriptions. The product
 * function takes prices in dollars and yields cents, and derives all ids from the names, so the
 * same text gives the same ids on each run. Renaming a product therefore changes its id and those
 * of its variants.
 */
export type ProductKind = "lamp" | "textile" | "furniture" | "ceramic";

export interface Variant {
  /** The shop's own, a number. */
  id: string;
  /**
   * Shown behind the product's name only when there are several variants.
   */
  name: string;
  /** In cents. */
  price: number;
  /** How many lie at each location at the start, in the order of the locations. */
  stock: readonly [number, number];
}

export interface Product {
  id: string;
  name: string;
  kind: ProductKind;
  /** What customers buy when nobody says otherwise comes first. */
  variants: [Variant, ...Variant[]];
  hasNoPicture?: true;
}

type More = [name: string, price: number, stock?: Variant["stock"]];

/**
 * The stock of a variant that names none.
 */
const PLENTY = [40, 15] as const;

/** Prices are given in dollars. */
function product(
  name: string,
  kind: ProductKind,
  [first, price, stock = PLENTY]: More,
  ...more: More[]
): Product {
  // "Heron desk lamp" becomes "heron-desk-lamp".
  const id = name.toLowerCase().replaceAll(" ", "-");
  // Rounding is needed for whole cents, as 19.99 * 100 gives 1998.9999999999998.
  const variant = (key: string, [label, dollars, left = PLENTY]: More): Variant => ({
    id: numberFor(key),
    name: label,
    price: Math.round(dollars * 100),
    stock: left,
  });
  // The first variant's number comes from the product's id alone, so its label can change freely;
  // the others' labels are part of theirs.
  return {
    id,
    name,
    kind,
    variants: [
      variant(id, [first, price, stock]),
      ...more.map((each) => variant(`${id} ${each[0]}`, each)),
    ],
  };
}

/**
 * The remainder keeps the number below 1000003. For "ab" it goes from 7 to 7 * 31 + 97 = 314 and
 * then to 314 * 31 + 98 = 9832.
 */
const numberFor = (key: string) =>
  String([...key].reduce((hash, letter) => (hash * 31 + letter.charCodeAt(0)) % 1_000_003, 7));

export const TIDEWICK_PRODUCTS = [
  product(
    "Marlow floor lamp",
    "lamp",
    ["Brass", 189],
    ["Black", 189],
    ["Smoked glass", 214.95, [2, 1]],
  ),
  product("Heron desk lamp", "lamp", ["Standard", 95]),
  product(
    "Saltmarsh wool rug",
    "textile",
    ["Medium", 340],
    ["Large", 559.5],
    ["Runner", 179.99, [0, 0]],
  ),
  product("Linnet linen throw", "textile", ["Oat", 79], ["Slate", 79], ["Clay", 79]),
  product("Alder sideboard", "furniture", ["Standard", 890]),
  product("Wren bookcase", "furniture", ["Standard", 420]),
  product("Tern dining table", "furniture", ["Standard", 1150]),
  product("Cove serving bowl", "ceramic", ["Standard", 54]),
  product("Pebble vase", "ceramic", ["Small", 62], ["Tall", 84.5]),
];

/** What only chosen customers have bought: long names, small and large sums. */
export const RARE_TIDEWICK_PRODUCTS = [
  product(
    "Hand-finished Kittiwake modular corner sofa with storage ottoman and washable covers",
    "furniture",
    ["Five seats, left-hand corner, oatmeal bouclé, solid oak feet", 12_480.5, [3, 1]],
    ["Seven seats, right-hand corner, slate corduroy, solid oak feet", 16_999.99, [1, 0]],
  ),
  product("Harbour mug", "ceramic", ["Standard", 19.99]),
  { ...product("Spare bulb", "lamp", ["E27, warm", 4.35]), hasNoPicture: true as const },
];

export const NETTLE_PRODUCTS = [
  product("Dusk garden lantern", "lamp", ["Standard", 48]),
  product("Meadow picnic blanket", "textile", ["Standard", 65]),
  product("Orchard bench", "furniture", ["Standard", 310]),
  product("Terracotta herb pot", "ceramic", ["Small", 22], ["Large", 34.9]),
];
