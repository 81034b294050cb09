import type { AgentStatusNotice } from "@/services/models/conversationProperties";
import type { Availability } from "@/services/session/account";

/** One flag with its new value, and what becomes of the conversations that the agent has. */
export interface AvailabilityChange extends Availability {
  /** Only where the change takes conversations away from the agent. */
  shouldReassignConversations?: boolean;
  /** "v1" or "v2". */
  workloadManagementVersion: string;
}

/** The flags that the service stores: whoever goes away takes nothing, whoever comes back takes all. */
export function storedFlags({
  awayMode,
  canAcceptLiveChannels,
  canAcceptTicketChannels,
}: Availability): Availability {
  if (awayMode === undefined) {
    return canAcceptLiveChannels === undefined
      ? { canAcceptTicketChannels }
      : { canAcceptLiveChannels };
  }
  return { awayMode, canAcceptLiveChannels: !awayMode, canAcceptTicketChannels: !awayMode };
}

/** What the helpdesk service is asked to do about the agent's conversations, if anything. */
export function statusNotice(
  change: AvailabilityChange,
  agent: { operatorId: string; tenantId: string },
): AgentStatusNotice | undefined {
  const { awayMode, canAcceptLiveChannels, canAcceptTicketChannels } = change;
  if (change.workloadManagementVersion === "v1") {
    return awayMode ? { agent: { status: false, ...agent }, immediateActionable: true } : undefined;
  }
  if (change.workloadManagementVersion !== "v2") return undefined;
  if (change.shouldReassignConversations) {
    return {
      agent: { status: false, ...agent, assignToOthers: true },
      shouldReassignTickets: true,
      immediateActionable: true,
      ...(awayMode && { forBoth: true }),
      ...(canAcceptLiveChannels === false && { forLiveChannels: true }),
      ...(canAcceptTicketChannels === false && { forTicketChannels: true }),
    };
  }
  const isBack = awayMode === false || canAcceptLiveChannels || canAcceptTicketChannels;
  if (!isBack) return undefined;
  return {
    agent: { status: true, ...agent, assignToOthers: true },
    shouldReassignTickets: false,
    immediateActionable: true,
  };
}
