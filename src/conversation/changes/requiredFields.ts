import { isRejected } from "@reduxjs/toolkit";
import { getConversationFormsData, lacksValues } from "@/customer/forms/conversationForms";
import { fetchLinks } from "@/customer/forms/links";
import { requireForms } from "@/store/catalogue/catalogue";
import { customerIdOf } from "@/store/properties/creator";
import {
  fetchCurrentConversationProperties,
  getCreatorProperties,
} from "@/store/properties/propertyCaches";
import type { OpenConversation } from "../openConversation";
import { shownTags } from "../pickers/tagChanges";

/**
 * Whether the forms lack a value that they need before a close. It waits for forms and properties
 * that are not there yet, and fails where the answer depends on some that cannot be loaded.
 */
export async function isMissingRequiredFields(conversation: OpenConversation): Promise<boolean> {
  const { id, dispatch, getState } = conversation;
  await dispatch(requireForms(conversation.get().conversationDetails));
  const { forms, auth } = getState();
  const fields = forms.allForms.flatMap(({ attributes = [] }) => attributes);
  if (!auth.currentTenant.topicSelection && !fields.some(({ required }) => required)) return false;

  const { linkedOrder, conversationProducts } = conversation.order.get();
  const shown = { order: Boolean(linkedOrder), product: conversationProducts.length > 0 };
  const atHand = readForms(conversation);
  if (atHand.isLoaded && !lacksValues(atHand.formsData, shown)) return false;

  // Also before a refusal: a colleague may have filled them in since.
  const record = conversation.get().conversationDetails;
  const customerId = customerIdOf(record);
  const loads = await Promise.all([
    dispatch(fetchCurrentConversationProperties({ id })),
    customerId && dispatch(getCreatorProperties({ id: customerId, type: record.creator?.type })),
  ]);
  const { formsData } = readForms(conversation);
  const isLacking = lacksValues(formsData, await fetchLinks(id, formsData.requiredAttributes));
  if (isLacking && loads.some((load) => isRejected(load))) {
    throw new Error("The properties could not be loaded");
  }
  return isLacking;
}

function readForms(conversation: OpenConversation) {
  const { auth, forms, conversationTags, conversationAttributes, creatorProperties } =
    conversation.getState();
  const record = conversation.get().conversationDetails;
  const own = conversationAttributes[record.id];
  const customer = creatorProperties[customerIdOf(record) ?? ""];
  const formsData = getConversationFormsData(
    // The record of a list may lack the team or the topic, which choose the forms.
    { ...own?.attributes, ...record, tags: shownTags(record) },
    own?.attributes,
    customer?.data,
    forms.allForms,
    conversationTags.allTags,
    auth.currentTenant.topicSelection,
  );
  return {
    isLoaded: [own, customer].every((entry) => entry && !entry.loading && !entry.error),
    formsData,
  };
}
