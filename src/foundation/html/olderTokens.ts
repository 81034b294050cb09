import { escapeHtml } from "./cleanHtml";
import { GetDataValue, type PropertyResolver, resolveToken } from "./propertyTokens";
import { orLog, parseHtml } from "./tree";

function cleanBlanks(html: string): string {
  return html.replace(/(?:&nbsp;){2,}/g, "&nbsp;").replace(/<p>(?: |&nbsp;)<\/p>/g, "");
}

/** Resolves "no-data" elements, the first form that tokens had. */
export function parsePropertyTags(
  html: string,
  resolve: (name: string, fallback: string) => string | undefined,
): string {
  const root = parseHtml(html);
  for (const token of root.querySelectorAll("no-data")) {
    const value = resolve(GetDataValue(token, "name") ?? "", GetDataValue(token, "fallback") ?? "");
    token.replaceWith(escapeHtml(value ?? ""));
  }
  return root.toString();
}

/** Leaves the tokens as they are and only tidies the blanks around them. */
export function parsePropertyTagsV3(html: string, _resolve?: PropertyResolver): string {
  return cleanBlanks(html).replaceAll("<p><br></p>", "");
}

/** Resolves tokens to plain text: markup in a value shows as it was typed. */
export function parseScenarioPropertyTagsV2(html: string, resolve: PropertyResolver): string {
  const root = parseHtml(html);
  for (const token of root.querySelectorAll('span[data-at-name="property"]')) {
    const carrier = token.querySelector(".vm-inserted-property");
    if (carrier) token.replaceWith(escapeHtml(resolveToken(carrier, resolve)));
  }
  orLog("error while resolving property tokens", undefined, () => {
    for (const token of root.querySelectorAll("vm-prop")) {
      token.replaceWith(escapeHtml(resolveToken(token, resolve)));
    }
  });
  return cleanBlanks(root.toString());
}

interface SampleProperty {
  propertyName: string;
  propertyCategory?: string;
  propertyDisplayName?: string;
}

/** A token in the span form, which shows the property's name and has no place for a display name. */
export function getSamplePropertyNode({
  propertyName,
  propertyCategory = "person",
}: SampleProperty): string {
  const name = escapeHtml(propertyName);
  return (
    '<span data-at-embedded="" data-at-name="property" contenteditable="false">' +
    '<span class="vm-inserted-property vm-error-property" data-type="text"' +
    ` data-property-name="${name}" data-property-category="${escapeHtml(propertyCategory)}">` +
    `%${name}%</span></span>`
  );
}

export function migrateOldMacroToNewSequence(html: string): string {
  const root = parseHtml(html);
  for (const token of root.querySelectorAll("no-data")) {
    token.replaceWith(getSamplePropertyNode({ propertyName: GetDataValue(token, "name") ?? "" }));
  }
  return root.toString();
}
