import type { ConversationRecord } from "../../src/foundation/records/conversation";
import type { ConversationMessage } from "../../src/foundation/records/message";
import { Refusal } from "../answers.ts";
import type { Call } from "../rows.ts";
import type { Subject } from "./subject.ts";

interface NewConversation extends ConversationRecord {
  personId: string;
  brandName?: string;
  message: ConversationMessage;
}

function begin(
  { workspace }: Call,
  { personId, brandName, message, ...record }: NewConversation,
): ConversationRecord {
  const known = [...workspace.conversations.values()].find(
    ({ creatorId }) => creatorId === personId,
  );
  if (!known) throw new Refusal(`There is no customer ${personId}`);
  const conversation: ConversationRecord = {
    ...record,
    creatorId: personId,
    creator: known.creator,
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
      createEmailConversationsFromAgent: (_, args: { conversations: NewConversation[] }, call) =>
        args.conversations.map((one) => begin(call, one)),
      createConversationsFromAgent: (_, args: { conversations: NewConversation[] }, call) => ({
        conversations: args.conversations.map((one) => begin(call, one).id),
      }),
    },
  },
};
