import { isRejected } from "@reduxjs/toolkit";
import { getConversationFormsData, lacksValues } from "@/customer/forms/conversationForms";
import { fetchLinks } from "@/customer/forms/links";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ConversationForm } from "@/foundation/records/conversationForm";
import { defineForms, requireForms } from "@/store/catalogue/catalogue";
import { customerIdOf } from "@/store/properties/creator";
import {
  fetchCurrentConversationProperties,
  getCreatorProperties,
} from "@/store/properties/propertyCaches";
import type { RootState, StoreApi } from "@/store/store";
import { shownTags } from "../pickers/tagChanges";

/**
 * Whether the forms lack a value that they need before a close. It waits for forms and properties
 * that are not there yet, and fails where the answer depends on some that cannot be loaded. A row of
 * the inbox closes without a topic, and what the store keeps of it may be old.
 */
export async function isMissingRequiredFields(
  record: ConversationRecord,
  { dispatch, getState }: StoreApi,
  isRow = false,
): Promise<boolean> {
  const conversation = { ...record, tags: shownTags(record) };
  // The start may load them while these are on their way, which are still to be defined then.
  const { isLoaded } = getState().forms;
  let forms = await dispatch(requireForms(conversation));
  const needsTopic = !isRow && getState().auth.currentTenant.topicSelection;
  const fields = forms.flatMap(({ attributes }) => attributes ?? []);
  if (!needsTopic && !fields.some(({ required }) => required)) return false;

  const { id, creator } = conversation;
  const read = () => readForms(conversation, getState(), forms, needsTopic);
  const isLacking = async () => {
    const { formsData } = read();
    return lacksValues(formsData, await fetchLinks(id, formsData.requiredAttributes));
  };
  if (!isRow && isLoaded && read().isLoaded && !(await isLacking())) return false;

  // Also before a refusal: a colleague may have filled them in since.
  const own = await dispatch(fetchCurrentConversationProperties({ id }));
  const { requiredAttributes } = readForms(conversation, getState(), forms).formsData;
  if (!isLoaded && requiredAttributes.length) forms = await dispatch(defineForms(forms));
  // Most conversations have no such form.
  if (!read().formsData.requiredAttributes.length) return false;
  const customerId = customerIdOf(conversation);
  const customers =
    customerId && (await dispatch(getCreatorProperties({ id: customerId, type: creator?.type })));
  if (!(await isLacking())) return false;
  if (isRejected(own) || isRejected(customers)) {
    throw new Error("The properties could not be loaded");
  }
  return true;
}

function readForms(
  conversation: ConversationRecord,
  state: RootState,
  forms: ConversationForm[],
  needsTopic?: boolean,
) {
  const own = state.conversationAttributes[conversation.id];
  const customer = state.creatorProperties[customerIdOf(conversation) ?? ""];
  const formsData = getConversationFormsData(
    // The record of a list may lack the team or the topic, which choose the forms.
    { ...own?.attributes, ...conversation },
    own?.attributes,
    customer?.data,
    forms,
    state.conversationTags.allTags,
    needsTopic,
  );
  return {
    isLoaded: [own, customer].every((entry) => entry && !entry.loading && !entry.error),
    formsData,
  };
}
