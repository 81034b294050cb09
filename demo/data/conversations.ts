/*
 * Makes up a whole conversation from a number: when it ended, which order it is about, where it
 * came in, which story it tells and how far that got. The turns of the story are told first, and
 * the record for the list is derived from them. The messages come from a function that is returned
 * along with the record and uses the same turns, so that the list and the opened conversation
 * agree.
 */
import type { ConversationRecord, CreatorRecord } from "../../src/foundation/records/conversation";
import type { ConversationMessage } from "../../src/foundation/records/message";
import type { UserRecord } from "../../src/foundation/records/workspace";
import { addressOn, arriveAt, isMail, socialFields } from "./arrivals.ts";
import type { Customer } from "./customers.ts";
import { createRandom, type Random } from "./random.ts";
import { reviewFields } from "./reviews.ts";
import type { ShopSettings } from "./settings.ts";
import { LONG_CONVERSATIONS, SHOWCASES } from "./showcases/index.ts";
import { fill, pickStory, tell, tellPast, writeMessages } from "./talk.ts";

const DAY = 86_400_000;
const OLDEST = 45 * DAY;

/** The service knows more of a conversation than it tells the app. */
export interface StoredConversation extends ConversationRecord {
  /**
   * Set to the end of a conversation that is created as closed. An archived one keeps it, although
   * its status turns to "OPEN".
   */
  firstClosedAt?: number;
}

export interface ConversationSource {
  shop: ShopSettings;
  /** Who stands here twice gets twice as much to do. */
  agents: UserRecord[];
  /**
   * By the topic of a story. A topic without an entry gets an empty scenarioName.
   */
  topicNames: Record<string, string>;
  now: number;
}

/**
 * The same number is always the same conversation; only its times move along with the clock. The
 * messages are written when somebody opens it.
 */
export function createConversation(
  number: number,
  customer: Customer,
  { shop, agents, topicNames, now }: ConversationSource,
): { record: StoredConversation; write: () => ConversationMessage[] } {
  // The draws below all advance this one generator, here and in the functions that receive it.
  // Adding, removing or moving a draw therefore changes what the later ones give, and with them
  // the conversations that the numbers stand for.
  const random = createRandom(number);
  // The power crowds conversations towards the present: a draw of 0.5 becomes about 0.22 of 45
  // days, so just under 10 days ago instead of 22.5. The 120,000 ms keep the end at least two
  // minutes in the past.
  const end = now - Math.ceil(120_000 + random.next() ** 2.2 * OLDEST);
  // Orders stand with the newest first, so this finds the last one placed before the conversation
  // ended. If all are younger, any of them serves; the customer must have at least one.
  const order =
    customer.orders.find(({ placedAt }) => placedAt < end) ?? random.pick(customer.orders);
  const { product } = random.pick(order.lines);
  const brandId = shop.connectors.find((one) => one.appClientId === order.appClientId)?.brandId;
  const { channel, address } = arriveAt(random, shop, brandId);
  const isReview = isMail(channel) && random.chance(0.05);
  // Drawn even where a showcase takes its place, so that the generator stands at the same point
  // either way.
  const picked = pickStory(random, channel, product, isReview);
  const showcase = SHOWCASES[number];
  const story = showcase ?? picked;
  const facts = {
    ...customer,
    name: customer.firstName,
    order: order.number,
    product: product.name,
    points: 20 + random.below(80),
  };

  const status = pickStatus(random, now - end);
  const isVisitor = channel === "messenger" && random.chance(0.3);
  const length = isVisitor ? 1 : 1 + random.below(story.lines.length);
  // Open and snoozed conversations may break off partway, which leaves some customers waiting, and
  // a visitor's stops after one line. Closed ones and showcases are told to their end.
  const lines = showcase || status === "CLOSED" ? story.lines : story.lines.slice(0, length);
  const turns = tell(random, lines, facts, channel, end);
  const start = turns[0]?.at ?? end;
  // The past has a generator of its own, seeded with the negative number, and so takes no draws
  // from the one above.
  const earlier = LONG_CONVERSATIONS.includes(number)
    ? tellPast(createRandom(-number), facts, channel, product, start)
    : [];
  const question = turns.findLast(({ isAgent }) => !isAgent);
  const answer = turns.find(({ isAgent }) => isAgent);
  // Compares the turn itself, not its text: true when the customer had the last word.
  const isWaiting = turns.at(-1) === question;

  const agent = random.pick(agents);
  const mentioned = random.chance(0.1) ? random.pick(agents) : undefined;
  const team = random.pick(shop.teams).teamId;
  // Counts only while no agent has answered. "unassigned" stands here twice to get two of the four
  // chances.
  const unanswered = random.pick(["unassigned", "unassigned", team, agent.id]);
  const id = `conversation-${number}`;
  const mail = isMail(channel);

  // Spreading `false` adds nothing, so a rating, a closing time or a snooze exists only with the
  // matching status. Where the status does not match, the draw behind it does not take place
  // either.
  const record: StoredConversation = {
    id,
    cookieId: `visitor-of-${customer.id}`,
    creatorId: customer.id,
    creator: creatorOf(customer, isVisitor, question?.at ?? end),
    type: channel,
    email: address,
    from: isVisitor ? "" : addressOn(channel, customer),
    appClientId: order.appClientId,
    subject: mail ? fill(story.subject, facts) : "",
    lastMessageText: turns.at(-1)?.text,
    lastMessageSenderType: isWaiting ? "customer" : "operator",
    lastMessageSenderId: isWaiting ? customer.id : agent.id,
    lastMessageTime: end,
    lastUserMessageTime: question?.at ?? end,
    lastUserMessageChannel: channel,
    createdAt: earlier[0]?.at ?? start,
    updatedAt: end,
    firstResponseTime: answer?.at,
    assignee: answer ? agent.id : unanswered,
    priority: story.urgent && random.chance(0.6) ? "HIGH" : "LOW",
    status,
    tags: [...story.tags],
    scenarioId: story.topic ?? "",
    scenarioName: topicNames[story.topic ?? ""] ?? "",
    agentUnReadMessagesCount: isWaiting && status === "OPEN" && random.chance(0.7) ? 1 : 0,
    userUnReadMessagesCount: 0,
    isArchived: status === "CLOSED" && random.chance(0.04),
    mentions: mentioned ? [mentioned.id] : [],
    draftSenderIds: status === "OPEN" && isWaiting && random.chance(0.15) ? [agent.id] : [],
    ...(status === "CLOSED" && random.chance(0.3) && { rating: 3 + random.below(3) }),
    ...(status === "CLOSED" && { firstClosedAt: end }),
    ...(status === "SNOOZED" && { snoozedTill: pickSnooze(random, now) }),
    ...(isReview && { isItYotpo: true, yotpoType: "review" }),
    ...socialFields(channel, address, number),
  };
  // What nobody wants to answer goes to the trash as it is.
  if (record.isArchived) record.status = "OPEN";
  const review = { subject: story.subject, customer, product, orderNumber: order.number };
  // Reads the record when it is called, not now: a draft or a status that has changed by then
  // decides what is written.
  const write = () =>
    writeMessages({
      conversationId: id,
      channel,
      turns: [...earlier, ...turns],
      fields: showcase?.fields ?? (isReview ? reviewFields(turns, review) : undefined),
      mailbox: address,
      customer,
      agent: named(agent),
      mentioned: mentioned && named(mentioned),
      hasDraft: !!record.draftSenderIds?.length,
      isClosed: record.status === "CLOSED",
    });
  return { record, write };
}

const named = ({ id, firstName = "" }: UserRecord) => ({ id, name: firstName });

/** What came in lately is mostly open, the rest is mostly done. */
function pickStatus(random: Random, age: number): string {
  // Of the conversations older than two days 10% are open; 12% of the other 90%, about 11% of all,
  // are snoozed, and the remaining 79% are closed.
  if (random.chance(age < 2 * DAY ? 0.7 : 0.1)) return "OPEN";
  return random.chance(0.12) ? "SNOOZED" : "CLOSED";
}

/** "0" lasts until the customer writes again. */
const pickSnooze = (random: Random, now: number) =>
  random.chance(0.3) ? "0" : new Date(now + Math.ceil(random.next() * 5 * DAY)).toISOString();

/** How the helpdesk knows a customer, or a visitor of whom it knows only the city. */
export function creatorOf(customer: Customer, isVisitor: boolean, lastSeen: number): CreatorRecord {
  const { id, createdAt } = customer;
  const common = { id, createdAt, updatedAt: lastSeen, lastSeen };
  // The name, e-mail and phone of a visitor are left out, although the customer behind the visit
  // has them.
  if (isVisitor) return { ...common, type: "lead", fakeName: `Visitor from ${customer.city}` };
  const { firstName, lastName, email, phone } = customer;
  return { ...common, type: "user", firstName, lastName, email, phone };
}
