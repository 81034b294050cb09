import type { MacroRecord } from "../../src/foundation/records/macro";
import type { ConversationMessage } from "../../src/foundation/records/message";
import type { UserRecord, WorkspaceConfig } from "../../src/foundation/records/workspace";
import { AGENTS } from "./agents.ts";
import { createConversation, type StoredConversation } from "./conversations.ts";
import { type Customer, createCustomer } from "./customers.ts";
import { FINCH } from "./finch.ts";
import { FORMS } from "./forms.ts";
import { macrosOf } from "./macros.ts";
import { NETTLE } from "./nettle.ts";
import { CONVERSATION_PROPERTIES, ORDER_PROPERTIES, PEOPLE_PROPERTIES } from "./properties.ts";
import { createRandom } from "./random.ts";
import { type Sequence, seedSequence } from "./sequences.ts";
import type { ShopSettings } from "./settings.ts";
import { showCustomers } from "./showcases/customers.ts";
import { showDetails } from "./showcases/details.ts";
import { Stock } from "./stock.ts";
import { TAGS, TAGS_ORDER } from "./tags.ts";
import { TIDEWICK } from "./tidewick.ts";
import { GENERAL_TOPICS, KIDS_TOPICS, ORDER_TOPICS, TOPIC_NAMES } from "./topics.ts";

/** What the shops have in common, so that every tag of a conversation has its name. */
const CATALOGUE = {
  tags: TAGS,
  tagsOrder: TAGS_ORDER,
  topics: { ORDER: ORDER_TOPICS, HELPANDSUPPORT: GENERAL_TOPICS },
  /** Of brands that have their own, by the brand's id. */
  brandTopics: { "brand-little-tide": KIDS_TOPICS } as Record<string, typeof KIDS_TOPICS>,
  forms: FORMS,
  peopleProperties: PEOPLE_PROPERTIES,
  conversationProperties: CONVERSATION_PROPERTIES,
  orderProperties: ORDER_PROPERTIES,
};

export interface ConversationDetails {
  order?: Record<string, unknown>;
  products?: unknown[];
  properties?: Record<string, unknown>;
}

/** A workspace with all that its agents see and change. Handlers write into it directly. */
export type Workspace = Omit<ShopSettings, "agents" | "rareProducts" | "otherStores"> &
  typeof CATALOGUE & {
    users: Record<string, UserRecord>;
    customers: Map<string, Customer>;
    stock: Stock;
    conversations: Map<string, StoredConversation>;
    /** What agents linked to a conversation and filled in, by its id. */
    details: Map<string, ConversationDetails>;
    macros: MacroRecord[];
    /** What agents have filled in for visitors, by the visitor's id. */
    visitors: Map<string, Record<string, unknown>>;
    /** By the id of the customer who is enrolled. */
    sequences: Map<string, Sequence>;
    /** Visitors who have the shop's page open, by their cookie id. */
    onlineVisitors: Set<string>;
    /** The messages of a conversation, the oldest first; push into it what is new. */
    messagesOf(conversationId: string): ConversationMessage[];
  };

/** Conversations that their customer has started from another address than the usual one. */
const OTHER_ADDRESSES: Record<number, string> = { 168: "e.crane@harbour-office.test" };

const LATELY = 6 * 3_600_000;

export function createWorkspaces(conversations: number, now: number): [Workspace, ...Workspace[]] {
  return [
    createWorkspace(TIDEWICK, { first: 1, count: conversations }, now),
    createWorkspace(NETTLE, { first: 900_001, count: 24 }, now),
    createWorkspace(FINCH, { first: 950_001, count: 6 }, now),
  ];
}

function createWorkspace(
  settings: ShopSettings,
  { first, count }: { first: number; count: number },
  now: number,
): Workspace {
  const { agents: ids, rareProducts = [], otherStores = [], ...shop } = structuredClone(settings);
  const products = [...shop.products, ...rareProducts];
  const agents = AGENTS.filter(({ id }) => ids.includes(id)).map(
    (agent): UserRecord => ({ ...agent, tenantId: shop.id }),
  );
  const customers = new Map<string, Customer>();
  const conversations = new Map<string, StoredConversation>();
  const messages = new Map<string, ConversationMessage[] | (() => ConversationMessage[])>();
  const busiest = agents.slice(0, 2);
  const source = {
    shop: settings,
    agents: [...agents, ...busiest, ...busiest],
    topicNames: TOPIC_NAMES,
    now,
  };

  for (let number = first; number < first + count; number++) {
    // Every third conversation is with somebody who has written before.
    const person = number % 3 ? number : first + createRandom(number).below(number - first + 1);
    const customer = customers.get(`customer-${person}`) ?? createCustomer(person, settings, now);
    customers.set(customer.id, customer);
    const email = OTHER_ADDRESSES[number] ?? customer.email;
    const { record, write } = createConversation(number, { ...customer, email }, source);
    conversations.set(record.id, record);
    messages.set(record.id, write);
  }
  showCustomers(customers, now);
  const online = [...conversations.values()].filter(
    ({ type, lastMessageTime }) => type === "messenger" && now - Number(lastMessageTime) < LATELY,
  );

  const workspace: Workspace = {
    ...shop,
    ...structuredClone(CATALOGUE),
    brands: shop.brands.map((brand) => ({ ...brand, id: shop.id, tenantId: shop.id })),
    users: Object.fromEntries(agents.map((agent) => [agent.id, agent])),
    connectors: [...shop.connectors, ...otherStores],
    customers,
    products,
    stock: new Stock(products),
    conversations,
    details: new Map(),
    macros: structuredClone(macrosOf(settings)),
    visitors: new Map(),
    sequences: new Map(),
    onlineVisitors: new Set(online.map(({ cookieId = "" }) => cookieId)),
    messagesOf(conversationId) {
      const known = messages.get(conversationId) ?? [];
      const written = Array.isArray(known) ? known : known();
      messages.set(conversationId, written);
      return written;
    },
  };
  seedSequence(workspace);
  showDetails(workspace);
  return workspace;
}

/** The configuration as one answer, keyed by the requests that it stands for. */
export function configOf(workspace: Workspace): WorkspaceConfig {
  const { brands, teams, connectors, emails } = workspace;
  return {
    "get/brand/single": brands[0],
    "get/brands": brands,
    "get/teams": {
      teams: Object.fromEntries(teams.map(({ members, ...team }) => [team.teamId, team])),
      teamsAndUsers: teams.flatMap(({ teamId, members }) =>
        members.map((userId) => ({ teamId, userId })),
      ),
    },
    "get/connector": Object.fromEntries(connectors.map((one) => [one.appClientId, one])),
    "get/emails": Object.fromEntries(emails.map((one) => [one.emailId, one])),
    "get/localization": { currency: { symbol: "$" } },
    "get/attributes/people": workspace.peopleProperties,
    "get/attributes/conversation": workspace.conversationProperties,
    "tenantbrands/activeLang": brands[0]?.language,
  };
}
