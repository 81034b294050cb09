import type { ConversationRecord } from "../../src/foundation/records/conversation";
import type { ConversationMessage } from "../../src/foundation/records/message";
import { commentFields } from "./comments.ts";
import { SHOWCASES } from "./showcases/index.ts";
import type { Fields } from "./showcases/showcase.ts";
import { STORIES } from "./stories.ts";

const HOUR = 3_600_000;

/** Those that name no facts of a customer. */
const LINES = STORIES.flatMap(({ lines }) => lines).filter((line) => !line.includes("{"));

/** Messages of both sides, an hour apart, each under its number: "No. 1." is the oldest. */
export function longHistory(
  { id: conversationId, creatorId }: ConversationRecord,
  length: number,
  now: number,
): ConversationMessage[] {
  return Array.from({ length }, (_, place) => {
    const line = LINES[place % LINES.length] ?? "";
    const isAgent = line.startsWith("> ");
    return {
      id: `${conversationId}-no-${place + 1}`,
      conversationId,
      createdAt: now - (length - 1 - place) * HOUR,
      type: "text",
      mediaType: "text",
      mediaValue: `No. ${place + 1}. ${line.replace(/^> /, "")}`,
      senderId: isAgent ? "agent-ann" : creatorId,
      senderType: isAgent ? "operator" : "customer",
    };
  });
}

const AGENT = { senderType: "operator", senderId: "agent-ann" };
const CUSTOMER = { senderType: "customer" };

/** The fields of all that is no plain text, kind by kind. Most are the showcases' messages. */
function otherKinds(): Fields[][] {
  const shown = Object.values(SHOWCASES).flatMap(({ lines, fields }) =>
    fields.map((one, place): Fields => {
      const isAgent = lines[place]?.startsWith("> ");
      return { ...(isAgent ? AGENT : CUSTOMER), ...one };
    }),
  );
  const samples: Fields[] = [
    ...shown.filter(({ type, mediaType }) => type || mediaType),
    { type: "note", operatorId: "agent-ben", text: "<p>I have asked the warehouse.</p>" },
    { ...commentFields("comment", "a-reader"), ...CUSTOMER },
  ];
  return [...Map.groupBy(samples, ({ type, mediaType }) => `${type} ${mediaType}`).values()];
}

/** Makes every second message one of another kind, each kind in its turn. The newest stays a text. */
export function mixKinds(messages: ConversationMessage[]): ConversationMessage[] {
  const kinds = otherKinds();
  return messages.map((message, place) => {
    if ((messages.length - place) % 2 === 1) return message;
    const turn = Math.floor(place / 2);
    const kind = kinds[turn % kinds.length] ?? [];
    const sample = kind[Math.floor(turn / kinds.length) % kind.length];
    return { ...message, ...structuredClone(sample) };
  });
}
