import { HTMLElement } from "node-html-parser";
import { cleanHtml, escapeHtml } from "./cleanHtml";
import { parseHtml } from "./tree";

/**
 * The value of a property as HTML, nothing when it has none. What a customer or an agent typed is
 * no HTML: it goes through `escapeHtml` first.
 */
export type PropertyResolver = (
  name: string,
  type: string,
  category: string,
) => string | number | null | undefined;

export interface TokenOptions {
  /** Puts each value into an element of its own: `tagName` with `tagAttributes`. */
  renderAsHTML?: boolean;
  tagName?: string;
  tagAttributes?: { name: string; value: string }[];
  /** Marks the tokens that have no value. */
  showPropertyAsError?: boolean;
}

export function GetDataValue(element: HTMLElement, name: string): string | undefined {
  return element.getAttribute(`data-${name}`);
}

export function resolveToken(carrier: HTMLElement, resolve: PropertyResolver): string {
  const value = resolve(
    GetDataValue(carrier, "property-name") ?? "",
    GetDataValue(carrier, "type") ?? "",
    GetDataValue(carrier, "property-category") ?? "",
  );
  return String(value ?? "");
}

function wrapValue(value: string, propertyName: string | undefined, options: TokenOptions): string {
  const { renderAsHTML, tagName, tagAttributes = [] } = options;
  if (renderAsHTML && tagName) {
    const attributes = tagAttributes.map(({ name, value }) => ` ${name}="${escapeHtml(value)}"`);
    return `<${tagName}${attributes.join("")}>${value}</${tagName}>`;
  }
  return propertyName === "orderShippingSummary" ? `<p>${value}</p>` : value;
}

/** Puts the values of a conversation in the place of the property tokens. */
export function parsePropertyTagsV2(
  html: string,
  resolve: PropertyResolver,
  options: TokenOptions = {},
): string {
  const root = parseHtml(html);
  for (const token of root.querySelectorAll('vm-prop, span[data-at-name="property"]')) {
    // Older HTML keeps the property's data on a second span inside the token.
    const carrier = token.tagName === "VM-PROP" ? token : token.firstChild;
    if (!(carrier instanceof HTMLElement)) continue;
    const value = cleanHtml(resolveToken(carrier, resolve));
    if (value) {
      token.replaceWith(wrapValue(value, GetDataValue(carrier, "property-name"), options));
    } else if (options.showPropertyAsError) {
      token.classList.add("vm-error-property");
    }
  }
  return root.toString();
}
