/*
 * Builds the fixed inbox views as plain records, each with an id, a name, an icon and the
 * conditions that select its conversations. Conditions come from one small builder and views from
 * another, which the channel views extend with a flag. Most views are constants created once when
 * the module loads, so every importer shares the same objects. The two views that depend on a list
 * of channel types are functions and give a new record on each call.
 */
import { CLOSED, type ConversationType, SNOOZED, UNASSIGNED } from "@/foundation/constants";
import * as channelIcons from "@/foundation/icons/channelIcons";
import * as icons from "@/foundation/icons/viewIcons";
import type { FilterCondition, ViewRecord } from "@/foundation/records/view";

export interface BuiltInView extends ViewRecord {
  name: string;
  filters: FilterCondition[];
  system: true;
  isChannelView?: true;
  icon: icons.ViewIconSource;
}

/**
 * The property is the same as the filter name unless a third argument is given:
 * condition("isArchived", true) yields isArchived for both, while condition("statusType",
 * [CLOSED], "status") keeps them apart. The values pass through unchanged, so a caller decides
 * between a list and a bare value.
 */
export function condition(filterBy: string, values: unknown, property = filterBy): FilterCondition {
  return { filterBy, property, values };
}

export function view(
  id: string,
  name: string,
  icon: string | icons.ViewIconSource,
  ...filters: FilterCondition[]
): BuiltInView {
  // Icon text is wrapped as { xml }; an object, such as the { picture } of an agent's own inbox,
  // is kept as it is.
  return { id, name, filters, system: true, icon: typeof icon === "string" ? { xml: icon } : icon };
}

function channel(id: string, name: string, xml: string, ...types: ConversationType[]): BuiltInView {
  return { ...view(id, name, xml, condition("type", types)), isChannelView: true };
}

export const AWAITING_REPLY_FILTER = condition("lastMessageSenderType", ["customer"]);
export const NOT_AWAITING_REPLY_FILTER = condition("lastMessageSenderType", ["operator"]);
export const UNREAD_COUNTS_FILTER = condition("agentUnReadMessagesCount", [1]);

/**
 * Without conditions the filters are an empty list, so statusesOf falls back to all statuses for
 * this view.
 */
export const ALL_OPEN_VIEW = view("all-open", "All", icons.allViewsIconXml);
export const UNASSIGNED_VIEW = view(
  "unassigned",
  "Unassigned",
  icons.unassignedIconXml,
  condition("agent", [UNASSIGNED], "assignee"),
);
/**
 * The property must stay "status": statusesOf searches for it, and so narrows this view to CLOSED
 * alone.
 */
export const CLOSED_VIEW = view(
  "closed_view",
  "Closed",
  icons.closedIconXml,
  condition("statusType", [CLOSED], "status"),
);
export const SNOOZED_VIEW = view(
  "snoozed_view",
  "Snoozed",
  icons.snoozedIconXml,
  condition("statusType", [SNOOZED], "status"),
);
// The service takes a bare value, not a list, for "operator" and for the trash.
export const AWAITING_REPLY_VIEW = view(
  "awaiting-reply",
  "Awaiting Reply",
  icons.awaitingReplyIconXml,
  AWAITING_REPLY_FILTER,
  condition("lastMessageSenderId", "operator"),
);
export const TRASH_VIEW = view("trash", "Trash", icons.trashIconXml, condition("isArchived", true));
/**
 * Called without types, it still carries a "type" condition, with an empty list as its values.
 */
export const ALL_CHATS_VIEW = (types: string[] = []) =>
  view("all-chats", "All Chats", icons.allViewsIconXml, condition("type", types));
export const ALL_TICKETS_VIEW = (types: string[] = []) =>
  view("all-tickets", "All Tickets", icons.allViewsIconXml, condition("type", types));

export const EMAILS_CHANNEL_VIEW = channel(
  "emails_view",
  "Emails",
  channelIcons.emailIconXml,
  "email",
  "email_from_widget",
);
export const MESSENGER_CHANNEL_VIEW = channel(
  "messenger_view",
  "Live Chat",
  channelIcons.liveChatIconXml,
  "messenger",
);
export const FACEBOOK_CHANNEL_VIEW = channel(
  "facebook_view",
  "Facebook",
  channelIcons.facebookIconXml,
  "facebook_feed_comment",
  "facebook_message",
);
export const INSTAGRAM_CHANNEL_VIEW = channel(
  "instagram_view",
  "Instagram",
  channelIcons.instagramIconXml,
  "instagram_message",
  "instagram_comment",
);
export const WHATSAPP_CHANNEL_VIEW = channel(
  "whatsapp_view",
  "Whatsapp",
  channelIcons.whatsappIconXml,
  "whatsapp",
);
export const AIRCALL_CHANNEL_VIEW = channel(
  "aircall_view",
  "Aircall",
  channelIcons.aircallIconXml,
  "aircall",
);
export const SMS_CHANNEL_VIEW = channel("sms_view", "SMS", channelIcons.smsIconXml, "twilio-sms");
export const ATTENTIVE_CHANNEL_VIEW = channel(
  "attentive_view",
  "Attentive",
  channelIcons.attentiveIconXml,
  "attentive",
);

/** Views whose count is taken by status; the inbox shows them with the tabs Mine and All. */
export const FETCH_BY_STATUS_VIEWS: readonly string[] = [CLOSED_VIEW.id, SNOOZED_VIEW.id];
