/*
 * Computes from styles alone where the parts of a rendered screen would stand, without any native
 * layout. layOut goes from the outermost part inwards: it notes a part's place, gets its
 * children's heights from columnHeights or ownHeight, and calls itself for each child with the
 * same map. Widths play no role, so a text counts as one line.
 */
import type { screen } from "@testing-library/react-native";
import { StyleSheet, type TextStyle } from "react-native";

type Part = ReturnType<typeof screen.getByText>;

interface Place {
  top: number;
  height: number;
}

const styleOf = ({ props }: Part): TextStyle => StyleSheet.flatten(props.style) ?? {};

/** What takes room in a part. */
const partsOf = (part: Part): Part[] =>
  part.children.flatMap((child) => {
    // A string has no style of its own; its room comes from the lineHeight of the part around it.
    if (typeof child === "string") return [];
    const { display, position } = styleOf(child);
    if (display === "none" || position === "absolute") return [];
    return display === "contents" ? partsOf(child) : [child];
  });

/**
 * The narrower key wins: padding 8 with paddingTop 20 gives above 20 and both 28.
 */
function edges(style: TextStyle, kind: "padding" | "margin"): { above: number; both: number } {
  const edge = (side: "Top" | "Bottom") =>
    Number(style[`${kind}${side}`] ?? style[`${kind}Vertical`] ?? style[kind] ?? 0);
  return { above: edge("Top"), both: edge("Top") + edge("Bottom") };
}

/**
 * Where the limits contradict each other, minHeight wins.
 */
const within = ({ minHeight = 0, maxHeight = Infinity }: TextStyle, height: number) =>
  Math.max(Number(minHeight), Math.min(Number(maxHeight), height));

const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0);

/** As high as it would like to be. A text has one line, and each part of a row that wraps has its own. */
function ownHeight(part: Part): number {
  const style = styleOf(part);
  const { flexDirection, flexWrap, height, lineHeight = 0, gap = 0 } = style;
  if (height !== undefined) return within(style, Number(height));
  const heights = partsOf(part).map((one) => ownHeight(one) + edges(styleOf(one), "margin").both);
  // Parts side by side need the height of the tallest, stacked ones the sum and the gaps between
  // them: three of 20 with gap 8 and padding 10 make 60 + 16 + 20 = 96.
  const isRow = flexDirection === "row" && flexWrap !== "wrap";
  const inner = isRow
    ? Math.max(0, ...heights)
    : sum(heights) + Number(gap) * Math.max(0, heights.length - 1);
  return within(style, Math.max(inner, lineHeight) + edges(style, "padding").both);
}

/** Shares out a column as the phones' layout does: who may grow or give way does, within its limits. */
function columnHeights(parts: Part[], room: number): number[] {
  const rules = parts.map((part) => {
    const style = styleOf(part);
    // A part with flex starts from 0 and grows. Shrinking is weighted by the basis: when 30 points
    // are lacking, parts of 100 and 200 with flexShrink 1 give 10 and 20.
    const { flex = 0, flexGrow = flex, flexShrink = flex && 1 } = style;
    const basis = flex ? 0 : ownHeight(part);
    return { style, flexGrow, flexShrink: flexShrink * basis, height: within(style, basis) };
  });
  // Whoever hits a limit keeps it and leaves the round, and the others share the rest. With room
  // 300 and two parts of flex 1, one of maxHeight 100, the first round gives 100 and 150, the
  // second 100 and 200.
  for (let open = rules; open.length; ) {
    const left = room - sum(rules.map(({ height }) => height));
    const side = left < 0 ? "flexShrink" : "flexGrow";
    const shares = sum(open.map((rule) => rule[side]));
    if (!shares || Math.abs(left) < 0.01) break;
    open = open.filter((rule) => {
      const wanted = rule.height + (left * rule[side]) / shares;
      rule.height = within(rule.style, wanted);
      return rule.height === wanted;
    });
  }
  return rules.map(({ height }) => height);
}

/** Where everything in a part of that height stands on the screen, in points from its top. */
export function layOut(part: Part, height: number, top = 0, places = new Map<Part, Place>()) {
  places.set(part, { top, height });
  const style = styleOf(part);
  const { flexDirection, alignItems = "stretch", gap = 0 } = style;
  const padding = edges(style, "padding");
  const room = height - padding.both;
  const parts = partsOf(part);
  const isRow = flexDirection === "row";
  const scrolls = part.type === "RCTScrollView";
  // What scrolls keeps its own height, even beyond the room; the parts of other columns must share
  // it.
  const heights =
    isRow || scrolls
      ? parts.map((one) => (isRow && alignItems === "stretch" ? room : ownHeight(one)))
      : columnHeights(parts, room - Number(gap) * Math.max(0, parts.length - 1));
  let next = top + padding.above;
  parts.forEach((one, index) => {
    const own = heights[index] ?? 0;
    layOut(one, own, isRow && alignItems === "center" ? next + (room - own) / 2 : next, places);
    if (!isRow) next += own + edges(styleOf(one), "margin").both + Number(gap);
  });
  return places;
}
