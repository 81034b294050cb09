/*
 * Reads the people behind conversations, and their counts of sessions and conversations, over
 * GraphQL. The list and the single read ask for the same fields.
 */
import type { CreatorRecord } from "@/foundation/records/conversation";
import { HelpdeskGraphQL } from "./graphql";

/**
 * A field added here is requested by both `getLeads` and `getLead`.
 */
export const selector = `
  id
  name
  firstName
  lastName
  fakeName
  email
  phone
  createdAt
  updatedAt
  type
  ip
  lastSeen
  appClientId
`;

/** The people who start conversations: known customers and anonymous visitors. */
export class Lead extends HelpdeskGraphQL {
  static getLeads = this.query<CreatorRecord[]>({ name: "allLeads", selection: selector });

  /** Takes a conversation's `cookieId`. */
  static getLead = this.query<CreatorRecord | null, [id: string]>({
    name: "conversationCreatorInfo",
    variables: { id: "ID!" },
    selection: selector,
    values: "inOrder",
  });

  /**
   * Gives counts only; the person's own fields come from `getLead`.
   */
  static getMetricByLeadId = this.query<
    { sessions?: number; conversations?: number } | null,
    [id: string]
  >({
    name: "metricByLeadId",
    variables: { id: "ID!" },
    selection: "sessions conversations",
    values: "inOrder",
  });
}
