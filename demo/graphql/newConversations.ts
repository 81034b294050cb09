/*
 * Starts conversations on behalf of an agent, one by one or in a batch. Both resolvers send each
 * input through begin, which checks the customer, the id and the sending client before it writes
 * anything, then stores the conversation and its opening message and announces it. They differ
 * only in the answer: whole records for mail, bare ids for the other.
 */
import type { ConversationRecord } from "../../src/foundation/records/conversation";
import type { ConversationMessage } from "../../src/foundation/records/message";
import { Problem, Refusal } from "../answers.ts";
import { creatorOf } from "../data/conversations.ts";
import type { Call } from "../rows.ts";
import { clientOf } from "../sessions.ts";
import { customerOf } from "./people.ts";
import type { Subject } from "./subject.ts";

interface NewConversation extends ConversationRecord {
  personId: string;
  brandName?: string;
  message: ConversationMessage;
}

/**
 * Takes personId, brandName and message out of the input, so that the rest can be stored as the
 * record. The person becomes creatorId, and the message goes to the conversation's message list.
 */
function begin(
  { workspace, emit }: Call,
  { personId, brandName, message, ...record }: NewConversation,
): ConversationRecord {
  const customer = customerOf(workspace, personId);
  if (!customer) throw new Refusal(`There is no customer ${personId}`);
  if (workspace.conversations.has(record.id)) throw new Refusal(`There is a ${record.id} already`);
  // A conversation may be begun as the workspace's own client or as one of its connectors.
  const senders = [clientOf(workspace.id), ...workspace.connectors.map((one) => one.appClientId)];
  if (!senders.includes(record.appClientId ?? "")) {
    throw new Problem(`Nobody begins a conversation as "${record.appClientId}"`);
  }
  // Reuses the creator of the first stored conversation by the same person, so that the person
  // looks alike in both. Only creators of type "user" count.
  const earlier = [...workspace.conversations.values()].find(
    ({ creator }) => creator?.id === personId && creator.type === "user",
  );
  // customerOf also accepts a visitor's id, with "visitor-of-" before the customer's. The ids then
  // differ, which marks the person as a visitor.
  const isVisitor = personId !== customer.id;
  const creator = earlier?.creator ?? creatorOf(customer, isVisitor, Number(record.createdAt));
  // The fixed values follow the spread, so a status or priority in the input is overridden: each
  // conversation starts open, low and unarchived.
  const conversation: ConversationRecord = {
    ...record,
    creatorId: personId,
    creator,
    status: "OPEN",
    priority: "LOW",
    tags: [],
    mentions: [],
    lastMessageTime: record.createdAt,
    agentUnReadMessagesCount: 0,
    isArchived: false,
  };
  workspace.conversations.set(record.id, conversation);
  workspace.messagesOf(record.id).push(message);
  // Comes after both writes, so a listener that reads the workspace finds the conversation
  // together with its message.
  emit("new_conversation_started", conversation);
  return conversation;
}

const conversationFields = `
  id: ID!
  cookieId: String
  lastMessageText: String
  lastMessageSenderType: String
  lastMessageSenderId: String
  createdAt: Float
  updatedAt: Float
  assignee: String
  type: String
  message: OpeningInput
  subject: String
  email: String
  from: String
  personId: ID
  brandName: String
  appClientId: String
`;

/** Conversations that an agent begins. */
export const newConversations: Subject = {
  typeDefs: `
    extend type Mutation {
      createConversation(conversation: ConversationInput): Conversation
      createEmailConversationsFromAgent(conversations: [ConversationInput]): [ChangedConversation!]
      createConversationsFromAgent(conversations: [InAppMessageInput]): CreatedConversations
      createInAppMessage(inAppMessages: [InAppMessageInput]): ChangedConversation
    }
    type CreatedConversations { conversations: [ID!] }
    input ConversationInput { ${conversationFields} priority: String status: String }
    input InAppMessageInput { ${conversationFields} }
    input OpeningInput {
      id: ID!
      conversationId: ID!
      createdAt: Float!
      type: String!
      activityType: String
      activityValue: String
      actor: String
      mediaType: String
      mediaValue: String
      signatureDetails: SignatureInput
    }
  `,
  resolvers: {
    Mutation: {
      // A refusal ends the batch, but conversations begun before it remain. An id repeated within
      // the batch is refused the second time.
      createEmailConversationsFromAgent: (_, args: { conversations: NewConversation[] }, call) =>
        args.conversations.map((one) => begin(call, one)),
      createConversationsFromAgent: (_, args: { conversations: NewConversation[] }, call) => ({
        conversations: args.conversations.map((one) => begin(call, one).id),
      }),
    },
  },
};
