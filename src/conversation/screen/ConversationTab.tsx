/*
 * Joins three sources into read-only lists of fields, one list for each eligible form.
 * `useDetails` takes the record from the observable conversation, and the attributes and the
 * creator's properties from the store. `ConversationTab` then picks each form's attributes out of
 * the joined result and passes finished strings to `FieldList`, so nothing can be edited here.
 */
import { useGetDetailsWidgetData } from "@/customer/forms/useGetDetailsWidgetData";
import type { KnowledgeBaseState } from "@/customer/knowledge/knowledgeState";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useAppSelector } from "@/store/hooks";
import { creatorIdOf } from "@/store/properties/creator";
import { WidgetsLoader } from "@/timeline/MessageList";
import type { OpenConversation } from "../openConversation";
import { FieldList } from "./FieldList";

/** The forms of the open conversation, with the values that are loaded. */
export function useDetails(conversation: OpenConversation) {
  const record = useObservable(conversation, (state) => state.conversationDetails);
  const properties = useAppSelector((state) => state.conversationAttributes[record.id]?.attributes);
  // Until the creator's properties have an entry in the store this is undefined, and the forms are
  // worked out without them.
  const ofCustomer = useAppSelector(
    (state) => state.creatorProperties[creatorIdOf(record) ?? ""]?.data,
  );
  return useGetDetailsWidgetData(record, properties, ofCustomer);
}

interface ConversationTabProps {
  conversation: OpenConversation;
  topicsData: KnowledgeBaseState;
}

/** Shows the forms; after a refused close it marks what is missing. */
export function ConversationTab({ conversation }: ConversationTabProps) {
  const { eligibleForms, allAttributes, allAttributesWithValues } = useDetails(conversation);
  const showError = useObservable(conversation, (state) => state.showError);
  // No entry for the conversation counts as not loading, so the forms are drawn then too.
  const isLoading = useAppSelector(
    (state) => state.conversationAttributes[conversation.id]?.loading,
  );
  if (isLoading) return <WidgetsLoader loaderText="Loading forms..." />;

  return eligibleForms.map(({ formId, label, attributes }) => {
    // Rows follow the order of `allAttributes`, not that of the form, and an attribute that two
    // forms name stands in both. `includes` compares by identity: `allAttributesWithValues` must
    // hold the same objects as `allAttributes`, or filled required fields would be marked as
    // missing.
    const fields = allAttributes
      .filter((one) => attributes.some(({ propertyName }) => propertyName === one.propertyName))
      .map((one) => ({
        name: `${one.displayName ?? one.propertyName}${one.required ? " *" : ""}`,
        value: one.value === true ? "Yes" : String(one.value),
        isMissing: showError && one.required && !allAttributesWithValues.includes(one),
      }));
    return <FieldList key={formId} heading={label} fields={fields} />;
  });
}
