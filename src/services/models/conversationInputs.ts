import type { Time } from "@/foundation/records/conversation";

export interface AssigneeInput {
  id: string;
  createdAt?: Time;
  /** An agent's id, a team's id or "unassigned". */
  assignee: string;
  subject?: string;
  lastMessageText?: string;
  type: string;
  status?: string;
  operatorId: string;
  operatorName: string;
  cookieId?: string;
  ordersCount?: string;
  ltv?: string;
  firstSeen?: number;
  creatorId?: string;
  creatorType: string;
  previousAssignee?: string;
}

/** A conversation that an agent begins. */
export interface AgentConversation {
  /** Stays the conversation's id. */
  id: string;
  personId: string;
  lastMessageText: string;
  lastMessageSenderType: string;
  lastMessageSenderId: string;
  createdAt: number;
  updatedAt: number;
  brandName?: string;
  assignee: string;
  type: string;
  /** The activity that opens it. */
  message: object;
  subject?: string;
  email?: string;
  cookieId: string;
  from?: string;
  appClientId?: string;
}
