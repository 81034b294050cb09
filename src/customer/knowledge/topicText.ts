import { textOf, tokenHtml } from "@/composer/inserts/tokens";
import { parsePropertyTagsV2 } from "@/foundation/html/propertyTokens";

const NO_TEXT = "<p></p>";

/**
 * A topic's text with the values of the customer and the order, as a macro would have them. A token
 * without a value stays, marked so that it cannot be sent.
 */
export function getFormattedScenarioDesc(
  html: string | undefined,
  person: object | undefined,
  order: object | undefined,
): string {
  if (!html || html === NO_TEXT) return "";
  const resolve = (propertyName: string, type: string, category: string) => {
    if (category === "subscription") return "";
    const values = (category === "order" ? order : person) ?? {};
    if (!Object.hasOwn(values, propertyName)) return "";
    const value: unknown = Reflect.get(values, propertyName);
    return tokenHtml({
      propertyName,
      propertyCategory: category === "order" ? "order" : "person",
      propertyValue: value === 0 && type !== "date" ? "0" : textOf(value, type),
    });
  };
  try {
    return parsePropertyTagsV2(html, resolve, { showPropertyAsError: true });
  } catch {
    return "";
  }
}
