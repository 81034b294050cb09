import {
  TAG_ACTIONS,
  UPDATE_CONVERSATION_EVENT_TYPE_ARCHIVE,
  UPDATE_CONVERSATION_EVENT_TYPE_ASSIGNEE,
  UPDATE_CONVERSATION_EVENT_TYPE_PRIORITY,
  UPDATE_CONVERSATION_EVENT_TYPE_PROPERTY,
  UPDATE_CONVERSATION_EVENT_TYPE_STATUS,
  UPDATE_CONVERSATION_EVENT_TYPE_TAG,
} from "@/foundation/constants";
import { escapeHtml } from "@/foundation/html/cleanHtml";

/** The field of a live event that holds what a change has set. */
const VALUE_FIELDS = {
  [UPDATE_CONVERSATION_EVENT_TYPE_STATUS]: "status",
  [UPDATE_CONVERSATION_EVENT_TYPE_ASSIGNEE]: "assignee",
  [UPDATE_CONVERSATION_EVENT_TYPE_PRIORITY]: "priority",
  [UPDATE_CONVERSATION_EVENT_TYPE_ARCHIVE]: "activityValue",
  [UPDATE_CONVERSATION_EVENT_TYPE_PROPERTY]: "activityValue",
  [UPDATE_CONVERSATION_EVENT_TYPE_TAG]: "activityMessage",
} as const;

export type ActivityType = keyof typeof VALUE_FIELDS;
export type ActivityEvent = Partial<Record<(typeof VALUE_FIELDS)[ActivityType], string>>;

/** The fields of the activity that tells of a live event. */
export function getActivityProperties(
  activityType: ActivityType,
  eventData: ActivityEvent,
  actor: string | undefined,
) {
  const field = VALUE_FIELDS[activityType];
  if (!field) throw new Error("Change type not defined");
  return { activityType, activityValue: eventData[field], actor };
}

/** What somebody did to a tag. HTML, as every activity's sentence is. */
export function getActivityMessage(
  tagAction: string | undefined,
  currentTagLabel?: string,
  newTagLabel?: string,
): string {
  const label = escapeHtml(currentTagLabel ?? "");
  switch (tagAction) {
    case TAG_ACTIONS.ADD:
      return `added the tag: ${label}`;
    case TAG_ACTIONS.REMOVE:
      return `removed the tag: ${label}`;
    case TAG_ACTIONS.EDIT:
      return `edited the tag: ${label} to ${escapeHtml(newTagLabel ?? "")}`;
    case TAG_ACTIONS.DELETE:
      return `deleted the tag: ${label}`;
    default:
      return "";
  }
}
