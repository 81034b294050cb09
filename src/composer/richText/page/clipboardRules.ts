import type { Delta as Change, Op } from "quill";
import { PropertyBlot } from "./embeds";
import { Delta } from "./engine";

/** Gets a pasted node and what it has become so far. */
type Rule<Pasted extends Node> = (node: Pasted, converted: Change) => Change;

const isText = ({ insert }: Op) => typeof insert === "string";
/** A token, or the end of a line in a cell. */
const isInText = ({ insert }: Op) =>
  typeof insert === "object" && ("property" in insert || "line" in insert);

/** A token inside stays one: as text it would reach the customer with its percent signs. */
const plainLink: Rule<Element> = (node, converted) => {
  if (node.tagName !== "A" || !node.textContent?.trim()) return converted;
  const link = { href: node.getAttribute("href") };
  const linked = new Delta();
  for (const op of converted.ops) {
    if (op.insert && (isText(op) || isInText(op))) linked.insert(op.insert, { link });
  }
  return linked;
};

const withoutColours: Rule<Element> = (_node, converted) => {
  const plain = new Delta();
  for (const { insert = "", attributes = {} } of converted.ops) {
    const { color: _color, background: _background, "code-block": _code, ...kept } = attributes;
    plain.insert(insert, kept);
  }
  return plain;
};

/** Whatever was pasted, nobody has filled the token in. The older form shows its name as text only. */
const missingProperty: Rule<Element> = (node) => {
  const { hasError: _hasError, ...value } = PropertyBlot.value(node);
  const displayName = value.displayName ?? node.textContent?.replace(/[%\u200B]/g, "").trim();
  return new Delta().insert({ property: { ...value, displayName, showError: true } });
};

/** Blanks that the agent typed come back with a draft, where other HTML has them collapsed. */
const ownBlanks: Rule<Text> = ({ data, parentElement }, converted) => {
  const line = parentElement?.closest("p, li, td");
  const isOwn =
    line?.matches('p[style^="margin: 0px;"], li[data-list], td[data-row]') && !data.includes("\n");
  if (!isOwn) return converted;
  const endsLine = converted.ops.some(({ insert }) => String(insert).endsWith("\n"));
  return new Delta().insert(data.replace(/\u00A0/g, " ") + (endsLine ? "\n" : ""));
};

const RULED = "border: 1px solid rgb(204, 204, 204); padding: 2px 5px;";

/** A ground is a colour, too. Without any padding, a price runs into the words beside it. */
const UNWANTED = /(?:background[^;]*|padding: 0px)(?:; ?|$)/g;

/** Where nothing parts the cells, the words of one would run into the next. */
const plainTable: Rule<Element> = (_node, { ops }) => {
  const looks = ops.map(({ attributes }) => JSON.parse(String(attributes?.cell ?? "{}")));
  // A padding of 0 counts, too: with it, mails and signatures place things, and need no lines.
  const areParted = looks.some(({ style }) => /border|padding|width/.test(style));
  const plain = new Delta();
  for (const [place, { insert = "", attributes }] of ops.entries()) {
    const { style = "", ...spans } = looks[place];
    const own = style.replace(UNWANTED, "").trim();
    const cell = { style: areParted ? own : `${RULED} ${own}`.trim(), ...spans };
    plain.insert(insert, { ...attributes, cell: JSON.stringify(cell) });
  }
  return plain;
};

// A mention needs no rule: the engine reads it through its element kind.
export default {
  matchers: [
    [Node.TEXT_NODE, ownBlanks],
    [Node.ELEMENT_NODE, plainLink],
    [Node.ELEMENT_NODE, withoutColours],
    ["pre", withoutColours],
    ["table", plainTable],
    ["span[data-property-name], vm-prop", missingProperty],
  ],
};
