export type ProductKind = "lamp" | "textile" | "furniture" | "ceramic";

export interface Product {
  id: string;
  name: string;
  kind: ProductKind;
  price: number;
}

const product = (name: string, kind: ProductKind, price: number): Product => ({
  id: name.toLowerCase().replaceAll(" ", "-"),
  name,
  kind,
  price,
});

export const TIDEWICK_PRODUCTS = [
  product("Marlow floor lamp", "lamp", 189),
  product("Heron desk lamp", "lamp", 95),
  product("Saltmarsh wool rug", "textile", 340),
  product("Linnet linen throw", "textile", 79),
  product("Alder sideboard", "furniture", 890),
  product("Wren bookcase", "furniture", 420),
  product("Tern dining table", "furniture", 1150),
  product("Cove serving bowl", "ceramic", 54),
  product("Pebble vase", "ceramic", 62),
];

export const NETTLE_PRODUCTS = [
  product("Dusk garden lantern", "lamp", 48),
  product("Meadow picnic blanket", "textile", 65),
  product("Orchard bench", "furniture", 310),
  product("Terracotta herb pot", "ceramic", 22),
];
