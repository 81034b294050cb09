/** Milliseconds since the epoch, as a number or the same number written as text. */
export type Time = number | string;

/** The customer or visitor who started a conversation. */
export interface CreatorRecord {
  id?: string;
  name?: string;
  firstName?: string;
  lastName?: string;
  fakeName?: string;
  email?: string;
  phone?: string;
  createdAt?: Time;
  updatedAt?: Time;
  type?: string;
  ip?: string;
  lastSeen?: Time;
  appClientId?: string;
  enrolledSeqId?: string;
  blocked?: boolean | string;
}

/** A conversation, as lists, live events and the service itself give it. */
export interface ConversationRecord {
  id: string;
  cookieId?: string;
  creatorId?: string;
  lastMessageText?: string;
  lastMessageSenderType?: string;
  lastMessageSenderId?: string;
  createdAt?: Time;
  updatedAt?: Time;
  assignee?: string;
  teamId?: string;
  operatorId?: string;
  priority?: string;
  status?: string;
  emailChannelType?: string;
  threadId?: string;
  name?: string;
  city?: string;
  type?: string;
  creator?: CreatorRecord;
  subject?: string;
  tags?: string[];
  userUnReadMessagesCount?: number;
  agentUnReadMessagesCount?: number;
  rating?: number;
  firstResponseTime?: Time;
  isArchived?: boolean;
  email?: string;
  from?: string;
  mentions?: string[];
  appClientId?: string;
  lastUserMessageChannel?: string;
  lastMessageTime?: Time;
  lastUserMessageTime?: Time;
  scenarioId?: string;
  scenarioName?: string;
  facebookPostId?: string;
  facebookPostUrl?: string;
  facebookCommentId?: string;
  facebookConversationType?: string;
  instagramConversationType?: string;
  instagramPostId?: string;
  instagramPostUrl?: string;
  instagramCommentId?: string;
  instagramPostCaption?: string;
  isItYotpo?: boolean;
  yotpoType?: string;
  snoozedTill?: string;
  importedFrom?: string;
  draftSenderIds?: string[];
  /** Only in push notifications and deep links. */
  tenantId?: string;
}
