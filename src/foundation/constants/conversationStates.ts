export const STATUS_TYPE_OPEN_VALUE = "OPEN";
export const STATUS_TYPE_SNOOZED_VALUE = "SNOOZED";
export const STATUS_TYPE_CLOSED_VALUE = "CLOSED";
export type ConversationStatus =
  | typeof STATUS_TYPE_OPEN_VALUE
  | typeof STATUS_TYPE_SNOOZED_VALUE
  | typeof STATUS_TYPE_CLOSED_VALUE;

export const STATUS_TYPE_OPEN_LABEL = "Open";
export const STATUS_TYPE_SNOOZED_LABEL = "Snoozed";
export const STATUS_TYPE_CLOSED_LABEL = "Closed";
export const STATUS_TYPE_CLOSE_LABEL = "Close";

export const CONVERSATION_LOW_PRIORITY = "LOW";
export const CONVERSATION_HIGH_PRIORITY = "HIGH";
export type ConversationPriority =
  typeof CONVERSATION_LOW_PRIORITY | typeof CONVERSATION_HIGH_PRIORITY;

export const UPDATE_CONVERSATION_EVENT_TYPE_STATUS = "status";
export const UPDATE_CONVERSATION_EVENT_TYPE_PRIORITY = "priority";
export const UPDATE_CONVERSATION_EVENT_TYPE_ASSIGNEE = "assignment";
export const UPDATE_CONVERSATION_EVENT_TYPE_TAG = "tag";
export const UPDATE_CONVERSATION_EVENT_TYPE_ARCHIVE = "archive";
/** The value of an archive update that means archived; any other means unarchived. */
export const UPDATE_CONVERSATION_EVENT_TYPE_ARCHIVE_TYPE_ARCHIVED = "archive";
/** Also the value that such an update carries. */
export const UPDATE_CONVERSATION_EVENT_TYPE_PROPERTY = "UPDATE_CONVERSATION_EVENT_TYPE_PROPERTY";
export const UPDATE_CONVERSATION_EVENT_TYPE_GENERAL_LOG = "general-log";
export const UPDATE_CONVERSATION_EVENT_TYPE_SNOOZED = "snoozed-conversation";
export const UPDATE_CONVERSATION_EVENT_TYPE_CONVERSATION_RATING_SKIPPED_LOG =
  "conversation-rating-skipped-log";

/** The `activityType` of an activity entry. */
export type ConversationUpdateType =
  | typeof UPDATE_CONVERSATION_EVENT_TYPE_STATUS
  | typeof UPDATE_CONVERSATION_EVENT_TYPE_PRIORITY
  | typeof UPDATE_CONVERSATION_EVENT_TYPE_ASSIGNEE
  | typeof UPDATE_CONVERSATION_EVENT_TYPE_TAG
  | typeof UPDATE_CONVERSATION_EVENT_TYPE_ARCHIVE
  | typeof UPDATE_CONVERSATION_EVENT_TYPE_PROPERTY
  | typeof UPDATE_CONVERSATION_EVENT_TYPE_GENERAL_LOG
  | typeof UPDATE_CONVERSATION_EVENT_TYPE_SNOOZED
  | typeof UPDATE_CONVERSATION_EVENT_TYPE_CONVERSATION_RATING_SKIPPED_LOG;

export const EMAIL_FORM_NULL_VALUE = "EMAIL_FORM_NULL_VALUE";

/** The `tagAction` of the live event about a conversation's tags. */
export const TAG_ACTIONS = {
  ADD: "TAG_ADD",
  REMOVE: "TAG_REMOVE",
  DELETE: "TAG_DELETE",
  EDIT: "TAG_EDIT",
} as const;

/** Quick actions that a reply carries and that run after it is sent. */
export const INSTA_ACTIONS = {
  ASSIGN: "/assign",
  PRIORITY: "/priority",
  TAG: "/tag",
  CLOSE: "/close",
  LAST_ORDER: "/last order",
  HTTP_TARGET: "/http target",
} as const;
