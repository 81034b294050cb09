/*
 * Describes the helpdesk's conversation operations as rows that become callable static fields: two
 * REST requests, for lists and export, and GraphQL queries and mutations for the rest. A GraphQL
 * row pairs the service's name with the types of its variables and, where needed, a selection and
 * a rule for `values`. With `inOrder`, the arguments stand in the same order as the variables;
 * with no rule, a single object has the variables' names as its keys; a function serves where
 * values are added, dropped or converted. Full records are requested through the shared selector,
 * while many changes answer with an id alone.
 */
import { MESSAGE_FROM_OPERATOR } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { AgentConversation, AssigneeInput } from "./conversationInputs";
import { HelpdeskGraphQL } from "./graphql";
import { selector as creatorSelector } from "./lead";
import { pickFields } from "./pickFields";

/**
 * Shared by the queries and changes that answer with a full conversation, so a field added here is
 * requested by all of them at once. The creator's fields come from the lead model's own selector
 * and change along with it.
 */
const selector = `
  id cookieId creatorId lastMessageText lastMessageSenderType lastMessageSenderId createdAt updatedAt
  assignee priority status emailChannelType threadId name city type
  creator { ${creatorSelector} }
  subject tags userUnReadMessagesCount agentUnReadMessagesCount rating firstResponseTime isArchived
  email from mentions appClientId lastUserMessageChannel lastMessageTime lastUserMessageTime
  scenarioId scenarioName
  facebookPostId facebookPostUrl facebookCommentId facebookConversationType
  instagramConversationType instagramPostId instagramPostUrl instagramCommentId instagramPostCaption
  isItYotpo yotpoType snoozedTill
`;

/** A record whose fields are all text. */
type Texts<Name extends string> = Record<Name, string>;

/**
 * The answer of changes that select the id alone. It confirms which conversation was meant but
 * carries none of the new values.
 */
type Changed = Texts<"id">;

interface ViewingStatus {
  id: string;
  viewingOperatorsIds?: string[];
}

/**
 * Every field is optional and `creator` is left out. Being allowed by this type is not enough for
 * a field to be sent: createConversation passes on only those it lists.
 */
type NewConversation = Omit<Partial<ConversationRecord>, "creator"> & { message?: object };

interface MergeCheck {
  id?: string;
  /** The conversations belong to several customers, whose addresses `email` lists. */
  error?: boolean;
  message?: string;
  email?: string[];
}

/** One change marks a conversation as read or as unread. */
const unreadChange = (clearUnread: boolean) => ({
  name: "updateConversationUserUnReadMessagesCount",
  variables: {
    id: "ID",
    time: "Float",
    senderType: "String",
    type: "String",
    clearUnread: "Boolean",
    markAsUnread: "Boolean",
  },
  selection: "id",
  // Runs at each call, so `time` is the moment of the change and not of loading. Milliseconds
  // since 1970 exceed the 32 bits of a GraphQL Int, which is why `time` is declared as Float. The
  // two flags are always opposites: clearUnread true gives markAsUnread false, and the reverse.
  values: ({ id }: Texts<"id">) => ({
    id,
    time: Date.now(),
    senderType: MESSAGE_FROM_OPERATOR,
    type: MESSAGE_FROM_OPERATOR,
    clearUnread,
    markAsUnread: !clearUnread,
  }),
});

/**
 * The static fields are filled in while the class is being defined. `selector` and `unreadChange`
 * must therefore stand above it, and `this.url` is read once, at that moment.
 */
export class Conversation extends HelpdeskGraphQL {
  /**
   * Only reads, although it goes out by POST to carry the filters in a body; `isRead` says so. The
   * export below changes nothing in the list either but has no such mark, since repeating it could
   * send a second e-mail.
   */
  static getConversations = this.restBody<unknown, [filters: object]>(
    "POST",
    `${this.url}/views/conversations`,
    { isRead: true, body: (filters) => ({ filters }) },
  );

  /** The service sends the export by e-mail. */
  static exportConversations = this.restBody<unknown, [filters: object, operatorEmail: string]>(
    "POST",
    `${this.url}/views/export`,
    { body: (filters, operatorEmail) => ({ filters, operatorEmail }) },
  );

  static getViewingStatus = this.query<ViewingStatus[], [{ conversationIds: string[] }]>({
    name: "conversationsViewingStatus",
    variables: { conversationIds: "[String]" },
    selection: "id viewingOperatorsIds",
  });

  /**
   * Gives the same kind of answer as getViewingStatus, but the conversations are chosen by their
   * assignees, so the caller may receive ids that it did not name.
   */
  static getViewingStatusByAssignee = this.query<ViewingStatus[], [{ assigneeIds: string[] }]>({
    name: "conversationsViewingStatusByAssignee",
    variables: { assigneeIds: "[String]" },
    selection: "id viewingOperatorsIds",
  });

  static getsingleConversationsById = this.query<ConversationRecord | null, [id: string]>({
    name: "getConversationWithCreatorDetail",
    variables: { id: "ID!" },
    selection: selector,
    values: "inOrder",
  });

  /** `isAvaialble` is the service's spelling. */
  static fetchOrderDetailsByConversationId = this.query<
    { isAvaialble?: boolean; orderData?: string } | null,
    [Texts<"conversationId">]
  >({
    name: "getOrderInfoOfConversation",
    variables: { conversationId: "ID!" },
    selection: "isAvaialble orderData",
  });

  /**
   * The flag is spelled `isAvailable` here, unlike in the order query above, so code that reads
   * one answer cannot read the other unchanged. The odd spelling in `name` is part of the request
   * and has to stay.
   */
  static fetchProductsDetailsByConversationId = this.query<
    { isAvailable?: boolean; productsData?: string } | null,
    [Texts<"conversationId">]
  >({
    name: "getProductsInforOfConversation",
    variables: { conversationId: "ID!" },
    selection: "isAvailable productsData",
  });

  static getCounts = this.query<
    unknown,
    [
      filters: object,
      otherFilters: object[],
      searchFilter?: object | null,
      filteredCountsFromNeo?: boolean,
    ]
  >({
    name: "counts",
    variables: {
      filters: "MoreFilterType",
      otherFilters: "[OtherFilterType]",
      searchFilter: "SearchFilter",
      filteredCountsFromNeo: "Boolean",
    },
    selection: "assignee count archivedCount countByStatus { status count }",
    // The default for `filteredCountsFromNeo` applies only when the argument is left out or
    // undefined; an explicit false is passed on as false.
    values: (filters, otherFilters, searchFilter, filteredCountsFromNeo = true) => ({
      filters,
      otherFilters,
      // Left out rather than sent as null.
      searchFilter: searchFilter ?? undefined,
      filteredCountsFromNeo,
    }),
  });

  /**
   * The one row with a `field` besides its `name`, because the two differ here; the other rows
   * give a name alone.
   */
  static searchConversationsByWord = this.query<ConversationRecord[], [word: string]>({
    name: "conversations",
    field: "searchForConversationsByMessageWord",
    variables: { word: "String!" },
    selection: selector,
    values: "inOrder",
  });

  /**
   * Asks for fewer fields than `selector`: the results have no creator, tags or unread counts,
   * although they share the type of full records. Code that needs those has to load the
   * conversation by its id.
   */
  static getConversationsByPerson = this.query<ConversationRecord[], [id: string]>({
    name: "conversationsByUser",
    variables: { id: "ID!" },
    selection: `id lastMessageText createdAt updatedAt assignee priority status type appClientId
      subject isArchived lastMessageTime facebookConversationType`,
    values: "inOrder",
  });

  /**
   * Has the same argument, selection and result type as getsingleConversationsById; the two differ
   * in the name they ask the service for.
   */
  static getConversationById = this.query<ConversationRecord | null, [id: string]>({
    name: "getConversationById",
    variables: { id: "ID!" },
    selection: selector,
    values: "inOrder",
  });

  /** By the id or by the number that a link carries. */
  static getsingleConversationsByIdV2 = this.query<
    ConversationRecord | null,
    [id: string, conversationNo?: string]
  >({
    name: "getConversationWithCreatorDetailV2",
    variables: { id: "ID", conversationNo: "Int" },
    selection: selector,
    values(id, conversationNo = "") {
      // Turns the text from a link into the Int that the variable needs: "1042" gives 1042, "12ab"
      // gives 12, and an empty or missing number gives NaN, which is sent as null so that the id
      // alone counts.
      const number = Number.parseInt(conversationNo, 10);
      return { id, conversationNo: Number.isNaN(number) ? null : number };
    },
  });

  /** The id of the workspace that owns the conversation. */
  static getTenantByConversationId = this.query<string | null, [conversationId: string]>({
    name: "getTenantByConversationId",
    variables: { conversationId: "ID!" },
    values: "inOrder",
  });

  static createConversation = this.mutation<ConversationRecord, [conversation: NewConversation]>({
    name: "createConversation",
    variables: { conversation: "ConversationInput" },
    selection: selector,
    // Only the fields listed here are meant to go out. A field added to the record type, or one
    // such as `tags` that it may already have, does not reach the service until it is named in
    // this list.
    values: (conversation) => ({
      conversation: pickFields(conversation, [
        "id",
        "cookieId",
        "lastMessageText",
        "lastMessageSenderType",
        "lastMessageSenderId",
        "createdAt",
        "updatedAt",
        "priority",
        "status",
        "assignee",
        "type",
        "message",
        "subject",
        "from",
        "email",
      ]),
    }),
  });

  /** By e-mail or text message. */
  static createEmailConversationFromAgent = this.mutation<
    Changed[],
    [conversations: AgentConversation[]]
  >({
    name: "createEmailConversationsFromAgent",
    variables: { conversations: "[ConversationInput]" },
    selection: "id",
    values: "inOrder",
  });

  /** In the shop's chat. */
  static createMessengerConversationFromAgent = this.mutation<
    { conversations?: unknown },
    [conversations: AgentConversation[]]
  >({
    name: "createConversationsFromAgent",
    variables: { conversations: "[InAppMessageInput]" },
    selection: "conversations",
    values: "inOrder",
  });

  /**
   * Takes a list but is typed to answer with a single id, unlike createEmailConversationFromAgent,
   * which answers with one entry after another in an array.
   */
  static createMessengerInAppMessagesFromAgent = this.mutation<
    Changed,
    [inAppMessages: AgentConversation[]]
  >({
    name: "createInAppMessage",
    variables: { inAppMessages: "[InAppMessageInput]" },
    selection: "id",
    values: "inOrder",
  });

  static updateConversationStatus = this.mutation<Changed, [Texts<"id" | "status" | "operatorId">]>(
    {
      name: "updateConversationStatus",
      variables: { id: "ID", operatorId: "ID", status: "String", askForRating: "Boolean" },
      selection: "id",
      // `askForRating` stands after the spread, so it is true for every status change made this
      // way, whatever the caller's object holds.
      values: (change) => ({ ...change, askForRating: true }),
    },
  );

  /**
   * Changes several conversations in one request and answers with a list, so match the entries to
   * conversations by `id`. `isArchived` may be missing from an entry.
   */
  static updateConversationArchiveStatus = this.mutation<
    { id: string; isArchived?: boolean }[],
    [{ conversationIds: string[]; status: "archive" | "unarchive"; operatorId?: string }]
  >({
    name: "updateConversationArchiveStatus",
    variables: { conversationIds: "[ID]", operatorId: "ID", status: "String" },
    selection: "id isArchived",
  });

  static updateConversationPriority = this.mutation<
    Changed,
    [Texts<"id" | "priority" | "operatorId">]
  >({
    name: "updateConversationPriority",
    variables: { id: "ID", operatorId: "ID", priority: "String" },
    selection: "id",
  });

  /**
   * The whole object is one variable called `addAssignee`; its fields are not spread over
   * variables of their own. Hence `inOrder`, although there is just one argument.
   */
  static updateConversationAssignee = this.mutation<Changed, [addAssignee: AssigneeInput]>({
    name: "updateConversationAssignee",
    variables: { addAssignee: "AssigneeInput!" },
    selection: "id",
    values: "inOrder",
  });

  static updateConversationMessage = this.mutation<
    Changed,
    [
      {
        id: string;
        text: string;
        /**
         * Declared as Float for the service, since a time in milliseconds would not fit a GraphQL
         * Int.
         */
        time: number;
        lastMessageSenderId: string;
        lastMessageSenderType: string;
      },
    ]
  >({
    name: "updateConversationMessage",
    variables: {
      id: "ID",
      time: "Float",
      text: "String",
      lastMessageSenderId: "ID",
      lastMessageSenderType: "String",
    },
    selection: "id",
  });

  /**
   * Answers with the full record through `selector`, unlike the status and priority changes, which
   * return the id alone.
   */
  static updateConversationFirstResponseTime = this.mutation<
    ConversationRecord,
    [{ id: string; time: number }]
  >({
    name: "updateConversationFirstResponseTime",
    variables: { id: "ID!", time: "Float!" },
    selection: selector,
  });

  /** Empty texts for the topic's id and name unlink it. */
  static updateConversationScenario = this.mutation<
    ConversationRecord,
    [Texts<"id" | "scenarioId" | "scenarioName">]
  >({
    name: "updateConversationScenario",
    variables: { id: "ID!", scenarioId: "ID", scenarioName: "String" },
    selection: selector,
  });

  /** `orderData` is JSON text. */
  static updateOrderInConversation = this.mutation<
    { orderData?: string },
    [Texts<"conversationId" | "orderData">]
  >({
    name: "updateOrderInConversation",
    variables: { conversationId: "ID!", orderData: "String" },
    selection: "orderData",
  });

  /** Sets one field of the conversation by its name. */
  static updateConversationProperty = this.mutation<
    Changed,
    [Texts<"conversationId" | "key" | "value">]
  >({
    name: "updateConversationProperty",
    variables: { conversationId: "ID!", key: "String", value: "String" },
    selection: "id",
  });

  /**
   * Both arguments are texts and are matched to the variables by position, so a swapped call
   * compiles and would send the subject as the id.
   */
  static updateSubject = this.mutation<ConversationRecord, [id: string, subject: string]>({
    name: "updateSubject",
    variables: { id: "ID!", subject: "String!" },
    selection: selector,
    values: "inOrder",
  });

  /**
   * GraphQL's Int takes whole numbers only: 4 is accepted, 4.5 is refused, although the type
   * `number` allows both.
   */
  static updateConversationRating = this.mutation<Changed, [{ id: string; rating: number }]>({
    name: "updateConversationRating",
    variables: { id: "ID!", rating: "Int!" },
    selection: "id",
  });

  /**
   * Has no selection, which in GraphQL fits only a field whose answer has no subfields; the result
   * is typed as unknown accordingly.
   */
  static triggerHTTPTargets = this.mutation<
    unknown,
    [{ conversationId: string; httpTargets: string[] }]
  >({
    name: "triggerHTTPTargets",
    variables: { conversationId: "ID!", httpTargets: "[String]" },
  });

  /**
   * The answer holds the conversation's tags and, apart from them, `newTag` with an id and label.
   * Removing a tag later takes that kind of id, not the `tag` text given here.
   */
  static updateTags = this.mutation<
    { tags?: string[]; newTag?: { tagId: string; label?: string } },
    [id: string, tag: string, operatorId: string]
  >({
    name: "updateTags",
    variables: { id: "ID!", tag: "String!", operatorId: "String" },
    selection: "tags newTag { tagId label }",
    values: "inOrder",
  });

  /**
   * Takes lists for both arguments, conversations first, and passes no operator, unlike updateTags
   * for a single conversation.
   */
  static updateBulkTags = this.mutation<unknown, [conversationIds: string[], tags: string[]]>({
    name: "bulkAddTags",
    variables: { conversationIds: "[ID]", tags: "[String]" },
    values: "inOrder",
  });

  /**
   * The conversation's id comes first and the tag's second, whereas deleteTenantTag expects the
   * tag's id first. Both are texts, so the compiler does not catch a mix-up.
   */
  static removeTagFromConversation = this.mutation<
    { tags?: string[] },
    [id: string, tagId: string, operatorId: string]
  >({
    name: "removeTagFromConversation",
    variables: { id: "ID!", tagId: "String!", operatorId: "String" },
    selection: "tags",
    values: "inOrder",
  });

  /** The workspace's own tag. */
  static deleteTenantTag = this.mutation<
    { tagId: string },
    [tagId: string, id: string, operatorId: string]
  >({
    name: "deleteTenantTag",
    variables: { tagId: "String!", id: "ID", operatorId: "String" },
    selection: "tagId",
    values: "inOrder",
  });

  /**
   * All four arguments are texts matched by position. Changing the order of the variables means
   * changing the argument list and every call along with it.
   */
  static updateTenantTag = this.mutation<
    { tagId: string },
    [tagId: string, name: string, conversationId: string, operatorId: string]
  >({
    name: "updateTenantTag",
    variables: { tagId: "String!", name: "String", conversationId: "String", operatorId: "String" },
    selection: "tagId",
    values: "inOrder",
  });

  /**
   * Meant to be asked before mergeConversations, with the same master and mergeable ids, but
   * nothing here enforces that order. A refusal can arrive as an ordinary answer with `error` set,
   * so a resolved promise alone does not mean that the merge may go ahead.
   */
  static checkForMergeConversations = this.mutation<
    MergeCheck,
    [{ masterConversationId: string; mergeableConversationIds: string[]; type?: string }]
  >({
    name: "checkForMergeConversations",
    variables: { masterConversationId: "ID!", mergeableConversationIds: "[ID]!", type: "String" },
    selection: "id error message email",
  });

  /** Yields the id of the conversation that stays. */
  static mergeConversations = this.mutation<
    Changed,
    [{ masterConversationId: string; mergeableConversationIds: string[]; operatorId: string }]
  >({
    name: "mergeConversations",
    variables: { masterConversationId: "ID!", mergeableConversationIds: "[ID]!", operatorId: "ID" },
    selection: "id",
  });

  /** Till a time in ISO 8601, or "0": till the customer writes. */
  static updateSnooze = this.mutation<
    Changed,
    [Texts<"conversationId" | "snoozedTill" | "snoozedBy">]
  >({
    name: "updateSnooze",
    variables: { conversationId: "ID!", snoozedTill: "String", snoozedBy: "String" },
    selection: "id",
  });

  /**
   * Ends a snooze through a change of its own. Passing "0" to updateSnooze does something else: it
   * keeps the conversation snoozed till the customer writes.
   */
  static removeSnooze = this.mutation<Changed, [Texts<"conversationId" | "unsnoozedBy">]>({
    name: "removeSnooze",
    variables: { conversationId: "ID!", unsnoozedBy: "String" },
    selection: "id",
  });

  static enrollSeq = this.mutation<
    Changed,
    [
      {
        conversationId: string;
        enrolledBy: string;
        sequenceData: string;
        newEncodingFormat?: boolean;
      },
    ]
  >({
    name: "enrollSeq",
    variables: {
      conversationId: "ID!",
      sequenceData: "String",
      enrolledBy: "String",
      newEncodingFormat: "Boolean",
    },
    selection: "id",
    // Takes the flag out and puts it back so that a missing one becomes true, while an explicit
    // false stays false. The remaining fields are copied into a new object, and the caller's own
    // is left untouched.
    values: ({ newEncodingFormat = true, ...enrolment }) => ({ ...enrolment, newEncodingFormat }),
  });

  /**
   * The conversation may be left out, which is why its variable is a plain ID without the
   * exclamation mark; the customer's id is required by the argument type.
   */
  static unEnrollSeq = this.mutation<
    Changed,
    [{ conversationId?: string; unEnrolledBy: string; customerId: string }]
  >({
    name: "unEnrollSeq",
    variables: { conversationId: "ID", unEnrolledBy: "String", customerId: "String" },
    selection: "id",
  });

  /**
   * Passes clearUnread true, so markAsUnread goes out as false.
   */
  static setAgentUnreadMessagesToZero = this.mutation<Changed, [Texts<"id">]>(unreadChange(true));

  /**
   * The same change with the flags reversed: clearUnread false and markAsUnread true.
   */
  static setConversationUnread = this.mutation<Changed, [Texts<"id">]>(unreadChange(false));
}
