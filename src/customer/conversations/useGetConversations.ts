import { useEffect, useState } from "react";
import { STATUS_TYPE_OPEN_VALUE } from "@/foundation/constants";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { fetchConversationsOf } from "@/services/models/inboxConversation";

type Customer = Pick<CreatorRecord, "id" | "type">;

/** The open conversations of a customer, or of a visitor. */
export async function getOpenConversations(customer: Customer) {
  const page = await fetchConversationsOf(customer, 0, undefined, STATUS_TYPE_OPEN_VALUE);
  return page?.conversation ?? [];
}

/** The open conversations of the customer that it is first given; none where they cannot be loaded. */
export function useGetConversations(creator: Customer) {
  const [{ id, type }] = useState(creator);
  const [list, setList] = useState<ConversationRecord[]>();
  useEffect(() => {
    getOpenConversations({ id, type }).then(setList, () => setList([]));
  }, [id, type]);
  return { list: list ?? [], loading: !list };
}
