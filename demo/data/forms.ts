/**
 * Describes the forms that agents fill in, each with the condition under which it is visible and
 * the properties it asks for. One helper wraps a single comparison in the nested groups that a
 * condition consists of, and the other adds what all forms share. The list at the end combines the
 * two, with one condition for each form.
 */
const condition = (attributeName: string, attributeValue: string) => ({
  allPredicates: {
    matchGroupPredicate: "MATCH_ANY",
    predicateGroups: [
      { predicates: [{ attributeName, attributeOperator: "equals", attributeValue }] },
    ],
  },
});

/**
 * The id gets a prefix, so "damage" becomes "form-damage", and the label serves as the name too.
 * Conditions in `visibleFor` are joined by MATCH_ALL, so a second one would narrow where the form
 * appears.
 */
const form = (
  id: string,
  label: string,
  visibleFor: object[],
  attributes: object[],
  description = "",
) => ({
  formId: `form-${id}`,
  name: label,
  label,
  description,
  status: true,
  for: "AGENT",
  integrations: [],
  createdAt: "2025-02-03T09:00:00.000Z",
  updatedAt: "2025-02-03T09:00:00.000Z",
  visibility: { allPredicates: { matchGroupPredicate: "MATCH_ALL", predicateGroups: visibleFor } },
  attributes,
});

/** Which properties agents fill in, and in which conversations. */
export const FORMS = [
  form(
    "damage",
    "Damage report",
    [condition("tags", "tag-damaged")],
    [
      { propertyName: "reason", required: true, config: {} },
      { propertyName: "solution", required: true, config: {} },
      { propertyName: "photos", required: false, config: {} },
    ],
  ),
  form(
    "returns",
    "Returns",
    [condition("team", "team-returns")],
    [
      { propertyName: "refundAmount", required: false, config: {} },
      { propertyName: "warehouseNote", required: false, config: {} },
    ],
  ),
  form(
    "parts",
    "Missing parts",
    [condition("tags", "tag-parts")],
    [
      { propertyName: "order", required: true, config: {} },
      { propertyName: "product", required: false, config: {} },
      { propertyName: "isAssembled", required: false, config: {} },
      { propertyName: "callBackOn", required: false, config: {} },
      { propertyName: "deliveryNotes", required: false, config: {} },
    ],
    "What the warehouse needs to know to send them.",
  ),
];
