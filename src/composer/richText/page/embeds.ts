import { VmEmbed } from "./VmEmbed";

type Attribute = string | null | undefined;

interface PropertyValue {
  type?: Attribute;
  propertyName?: Attribute;
  propertyCategory?: Attribute;
  displayName?: Attribute;
  /** The error mark as the app gives it. */
  showError?: boolean;
  /** The error mark as it is read back, and so as undo and redo give it. */
  hasError?: boolean;
}

interface MentionValue {
  id?: Attribute;
  label?: Attribute;
  type?: Attribute;
}

const ERROR_CLASS = "vm-error-property";

const PROPERTY_ATTRIBUTES = {
  type: "data-type",
  propertyName: "data-property-name",
  propertyCategory: "data-property-category",
  displayName: "data-property-display-name",
};

const MENTION_ATTRIBUTES = {
  id: "data-mention-id",
  label: "data-mention-label",
  type: "data-mention-type",
};

function write<Field extends string>(
  node: Element,
  attributes: Record<Field, string>,
  value: Partial<Record<NoInfer<Field>, Attribute>>,
) {
  for (const field in attributes) {
    const text = value[field];
    if (text !== undefined && text !== null) node.setAttribute(attributes[field], text);
  }
}

function read<Field extends string>(node: Element, attributes: Record<Field, string>) {
  const value: Partial<Record<Field, string>> = {};
  for (const field in attributes) {
    const text = node.getAttribute(attributes[field]);
    if (text !== null) value[field] = text;
  }
  return value;
}

export class PropertyBlot extends VmEmbed {
  static override blotName = "property";
  static override tagName = "vm-prop";

  static override create(value: PropertyValue) {
    const node = super.create() as Element;
    const isNamed = value.displayName && value.displayName !== "null";
    const displayName = (isNamed ? value.displayName : value.propertyName) ?? "";
    write(node, PROPERTY_ATTRIBUTES, { ...value, displayName });
    node.classList.add("vm-inserted-property");
    if (value.showError ?? value.hasError) node.classList.add(ERROR_CLASS);
    node.textContent = `%${displayName}%`;
    return node;
  }

  static override value(node: Element): PropertyValue {
    return { ...read(node, PROPERTY_ATTRIBUTES), hasError: node.classList.contains(ERROR_CLASS) };
  }
}

export class MentionBlot extends VmEmbed {
  static override blotName = "mention";
  static override tagName = "vm-agent-mention";

  static override create(value: MentionValue) {
    const node = super.create() as Element;
    write(node, MENTION_ATTRIBUTES, value);
    node.textContent = `@${value.label ?? ""}`;
    return node;
  }

  /** With its type, which undo and redo would lose otherwise. */
  static override value(node: Element): MentionValue {
    return read(node, MENTION_ATTRIBUTES);
  }
}
