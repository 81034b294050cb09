/*
 * Puts a logged change to a conversation into one sentence: who did it, what was done and when.
 * The actor's name, the action and the date are worked out apart and joined at the end, and a part
 * that is unknown has a fallback or is left out. Names are escaped here, while the value of an
 * activity type without a case of its own goes into the sentence as it is.
 */
import dayjs from "dayjs";
import { Assignees } from "@/foundation/assignees";
import {
  CONVERSATION_HIGH_PRIORITY,
  STATUS_TYPE_OPEN_VALUE,
  TASK_BOT,
  UPDATE_CONVERSATION_EVENT_TYPE_ARCHIVE,
  UPDATE_CONVERSATION_EVENT_TYPE_ARCHIVE_TYPE_ARCHIVED,
  UPDATE_CONVERSATION_EVENT_TYPE_ASSIGNEE,
  UPDATE_CONVERSATION_EVENT_TYPE_PRIORITY,
  UPDATE_CONVERSATION_EVENT_TYPE_STATUS,
} from "@/foundation/constants";
import { readTime } from "@/foundation/dates";
import { escapeHtml } from "@/foundation/html/cleanHtml";
import type { TimelineMessage } from "@/foundation/records/message";

/** The sentence of an activity, as HTML: a log line may bring markup of its own. */
export function getActivityMessageSummary(message: TimelineMessage, taskBotName = ""): string {
  const { actor, actingFeature, createdAt } = message;
  const name = Assignees.getTeamMateName(actor) || "Agent";
  // The caller's name for the bot counts only when it isn't empty; otherwise the actor's own name
  // stays.
  const who = (name === TASK_BOT && taskBotName) || name;
  const subject = escapeHtml(actingFeature ? `${who} (${actingFeature})` : who);
  // Null gives an invalid date, which drops the "on …" part. Undefined would make dayjs take the
  // present moment.
  const date = dayjs(readTime(createdAt) || null);
  // A date of this year reads "on Mar 04, 02:15 PM"; one of another year reads "on Mar 04, 2021,
  // 02:15 PM".
  const year = date.year() === dayjs().year() ? "" : "YYYY, ";
  const when = date.isValid() ? ` on ${date.format(`MMM DD, ${year}hh:mm A`)}` : "";
  return `${subject} ${actionOf(message)}${when}`;
}

function actionOf({ actor, activityType, activityValue }: TimelineMessage): string {
  switch (activityType) {
    case UPDATE_CONVERSATION_EVENT_TYPE_STATUS:
      return `${activityValue === STATUS_TYPE_OPEN_VALUE ? "opened" : "closed"} this conversation`;
    case UPDATE_CONVERSATION_EVENT_TYPE_ASSIGNEE:
      return `assigned this conversation to ${assigneeOf(activityValue, actor)}`;
    case UPDATE_CONVERSATION_EVENT_TYPE_PRIORITY:
      return `${activityValue === CONVERSATION_HIGH_PRIORITY ? "raised" : "lowered"} the priority`;
    case UPDATE_CONVERSATION_EVENT_TYPE_ARCHIVE:
      return activityValue === UPDATE_CONVERSATION_EVENT_TYPE_ARCHIVE_TYPE_ARCHIVED
        ? "archived the conversation"
        : "unarchived the conversation";
    default:
      return activityValue ?? "";
  }
}

function assigneeOf(assignee?: string, actor?: string): string {
  if (assignee === Assignees.getMyId()) return assignee === actor ? "yourself" : "you";
  if (assignee === actor) return "themselves";
  return escapeHtml(Assignees.getAssigneeName(assignee) ?? "a former teammate");
}
