/*
 * Answers queries about conversations, their creators and their order details without changing any
 * of them. Nearly all lookups stay in the workspace of the call; the one that finds a
 * conversation's tenant searches the workspaces of the session's user. Lookups by id or cookie
 * that find nothing yield undefined, which GraphQL sends as null. Root queries declared here
 * without a resolver get the fallback that createSchema installs.
 */
import type { Call } from "../rows.ts";
import type { Subject } from "./subject.ts";

type Id = { id: string };
type ConversationId = { conversationId: string };
/**
 * Either field can identify the conversation; id wins when both are present.
 */
type Place = { id?: string; conversationNo?: number };

/**
 * pageNumber counts from zero.
 */
type Page = Id & { pageNumber: number; pageSize?: number; status?: string };

/**
 * Serves both the query by user and the query by cookie, since it compares the id with creatorId
 * and cookieId alike.
 */
function pageOfCustomer(_: unknown, { id, pageNumber, pageSize = 10, status }: Page, call: Call) {
  // Spreading the map's values makes a fresh array, so reversing and sorting in place leave the
  // workspace alone. The sort puts the latest message first. Because it is stable, the earlier
  // reverse decides ties: of two conversations with the same lastMessageTime, the one inserted
  // later comes first.
  const all = [...call.workspace.conversations.values()]
    .filter(({ creatorId, cookieId }) => id === creatorId || id === cookieId)
    .reverse()
    .sort((a, b) => Number(b.lastMessageTime) - Number(a.lastMessageTime));
  // A missing or empty status, like "ALL", keeps every conversation of the customer.
  const found = all.filter((one) => !status || status === "ALL" || one.status === status);
  // The open ids come from the unfiltered list, so asking for CLOSED still returns them. The count
  // is taken after the status filter but before paging: with 12 matches and a page size of 10,
  // page 1 slices 10 to 20, holds 2 conversations and still reports 12. A page past the end is
  // empty.
  return {
    allConversationId: all.filter((one) => one.status === "OPEN").map((one) => one.id),
    conversationCount: found.length,
    conversation: found.slice(pageNumber * pageSize, (pageNumber + 1) * pageSize),
  };
}

/** Conversations and the people who started them, to be read. */
export const conversations: Subject = {
  typeDefs: `
    type Conversation {
      id: ID!
      cookieId: String
      creatorId: String
      lastMessageText: String
      lastMessageSenderType: String
      lastMessageSenderId: String
      createdAt: Float
      updatedAt: Float
      assignee: String
      priority: String
      status: String
      emailChannelType: String
      threadId: String
      name: String
      city: String
      type: String
      creator: Creator
      subject: String
      tags: [String!]
      userUnReadMessagesCount: Int
      agentUnReadMessagesCount: Int
      rating: Int
      firstResponseTime: Float
      isArchived: Boolean
      email: String
      from: String
      mentions: [String!]
      appClientId: String
      lastUserMessageChannel: String
      lastMessageTime: Float
      lastUserMessageTime: Float
      scenarioId: String
      scenarioName: String
      facebookPostId: String
      facebookPostUrl: String
      facebookCommentId: String
      facebookConversationType: String
      instagramConversationType: String
      instagramPostId: String
      instagramPostUrl: String
      instagramCommentId: String
      instagramPostCaption: String
      isItYotpo: Boolean
      yotpoType: String
      snoozedTill: String
    }
    type Creator {
      id: ID
      name: String
      firstName: String
      lastName: String
      fakeName: String
      email: String
      phone: String
      createdAt: Float
      updatedAt: Float
      type: String
      ip: String
      lastSeen: Float
      appClientId: String
    }
    extend type Query {
      getConversationById(id: ID!): Conversation
      getConversationWithCreatorDetail(id: ID!): Conversation
      getConversationWithCreatorDetailV2(id: ID, conversationNo: Int): Conversation
      getTenantByConversationId(conversationId: ID!): ID
      searchForConversationsByMessageWord(word: String!): [Conversation!]!
      conversationsByUser(id: ID!): [Conversation!]!
      fetchConversationByUserId(id: ID!, pageNumber: Int, pageSize: Int, status: String): OfCustomer
      fetchConversationByCookieId(id: ID!, pageNumber: Int, pageSize: Int, status: String): OfCustomer
      conversationsViewingStatus(conversationIds: [String]): [ViewingStatus!]!
      conversationsViewingStatusByAssignee(assigneeIds: [String]): [ViewingStatus!]!
      getOrderInfoOfConversation(conversationId: ID!): OrderInfo
      getProductsInforOfConversation(conversationId: ID!): ProductsInfo
      counts(
        filters: MoreFilterType
        otherFilters: [OtherFilterType]
        searchFilter: SearchFilter
        filteredCountsFromNeo: Boolean
      ): [AssigneeCount!]
      getTotalConversations(fromDate: Float, toDate: Float): Int!
      allLeads: [Creator!]!
      conversationCreatorInfo(id: ID!): Creator
      metricByLeadId(id: ID!): LeadMetric
    }
    type OfCustomer { allConversationId: [ID!] conversationCount: Int conversation: [Conversation!] }
    type ViewingStatus { id: ID! viewingOperatorsIds: [ID!] }
    type OrderInfo { isAvaialble: Boolean orderData: String }
    type ProductsInfo { isAvailable: Boolean productsData: String }
    scalar MoreFilterType
    scalar OtherFilterType
    scalar SearchFilter
    type AssigneeCount {
      assignee: String
      count: Int
      archivedCount: Int
      countByStatus: [StatusCount!]
    }
    type StatusCount { status: String count: Int }
    type LeadMetric { sessions: Int conversations: Int }
  `,
  resolvers: {
    Query: {
      getConversationById: (_, { id }: Id, { workspace }) => workspace.conversations.get(id),
      getConversationWithCreatorDetail: (_, { id }: Id, { workspace }) =>
        workspace.conversations.get(id),
      // An empty id falls through to the number as well, because of ||: conversationNo 7 looks up
      // "conversation-7".
      getConversationWithCreatorDetailV2: (_, { id, conversationNo }: Place, { workspace }) =>
        workspace.conversations.get(id || `conversation-${conversationNo}`),

      fetchConversationByUserId: pageOfCustomer,
      fetchConversationByCookieId: pageOfCustomer,

      // Looks beyond the current workspace, so the client can learn which of the user's workspaces
      // holds a conversation. A conversation in none of them gives null.
      getTenantByConversationId: (_, { conversationId }: ConversationId, { state, session }) =>
        state
          .workspacesOf(session.userId)
          .find(({ conversations }) => conversations.has(conversationId))?.id,

      // The spelling isAvaialble matches the schema's field; change both or neither, or the field
      // resolves to null. Without an order, JSON.stringify returns undefined and orderData becomes
      // null. The same happens after updateOrderInConversation has handled "deleteOrder".
      getOrderInfoOfConversation(_, { conversationId }: ConversationId, { workspace }) {
        const order = workspace.details.get(conversationId)?.order;
        return { isAvaialble: Boolean(order), orderData: JSON.stringify(order) };
      },
      // Reads the list that updateOrderInConversation stores for "products". An empty list still
      // counts as available, since an array is truthy, and is sent as "[]".
      getProductsInforOfConversation(_, { conversationId }: ConversationId, { workspace }) {
        const products = workspace.details.get(conversationId)?.products;
        return { isAvailable: Boolean(products), productsData: JSON.stringify(products) };
      },

      // The id is matched against cookieId, not against the creator's own id. If several
      // conversations share the cookie, the first one inserted supplies the creator.
      conversationCreatorInfo: (_, { id }: Id, { workspace }) =>
        [...workspace.conversations.values()].find(({ cookieId }) => cookieId === id)?.creator,
    },
  },
};
