import { STATUS_TYPE_OPEN_VALUE, STATUS_TYPE_SNOOZED_VALUE } from "@/foundation/constants";
import { renderToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import { agentOf } from "@/store/session/agent";
import type { OpenConversation } from "../openConversation";
import { leaveForInbox } from "./nextConversation";
import { showChange, tellAndFail } from "./outcome";
import { saveSnooze, saveUnsnooze } from "./saveChanges";

const TOAST_MS = 1000;

/** Snoozes the conversation and leaves for the inbox. A failure is told, and fails the call. */
export function snoozeConversation(conversation: OpenConversation, snoozedTill: string) {
  const { id, getState } = conversation;
  return unlessRunning(`snooze ${id}`, async () => {
    const status = await saveSnooze(id, snoozedTill, agentOf(getState())).catch(tellAndFail);
    // The customer has just written: the agent stays to read that.
    if (status !== STATUS_TYPE_SNOOZED_VALUE) return;
    showChange(conversation, { status, snoozedTill });
    renderToast("Conversation Snoozed successfully.", TOAST_MS);
    leaveForInbox(conversation);
  });
}

/** The same for the end of a snooze. */
export function clearSnooze(conversation: OpenConversation) {
  const { id, getState } = conversation;
  return unlessRunning(`snooze ${id}`, async () => {
    await saveUnsnooze(id, agentOf(getState())).catch(tellAndFail);
    showChange(conversation, { status: STATUS_TYPE_OPEN_VALUE, snoozedTill: "" });
    renderToast("Snooze removed successfully.", TOAST_MS);
    leaveForInbox(conversation);
  });
}
