import { timeAgo } from "@/foundation/dates";
import type { ConversationRecord } from "@/foundation/records/conversation";

/** When the customer was last there: "5 minutes ago". */
export function returnLastSeen(conversation?: Pick<ConversationRecord, "creator">): string {
  const creator = conversation?.creator;
  return timeAgo(creator?.lastSeen || creator?.updatedAt) || "offline";
}
