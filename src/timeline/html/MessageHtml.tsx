/*
 * Turns a message's HTML into native views. prepareHtml yields a list of blocks, drawBlock chooses
 * a view for each by its kind and calls itself for what stands inside quotes, list items and
 * cells, and drawRun draws the pieces of a text. The long press handler is handed down all the way
 * to the links and pictures. The one piece of state is in the picture's frame, which remembers the
 * address that failed to load.
 */
import { Image } from "expo-image";
import { createElement, Fragment, type ReactNode, useState } from "react";
import { StyleSheet, Text, View } from "react-native";
import { openAddress } from "@/foundation/openAddress";
import { radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { showMedia } from "../media/shownMedia";
import type { Block, Picture, Run } from "./blocks";
import { type HtmlForm, prepareHtml } from "./prepareHtml";

interface MessageHtmlProps {
  /** From anybody: it is cleaned here. */
  html?: string;
  form?: HtmlForm;
  /** Stands under a text that is too long to be drawn whole. */
  whenCut?: ReactNode;
  /** Links and pictures take touches themselves. */
  onLongPress?: () => void;
}

/** Draws HTML as native text, as wide as its parent allows. */
export function MessageHtml({ html, form, whenCut, onLongPress }: MessageHtmlProps) {
  // Runs again at each drawing; a missing html counts as an empty text.
  const { blocks, isCut } = prepareHtml(html ?? "", form);
  return (
    <>
      {drawAll(blocks, (block) => drawBlock(block, onLongPress))}
      {isCut && whenCut}
    </>
  );
}

/** The parts of a message never change places, so they need no keys. */
function drawAll<Part>(parts: Part[], draw: (part: Part) => ReactNode): ReactNode {
  // Spread as separate arguments, the parts are fixed children to React, which asks for keys only
  // in arrays.
  return createElement(Fragment, null, ...parts.map(draw));
}

function drawBlock(block: Block, onLongPress?: () => void): ReactNode {
  const inside = (blocks: Block[]) => drawAll(blocks, (one) => drawBlock(one, onLongPress));
  // Gaps and rules have no direction, hence the check for the field before it is read.
  const across = "isRtl" in block && block.isRtl ? styles.leftwards : styles.rightwards;
  switch (block.kind) {
    case "text": {
      const { runs, align, isRtl } = block;
      // The outer text takes the style of the first run. With several runs its underline would be
      // inherited by the others, so it is removed there and each run brings its own. A single run
      // without a link needs no nested text.
      const [first] = runs;
      return (
        <Text
          style={[
            first?.style,
            runs.length > 1 && styles.undecorated,
            { textAlign: align, writingDirection: isRtl ? "rtl" : "ltr" },
          ]}
        >
          {runs.length === 1 && !first?.href
            ? first?.text
            : drawAll(runs, (run) => drawRun(run, onLongPress))}
        </Text>
      );
    }
    case "pictures":
      return (
        <View style={[across, styles.pictures]}>
          {drawAll(block.pictures, (picture) => (
            <CustomImgRenderer picture={picture} onLongPress={onLongPress} />
          ))}
        </View>
      );
    case "gap":
      return <View style={{ height: block.height }} />;
    case "rule":
      return <View style={styles.rule} />;
    // From right to left the content fills the width, so the bar stays at the right edge even
    // beside a short text.
    case "quote":
      return (
        <View style={across}>
          <View style={styles.bar} />
          <View style={block.isRtl ? styles.fill : styles.shrink}>{inside(block.blocks)}</View>
        </View>
      );
    case "item":
      return (
        <View style={across}>
          <Text style={[block.marker.style, styles.marker]}>{block.marker.text}</Text>
          <View style={styles.shrink}>{inside(block.blocks)}</View>
        </View>
      );
    // Shares of 2 and 1 give the cells two thirds and one third of the width. A share of 0, a cell
    // of nothing but pictures, takes its own width and may shrink.
    case "row":
      return (
        <View style={across}>
          {drawAll(block.cells, ({ blocks, share }) => (
            <View style={share ? { flex: share } : styles.shrink}>{inside(blocks)}</View>
          ))}
        </View>
      );
  }
}

/**
 * An address is here only if isAllowedAddress accepted it when the blocks were made; other links
 * arrive without href and are drawn as plain text.
 */
function drawRun({ text, style, href }: Run, onLongPress?: () => void): ReactNode {
  if (!href) return <Text style={style}>{text}</Text>;
  return (
    <Text role="link" onPress={() => openAddress(href)} onLongPress={onLongPress} style={style}>
      {text}
    </Text>
  );
}

interface CustomImgRendererProps {
  picture: Picture;
  onLongPress?: () => void;
}

function CustomImgRenderer({ picture, onLongPress }: CustomImgRendererProps) {
  // The size is already scaled to the space: 1200 by 600 with a limit of 300 comes as 300 by 150.
  // Where the mail lacks either number it is a square of the limit, and "contain" keeps the
  // picture's proportions in it.
  const { src, alt, width, height, style } = picture;
  // By address, because the list may hand this frame another picture.
  const [failed, setFailed] = useState<string>();
  // Once the frame gets another address the two differ, and the new picture is tried without any
  // reset.
  const isMissing = !src || failed === src;
  if (isMissing && alt) return <Text style={[style, styles.undecorated]}>{alt}</Text>;
  const sign = <AppIcon name="image-outline" color={LINE_COLOR} />;
  if (!src) {
    return (
      <View role="img" aria-label="Image">
        {sign}
      </View>
    );
  }
  // A picture that failed and has no words shows the sign but can still be opened, since its
  // address is known.
  return (
    <Tappable
      accessibilityLabel={alt || "Image"}
      hitSlop={spacing.sm}
      onPress={() => showMedia({ url: src, kind: "image" })}
      onLongPress={onLongPress}
    >
      {isMissing ? (
        sign
      ) : (
        <Image
          source={src}
          recyclingKey={src}
          contentFit="contain"
          onError={() => setFailed(src)}
          style={{ width, height, borderRadius: radii.sm }}
        />
      )}
    </Tappable>
  );
}

/** Seen on the dark bubble and on the light ones. */
const LINE_COLOR = "rgba(160, 166, 173, 0.6)";

const styles = StyleSheet.create({
  rightwards: { flexDirection: "row", gap: spacing.sm },
  leftwards: { flexDirection: "row-reverse", gap: spacing.sm },
  fill: { flex: 1 },
  shrink: { flexShrink: 1 },
  undecorated: { textDecorationLine: "none" },
  pictures: { flexWrap: "wrap", alignItems: "center", paddingVertical: spacing.xxs },
  rule: { height: 1, backgroundColor: LINE_COLOR },
  bar: { width: 2, borderRadius: 1, backgroundColor: LINE_COLOR },
  marker: { minWidth: spacing.lg, textAlign: "center", textDecorationLine: "none" },
});
