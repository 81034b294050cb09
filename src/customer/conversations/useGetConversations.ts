import { useState } from "react";
import { STATUS_TYPE_OPEN_VALUE } from "@/foundation/constants";
import type { CreatorRecord } from "@/foundation/records/conversation";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";
import { fetchConversationsOf } from "@/services/models/inboxConversation";

type Customer = Pick<CreatorRecord, "id" | "type">;

/** The open conversations of a customer, or of a visitor. */
export async function getOpenConversations(customer: Customer) {
  const page = await fetchConversationsOf(customer, 0, undefined, STATUS_TYPE_OPEN_VALUE);
  return page?.conversation ?? [];
}

/** The open conversations of the customer that it is first given. */
export function useGetConversations(creator: Customer) {
  const [customer] = useState(creator);
  const { isLoading, hasFailed, result } = useFirstLoad(() => getOpenConversations(customer));
  return { list: result ?? [], loading: isLoading, hasFailed };
}
