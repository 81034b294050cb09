/*
 * Tells whether a conversation still lacks a value that must be there before it is closed. The
 * same form reader runs twice: first with the data the record already carries, to learn which
 * attributes are required, then with freshly fetched properties, to see whether their values are
 * missing. The requests in between are made only if the first pass finds a required attribute.
 */
import { shownTags } from "@/conversation/pickers/tagChanges";
import { getConversationFormsData, lacksValues } from "@/customer/forms/conversationForms";
import { fetchLinks } from "@/customer/forms/links";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { ConversationProperties } from "@/services/models/conversationProperties";
import { SourcePerson } from "@/services/models/sourcePerson";
import { requireForms } from "@/store/catalogue/catalogue";
import { customerIdOf } from "@/store/properties/creator";
import type { StoreApi } from "@/store/store";

/** Whether a conversation lacks a value that its forms require before it is closed. */
export async function lacksRequiredFields(
  record: ConversationRecord,
  { dispatch, getState }: StoreApi,
): Promise<boolean> {
  // A copy, so that the caller's record keeps its own tags.
  const conversation = { ...record, tags: shownTags(record) };
  await dispatch(requireForms(conversation));
  // Read only after the dispatch has been awaited; a state taken earlier could lack the forms just
  // asked for.
  const { forms, conversationTags, personProperties } = getState();
  const readForms = (properties?: object, creatorProperties?: object) =>
    getConversationFormsData(
      conversation,
      properties,
      creatorProperties,
      forms.allForms,
      conversationTags.allTags,
    );
  const { creator } = conversation;
  // Most conversations have no such form, and then nothing needs to be fetched.
  const { requiredAttributes } = readForms(conversation, creator);
  if (!requiredAttributes.length) return false;

  const { globalAttributes = [], customAttributes = [] } = personProperties.data;
  const names = [...globalAttributes, ...customAttributes].map(({ propertyName }) => propertyName);
  const customerId = customerIdOf(conversation);
  // None of the three needs another's result, so they run together. One that rejects makes the
  // whole check reject. Without a customer id the creator's properties stay undefined.
  const [properties, creatorProperties, links] = await Promise.all([
    ConversationProperties.getConversationProperties({ id: conversation.id }),
    customerId ? SourcePerson.getPersonProperties(customerId, creator?.type, names) : undefined,
    fetchLinks(conversation.id, requiredAttributes),
  ]);
  return lacksValues(readForms(properties.data?.[0], creatorProperties), links);
}
