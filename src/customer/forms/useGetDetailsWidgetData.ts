/*
 * Joins the store's forms, tags and topic setting with one conversation's values, and hands all of
 * it to getConversationFormsData. The lists pass through as they come, while assignee and team
 * leave as names.
 */
import { assigneeName } from "@/foundation/people";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { useAppSelector } from "@/store/hooks";
import { getConversationFormsData } from "./conversationForms";
import type { PropertyValues } from "./formAttributes";

/**
 * Follows from what the hook returns, so a field added or removed there changes this type too.
 */
export type DetailsWidgetData = ReturnType<typeof useGetDetailsWidgetData>;

/**
 * The forms of a conversation with their values, and who has it. Whether what is missing is marked
 * is the open conversation's `showError`.
 */
export function useGetDetailsWidgetData(
  conversation: Partial<ConversationRecord> = {},
  conversationProperties: PropertyValues = {},
  creatorProperties: PropertyValues = {},
) {
  const allForms = useAppSelector(({ forms }) => forms.allForms);
  const allTags = useAppSelector(({ conversationTags }) => conversationTags.allTags);
  const topicSelection = useAppSelector(({ auth }) => auth.currentTenant.topicSelection);
  // Takes the two ids out of the result, so that `lists` holds only what is passed on. The lists
  // are built anew on each call.
  const { selectedConversationAssignee, selectedConversationTeam, ...lists } =
    getConversationFormsData(
      conversation,
      conversationProperties,
      creatorProperties,
      allForms,
      allTags,
      topicSelection,
    );
  return {
    ...lists,
    assignedAgentName: assigneeName(selectedConversationAssignee),
    assignedTeamName: assigneeName(selectedConversationTeam),
    conversationProperties,
    creatorProperties,
  };
}
