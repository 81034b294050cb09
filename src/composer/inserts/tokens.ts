import { cleanHtml, escapeHtml } from "@/foundation/html/cleanHtml";
import { migrateOldMacroToNewSequence } from "@/foundation/html/olderTokens";
import { parsePropertyTagsV2 } from "@/foundation/html/propertyTokens";
import { formatTheValue } from "@/foundation/html/propertyValue";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { PropertyDefinition } from "@/foundation/records/workspace";
import { creatorIdOf } from "@/store/properties/creator";
import { areUnseen } from "@/store/properties/propertyCaches";
import type { RootState } from "@/store/store";
import type { PropertyPayload } from "./embedPayload";

/** Whose values fill the tokens. */
export interface TokenSource {
  conversationDetails: ConversationRecord;
  /** The order's number, which means nothing without its shop connection. */
  orderId?: string;
  appClientId?: string;
}

export interface TokenEntry extends PropertyDefinition {
  propertyCategory: PropertyPayload["propertyCategory"];
  /** As a customer reads it; empty where there is none. */
  propertyValue: string;
}

/** The slices that tokens take their values from. */
export const tokenSources = (state: RootState) => ({
  personProperties: state.personProperties,
  orderProperties: state.orderProperties,
  creatorProperties: state.creatorProperties,
  conversationAttributes: state.conversationAttributes,
  orderTokenAttributes: state.orderTokenAttributes,
});
type TokenState = ReturnType<typeof tokenSources>;

type Values = Record<string, unknown>;

/** The tokens of the customer and of the order, those with a value first. */
export function getPersonProperties(state: TokenState, source: TokenSource): TokenEntry[] {
  const { conversationDetails, orderId = "", appClientId = "" } = source;
  const creatorId = creatorIdOf(conversationDetails) ?? "";
  const creator: Values = Object(
    state.conversationAttributes[conversationDetails.id]?.attributes?.creator,
  );
  // The conversation may have gone to another customer since its properties were loaded.
  const fallback = !creator.id || creator.id === creatorId ? creator : {};

  const entries = (
    propertyCategory: TokenEntry["propertyCategory"],
    definitions: PropertyDefinition[],
    values: Values = {},
  ) =>
    definitions
      .filter(({ isToken }) => isToken)
      .map((definition): TokenEntry => {
        const { propertyName, type } = definition;
        const own = values[propertyName];
        const isUnset = own === "0" || (!own && own !== false);
        const value = (isUnset && fallback[propertyName]) || own;
        return { ...definition, propertyCategory, propertyValue: textOf(value, type) };
      });

  const { customAttributes = [], globalAttributes = [] } = state.personProperties.data;
  const ofPeople = [...customAttributes, ...globalAttributes].filter(
    ({ apiSource }) => apiSource !== "smile",
  );
  const order = state.orderTokenAttributes[appClientId]?.[orderId];
  return [
    ...entries("person", ofPeople, state.creatorProperties[creatorId]?.data ?? undefined),
    ...entries("order", state.orderProperties.data, order?.data),
  ].sort((a, b) => Number(!a.propertyValue) - Number(!b.propertyValue));
}

/** Until it is known which values an order has, none of them is found. */
export const areOrderTokensUnknown = ({
  orderProperties: { data, loading, error },
}: Pick<TokenState, "orderProperties">) => !data.length && Boolean(loading || error);

/** Whether the tokens that are left in a text may have a value all the same, which has not come. */
export function areTokensUnseen(html: string, state: TokenState, source: TokenSource): boolean {
  const { conversationDetails, orderId, appClientId = "" } = source;
  const creatorId = creatorIdOf(conversationDetails);
  // The customer's values name the order, too.
  if (creatorId && areUnseen(state.creatorProperties[creatorId])) return true;
  if (!html.includes('data-property-category="order"')) return false;
  if (areOrderTokensUnknown(state)) return true;
  return orderId !== undefined && areUnseen(state.orderTokenAttributes[appClientId]?.[orderId]);
}

/** A property's value as a customer reads it; empty where there is none. */
export function textOf(value: unknown, type?: string): string {
  // The dates of an order come written out.
  if (type === "date" && typeof value === "string" && Number.isNaN(Number(value))) return value;
  const text = String(formatTheValue(value, type) || "").trim();
  return text.includes("[object Object]") ? "" : text;
}

/** The one value that the service gives as HTML. All others are text, much of it a customer's. */
export const isHtml = ({ propertyCategory, propertyName }: TokenEntry) =>
  propertyCategory === "order" && propertyName === "orderShippingSummary";

export function tokenHtml(token: TokenEntry): string {
  const { propertyValue } = token;
  return isHtml(token)
    ? cleanHtml(propertyValue)
    : escapeHtml(propertyValue).replace(/\r\n?|\n/g, "<br>");
}

/** Fills the tokens of a saved text. One without a value stays, marked so that it cannot be sent. */
export function parseContent(content: string, tokens: TokenEntry[]): string {
  const resolve = (name: string, _type: string, category: string) => {
    const token = tokens.find(
      ({ propertyName, propertyCategory }) =>
        propertyName === name && propertyCategory === category,
    );
    return token && tokenHtml(token);
  };
  return parsePropertyTagsV2(migrateOldMacroToNewSequence(content), resolve, {
    showPropertyAsError: true,
  });
}
