import { SYSTEM_ADMIN } from "@/foundation/constants";
import type { AttributeLayout, PropertyDefinition } from "@/foundation/records/workspace";

const DEFAULT_ORDER = ["email", "firstName", "lastName", "phone", "lastSeen"];

/** Hidden unless a layout shows them by name. */
const SHOWN_BY_NAME_ONLY = ["instagram", "instagramFollowersCount"];

/** An attribute in the agent's arrangement. */
export interface AttributeItem {
  label: string;
  /** Its `propertyName`. */
  data: string;
  visible: boolean;
  property: PropertyDefinition;
}

/** The record of an agent or a workspace. */
type LayoutOwner = Record<string, unknown>;

/** Half a layout counts as none. */
function layoutOf(owner: LayoutOwner | undefined): AttributeLayout | undefined {
  const { visibleAttributes, hiddenAttributes } = Object(owner?.attributes);
  const isWhole = Array.isArray(visibleAttributes) && Array.isArray(hiddenAttributes);
  return isWhole ? { visibleAttributes, hiddenAttributes } : undefined;
}

/** In the order of a list of names; those that it does not name come last, as they stood. */
export function mapOrder(attributes: PropertyDefinition[], order: string[]): PropertyDefinition[] {
  const places = new Map(order.map((name, place) => [name, place]));
  const placeOf = ({ propertyName }: PropertyDefinition) =>
    places.get(propertyName) ?? order.length;
  return attributes
    .filter(
      ({ propertyName }) => places.has(propertyName) || !SHOWN_BY_NAME_ONLY.includes(propertyName),
    )
    .sort((a, b) => placeOf(a) - placeOf(b));
}

/**
 * The agent's own layout, else the workspace's, else the usual order. Attributes that are newer than
 * the layout are shown.
 */
export function getVisibileAndHiddenAttributes(
  agentRecord: LayoutOwner | undefined,
  tenantRecord: LayoutOwner | undefined,
  attributes: PropertyDefinition[],
  role: string | undefined,
): AttributeLayout {
  const own = role === SYSTEM_ADMIN ? undefined : layoutOf(agentRecord);
  const layout = own ?? layoutOf(tenantRecord);
  const hidden = new Set(layout?.hiddenAttributes);
  const shown = mapOrder(
    attributes.filter(({ propertyName }) => !hidden.has(propertyName)),
    layout?.visibleAttributes ?? DEFAULT_ORDER,
  );
  const namesOf = (list: PropertyDefinition[]) => list.map(({ propertyName }) => propertyName);
  return {
    visibleAttributes: namesOf(shown),
    hiddenAttributes: namesOf(attributes.filter((attribute) => !shown.includes(attribute))),
  };
}

export function getFormattedAttributeDisplay(
  attributes: PropertyDefinition[],
  name: string,
): PropertyDefinition | undefined {
  const definition = attributes.find(({ propertyName }) => propertyName === name);
  return definition && { ...definition };
}

/** Names that nothing defines, or that have no label, are left out. */
export function getAttributeList(
  names: string[],
  attributes: PropertyDefinition[],
  visible: boolean,
): AttributeItem[] {
  return names.flatMap((data) => {
    const property = getFormattedAttributeDisplay(attributes, data);
    return property?.displayName ? { label: property.displayName, data, visible, property } : [];
  });
}

export function toAttributeLayout(
  items: Pick<AttributeItem, "data" | "visible">[],
): AttributeLayout {
  const namesOf = (isVisible: boolean) =>
    items.filter(({ visible }) => visible === isVisible).map(({ data }) => data);
  return { visibleAttributes: namesOf(true), hiddenAttributes: namesOf(false) };
}
