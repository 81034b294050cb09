/*
 * Reads one person's conversations page by page over GraphQL. `pageOf` describes the query once
 * for both lookups, which differ only in the operation's name, and `fetchConversationsOf` chooses
 * between them by the person's type.
 */
import { TYPE_USER } from "@/foundation/constants";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { type GraphQLRow, HelpdeskGraphQL } from "./graphql";

export interface CustomerConversationsPage {
  allConversationId?: string[];
  conversationCount?: number;
  conversation?: ConversationRecord[];
}

/** Pages count from 0. The status may also be "ALL". */
type Part = [pageNumber: number, pageSize?: number, status?: string];
type Page = [id: string, ...part: Part];

/**
 * Gives both lookups the same variables and selection, so a field added here reaches users and
 * visitors alike.
 */
const pageOf = (name: string): GraphQLRow<Page> => ({
  name,
  variables: { id: "ID!", pageNumber: "Int", pageSize: "Int", status: "String" },
  selection: `allConversationId conversationCount conversation {
    createdAt subject from lastMessageText lastMessageTime assignee id type priority email updatedAt
    status isArchived
  }`,
  // Only the status has a default; an omitted page number or size stays undefined.
  values: (id, pageNumber, pageSize, status = "") => ({ id, pageNumber, pageSize, status }),
});

/** The conversations of one customer, or of a visitor who is known by a cookie. */
export class InboxConversation extends HelpdeskGraphQL {
  static fetchConversationByUserId = this.query<CustomerConversationsPage | null, Page>(
    pageOf("fetchConversationByUserId"),
  );
  static fetchConversationByCookieId = this.query<CustomerConversationsPage | null, Page>(
    pageOf("fetchConversationByCookieId"),
  );
}

/** The conversations of whoever it is. */
export function fetchConversationsOf(
  { id = "", type }: Pick<CreatorRecord, "id" | "type">,
  ...part: Part
): Promise<CustomerConversationsPage | null> {
  // Whoever is not of `TYPE_USER`, a missing type included, is looked up as a cookie.
  return type === TYPE_USER
    ? InboxConversation.fetchConversationByUserId(id, ...part)
    : InboxConversation.fetchConversationByCookieId(id, ...part);
}
