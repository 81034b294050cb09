/*
 * Puts the global and the custom attributes of a workspace into one list. The profile's list is
 * filtered and sorted, while those for conversations and people are only joined, global ones
 * first.
 */
import type { AttributeLists, PropertyDefinition, WorkspaceConfig } from "../records/workspace";

/** By `sortOrder` where both have one, those without it last and by age. */
export function propertyComparator(a: PropertyDefinition, b: PropertyDefinition): number {
  // Asks for the key and not for its value, so a sortOrder of 0 is a place too.
  const aHasOrder = "sortOrder" in a;
  if (aHasOrder !== "sortOrder" in b) return aHasOrder ? -1 : 1;
  return aHasOrder
    ? Number(a.sortOrder) - Number(b.sortOrder)
    : Number(a.createdAt) - Number(b.createdAt);
}

/** The customer attributes of the profile. */
export function getAllAttributes(
  globalAttributes: PropertyDefinition[] = [],
  customAttributes: PropertyDefinition[] = [],
): PropertyDefinition[] {
  // Only global attributes need showInUCP; custom ones are always taken. The new array keeps the
  // sort from reordering the caller's lists.
  return [...globalAttributes.filter((attribute) => attribute.showInUCP), ...customAttributes].sort(
    propertyComparator,
  );
}

function joined(lists: AttributeLists | undefined): PropertyDefinition[] {
  return [...(lists?.globalAttributes ?? []), ...(lists?.customAttributes ?? [])];
}

export function getAllConversationAttributes(
  config: WorkspaceConfig | undefined,
): PropertyDefinition[] {
  return joined(config?.["get/attributes/conversation"]);
}

export function getAllPersonAttributes(config: WorkspaceConfig | undefined): PropertyDefinition[] {
  return joined(config?.["get/attributes/people"]);
}
