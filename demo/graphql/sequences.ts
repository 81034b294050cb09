/*
 * Enrols a customer in a macro of several steps, and ends the enrolment again. enrollSeq finds the
 * conversation, decodes the macro and checks its steps before it changes anything, so a refused
 * macro leaves no trace. Then it stores the sequence under the customer and posts the first step
 * as a message. unEnrollSeq clears that same entry by customer id.
 */
import { randomUUID } from "node:crypto";
import type { ConversationRecord } from "../../src/foundation/records/conversation";
import type { MacroRecord, MacroReply } from "../../src/foundation/records/macro";
import { Problem } from "../answers.ts";
import { setSequence } from "../data/sequences.ts";
import type { Call } from "../rows.ts";
import { conversationOf, showLastMessage } from "../timeline.ts";
import type { Subject } from "./subject.ts";

const SUFFIXES = ["HOURS", "DAYS", "WEEKS"];
/**
 * The property name must be the tag's first attribute, and the text inside must hold no "<". The g
 * flag lets replace fill in every tag of a step, not just the first.
 */
const TOKEN = /<vm-prop data-property-name="(\w+)"[^>]*>[^<]*<\/vm-prop>/g;

interface Enrolment {
  conversationId: string;
  sequenceData: string;
  enrolledBy: string;
  newEncodingFormat: boolean;
}

function macroOf({ sequenceData, newEncodingFormat }: Enrolment): MacroRecord {
  if (!newEncodingFormat) throw new Problem("The demo reads the new encoding only");
  // Two layers come off before the parse: base64, then percent-encoding. Malformed input throws
  // here, before anything is stored or sent.
  return JSON.parse(decodeURIComponent(Buffer.from(sequenceData, "base64").toString()));
}

/** The app has written nothing itself, so every agent hears of the step, the enrolling one too. */
function sendStep(call: Call, conversation: ConversationRecord, step: MacroReply): void {
  const { workspace, state, agent, customers } = call;
  const customer = workspace.customers.get(conversation.creatorId ?? "");
  // orderNumber stands after the spread, so it wins over a customer field of that name. It is
  // undefined when there is no customer or no order.
  const values: Record<string, unknown> = { ...customer, orderNumber: customer?.orders[0]?.number };
  // With firstName "Ann", a tag naming firstName becomes "Ann", whatever text it held. A missing
  // or null value becomes an empty string, while 0 stays "0".
  const html = step.value.replace(TOKEN, (_, name) => String(values[name] ?? ""));
  const now = state.clock.now();
  const message = {
    id: randomUUID(),
    conversationId: conversation.id,
    createdAt: now,
    attachments: step.attachmentsPath,
    ...(step.tab === "note"
      ? { type: "note", text: html, operatorId: agent.id }
      : {
          type: "text",
          mediaType: "text",
          mediaValue: html,
          senderId: agent.id,
          senderType: "operator",
        }),
  };
  const messages = workspace.messagesOf(conversation.id);
  // The message joins the list first, because showLastMessage is handed that list to update the
  // conversation from.
  messages.push(message);
  customers.post(message);
  showLastMessage(conversation, messages);
  conversation.updatedAt = now;
  call.emit("conversation_new_message_added", { ...message, channel: conversation.type });
}

/** Macros of several steps. The first leaves at once; nobody stays long enough for the others. */
export const sequences: Subject = {
  typeDefs: `
    extend type Mutation {
      enrollSeq(
        conversationId: ID!
        sequenceData: String
        enrolledBy: String
        newEncodingFormat: Boolean
      ): Enrolment
      unEnrollSeq(conversationId: ID, unEnrolledBy: String, customerId: String): Enrolment
    }
    type Enrolment { id: ID }
  `,
  resolvers: {
    Mutation: {
      enrollSeq(_, enrolment: Enrolment, call) {
        const conversation = conversationOf(call.workspace, enrolment.conversationId);
        const macro = macroOf(enrolment);
        const [first, ...later] = macro.replies ?? [];
        if (!first || !later.length) throw new Problem("A sequence has two steps or more");
        // Only the later steps need a sendAt, since the first leaves at once. A step without one
        // falls back to "", which is not among the suffixes, and is refused.
        if (!later.every(({ sendAt }) => SUFFIXES.includes(sendAt?.suffix ?? ""))) {
          throw new Problem(`A later step needs sendAt in ${SUFFIXES.join(", ")}`);
        }
        const sequence = { id: randomUUID(), enrolledBy: enrolment.enrolledBy, macro };
        setSequence(call.workspace, conversation.creatorId ?? "", sequence);
        sendStep(call, conversation, first);
        return sequence;
      },
      unEnrollSeq(_, { customerId }: { customerId: string }, { workspace }) {
        setSequence(workspace, customerId, undefined);
        return { id: customerId };
      },
    },
  },
};
