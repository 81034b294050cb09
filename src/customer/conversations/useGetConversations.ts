import { useEffect, useState } from "react";
import { STATUS_TYPE_OPEN_VALUE, TYPE_USER } from "@/foundation/constants";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { InboxConversation } from "@/services/models/inboxConversation";

/** The open conversations of the customer that it is first given; none where they cannot be loaded. */
export function useGetConversations(creator: Pick<CreatorRecord, "id" | "type">) {
  const [{ id = "", type }] = useState(creator);
  const [list, setList] = useState<ConversationRecord[]>();
  useEffect(() => {
    const { fetchConversationByUserId, fetchConversationByCookieId } = InboxConversation;
    const fetchPage = type === TYPE_USER ? fetchConversationByUserId : fetchConversationByCookieId;
    fetchPage(id, 0, undefined, STATUS_TYPE_OPEN_VALUE).then(
      (page) => setList(page?.conversation ?? []),
      () => setList([]),
    );
  }, [id, type]);
  return { list: list ?? [], loading: !list };
}
