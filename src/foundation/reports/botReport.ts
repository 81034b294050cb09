import { asText, type Fields, fieldsOf } from "./recordFields";

interface Action {
  /** The label and the value text, given the report's value. */
  words: (value: string) => [label: string, valueText: string];
  /** It has failed, whatever `apiError` says. */
  isFailure?: true;
  offersRetry?: true;
}

const labelled =
  (label: string): Action["words"] =>
  (value) => [label, value];

const ofOrder =
  (valueText: (number: string) => string): Action["words"] =>
  (number) => [`Order #${number}`, valueText(number)];

const cancel = ofOrder(() => ": Cancel");
const refundShipping = ofOrder(() => ": Refund shipping");
const NO_PAYMENT = "No payment captured for this order.";

// "COVERSATION" is how the reports are stored.
const ACTIONS = new Map<unknown, Action>(
  Object.entries<Action>({
    TAG_ADD_TO_COVERSATION: { words: labelled("Add Tag") },
    CONVERSATION_ASSIGNED_TO_ASSIGNEE: { words: labelled("Assigned to") },
    HTTP_TARGET_TRIGGERED_TO_COVERSATION: {
      words: (titles) => ["", `Http targets triggered: ${titles}`],
    },
    CONVERSATION_CLOSED: { words: () => ["Conversation Status", "Closed"] },
    CONVERSATION_PRIORITY_CHANGED: { words: labelled("Priority") },
    CONVERSATION_PRIORITY_ALREADY_SAME: { words: labelled("Priority") },
    // Other apps write it without `apiError`, and its words are those of a success.
    CONVERSATION_PRIORITY_ERROR: { words: labelled("Priority"), isFailure: true },
    ORDER_CANCEL: { words: cancel },
    ORDER_SHIPPING_REFUND: { words: refundShipping },
    ORDER_REFUND: { words: ofOrder(() => ": Full amount refund") },
    UNABLE_TO_ORDER_CANCEL: { words: cancel, offersRetry: true },
    UNABLE_TO_ORDER_SHIPPING_REFUND: { words: refundShipping, offersRetry: true },
    UNABLE_TO_ORDER_REFUND: {
      words: ofOrder((number) => `Full amount refund (#${number})`),
      offersRetry: true,
    },
    ORDER_REFUND_WITH_NO_AMOUNT: {
      words: ofOrder(
        (number) => `Full amount refund (#${number}). \n Can’t refund order. ${NO_PAYMENT}`,
      ),
      isFailure: true,
    },
    ORDER_SHIPPING_REFUND_WITH_NO_AMOUNT: {
      words: ofOrder(
        (number) => `Refund shipping (#${number}). \n Can’t refund shipping amount. ${NO_PAYMENT}`,
      ),
      isFailure: true,
    },
  }),
);

const wordsOf = ({ actionName, value }: Fields) => ACTIONS.get(actionName)?.words(asText(value));

export const bcaActionName = (report: Fields): string => wordsOf(report)?.[0] ?? "";

export const bcaActionValue = (report: Fields): string => wordsOf(report)?.[1] ?? "";

/** Whether the report is drawn as a failure. */
export const isThereAllowedError = ({ actionName, apiError }: Fields): boolean =>
  Boolean(apiError || ACTIONS.get(actionName)?.isFailure);

/** Whether it tells of a change to an order that can be tried again. */
export const isThereErrorInBCA = ({ actionName }: Fields): boolean =>
  Boolean(ACTIONS.get(actionName)?.offersRetry);

export const isPerformingBCA = ({ extraProps }: Fields): boolean =>
  Boolean(fieldsOf(extraProps).performingAction);

/** The report on one line, where there is no card to show how it has ended. */
export function reportLine(report: Fields): string {
  const words = wordsOf(report)?.join(" ").replace(/\s+/g, " ").replace(" :", ":").trim();
  const line = words || "Bot action";
  return isThereAllowedError(report) || isThereErrorInBCA(report) ? `Failed: ${line}` : line;
}
