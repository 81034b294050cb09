const plain = (style: string) => style.toLowerCase().replace(/\s+|!important/g, "");

const HIDING = /(?:^|;)(?:display:none|visibility:hidden|opacity:0(?:\.0+)?)(?:;|$)/;
const FLAT = /(?:^|;)(?:max-)?height:0(?:\.0+)?(?:px|pt|em)?(?:;|$)/;
const CLIPPED = /(?:^|;)overflow:hidden(?:;|$)/;
const TINY = /(?:^|;)(?:max-)?(?:width|height):[0-2](?:\.\d+)?(?:px)?(?:;|$)/;

/**
 * Whether a mail keeps an element from its reader, with all that stands in it: the line for the inbox,
 * and the pictures that tell the sender when they are asked for. Spacers are nothing to look at either.
 */
export function isUnseenElement(name: string, attributes: Map<string, string>): boolean {
  const style = plain(attributes.get("style") ?? "");
  if (attributes.has("hidden") || HIDING.test(style)) return true;
  if (FLAT.test(style) && CLIPPED.test(style)) return true;
  const isTiny = (side: string) => Number.parseFloat(attributes.get(side) ?? "") <= 2;
  return name === "img" && (isTiny("width") || isTiny("height") || TINY.test(style));
}
