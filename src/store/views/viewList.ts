/*
 * Assembles the built-in views for one agent by mixing the shared constants with views made for
 * that agent. The agent's tenant and operator ids go into the ids of the personal views, while the
 * operator id alone goes into their conditions. The channel lists are read on each call, so the
 * chat and ticket views reflect them as they are then.
 */
import { Assignees } from "@/foundation/assignees";
import { getLiveAndTicketChannels } from "@/foundation/filters/inboxTabs";
import { draftsIconXml, mentionsIconXml } from "@/foundation/icons/viewIcons";
import type { AuthToken } from "@/foundation/records/session";
import {
  AIRCALL_CHANNEL_VIEW,
  ALL_CHATS_VIEW,
  ALL_OPEN_VIEW,
  ALL_TICKETS_VIEW,
  ATTENTIVE_CHANNEL_VIEW,
  AWAITING_REPLY_VIEW,
  CLOSED_VIEW,
  condition,
  EMAILS_CHANNEL_VIEW,
  FACEBOOK_CHANNEL_VIEW,
  INSTAGRAM_CHANNEL_VIEW,
  MESSENGER_CHANNEL_VIEW,
  SMS_CHANNEL_VIEW,
  SNOOZED_VIEW,
  TRASH_VIEW,
  UNASSIGNED_VIEW,
  view,
  WHATSAPP_CHANNEL_VIEW,
} from "./builtInViews";

type Agent = Pick<AuthToken, "tenantId" | "operatorId">;

/** The ids of the built-in views that are the agent's own. */
export function agentViewIds({ tenantId, operatorId }: Agent) {
  // Tenant "t" and operator "ann" give "t-ann", hence "drafts-t-ann". Saved view orders hold these
  // ids, so a changed format would no longer match them.
  const agent = `${tenantId}-${operatorId}`;
  return {
    assignedViewId: `assigned-to-${agent}`,
    mentionsViewId: `mentions-${agent}`,
    draftsViewId: `drafts-${agent}`,
  };
}

/** The built-in views as the agent has them, in the order in which they are listed. */
export function returnAllViews(agent: Agent) {
  const ids = agentViewIds(agent);
  const me = [agent.operatorId];
  const picture = Assignees.getImgUrl(agent.operatorId);
  const { liveChannelsList, ticketChannelsList } = getLiveAndTicketChannels();

  const assignedToMe = condition("agent", me, "assignee");
  // Filter name and property differ here, unlike in the mentions condition, where one name serves
  // as both.
  const draftedByMe = condition("draftSenderIds", me, "draftSenderIds.keyword");
  const defaultViews = [
    view(ids.assignedViewId, "My Inbox", { picture }, assignedToMe),
    view(ids.mentionsViewId, "Mentions", mentionsIconXml, condition("mentions", me)),
    ALL_OPEN_VIEW,
    UNASSIGNED_VIEW,
    view(ids.draftsViewId, "Drafts", draftsIconXml, draftedByMe),
    CLOSED_VIEW,
    SNOOZED_VIEW,
    AWAITING_REPLY_VIEW,
    TRASH_VIEW,
    ALL_CHATS_VIEW(liveChannelsList),
    ALL_TICKETS_VIEW(ticketChannelsList),
  ];
  const channelViews = [
    EMAILS_CHANNEL_VIEW,
    MESSENGER_CHANNEL_VIEW,
    FACEBOOK_CHANNEL_VIEW,
    INSTAGRAM_CHANNEL_VIEW,
    WHATSAPP_CHANNEL_VIEW,
    AIRCALL_CHANNEL_VIEW,
    SMS_CHANNEL_VIEW,
    ATTENTIVE_CHANNEL_VIEW,
  ];
  // The combined list is a new array, but it holds the same view objects as the two separate ones.
  return { defaultViews, channelViews, allSystemViews: [...defaultViews, ...channelViews] };
}
