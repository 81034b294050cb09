/*
 * Gives one inbox row its actions and tells the agent how they ended. Most hand over to a shared
 * change that saves and patches the map; a rejection becomes a failure toast and an undefined
 * result, at which the action stops. Otherwise it goes on to the sheet and the success message.
 * Marking as read or unread patches the map first and then calls the service directly.
 */
import { getNewStatus } from "@/conversation/changes/newStatus";
import { FILL_REQUIRED_FIELDS } from "@/customer/forms/conversationForms";
import { STATUS_TYPE_SNOOZED_VALUE } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderErrorToast, renderSuccessToast, showToast } from "@/foundation/toasts";
import { Conversation } from "@/services/models/conversation";
import { myLiveUnreadCounts } from "@/store/filters/counts";
import { agentViewIds } from "@/store/views/viewList";
import {
  assign,
  type Inbox,
  patch,
  snooze,
  toggleArchived,
  toggleStatus,
  unsnooze,
} from "./conversationChanges";
import { archived, assignedTo, counted, markedAs, tellFailure } from "./outcomeToasts";

export type RowSheet = "actions" | "assign" | "snooze";

export interface SnoozeNotice {
  /** Till when. */
  told: string;
  onChange: () => void;
  onUndo: () => void;
}

interface Surroundings extends Inbox {
  openSheet: (sheet: RowSheet, conversation: ConversationRecord) => void;
  /** Leaves a sheet alone that meanwhile shows another conversation. */
  closeSheet: (conversationId: string) => void;
  tellSnoozed: (notice: SnoozeNotice) => void;
}

/**
 * Derived from the factory, so a new action there is part of the type at once.
 */
export type RowActions = ReturnType<typeof createRowActions>;

/** What an agent does to one conversation from its row. None fails: each tells its outcome itself. */
export function createRowActions(surroundings: Surroundings) {
  const { map, getState, dispatch, openSheet, closeSheet, tellSnoozed } = surroundings;
  const inbox = { map, getState, dispatch };

  function setRead(id: string): void {
    patch(map, id, { agentUnReadMessagesCount: 0 });
    // The empty handler takes up a rejection, so it does not surface as an unhandled one. The row
    // then stays at zero, and the counts are not asked for.
    Conversation.setAgentUnreadMessagesToZero({ id }).then(countMine, () => {});
  }

  /** Agents mark what they mean to come back to: it must not pass for marked when it is not. */
  async function setUnread(id: string): Promise<void> {
    // Kept for a failed request: a row with 3 unread messages shows 1 meanwhile and goes back to
    // 3.
    const agentUnReadMessagesCount = map.get()[id]?.agentUnReadMessagesCount;
    patch(map, id, { agentUnReadMessagesCount: 1 });
    try {
      await Conversation.setConversationUnread({ id });
      countMine();
    } catch {
      patch(map, id, { agentUnReadMessagesCount });
      tellFailure(1, "marked as unread");
    }
  }

  function countMine(): void {
    const { auth, filters } = getState();
    // The counts are fetched anew only while the agent looks at the view of their own assigned
    // conversations.
    if (auth.token && filters.selectedView.id === agentViewIds(auth.token).assignedViewId) {
      dispatch(myLiveUnreadCounts());
    }
  }

  /** Tells a failure; the outcome is nothing then, as for a second press. */
  const orTell = <Result>(change: Promise<Result>, done: string) =>
    change.catch(() => {
      tellFailure(1, done);
      return undefined;
    });

  const succeed = (done: string) => renderSuccessToast({ description: `${counted(1)} ${done}` });

  const actions = {
    setConversationAsRead: setRead,
    setConversationAsUnread: setUnread,

    /** Closes it, or reopens a closed one. */
    async setConversationStatus(conversation: ConversationRecord): Promise<void> {
      const change = toggleStatus(inbox, conversation);
      // The failure text names the status aimed at, so a reopening that fails reads "1
      // conversation could not be marked as open".
      const status = await orTell(change, markedAs(getNewStatus(conversation.status)));
      // Undefined also comes from a change that still runs or a row that already has the status,
      // so nothing more is told.
      if (!status) return;
      // Must come before the success text: markedAs calls whatever is not closed "open", and a
      // refusal would pass for a reopening. The sheet stays as it is.
      if (status === "refused") {
        renderErrorToast({ description: FILL_REQUIRED_FIELDS });
        return;
      }
      closeSheet(conversation.id);
      succeed(markedAs(status));
    },

    /** Archives it, or takes it back. */
    async handleArchiveStatus(conversation: ConversationRecord): Promise<void> {
      const change = toggleArchived(inbox, conversation);
      const isArchived = await orTell(change, archived(!conversation.isArchived));
      // Compared with undefined because false is a good result here: it means the conversation was
      // taken back, and reads "1 conversation unarchived".
      if (isArchived === undefined) return;
      closeSheet(conversation.id);
      succeed(archived(isArchived));
    },

    /** Opens the sheet with all actions. */
    openActionsForConversation: (conversation: ConversationRecord) =>
      openSheet("actions", conversation),

    async setConversationAssignee(
      conversation: ConversationRecord,
      assignee: string,
    ): Promise<void> {
      // Closed before the request is even sent, unlike in the other actions; a failure then shows
      // only as a toast.
      closeSheet(conversation.id);
      const change = assign(inbox, conversation, assignee);
      if (await orTell(change, assignedTo(assignee))) succeed(assignedTo(assignee));
    },

    async snoozeConversation(
      snoozedTill: string,
      conversation: ConversationRecord,
      told = "a day",
    ): Promise<void> {
      const status = await orTell(snooze(inbox, conversation, snoozedTill), "snoozed");
      if (!status) return;
      closeSheet(conversation.id);
      // The customer has just written, and the row stays.
      if (status !== STATUS_TYPE_SNOOZED_VALUE) return;
      // The record passed in still has its status from before the snooze. The copy carries the new
      // one to whatever the agent does next from the notice.
      const snoozed = { ...conversation, status, snoozedTill };
      tellSnoozed({
        told,
        onChange: () => openSheet("snooze", snoozed),
        // Looked up only when pressed, by which time the object being built here has been
        // assigned.
        onUndo: () => actions.unsnoozeConversation(snoozed),
      });
    },

    async unsnoozeConversation(conversation: ConversationRecord): Promise<void> {
      // Snoozing and unsnoozing share one running key per conversation, so this also yields
      // undefined while a snooze of it is still being saved.
      if (!(await orTell(unsnooze(inbox, conversation), "unsnoozed"))) return;
      closeSheet(conversation.id);
      const description = "Snooze removed successfully.";
      showToast({ status: "success", title: "Success", description });
    },
  };
  return actions;
}
