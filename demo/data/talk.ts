/*
 * Turns a story into dated turns and these into the messages of a conversation. `pickStory`
 * chooses by channel and product, `tell` gives each line a speaker and a time, counting back from
 * the end, and `tellPast` stacks whole stories to make a long history. `writeMessages` then adds
 * what the channel needs and appends note, draft and closing activity. The random source is passed
 * in and drawn from in a fixed order, so an added or moved draw changes all that follows.
 */
import type { ConversationMessage } from "../../src/foundation/records/message";
import { addressOn, type Channel, isMail } from "./arrivals.ts";
import { answeredCall, missedCall } from "./calls.ts";
import { commentFields } from "./comments.ts";
import type { Customer } from "./customers.ts";
import type { Product } from "./products.ts";
import type { Random } from "./random.ts";
import { CALLS, COMMENTS, HUNG_UP, REVIEWS, STORIES, type Story } from "./stories.ts";

export interface Turn {
  isAgent: boolean;
  text: string;
  at: number;
}

/**
 * Channels that are not listed fall back to STORIES.
 */
const TOLD: Partial<Record<Channel, Story[]>> = {
  facebook_feed_comment: COMMENTS,
  instagram_comment: COMMENTS,
  aircall: CALLS,
};

const MINUTE = 60_000;

/**
 * A story without `about` takes the product's own kind as default and so always passes the filter.
 */
export function pickStory(random: Random, channel: Channel, product: Product, isReview: boolean) {
  const stories = isReview ? REVIEWS : (TOLD[channel] ?? STORIES);
  return random.pick(stories.filter(({ about = product.kind }) => about === product.kind));
}

/** Puts the facts in the place of their names in braces. */
export const fill = (text: string, facts: Record<string, unknown>) =>
  text.replace(/\{(\w+)\}/g, (_, name) => String(facts[name]));

/** The first lines of a story, ending at a given time. */
export function tell(
  random: Random,
  lines: string[],
  facts: Record<string, unknown>,
  channel: Channel,
  end: number,
): Turn[] {
  // The base in minutes, scaled anew for each gap. If the random draw is 0.5, the factor is 0.7:
  // 210 minutes by mail, 2.8 in other channels.
  const pause = (isMail(channel) ? 300 : 4) * MINUTE;
  let at = end;
  const turns = lines.toReversed().map((line) => {
    const isAgent = line.startsWith("> ") || channel === "aircall";
    const turn = { isAgent, text: fill(line.replace(/^> /, ""), facts), at };
    at -= Math.ceil(pause * (0.2 + random.next()));
    return turn;
  });
  // The turns were made newest first, so that the last line falls exactly on `end`; this restores
  // reading order.
  return turns.reverse();
}

/** Stories of the weeks before a given time, a hundred and twenty lines of them. */
export function tellPast(
  random: Random,
  facts: Record<string, unknown>,
  channel: Channel,
  product: Product,
  end: number,
): Turn[] {
  // Kept oldest first: each further story goes in front and ends some hours before the oldest turn
  // so far. Stories are never cut, so the result can exceed 120: 118 turns and a story of five
  // make 123.
  const turns: Turn[] = [];
  let newer: Story | undefined;
  while (turns.length < 120) {
    const story = pickStory(random, channel, product, false);
    if (story === newer) continue;
    newer = story;
    const pause = Math.ceil((0.3 + random.next()) * 24 * 60 * MINUTE);
    turns.unshift(...tell(random, story.lines, facts, channel, (turns[0]?.at ?? end) - pause));
  }
  return turns;
}

interface Talk {
  conversationId: string;
  channel: Channel;
  turns: Turn[];
  /** What the messages have besides, or in place of, the words of their turns. */
  fields?: Partial<ConversationMessage>[];
  /** The shop's address. */
  mailbox: string;
  customer: Customer;
  agent: { id: string; name: string };
  /** The colleague who is asked in a note. */
  mentioned?: { id: string; name: string };
  hasDraft: boolean;
  isClosed: boolean;
}

/**
 * The order of the spreads matters. Mail fields replace the plain `mediaValue` with a letter, and
 * the talk's own fields come last, matched by index, so they override everything before them. Ids
 * count from 1.
 */
export function writeMessages(talk: Talk): ConversationMessage[] {
  const { conversationId, channel, turns, mailbox, customer, agent, mentioned, isClosed } = talk;
  const messages = turns.map(({ isAgent, text, at }, index): ConversationMessage => {
    const name = isAgent ? agent.name : customer.firstName;
    const [from, to] = isAgent ? [mailbox, customer.email] : [customer.email, mailbox];
    return {
      id: `${conversationId}-${index + 1}`,
      conversationId,
      createdAt: at,
      senderId: isAgent ? agent.id : customer.id,
      senderType: isAgent ? "operator" : "customer",
      mediaValue: text,
      ...(isMail(channel) && mailFields(letter(text, name), from, to)),
      ...(channel === "aircall" ? callFields(at, text, customer) : textFields(channel)),
      ...(channel === "facebook_feed_comment" &&
        !isAgent &&
        commentFields(`comment-${conversationId}-${index + 1}`, addressOn(channel, customer))),
      ...talk.fields?.[index],
    };
  });
  // The time of the last turn, on which the note, draft and activity are based; 0 if there are no
  // turns.
  const end = turns.at(-1)?.at ?? 0;
  if (mentioned) {
    messages.push({
      id: `${conversationId}-note`,
      conversationId,
      createdAt: end,
      type: "note",
      operatorId: agent.id,
      mentions: [mentioned.id],
      text: `<p>${mentioned.name}, could you have a look at this one?</p>`,
    });
  }
  if (talk.hasDraft) {
    messages.push({
      id: `${conversationId}-draft`,
      conversationId,
      createdAt: end + MINUTE,
      type: "draft",
      operatorId: agent.id,
      activeInputTab: "reply",
      activeChildTab: isMail(channel) ? "email" : channel,
      text: `<p>Hello ${customer.firstName}, I’m looking into it and</p>`,
    });
  }
  if (isClosed) {
    messages.push({
      id: `${conversationId}-closed`,
      conversationId,
      createdAt: end + MINUTE,
      type: "activity",
      actor: agent.id,
      activityType: "status",
      activityValue: "CLOSED",
    });
  }
  return messages;
}

const textFields = (channel: Channel) => ({
  type: "text",
  mediaType: channel === "facebook_feed_comment" ? "fb_comment" : "text",
});

export function mailFields(html: string, from: string, to: string) {
  return { mediaValue: html, htmlValue: html, from, actualFromEmail: from, actualToEmails: [to] };
}

/**
 * The length is derived from the comment, so the same text gives the same call: 50 characters
 * leave 5 after division by 9, hence 40 + 5 × 35 = 215. It ranges from 40 to 320.
 */
function callFields(startedAt: number, comment: string, { phone }: Customer) {
  const duration = 40 + (comment.length % 9) * 35;
  const call = { startedAt, direction: "inbound", rawDigits: phone, comments: [comment] };
  return comment === HUNG_UP ? missedCall(call) : answeredCall(call, duration);
}

const letter = (text: string, name: string) =>
  `<div>${text.replaceAll("\n", "<br>")}</div><div><br></div><div>Best wishes,<br>${name}</div>`;
