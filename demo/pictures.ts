/*
 * Turns a picture's path into an SVG put together from strings. drawPicture splits the path into
 * folder, name and an optional ending, looks the name up in the table that belongs to the folder,
 * and hands the drawing to svg, which wraps it as Media. A name that the table lacks gives
 * undefined, so the caller can try another source, as fileRows does with makeRecording. The tables
 * are constants, and nothing is kept between calls.
 */
import { Media } from "./answers.ts";
import {
  NETTLE_PRODUCTS,
  type ProductKind,
  RARE_TIDEWICK_PRODUCTS,
  TIDEWICK_PRODUCTS,
} from "./data/products.ts";

interface Look {
  behind: string;
  skin: string;
  hair: string;
  shirt: string;
  /**
   * Taken from the keys of CUTS, so a look whose haircut has no drawing does not compile.
   */
  cut: keyof typeof CUTS;
}

/** Hair behind and in front of the head. */
const CUTS = {
  short: ["", "M30 42c-2-17 8-24 19-24s20 8 17 24c-3-9-9-12-18-12s-15 4-18 12z"],
  long: [
    "M26 72c-4-34 2-55 22-55s26 21 22 55z",
    "M31 45c0-15 8-22 17-22s17 7 17 22c-5-8-14-13-22-14-5 4-9 8-12 14z",
  ],
  bun: [
    "M38 15a10 9 0 1 1 20 0 10 9 0 1 1-20 0z",
    "M30 43c-1-16 7-24 18-24s19 8 18 24c-4-9-10-13-18-13s-14 4-18 13z",
  ],
  curly: [
    "M24 46c-4-8 0-16 6-18 1-9 12-14 19-10 8-4 18 2 18 10 7 3 9 11 5 18-2 8-8 8-8 8H32s-7-1-8-8z",
    "M31 42c-1-12 7-18 17-18s18 6 17 18c-5-5-10-8-17-8s-12 3-17 8z",
  ],
};

const PEOPLE: Record<string, Look> = {
  ann: { behind: "#cfe3dc", skin: "#f1c7a5", hair: "#b0572f", shirt: "#2f6f62", cut: "long" },
  ben: { behind: "#f3d9b1", skin: "#7c4a2d", hair: "#1d1512", shirt: "#c9573f", cut: "short" },
  mia: { behind: "#d5dcf0", skin: "#f6d3b8", hair: "#e0b75a", shirt: "#3e4f88", cut: "bun" },
  new: { behind: "#f1d3d6", skin: "#d9a27c", hair: "#3a2620", shirt: "#8a3f57", cut: "curly" },
  tomas: { behind: "#dfe5c8", skin: "#c98f66", hair: "#2b211d", shirt: "#66762f", cut: "short" },
  priya: { behind: "#fbe0c0", skin: "#a86a43", hair: "#1f1614", shirt: "#d98a2b", cut: "long" },
  lucas: { behind: "#cfe4f2", skin: "#e7b48d", hair: "#6b4328", shirt: "#2f6d92", cut: "curly" },
};

/**
 * Drawn for a canvas of 120 by 120. Products of one kind share a drawing, and a kind added to
 * ProductKind does not compile until it has one here.
 */
const PRODUCTS: Record<ProductKind, string> = {
  lamp: '<path d="M50 26h20l10 26H40z" fill="#e9b44c"/><path d="M58 52h4v42h-4z" fill="#4a4a48"/><ellipse cx="60" cy="95" rx="16" ry="4" fill="#4a4a48"/>',
  textile:
    '<path d="M24 38h72v44H24z" fill="#c8745a"/><path d="M24 48h72M24 60h72M24 72h72" stroke="#f4e3d3" stroke-width="3"/><path d="M24 38v44M96 38v44" stroke="#8d4633" stroke-width="3" stroke-dasharray="2 3"/>',
  furniture:
    '<path d="M22 44h76v34H22z" fill="#b98654"/><path d="M60 44v34" stroke="#8a5f37" stroke-width="2"/><circle cx="55" cy="61" r="2" fill="#5b3c20"/><circle cx="65" cy="61" r="2" fill="#5b3c20"/><path d="M28 78v14M92 78v14" stroke="#8a5f37" stroke-width="4"/>',
  ceramic:
    '<path d="M48 30h24v10c14 8 18 22 14 36-3 12-10 18-26 18s-23-6-26-18c-4-14 0-28 14-36z" fill="#8fae9b"/><path d="M36 62c14 6 34 6 48 0" stroke="#f2efe6" stroke-width="3" fill="none"/>',
};

const ALL_PRODUCTS = [...TIDEWICK_PRODUCTS, ...RARE_TIDEWICK_PRODUCTS, ...NETTLE_PRODUCTS];

const BRANDS: Record<string, { name: string; color: string }> = {
  tidewick: { name: "Tidewick", color: "#2f6f62" },
  "little-tide": { name: "Little Tide", color: "#e2714d" },
  nettle: { name: "Nettle & Finch", color: "#66762f" },
  finch: { name: "Finch Outlet", color: "#8a6d3b" },
};

/** "people/ann.svg", "products/pebble-vase.svg", "common/tidewick-icon.svg" or "-logo.svg". */
export function drawPicture(path: string): Media | undefined {
  // The name is matched lazily so that the ending can split off: "common/little-tide-logo.svg"
  // gives "common", "little-tide" and "logo", while "products/pebble-vase.svg" gives "pebble-vase"
  // and no form. A path that does not fit leaves the folder undefined and so reaches the last
  // return.
  const [, folder, name = "", form] = /^(\w+)\/([\w-]+?)(?:-(icon|logo))?\.svg$/.exec(path) ?? [];
  const person = PEOPLE[name];
  if (folder === "people" && person) return svg(96, 96, portrait(person));

  const product = ALL_PRODUCTS.find(({ id }) => id === name);
  if (folder === "products" && product) {
    return svg(120, 120, `<path d="M0 0h120v120H0z" fill="#f3eee6"/>${PRODUCTS[product.kind]}`);
  }
  const brand = BRANDS[name];
  if (folder === "common" && brand && form === "icon") return svg(48, 48, badge(brand));
  // The icon has returned above, so this serves "-logo" and also a name without an ending.
  if (folder === "common" && brand) {
    // A bare ampersand would make the XML invalid. This replaces the first one, which is enough
    // for the names in BRANDS.
    const label = brand.name.replace("&", "&amp;");
    // The badge covers 0 to 48 across, so starting at 58 leaves a gap of ten.
    const text = `<text x="58" y="32" font-family="Georgia,serif" font-size="22" fill="${brand.color}">${label}</text>`;
    return svg(220, 48, badge(brand) + text);
  }
  return undefined;
}

/**
 * The content goes in as it is, so text in it must be escaped before. The view box equals the
 * size, which makes one drawing unit one pixel.
 */
const svg = (width: number, height: number, content: string) =>
  new Media(
    "image/svg+xml",
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`,
  );

const badge = ({ name, color }: { name: string; color: string }) =>
  `<circle cx="24" cy="24" r="24" fill="${color}"/><text x="24" y="32" text-anchor="middle" font-family="Georgia,serif" font-size="24" fill="#fff">${name[0]}</text>`;

/**
 * Paints from back to front, because later shapes in an SVG cover earlier ones: background, back
 * hair, neck, shirt, the skin at the collar, face, front hair, eyes, mouth. Moving a line changes
 * what hides what.
 */
function portrait({ behind, skin, hair, shirt, cut }: Look): string {
  // The back of "short" is an empty string. A path with empty data draws nothing, so that cut
  // needs no case of its own.
  const [back, front] = CUTS[cut];
  return [
    `<path d="M0 0h96v96H0z" fill="${behind}"/>`,
    `<path d="${back}" fill="${hair}"/>`,
    `<path d="M40 56h16v16H40z" fill="${skin}"/>`,
    `<path d="M14 96c0-18 14-27 34-27s34 9 34 27z" fill="${shirt}"/>`,
    `<path d="M39 69c3 7 15 7 18 0z" fill="${skin}"/>`,
    `<ellipse cx="48" cy="44" rx="17" ry="20" fill="${skin}"/>`,
    `<path d="${front}" fill="${hair}"/>`,
    `<circle cx="41" cy="46" r="1.8" fill="#2a1f1b"/><circle cx="55" cy="46" r="1.8" fill="#2a1f1b"/>`,
    `<path d="M42 54c3 4 9 4 12 0" stroke="#2a1f1b" stroke-width="1.6" stroke-linecap="round" fill="none"/>`,
  ].join("");
}
