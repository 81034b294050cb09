import { isAllowedAddress } from "@/foundation/addresses";
import { EMBED, lengthOf, textOf } from "../richText/delta";
import type { Delta, Formats, Operation, Range } from "../richText/protocol";

/** The stretch of the text that the link dialog works on. */
export interface LinkTarget extends Range {
  text: string;
  /** Empty where it is no link yet. */
  url: string;
  /** Those of its first character, which another name takes over. */
  formats?: Formats;
}

/** The selection, widened to the whole of a link in which it begins. */
export function linkTarget(document: Delta, selection: Range): LinkTarget {
  const formats = document.ops.flatMap((operation) =>
    Array<Formats | undefined>(lengthOf(operation)).fill(operation.attributes),
  );
  const linkAt = (position: number) => String(formats[position]?.link ?? "");

  let start = selection.index;
  let end = start + selection.length;
  // A caret at the end of a link is still on it.
  const url = linkAt(start) || (selection.length ? "" : linkAt(start - 1));
  if (url) {
    while (linkAt(start - 1) === url) start -= 1;
    while (linkAt(end) === url) end += 1;
  }
  const text = textOf(document).slice(start, end).replaceAll(EMBED, "").replaceAll("\n", " ");
  return { index: start, length: end - start, text, url, formats: formats[start] };
}

/** The address for what the agent has typed; none where that may not be a link. */
export function hrefOf(typed: string): string | undefined {
  const url = typed.trim();
  if (isAllowedAddress(url)) return url;
  // Behind a host's colon stands a port.
  const hasScheme = /^[a-z][a-z\d+.-]*:(?!\d)/i.test(url);
  return url && !hasScheme ? `http://${url}` : undefined;
}

/** Text that keeps its name keeps its formats and its tokens too. */
export function withLink(target: LinkTarget, name: string, href: string): Operation[] {
  const link = { href };
  if (target.length && (!name || name === target.text)) return relinked(target, link);
  const { bold, italic, underline, strike } = target.formats ?? {};
  return [
    ...upTo(target),
    { insert: name || href, attributes: { bold, italic, underline, strike, link } },
    ...(target.length ? [{ delete: target.length }] : []),
  ];
}

export const withoutLink = (target: LinkTarget): Operation[] => relinked(target, null);

const upTo = ({ index }: Range) => (index ? [{ retain: index }] : []);

const relinked = (range: Range, link: unknown) => [
  ...upTo(range),
  { retain: range.length, attributes: { link } },
];
