/*
 * Makes up the shop's customers, each from a number. Name, address and orders come from a
 * generator seeded with that number, while notes and extra properties depend on its remainder by
 * four. Times are reckoned back from the given present, so they move along with the clock. A
 * contact goes the other way: it starts out blank and holds only what the caller knows.
 */
import { createDrafts, createOrders, DAY, type Order } from "./orders.ts";
import { createRandom } from "./random.ts";
import type { ShopSettings } from "./settings.ts";

/** A customer as the shop knows them. */
export interface Customer {
  id: string;
  firstName: string;
  lastName: string;
  email: string;
  phone: string;
  street: string;
  city: string;
  state: string;
  postcode: string;
  country: string;
  /**
   * For a generated customer this is reckoned back from the oldest order, so that nobody buys
   * before the shop knows them.
   */
  createdAt: number;
  /** The newest first. */
  orders: Order[];
  drafts: Order[];
  /** The newest first. */
  notes: Note[];
  /** The values of the other properties, by name. */
  properties: Record<string, unknown>;
}

/** What agents keep in mind about a customer. */
export interface Note {
  id: string;
  createdAt: number;
  updatedAt: number;
  text: string;
  /**
   * An agent's id, or empty when the shop has no agents.
   */
  operatorId: string;
}

/**
 * Adding, removing or moving a name changes who the numbers stand for.
 */
const FIRST_NAMES = (
  "Amelia Noah Sofia Elijah Grace Mateo Chloe Kwame Ingrid Ravi Leila Oscar Naomi Tobias Yuki " +
  "Marcus Elena Idris Fiona Diego Hannah Omar Beatriz Callum Mei Arthur Zainab Jonas Ruby Andre " +
  "Freya Sanjay Clara Emeka Lucía Henry Aisha Viktor Rosie Pedro Maeve Kenji Tess Malik Nora " +
  "Gabriel Ivy Stefan"
).split(" ");
const LAST_NAMES = (
  "Hartley Mensah Okonkwo Bergström Delgado Fairchild Nakamura O’Connell Petrov Sharma Whitaker " +
  "Moreau Abbott Castillo Dunne Eriksen Farouk Goldberg Haddad Iyer Jensen Kowalski Laurent " +
  "McAllister Novak Osei Pereira Quinn Rosenthal Santos Thornton Ueda Vasquez Winters Yilmaz " +
  "Zhang Ashworth Bianchi Crane Doyle Ellison Fontaine Gupta Holloway Ibarra Kapoor Lindgren Marsh"
).split(" ");
const STREETS = ["Maple Avenue", "Harbour Street", "Mill Lane", "Orchard Road", "Station Road"];
/**
 * `as const` makes each place a tuple of four, so that createCustomer can take its parts out by
 * position.
 */
const PLACES = [
  ["Portland", "Oregon", "97205", "United States"],
  ["Austin", "Texas", "78704", "United States"],
  ["Providence", "Rhode Island", "02906", "United States"],
  ["Madison", "Wisconsin", "53703", "United States"],
  ["Asheville", "North Carolina", "28801", "United States"],
  ["Toronto", "Ontario", "M5V 2T6", "Canada"],
  ["Bristol", "England", "BS1 4QA", "United Kingdom"],
  ["Melbourne", "Victoria", "3000", "Australia"],
] as const;

/** The same number is always the same person, however large the shop is. */
export function createCustomer(number: number, shop: ShopSettings, now: number): Customer {
  // The factor keeps customers apart from conversations, which are seeded with their bare number:
  // customer 3 starts from 23,757 and conversation 3 from 3.
  const random = createRandom(number * 7919);
  const firstName = random.pick(FIRST_NAMES);
  const lastName = random.pick(LAST_NAMES);
  const [city, state, postcode, country] = random.pick(PLACES);
  // Draws from the same generator before phone, street and createdAt do. A change in how orders
  // are drawn can alter those three, but not the name or the place.
  const orders = createOrders(random, number, shop, now);
  const mailbox = `${firstName}.${lastName}`.toLowerCase().normalize("NFD");
  return {
    id: `customer-${number}`,
    firstName,
    lastName,
    email: `${mailbox.replace(/[^a-z.]/g, "")}${number % 100}@example.com`,
    phone: `+1555${String(2_000_000 + random.below(7_999_999))}`,
    street: `${1 + random.below(180)} ${random.pick(STREETS)}`,
    city,
    state,
    postcode,
    country,
    createdAt: (orders.at(-1)?.placedAt ?? now) - random.below(30 * DAY),
    orders,
    drafts: createDrafts(number, shop, now),
    notes: createNotes(number, shop.agents, now),
    properties: number % 4 ? {} : { ...REGULAR },
  };
}

/** Somebody of whom little is known: they have neither written nor bought. */
export function createContact(id: string, known: Partial<Customer>, now: number): Customer {
  // `known` is spread last, so that what is given replaces the blanks.
  return {
    ...{ id, firstName: "", lastName: "", email: "", phone: "" },
    ...{ street: "", city: "", state: "", postcode: "", country: "" },
    ...{ createdAt: now, orders: [], drafts: [], notes: [], properties: {} },
    ...known,
  };
}

/** What agents have filled in for every fourth customer. */
const REGULAR = {
  favouriteRoom: "Kitchen",
  tradeCustomer: "Yes",
  interests: ["Rugs", "Ceramics"],
  wishList: ["Heron desk lamp", "Pebble vase"],
  instagram: "@tidewick_at_home",
};

const NOTES = [
  "Rings twice: the bell is quiet. Deliveries after 5 pm, please.",
  "Has furnished two flats with us. Always worth a personal word.",
  "Allergic to wool, no rugs or throws as a replacement.",
];

function createNotes(customer: number, agents: string[], now: number): Note[] {
  // Customer 6 gets 6 % 4 = 2 notes and customer 8 none. Those without notes are thus the very
  // ones who have the extra properties.
  return NOTES.slice(0, customer % 4).map((text, index) => {
    // The notes lie 9, 18 and 27 days back, which keeps the newest first.
    const createdAt = now - (index + 1) * 9 * DAY;
    // The agents take turns, starting over when there are fewer of them than notes.
    const operatorId = agents[index % agents.length] ?? "";
    return {
      id: `note-${customer}-${index + 1}`,
      createdAt,
      updatedAt: createdAt,
      text,
      operatorId,
    };
  });
}
