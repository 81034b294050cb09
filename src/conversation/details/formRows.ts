import {
  type ProfileAttribute,
  shownValue,
  withValue,
} from "@/customer/attributes/profileAttribute";
import type { EligibleForm } from "@/customer/forms/conversationForms";
import {
  getAllAttributes,
  getStoredVal,
  inWords,
  NO_VALUE,
  type PropertyValues,
} from "@/customer/forms/formAttributes";
import type { KnowledgeBaseState } from "@/customer/knowledge/knowledgeState";
import { getOrderNameToRender } from "@/customer/knowledge/orders";
import type { ConversationRecord } from "@/foundation/records/conversation";

/** What of the knowledge base the rows show. */
export type Chosen = Pick<
  KnowledgeBaseState,
  | "loading"
  | "unread"
  | "selectedScenario"
  | "conversationDetails"
  | "linkedOrder"
  | "conversationProducts"
>;

export type PickerKind = "topic" | "order" | "product";

interface RowKind {
  picker: PickerKind;
  /** Empty where nothing is chosen. */
  read: (chosen: Chosen) => string;
  isNeverRed?: true;
}

/** The attributes that are chosen from what the shop has, by their `name`. All others are filled in. */
const CHOSEN_KINDS: Record<string, RowKind | undefined> = {
  scenarioId: { picker: "topic", read: (chosen) => topicOf(chosen)?.scenarioName ?? "" },
  order: {
    picker: "order",
    read: ({ linkedOrder }) =>
      linkedOrder ? getOrderNameToRender(linkedOrder) || `#${linkedOrder.id}` : "",
  },
  product: { picker: "product", read: productsInWords, isNeverRed: true },
};

type Topic = Required<Pick<ConversationRecord, "scenarioId" | "scenarioName">>;

/** The conversation's topic, also one that is not loaded yet or can no longer be chosen. */
export function topicOf({
  selectedScenario,
  conversationDetails,
}: Pick<Chosen, "selectedScenario" | "conversationDetails">): Topic | undefined {
  const { scenarioId, scenarioName } = selectedScenario || conversationDetails;
  return scenarioId ? { scenarioId, scenarioName: scenarioName || scenarioId } : undefined;
}

function productsInWords({ conversationProducts: [first, ...others] }: Chosen): string {
  const name = first?.name ?? "";
  return others.length ? `${name} +${others.length} products` : name;
}

export interface FormRow {
  /** With its value, as the editor and a copy take it. */
  attribute: ProfileAttribute;
  keyName: string;
  keyValue: string;
  isFilled: boolean;
  /** It is needed, and a close has been refused. */
  showError: boolean;
  /** What a press opens in place of the editor. */
  picker?: PickerKind;
}

interface Values {
  conversationProperties?: PropertyValues;
  creatorProperties?: PropertyValues;
}

/** The group says whose attribute it is. */
export type Owned = Pick<ProfileAttribute, "groupName">;

/** Why a value is not there: it may be stored all the same. */
export type Absence = "Loading..." | "Could not be loaded";

/**
 * The rows of one form. The form itself stays as it is. `absenceOf` tells of what is filled in and has
 * not been seen.
 */
export function formRows(
  form: EligibleForm,
  { conversationProperties, creatorProperties }: Values,
  chosen: Chosen,
  showErrors: boolean,
  absenceOf: (attribute: Owned) => Absence | undefined = () => undefined,
): FormRow[] {
  return getAllAttributes([form], conversationProperties, creatorProperties).map(
    ({ value, ...definition }) => {
      const kind = CHOSEN_KINDS[definition.name ?? ""];
      const filledIn = value === NO_VALUE ? "" : inWords(value);
      const text = kind ? kind.read(chosen) : filledIn;
      const original = getStoredVal(definition, conversationProperties, creatorProperties);
      const attribute = withValue(definition, original, text);
      const absence =
        text === "" ? (kind ? absenceOfChoice(kind, chosen) : absenceOf(definition)) : undefined;
      return {
        attribute,
        keyName: `${definition.displayName ?? definition.propertyName}${definition.required ? " *" : ""}`,
        keyValue: absence ?? shownValue(attribute),
        isFilled: text !== "",
        showError: Boolean(
          showErrors && definition.required && !text && !absence && !kind?.isNeverRed,
        ),
        picker: kind?.picker,
      };
    },
  );
}

function absenceOfChoice({ picker }: RowKind, { loading, unread }: Chosen): Absence | undefined {
  if (loading) return "Loading...";
  return unread.some((part) => part === picker) ? "Could not be loaded" : undefined;
}
