import { DINARS, RUPEES, YEN } from "../currency.ts";
import { type Customer, createContact } from "../customers.ts";
import { amountsOf, DAY, lineOf, type Order, type OrderLine, priceOf, sum } from "../orders.ts";
import { RARE_TIDEWICK_PRODUCTS, TIDEWICK_PRODUCTS } from "../products.ts";

const PRODUCTS = [...TIDEWICK_PRODUCTS, ...RARE_TIDEWICK_PRODUCTS];

function line(name: string, variantName: string, quantity: number, shipped = 0): OrderLine {
  const product = PRODUCTS.find((one) => one.name.includes(name));
  const variant = product?.variants.find((one) => one.name.includes(variantName));
  if (!product || !variant) throw new Error(`Nobody sells ${name}, ${variantName}`);
  return { ...lineOf(product, quantity, variant), shipped };
}

/** The same order, otherwise, and paid in full. */
function changed(order: Order | undefined, fields: Partial<Order>): Order[] {
  if (!order) return [];
  const result: Order = { ...order, refunds: [], discount: 0, ...fields };
  return [{ ...result, paid: amountsOf(result).total }];
}

const tenth = (lines: OrderLine[]) => Math.round(sum(lines.map((each) => priceOf(each))) / 10);

/**
 * Customers whose orders show what a shop can do to an app, by the number of their conversation.
 * Laid over the seed when its conversations are written, so that these stay as they are.
 */
const CUSTOMER_SHOWCASES: Record<number, (customer: Customer) => Partial<Customer>> = {
  // Everything at once: see the README of the app.
  112({ orders: [newest, ...older] }) {
    const lines = [
      line("Pebble vase", "Tall", 2, 2),
      line("Linnet linen throw", "Oat", 1, 1),
      line("Wren bookcase", "Standard", 1),
    ];
    const at = older[0]?.placedAt ?? 0;
    return {
      orders: [...changed(newest, { lines, discount: tenth(lines), shipping: 695 }), ...older],
      drafts: changed(newest, { number: 451, isDraft: true, lines: lines.slice(0, 1) }).map(
        (draft) => ({ ...draft, paid: 0 }),
      ),
      notes: [
        {
          id: "note-112-1",
          text: "Rings twice: the bell is quiet. Deliveries after 5 pm, please.",
          operatorId: "agent-ben",
          createdAt: at,
          updatedAt: at,
        },
      ],
    };
  },
  // Every kind of cost and payment, two lines of one variant, and one that is shipped in part.
  61({ orders: [newest, older] }) {
    const lines = [
      line("Linnet linen throw", "Oat", 3),
      line("Linnet linen throw", "Oat", 1),
      line("Linnet linen throw", "Slate", 1),
      line("Pebble vase", "Tall", 2, 1),
      line("Spare bulb", "E27", 2),
    ];
    const throws = [line("Linnet linen throw", "Clay", 2, 2), line("Saltmarsh", "Large", 1, 1)];
    return {
      orders: [
        ...changed(newest, {
          lines,
          discount: tenth(lines),
          shipping: 695,
          isShippingTaxed: true,
          tip: 500,
          giftCard: { name: "Happy birthday", amount: 2500 },
          hasFailedPayment: true,
        }),
        ...changed(older, {
          lines: throws,
          shipping: 1295,
          taxesIncluded: true,
          isShippingTaxed: true,
        }),
      ],
    };
  },
  // The order that is shared in conversation 220: half of it is under way.
  77: ({ orders: [newest, ...older] }) => ({
    orders: [
      ...changed(newest, {
        lines: [line("Pebble vase", "Small", 1, 1), line("Harbour mug", "Standard", 3)],
        shipping: 250,
        taxesIncluded: true,
      }),
      ...older,
    ],
  }),
  // Nothing is shipped yet: the order can still be cancelled, edited and sent elsewhere.
  221: ({ orders: [newest] }) => ({
    orders: changed(newest, {
      lines: [line("Linnet linen throw", "Oat", 2), line("Wren bookcase", "Standard", 1)],
      shipping: 695,
    }),
  }),
  // Has bought in a Woo Commerce store, in a Magento store, and in one that is closed.
  185({ orders: [newest] }) {
    if (!newest) return {};
    const { number, placedAt } = newest;
    const lines = [line("Harbour mug", "Standard", 6, 6)];
    const refund = { at: placedAt, amount: 1999, reason: "Damaged", lines: [] };
    return {
      orders: [
        ...changed(newest, {
          appClientId: "store-tidewick-outlet",
          lines: [line("Linnet linen throw", "Slate", 2)],
          shipping: 1295,
          tip: 300,
        }),
        ...changed(newest, {
          ...{ number: number - 1, placedAt: placedAt - 9 * DAY, lines, refunds: [refund] },
          appClientId: "store-tidewick-trade",
        }),
        ...changed(newest, {
          ...{ number: number - 2, placedAt: placedAt - 30 * DAY, lines },
          appClientId: "store-closed",
        }),
      ],
    };
  },
  // Long names and large sums.
  121({ orders: [newest, ...older], ...home }) {
    const shipTo = {
      ...home,
      lastName: "Featherstonehaugh-Montgomery",
      street: "Unit 14, The Old Ropewalk Furniture Warehouse, 1180 Upper Riverside Boulevard",
    };
    const lines = [
      line("Kittiwake", "Five seats", 2),
      line("Kittiwake", "Seven seats", 1),
      line("Saltmarsh", "Large", 12, 12),
    ];
    const dear = { lines, shipTo, shipping: 149_995, discount: tenth(lines) };
    return { orders: [...changed(newest, dear), ...older] };
  },
  // Has not bought yet.
  146: () => ({ orders: [] }),
  // Five orders, in two stores whose points they collect.
  283({ orders }) {
    const oldest = orders.at(-1);
    const first = changed(oldest, { number: 9283, placedAt: (oldest?.placedAt ?? 0) - 9 * DAY });
    return { orders: [...orders, ...first] };
  },
  // Far below what others buy.
  91({ orders: [newest], createdAt }) {
    const orders = changed(newest, { lines: [line("Harbour mug", "Standard", 1, 1)] });
    return { orders, createdAt: newest?.placedAt ?? createdAt };
  },
  // Drafts with a tip and a discount, and in another currency than the shop's.
  148({ drafts: [newest, older] }) {
    const lines = [line("Marlow", "Smoked", 1), line("Spare bulb", "E27", 3)];
    const draft = (order: Order | undefined, fields: Partial<Order>) =>
      changed(order, { lines, shipping: 695, ...fields }).map((one) => ({ ...one, paid: 0 }));
    return {
      drafts: [
        ...draft(newest, { tip: 750, discount: tenth(lines) }),
        ...draft(older, { tip: 200, currency: RUPEES }),
      ],
    };
  },
  // Pays in other currencies than the shop's, with two decimals, three and none.
  191({ orders: [newest, middle, oldest] }) {
    const lines = [line("Pebble vase", "Tall", 3), line("Heron desk lamp", "Standard", 2)];
    return {
      street: "14 Hill Road",
      city: "Mumbai",
      state: "Maharashtra",
      postcode: "400050",
      country: "India",
      orders: [
        ...changed(newest, {
          lines,
          discount: tenth(lines),
          shipping: 695,
          isShippingTaxed: true,
          currency: RUPEES,
        }),
        ...changed(middle, { lines: [line("Pebble vase", "Tall", 3, 3)], currency: DINARS }),
        ...changed(oldest, { lines: [line("Harbour mug", "Standard", 4, 4)], currency: YEN }),
      ],
    };
  },
};

/** Whom an agent has added, and who has not written yet. */
const CONTACTS: Record<string, Partial<Customer>> = {
  "customer-by-phone": { firstName: "Greta", lastName: "Solberg", phone: "+15559870001" },
  // Kept without its calling code.
  "customer-by-local-phone": { firstName: "Hugo", lastName: "Lind", phone: "5559870002" },
  "customer-by-mail": { firstName: "Nadia", lastName: "Rahimi", email: "Nadia.Rahimi@example.com" },
  "customer-nameless": { email: "lamp.lover@example.com" },
};

export function showCustomers(customers: Map<string, Customer>, now: number): void {
  for (const [id, known] of Object.entries(CONTACTS)) {
    customers.set(id, createContact(id, known, now));
  }
  for (const [number, change] of Object.entries(CUSTOMER_SHOWCASES)) {
    const customer = customers.get(`customer-${number}`);
    if (customer) Object.assign(customer, change(customer));
  }
}
