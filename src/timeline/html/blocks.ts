import type { TNode } from "@native-html/transient-render-engine";
import type { TextStyle } from "react-native";
import { isAllowedAddress } from "@/foundation/addresses";
import { RTL_START } from "@/foundation/html/direction";
import { textStyleOf } from "./textStyle";

export interface Run {
  text: string;
  style: TextStyle;
  href?: string;
}

export interface Picture {
  /** Nothing where it has no address on the web: it was a part of the mail. */
  src: string;
  alt: string;
  width: number;
  height: number;
  /** Of the words that stand in for it. */
  style: TextStyle;
}

/** A message is a flat list of these, however deep its HTML was: few views, and none placed by it. */
export type Block =
  | { kind: "text"; runs: Run[]; align?: TextStyle["textAlign"]; isRtl: boolean }
  | { kind: "pictures"; pictures: Picture[]; isRtl: boolean }
  | { kind: "gap"; height: number }
  | { kind: "rule" }
  | { kind: "quote"; blocks: Block[]; isRtl: boolean }
  | { kind: "item"; marker: Run; blocks: Block[]; isRtl: boolean }
  | { kind: "row"; cells: { blocks: Block[]; share: number }[]; isRtl: boolean };

interface Place {
  isOnDark: boolean;
  imageSide: number;
  href?: string;
  /** How many quotes and lists it stands in. */
  indents: number;
}

const LARGEST_GAP = 14;
const MOST_INDENTS = 4;
const MOST_COLUMNS = 4;
const PICTURES_IN_LINE = 5;

export const toBlocks = (root: TNode, isOnDark: boolean, imageSide: number): Block[] =>
  tidy(blocksOf(root, { isOnDark, imageSide, indents: 0 }));

function blocksOf(node: TNode, outer: Place): Block[] {
  if (node.type === "empty") return [];
  if (node.type === "text" || node.type === "phrasing") return paragraphOf(node, outer);
  const { marginTop, marginBottom } = node.styles.nativeBlockRet;
  return [...gap(marginTop), ...contentOf(node, enter(node, outer)), ...gap(marginBottom)];
}

function contentOf(node: TNode, place: Place): Block[] {
  const inside = (at: Place) => node.children.flatMap((child) => blocksOf(child, at));
  const indented = () => tidy(inside({ ...place, indents: place.indents + 1 }));
  const mayIndent = place.indents < MOST_INDENTS;
  switch (node.tagName) {
    case "img":
      return pictureOf(node, place);
    case "hr":
      return [{ kind: "rule" }];
    case "tr":
      return rowOf(node, place);
    case "table":
      return [...gap(4), ...inside(place), ...gap(4)];
    case "blockquote":
    case "li": {
      if (!mayIndent) return inside(place);
      const blocks = indented();
      const [first] = blocks;
      const frame = {
        blocks,
        isRtl: isRightToLeft(node) || (first?.kind === "text" && first.isRtl),
      };
      if (node.tagName === "blockquote") return [{ kind: "quote", ...frame }];
      const marker = { text: markerOf(node), style: textStyleOf(node, place.isOnDark) };
      return [{ kind: "item", marker, ...frame }];
    }
    default:
      return inside(place);
  }
}

/** Undefined where the HTML does not say. */
function directionOf(node: TNode | null): string | undefined {
  if (!node) return undefined;
  return node.styles.nativeBlockFlow.direction ?? node.attributes.dir ?? directionOf(node.parent);
}

const isRightToLeft = (node: TNode) => directionOf(node) === "rtl";

function enter({ tagName, attributes: { href = "" } }: TNode, place: Place): Place {
  return tagName === "a" && isAllowedAddress(href) ? { ...place, href } : place;
}

function gap(margin: unknown): Block[] {
  const height = Math.min(Number(margin), LARGEST_GAP);
  return height > 0 ? [{ kind: "gap", height }] : [];
}

function runsOf(node: TNode, outer: Place): Run[] {
  if (node.type === "empty") return [];
  const place = enter(node, outer);
  if (node.type !== "text") return node.children.flatMap((child) => runsOf(child, place));
  // Mails hide a line by this too, but not what stands beside it in a size of its own.
  if (Number(node.styles.nativeTextFlow.fontSize) < 2) return [];
  const text = node.tagName === "br" ? "\n" : node.data;
  return text ? [{ text, style: textStyleOf(node, place.isOnDark), href: place.href }] : [];
}

/** Line breaks at its ends become gaps, and inside it one blank line stands for many. */
function paragraphOf(node: TNode, place: Place): Block[] {
  const runs: Run[] = [];
  let breaks = 0;
  let gapBefore: Block[] = [];
  let hasBlank = false;
  let isHeldOpen = false;
  for (const run of runsOf(node, place)) {
    const last = runs.at(-1);
    if (run.text === "\n") breaks++;
    else if (!run.text.trim()) {
      hasBlank = true;
      isHeldOpen ||= run.text.includes("\u00a0");
    } else {
      if (!last) gapBefore = gap(breaks * LARGEST_GAP);
      else if (breaks) last.text = last.text.trimEnd() + "\n".repeat(Math.min(breaks, 2));
      else if (hasBlank) last.text += " ";
      const text =
        breaks && node.styles.webTextFlow.whiteSpace !== "pre"
          ? run.text.replace(/^ /, "")
          : run.text;
      if (last && looksAlike(last, run)) last.text += text;
      else runs.push({ ...run, text });
      breaks = 0;
      hasBlank = false;
    }
  }
  // Outlook's empty lines hold a blank that does not collapse.
  if (!runs.length) return gap((breaks + Number(isHeldOpen)) * LARGEST_GAP);
  const start = runs.map(({ text }) => text).join("");
  const isRtl = isRightToLeft(node) || RTL_START.test(start.slice(0, 200));
  const align = node.styles.nativeTextFlow.textAlign ?? alignOf(node.parent, isRtl);
  return [...gapBefore, { kind: "text", runs, align, isRtl }, ...gap((breaks - 1) * LARGEST_GAP)];
}

/** Only for the text that stands right in the box: mails centre whole pages by the same attribute. */
function alignOf(box: TNode | null, isRtl: boolean): TextStyle["textAlign"] {
  const align = box?.attributes.align;
  if (align === "center" || align === "right") return align;
  return isRtl ? "right" : undefined;
}

const looksAlike = (one: Run, other: Run) =>
  one.href === other.href && JSON.stringify(one.style) === JSON.stringify(other.style);

function pictureOf(node: TNode, { imageSide, isOnDark }: Place): Block[] {
  const { src: address = "", alt = "", width, height } = node.attributes;
  const src = /^(?:https?:|data:image\/)/i.test(address) ? address : "";
  const [across, down] = [Number.parseFloat(width ?? ""), Number.parseFloat(height ?? "")];
  const scale = Math.min(1, imageSide / Math.max(across, down));
  const size = { width: across * scale || imageSide, height: down * scale || imageSide };
  const style = textStyleOf(node, isOnDark);
  return [
    { kind: "pictures", pictures: [{ src, alt, ...size, style }], isRtl: isRightToLeft(node) },
  ];
}

function markerOf(item: TNode): string {
  const list = item.parent;
  if (list?.tagName !== "ol") return "•";
  const place = list.children.filter(({ tagName }) => tagName === "li").indexOf(item);
  return `${(Number(list.attributes.start) || 1) + place}.`;
}

/** Most tables of mails only place things. A row stays one where its cells fit side by side. */
function rowOf(row: TNode, place: Place): Block[] {
  const filled = row.children
    .map((cell) => tidy(blocksOf(cell, place)))
    .filter((one) => one.length);
  const isNarrow =
    filled.length <= MOST_COLUMNS && !filled.flat().some(({ kind }) => kind === "row");
  if (filled.length < 2 || !isNarrow) return [...filled.flat(), ...gap(filled.length > 1 ? 8 : 4)];
  const cells = filled.map((blocks) => ({ blocks, share: shareOf(blocks) }));
  return [{ kind: "row", cells, isRtl: isRightToLeft(row) }, ...gap(4)];
}

/** Of the row's width. Pictures take what they need; a long text gets more than a price. */
function shareOf(blocks: Block[]): number {
  if (blocks.every(({ kind }) => kind === "pictures")) return 0;
  const length = blocks
    .flatMap((block) => (block.kind === "text" ? block.runs : []))
    .reduce((sum, { text }) => sum + text.length, 0);
  return length > 12 ? 2 : 1;
}

/** No gap at the ends, one gap for several, and neighbouring pictures in one line. */
function tidy(blocks: Block[]): Block[] {
  const kept: Block[] = [];
  for (const block of blocks) {
    const last = kept.at(-1);
    if (block.kind === "gap" && last?.kind === "gap") {
      last.height = Math.max(last.height, block.height);
    } else if (
      block.kind === "pictures" &&
      last?.kind === "pictures" &&
      last.pictures.length < PICTURES_IN_LINE
    ) {
      last.pictures.push(...block.pictures);
    } else if (last || block.kind !== "gap") kept.push(block);
  }
  if (kept.at(-1)?.kind === "gap") kept.pop();
  return kept;
}
