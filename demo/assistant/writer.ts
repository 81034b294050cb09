/*
 * Turns a conversation of the demo into the texts of the assistant. read gathers the messages, the
 * customer and the order once, and the other functions work from that Reading. Replies are lists
 * of paragraphs that dress joins with blank lines, between a greeting, a sentence for the tone
 * and, on some channels, a signature. rework goes the other way: it splits at blank lines and
 * drops what isDress recognises. The separator and the phrase tables are thus shared by both
 * directions and have to change together.
 */
import type { ConversationMessage } from "../../src/foundation/records/message";
import type { StoredConversation } from "../data/conversations.ts";
import type { Customer } from "../data/customers.ts";
import { trackingOf } from "../data/orderRecords.ts";
import type { Order } from "../data/orders.ts";
import { flatTopics } from "../data/topics.ts";
import type { Workspace } from "../data/workspace.ts";
import {
  ASK_FOR_ORDER,
  CHANNELS,
  GENERAL_HINTS,
  GENERIC,
  GOT_DETAILS,
  HINTS,
  LANGUAGES,
  TONES,
} from "./phrases.ts";

/** What the assistant reads before it writes. */
export interface Reading {
  workspace: Workspace;
  conversation: StoredConversation;
  /**
   * Text messages alone, so a conversation of notes and activities gives an empty list.
   */
  messages: ConversationMessage[];
  /** Nobody for a visitor who has not said who they are. */
  customer?: Customer;
  /** The one that the customer speaks of, else their newest. */
  order?: Order;
}

/**
 * The first three are keys of LANGUAGES, TONES and CHANNELS. The name shows up on signed channels
 * only.
 */
export interface Style {
  language: string;
  tone: string;
  channel: string;
  agentName: string;
}

/** Messages of other kinds hold records and files. */
const WORDS = ["text", "fb_comment"];

export function read(workspace: Workspace, conversation: StoredConversation): Reading {
  const messages = workspace
    .messagesOf(conversation.id)
    .filter(({ type, mediaType = "" }) => type === "text" && WORDS.includes(mediaType));
  // A conversation without a creator record still counts as known and is looked up by its
  // creatorId.
  const isKnown = conversation.creator?.type !== "lead";
  const customer = isKnown ? workspace.customers.get(conversation.creatorId ?? "") : undefined;
  // The messages are searched as one JSON text, so an order number is found in any of their
  // fields.
  const said = JSON.stringify(messages);
  // With the orders 1007, 1005 and 1003, a message that names 1005 picks that one, and no mention
  // picks 1007. If several are named, the place in the customer's list decides, not the place in
  // the messages.
  const order =
    customer?.orders.find(({ number }) => said.includes(String(number))) ?? customer?.orders[0];
  return { workspace, conversation, messages, customer, order };
}

export function contactReason({ messages, conversation }: Reading): string {
  const asked = messages.filter(({ senderType }) => senderType === "customer");
  // The latest customer message with a question mark wins, else their first one. The mark may sit
  // inside a link, so the next step can still find no question in the plain text.
  const question = asked.findLast(({ mediaValue }) => mediaValue?.includes("?")) ?? asked[0];
  // Takes the first question without the sentences before it: "Hi Ann. Where is my lamp? Thanks!"
  // gives "Where is my lamp?".
  const [words = ""] = /[^.?!]*\?/.exec(plain(question?.mediaValue)) ?? [];
  return `the customer writes “${words.trim() || firstSentence(question?.mediaValue ?? conversation.subject)}”`;
}

export function summary({ workspace, conversation, messages, customer, order }: Reading): string {
  const name = customer?.firstName ?? "A visitor";
  const about = conversation.subject || conversation.scenarioName || "a question";
  // Looks through all messages, not just the eight that are listed below, and quotes the first
  // such tag as it stands.
  const code = messages
    .map(({ htmlValue = "" }) => /<img [^>]*onerror[^>]*>/.exec(htmlValue)?.[0])
    .find(Boolean);
  return [
    `${name} wrote about “${about}”.`,
    ...messages.slice(-8).map(({ senderId = "", mediaValue }) => {
      // A sender who is not among the workspace's users is shown under the customer's name.
      const agent = workspace.users[senderId];
      return `– ${agent?.firstName ?? name}: ${firstSentence(mediaValue)}`;
    }),
    ...(code ? [`Careful, the message holds code: ${code}`] : []),
    order ? stateOf(order) : "There is no order yet.",
  ].join("\n");
}

/** What the topic answers, and what the reply was based on. Nothing when the topic has no answer. */
export function knowledgeFor({ workspace, conversation, customer, order }: Reading) {
  const { topics, brandTopics } = workspace;
  const groups = [topics, ...Object.values(brandTopics)];
  // The workspace's own topics come before those of the brands, so they win if both have the same
  // scenarioId.
  const topic = groups
    .flatMap(({ ORDER, HELPANDSUPPORT }) => flatTopics([...ORDER, ...HELPANDSUPPORT]))
    .find(({ scenarioId }) => scenarioId === conversation.scenarioId);
  if (!topic?.responseText) return undefined;

  const alike = [...workspace.conversations.values()].filter(
    ({ id, scenarioId, status }) =>
      id !== conversation.id && scenarioId === topic.scenarioId && status === "CLOSED",
  );
  const tokens: Record<string, unknown> = {
    firstName: customer?.firstName,
    orderNumber: order?.number,
    orderTrackingNumber: order && trackingOf(order)?.trackingNumber,
  };
  // The tokens are filled in before the greeting is cut, because [^<]* cannot pass a tag: "Hi"
  // followed by a vm-prop would not match. "<p>Hi Ann</p><p>your lamp" becomes "Your lamp", and
  // dress adds the greeting in the right language. A token without a value becomes "…".
  const answer = topic.responseText
    .replace(/<vm-prop data-property-name="(\w+)".*?<\/vm-prop>/g, (_, name) =>
      String(tokens[name] ?? "…"),
    )
    .replace(/^<p>Hi [^<]*<\/p><p>(.)/, (_, first) => first.toUpperCase());
  return {
    answer: plain(answer),
    sources: [
      ...alike.slice(0, 2).map(({ id }) => ({ type: "conversation", id })),
      { type: "faq", id: topic.scenarioId },
    ],
  };
}

export function draft(reading: Reading, answer: string, style: Style): string {
  const { order } = reading;
  return dress(reading, [answer, order ? stateOf(order) : ASK_FOR_ORDER], style);
}

export const genericReply = (reading: Reading, style: Style) => draft(reading, GENERIC, style);

export const replyFromHint = (reading: Reading, hint: string, style: Style) =>
  dress(reading, [written(reading, hint)], style);

/** Keeps what the reply says, also where the agent has edited it. */
export function rework(
  reading: Reading,
  { type, response, instructions }: { type: string; response: string; instructions: string },
  style: Style,
): string {
  // Recognises the wrapping in any language and tone, so nobody has to say what the old style was.
  // "Hello Ann,", "Thank you for your message." and "It ships today." leave just the last, which
  // is then wrapped anew.
  const said = response.split("\n\n").filter((paragraph) => !isDress(paragraph));
  if (type === "instruct") said.push(written(reading, instructions));
  if (type !== "info_received") return dress(reading, said, style);
  const known = said.filter((paragraph) => paragraph !== ASK_FOR_ORDER);
  return dress(reading, [...known, GOT_DETAILS], style);
}

export const hintsFor = ({ conversation }: Reading) =>
  [...(HINTS[conversation.scenarioId ?? ""] ?? []), ...GENERAL_HINTS].map(([hint]) => hint);

/**
 * Searches the same list in the same order as hintsFor, so each hint on offer finds its text.
 */
function written({ conversation }: Reading, hint: string): string {
  const known = [...(HINTS[conversation.scenarioId ?? ""] ?? []), ...GENERAL_HINTS];
  return known.find(([offered]) => offered === hint)?.[1] ?? `About your question: ${hint}`;
}

function dress(
  { customer }: Reading,
  said: string[],
  { language, tone, channel, agentName }: Style,
): string {
  const { hello, regards } = LANGUAGES[language] ?? { hello: "", regards: "" };
  const greeting = [hello, customer?.firstName].filter(Boolean).join(" ");
  // One paragraph with a single line break: a blank line would part the name from the regards, and
  // isDress would no longer remove it.
  const end = CHANNELS[channel]?.isSigned ? [`${regards},\n${agentName}`] : [];
  return [`${greeting},`, TONES[tone], ...said, ...end].join("\n\n");
}

function isDress(paragraph: string): boolean {
  if (Object.values(TONES).includes(paragraph)) return true;
  // A greeting has to end with a comma. "Hello Ann," goes, but "Hello Ann, your lamp is here."
  // stays, as it says something. For the signature the start is enough, whatever name follows.
  return Object.values(LANGUAGES).some(
    ({ hello, regards }) =>
      (paragraph.startsWith(hello) && paragraph.endsWith(",")) ||
      paragraph.startsWith(`${regards},\n`),
  );
}

function stateOf({ number, lines, cancelled }: Order): string {
  const product = lines[0]?.product.name;
  const name = `Order #${number} ("${product}")`;
  // Of two lines, none left means shipped, one left means shipped in part, and two left means
  // still being packed. Cancelled is tested first, since such an order may have lines left too.
  const left = lines.filter(({ quantity, shipped }) => shipped < quantity);
  if (cancelled) return `${name} is cancelled.`;
  if (!left.length) return `${name} has been shipped. Parcels < 5 kg take 2–5 days.`;
  if (left.length < lines.length) return `${name} has been shipped in part, the rest follows.`;
  return `${name} is being packed. The label says {TW-${number}}.`;
}

const ENTITIES: Record<string, string> = { nbsp: " ", lt: "<", gt: ">", amp: "&" };

/** As somebody would copy it out of a mail. */
function plain(html = ""): string {
  // The order matters. Scripts and styles go with their content, which would otherwise remain as
  // text. Closing blocks become line breaks before the other tags vanish. Entities come after the
  // tags, so "&lt;b&gt;" survives as "<b>".
  return html
    .replace(/<(script|style)\b[\s\S]*?<\/\1>/g, " ")
    .replace(/<\/(?:p|div|li|tr|h\d)>|<br>/g, "\n")
    .replace(/<[^>]*>/g, " ")
    .replace(/&(nbsp|lt|gt|amp);/g, (_, name) => ENTITIES[name] ?? "")
    .replace(/[ \t]+/g, " ")
    .trim();
}

function firstSentence(html?: string): string {
  const text = plain(html).split("\n")[0] ?? "";
  // A mark ends the sentence only before a space or the end of the line, so "It weighs 2.5 kg.
  // Thanks" gives "It weighs 2.5 kg."
  const sentence = /^.*?[.?!](?= |$)/.exec(text)?.[0] ?? text;
  return sentence.length > 160 ? `${sentence.slice(0, 160)}…` : sentence;
}
