/** The four kinds of messages, and what the app sends to make one. */
export const messageTypes = `
  interface ConversationMessage {
    id: ID!
    conversationId: ID!
    createdAt: Float!
    type: String!
    optionValue: String
    callSubject: String
  }

  type Text implements ConversationMessage {
    id: ID!
    conversationId: ID!
    createdAt: Float!
    type: String!
    optionValue: String
    callSubject: String
    senderId: String
    from: String
    senderType: String
    mediaType: String
    mediaValue: String
    mediaFormValue: [FormValue!]
    htmlValue: String
    s3ReferenceURL: String
    attachments: [String!]
    actualToEmails: [String!]
    actualFromEmail: String
    replyTo: JSON
    ccEmails: [String!]
    bccEmails: [String!]
    updatedAt: Float
    callInfo: CallInfo
    fbDMData: SocialMessageData
    facebookCommentData: FacebookCommentData
    yotpoData: YotpoData
    isDeleted: Boolean
    deletedBy: String
    replyingTo: RepliedMessage
    reactions: [Reaction!]
    messageDeliveryStatus: DeliveryStatus
    campaignData: CampaignData
  }
  type FormValue { name: String! value: String dataType: String }
  type CallInfo {
    startedAt: Float
    answeredAt: Float
    endedAt: Float
    duration: Float
    status: String
    direction: String
    rawDigits: String
    missedCallReason: String
    cost: JSON
    comments: [String!]
    tags: [String!]
  }
  type SocialMessageData {
    isProduct: Boolean
    isStory: Boolean
    isMention: Boolean
    isShare: Boolean
    url: String
    id: String
    isUnsupported: Boolean
  }
  type FacebookCommentData {
    isHidden: Boolean
    canLike: Boolean
    canHide: Boolean
    permalinkUrl: String
    isLiked: Boolean
    id: String
  }
  type YotpoData { type: String props: [YotpoProp!] }
  type YotpoProp { keyName: String! value: String }
  type RepliedMessage { sender: String msg: String id: String }
  type Reaction { name: String! users: [String!] }
  type DeliveryStatus { errorCode: String errorMessage: String }
  type CampaignData { campaignId: String campaignAction: String campaignName: String }

  type Activity implements ConversationMessage {
    id: ID!
    conversationId: ID!
    createdAt: Float!
    type: String!
    optionValue: String
    callSubject: String
    actor: String
    activityValue: String
    activityType: String
    actingFeature: String
    isItInactivityTimeout: Boolean
    previousAssignee: String
    ruleId: String
  }

  type PrivateNote implements ConversationMessage {
    id: ID!
    conversationId: ID!
    createdAt: Float!
    type: String!
    optionValue: String
    callSubject: String
    mentions: [String!]
    operatorId: String
    text: String
    attachments: [String!]
    htmlValue: String
    actualToEmails: [String!]
    actualFromEmail: String
    replyTo: JSON
    ccEmails: [String!]
    bccEmails: [String!]
    senderId: String
    isDeleted: Boolean
    deletedBy: String
    updatedAt: Float
    replyingTo: MessageRepliedInNote
    reactions: [Reaction!]
  }
  type MessageRepliedInNote { sender: String msg: String }

  type Draft implements ConversationMessage {
    id: ID!
    conversationId: ID!
    createdAt: Float!
    type: String!
    optionValue: String
    callSubject: String
    operatorId: String
    text: String
    attachments: [String!]
    activeInputTab: String
    activeChildTab: String
    subject: String
    forwardToEmail: String
    selectedCCAndBCC: CopyRecipients
    instaActions: [InstaAction!]
  }
  type CopyRecipients { ccEmails: [String!] bccEmails: [String!] }
  union InstaAction =
    | AssignInstaAction
    | PriorityInstaAction
    | TagInstaAction
    | LastOrderInstaAction
    | CloseInstaAction
  type AssignInstaAction { action: String! value: AssignValue }
  type AssignValue {
    id: ID
    actualName: String
    email: String
    canBeAssignedToConversations: Boolean
  }
  type PriorityInstaAction { action: String! value: PriorityValue }
  type PriorityValue { id: String! label: String }
  type TagInstaAction { action: String! value: TagValue }
  type TagValue { tagId: String label: String }
  type LastOrderInstaAction { action: String! value: LastOrderValue }
  type LastOrderValue { id: String! label: String! }
  type CloseInstaAction { action: String! }

  input MessageInput {
    replyingTo: RepliedMessageInput
    id: ID!
    lastMessageId: String
    mediaType: String
    mediaValue: String
    createdAt: Float!
    conversationId: ID!
    senderId: String
    senderType: String
    type: String!
    signatureDetails: SignatureInput
    conversationName: String
    cookieId: String
    creatorEmail: String
    attachments: [String!]
    mentionIds: [String!]
    brandName: String
    operatorName: String
    sendEmailFrom: String
    ccEmails: [String!]
    bccEmails: [String!]
    currentConversationChannel: String
    deletedBy: String
    sendThread: String
    plainText: String
    allowUnsend: Boolean
    mediaFormValue: [FormValueInput!]
    callSubject: String
    hideInMessenger: Boolean
    personId: String
    yotpoData: YotpoInput
    facebookCommentData: FacebookCommentInput
    htmlValue: String
    operationType: String
    isDeleted: Boolean
    forwardToEmail: String
  }
  input RepliedMessageInput { id: String msg: String sender: String }
  input SignatureInput { isSignatureEnabled: Boolean signatureText: String }
  input FormValueInput { name: String! value: String dataType: String }
  input YotpoInput { type: String props: [YotpoPropInput!] }
  input YotpoPropInput { keyName: String! value: String }
  input FacebookCommentInput {
    isHidden: Boolean
    canLike: Boolean
    canHide: Boolean
    permalinkUrl: String
    isLiked: Boolean
    id: String
  }

  input PrivateNoteInput {
    id: ID!
    conversationId: ID!
    operatorId: String!
    createdAt: Float!
    mentions: [String!]
    text: String
    mentionsEmail: [String!]
    mentionUsers: [MentionInput!]
    operatorIcon: String
    conversationName: String
    ordersCount: String
    ltv: String
    firstSeen: Float
    isSignatureEnabled: Boolean
    signatureText: String
    creatorId: String
    currencySymbol: String
    userType: String
    operatorName: String
    totalNumberOfTags: Int
    firstTagLabel: String
    brandName: String
    lastCustomerMessage: String
    lastCustomerMessageTime: Float
    attachments: [String!]
    replyingTo: RepliedMessageInput
    isDeleted: Boolean
    deletedBy: String
  }
  input MentionInput { id: String! email: String }

  input DraftInput {
    id: ID!
    conversationId: ID!
    operatorId: String!
    createdAt: Float!
    text: String
    creatorId: String
    userType: String
    operatorName: String
    brandName: String
    attachments: [String!]
    activeInputTab: String
    activeChildTab: String
    instaActions: [InstaActionInput!]
    selectedCCAndBCC: CopyRecipientsInput
    subject: String
    forwardToEmail: String
  }
  input CopyRecipientsInput { ccEmails: [String!] bccEmails: [String!] }
  input InstaActionInput { action: String! value: InstaActionValueInput }
  input InstaActionValueInput {
    id: String
    label: String
    tagId: String
    actualName: String
    email: String
    canBeAssignedToConversations: Boolean
  }

  input ReactionInput {
    creatorId: String
    id: ID!
    isAddingReaction: Boolean!
    name: String!
    operatorId: String!
  }
`;
