/*
 * Supplies one constant form, whose single required property is `scenarioId`. getEligibleForms
 * adds it after its filter, so the `status` and `visibility` given here are not tested there.
 */
import type { ConversationForm } from "@/foundation/records/conversationForm";

/**
 * Spread first into both the attribute and its `config`, so that fields written after it win.
 * `required` is true on the attribute, which is the one getRequiredAttributes looks at. The option
 * arrays are shared by both copies.
 */
const topic = {
  displayName: "Topic Selection",
  description: "Brand Topic Selection",
  type: "text",
  isToken: false,
  isComputed: false,
  isFilter: true,
  isGlobal: true,
  imageURL: "",
  dropdownOption: [],
  dropdownListOption: [],
};

/** The form of a workspace in which every conversation needs a topic. */
export const TOPIC_SELECTION_DEFAULT_FORM: ConversationForm = {
  formId: "topic_selection_constant_form_id",
  name: "Topic selection",
  label: "Topic selection",
  description: "",
  status: true,
  for: "AGENT",
  integrations: [],
  createdAt: "2023-09-25T09:57:58.849Z",
  updatedAt: "2023-11-24T13:24:52.096Z",
  visibility: { allPredicates: { matchGroupPredicate: "MATCH_ALL", predicateGroups: [] } },
  attributes: [
    {
      ...topic,
      propertyName: "scenarioId",
      name: "scenarioId",
      required: true,
      groupName: "Conversation Data",
      under: "message",
      tenantId: "global-tenant-id",
      sortOrder: 5,
      createdAt: 1923,
      isSuggested: true,
      isAgentEditable: true,
      addInForm: true,
      config: { ...topic, required: false, isAgentEditable: false, addInForm: false },
    },
  ],
};
