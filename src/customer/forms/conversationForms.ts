/*
 * Works out which forms apply to a conversation and which of their properties have a value.
 * getConversationFormsData settles the assignee first, because the team depends on it, then lets
 * getEligibleForms choose the forms and reads values only for the properties left in them. From
 * the two required lists that come out of this, lacksValues tells whether the conversation must
 * stay open. Nothing is kept between calls, and the given forms are not changed.
 */
import { Assignees } from "@/foundation/assignees";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ConversationForm } from "@/foundation/records/conversationForm";
import type { PropertyDefinition } from "@/foundation/records/workspace";
import type { TagNode } from "@/store/tags/tagTree";
import {
  type FormAttribute,
  getAllAttributes,
  getAttributesWithValues,
  getRequiredAttributes,
  type PropertyValues,
} from "./formAttributes";
import { checkFormVisibility } from "./formVisibility";
import { isLink, type Links } from "./links";
import { TOPIC_SELECTION_DEFAULT_FORM } from "./topicSelectionForm";

type Conversation = Omit<ConversationRecord, "id"> & { teamId?: string };

export interface EligibleForm extends ConversationForm {
  attributes: PropertyDefinition[];
  /** Those that an earlier form already shows. */
  omittedAttributes: PropertyDefinition[];
}

export interface ConversationFormsData {
  /** Empty where there is none, as is the team. */
  selectedConversationAssignee: string;
  selectedConversationTeam: string;
  eligibleForms: EligibleForm[];
  allAttributes: FormAttribute[];
  allAttributesWithValues: FormAttribute[];
  requiredAttributes: FormAttribute[];
  requiredAttributesWithValues: FormAttribute[];
  /**
   * In the order of the conversation's own tags. Ids that the workspace lacks drop out: "c",
   * "gone", "a", "c" gives the tags "c" and "a".
   */
  selectedTags: TagNode[];
}

export function getSelectedConversationAssignee({ assignee }: Conversation): string {
  return assignee || "";
}

/**
 * A team can itself be the assignee and then goes before `teamId`: with the team "returns" as
 * assignee and "advice" as `teamId`, the result is "returns".
 */
export function getSelectedConversationTeam({ teamId }: Conversation, assignee: string): string {
  return Assignees.isTeamAssignee(assignee) ? assignee : teamId || "";
}

/**
 * What the conditions of forms are checked against, already worked out by getConversationFormsData
 * so that each form is tested on the same values.
 */
interface Fitting {
  conversationDetails: Conversation;
  selectedConversationAssignee: string;
  selectedConversationTeam: string;
  selectedTagIds: string[];
  conversationTags: TagNode[];
}

/** The forms that apply to a conversation. A property stands in the first form that holds it. */
export function getEligibleForms(
  forms: ConversationForm[] | undefined,
  conversation: Fitting,
  isTopicSelection = false,
): EligibleForm[] {
  const fitting = (forms ?? []).filter(
    (form) =>
      form.status === true &&
      checkFormVisibility(
        form,
        conversation.selectedConversationTeam,
        conversation.selectedConversationAssignee,
        conversation.selectedTagIds,
        // The phone does not know the business hours.
        true,
        conversation.conversationTags,
        conversation.conversationDetails.scenarioId || "",
      ),
  );
  // Names that some form has claimed so far, so the order of the forms decides. If the first form
  // holds "reason", a second with "reason" and "size" shows only "size", and a third with just
  // "size" has nothing left and is dropped. The topic form goes in front to claim `scenarioId`
  // before the others.
  const placed = new Set<string>();
  return (isTopicSelection ? [TOPIC_SELECTION_DEFAULT_FORM, ...fitting] : fitting)
    .map((form) => {
      const attributes: PropertyDefinition[] = [];
      const omittedAttributes: PropertyDefinition[] = [];
      for (const attribute of form.attributes ?? []) {
        // Pushes a copy, since the definition belongs to the caller's form. Both flags are set to
        // true here whatever the form says.
        if (placed.has(attribute.propertyName)) omittedAttributes.push(attribute);
        else attributes.push({ ...attribute, addInForm: true, isAgentEditable: true });
        placed.add(attribute.propertyName);
      }
      return { ...form, attributes, omittedAttributes };
    })
    .filter(({ attributes }) => attributes.length > 0);
}

export const FILL_REQUIRED_FIELDS = "Fill all required fields to close conversation";

/** A conversation is not closed while this holds. What is linked to it has no value of its own. */
export function lacksValues(
  { requiredAttributes, requiredAttributesWithValues }: ConversationFormsData,
  links: Links,
): boolean {
  // `includes` compares objects and not names. It works because both lists hold the very same
  // objects; copying the attributes in between would make each required one look empty. A link
  // that is absent from `links` counts as missing, just like one that is false.
  return requiredAttributes.some((attribute) =>
    isLink(attribute.name)
      ? !links[attribute.name]
      : !requiredAttributesWithValues.includes(attribute),
  );
}

/** What agents fill in on a conversation. */
export function getConversationFormsData(
  conversation: Conversation,
  conversationProperties: PropertyValues,
  creatorProperties: PropertyValues,
  forms: ConversationForm[] | undefined,
  conversationTags: TagNode[],
  isTopicSelection = false,
): ConversationFormsData {
  // The set drops repeated ids and keeps the order of their first appearance; without `tags` it is
  // empty.
  const selectedTagIds = [...new Set(conversation.tags)];
  const selectedConversationAssignee = getSelectedConversationAssignee(conversation);
  const selectedConversationTeam = getSelectedConversationTeam(
    conversation,
    selectedConversationAssignee,
  );
  const eligibleForms = getEligibleForms(
    forms,
    {
      conversationDetails: conversation,
      selectedConversationAssignee,
      selectedConversationTeam,
      selectedTagIds,
      conversationTags,
    },
    isTopicSelection,
  );
  const allAttributes = getAllAttributes(eligibleForms, conversationProperties, creatorProperties);
  // Filtered from `allAttributes` and not read anew, so the objects stay the same ones.
  const requiredAttributes = getRequiredAttributes(allAttributes);
  return {
    selectedConversationAssignee,
    selectedConversationTeam,
    eligibleForms,
    allAttributes,
    allAttributesWithValues: getAttributesWithValues(allAttributes),
    requiredAttributes,
    requiredAttributesWithValues: getAttributesWithValues(requiredAttributes),
    selectedTags: selectedTagIds.flatMap(
      (tagId) => conversationTags.find((tag) => tag.tagId === tagId) ?? [],
    ),
  };
}
