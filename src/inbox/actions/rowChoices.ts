/*
 * Builds the buttons of a row from the state its item has at that moment. Labels, the read icon
 * and the busy marks are fixed when the list is made, so it has to be built again after the item
 * changes. Each choice passes the item or its id on to the row actions, which do the work and tell
 * the outcome.
 */
import { statusButtonLabel } from "@/conversation/changes/newStatus";
import { colors } from "@/foundation/theme/tokens";
import type { GlyphName } from "@/foundation/ui/AppIcon";
import type { InboxConversation } from "../conversationMap";
import type { RowActions } from "./rowActions";

export interface RowChoice {
  name: string;
  label: string;
  icon: GlyphName;
  color: string;
  /**
   * Set only for the archive and status choices, from flags that the change puts on the item while
   * it runs.
   */
  isBusy?: boolean;
  run: () => void | Promise<void>;
}

/** What can be done to a conversation from its row: behind a swipe to either side, or by a screen reader. */
export function rowChoices(
  item: InboxConversation,
  actions: RowActions,
): Record<"left" | "right", RowChoice[]> {
  // A missing count is taken as 0, hence read; a count of 3 offers "Mark as read".
  const isUnread = Boolean(item.agentUnReadMessagesCount);
  return {
    left: [
      {
        name: "read",
        label: `Mark as ${isUnread ? "read" : "unread"}`,
        icon: isUnread ? "mail-open-outline" : "mail-unread-outline",
        color: colors.brand,
        run: () =>
          isUnread
            ? actions.setConversationAsRead(item.id)
            : actions.setConversationAsUnread(item.id),
      },
    ],
    right: [
      {
        name: "more",
        label: "More",
        icon: "ellipsis-horizontal-circle",
        color: "#AEAEAE",
        run: () => actions.openActionsForConversation(item),
      },
      {
        name: "delete",
        label: "Delete",
        icon: "trash-outline",
        color: "#2A92E7",
        isBusy: item.isArchivingConversation,
        // Nothing is erased: this archives the conversation, or takes an archived one back.
        run: () => actions.handleArchiveStatus(item),
      },
      {
        name: "status",
        label: statusButtonLabel(item.status),
        icon: "checkmark-circle-outline",
        color: "#23AF50",
        isBusy: item.isClosingConversation,
        run: () => actions.setConversationStatus(item),
      },
    ],
  };
}
