/*
 * Lays out the card of an order: a first row with picture, names and chips, a divider, a second
 * row with a heading, its value and perhaps a button, and then the children. CustomCardComponent
 * only shares out its props between the two rows, which are exported for use by themselves as
 * well. Nothing here holds state, so the caller decides what the button says and does.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { box } from "@/foundation/theme/images";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import type { GlyphName } from "@/foundation/ui/AppIcon";
import { Divider } from "@/foundation/ui/Divider";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { WidgetLinkButton } from "@/foundation/ui/widgets/parts";
import { CardImage } from "../order/CardImage";
import type { PictureSource } from "../order/completeOrder";
import { Heading, StatusContainer, SubHeading } from "../order/kit";

interface FirstRowProps {
  cardImage: PictureSource;
  valueOne?: string;
  valueTwo?: string;
  isRecent: boolean;
  /**
   * Undefined or an empty text draws no chip.
   */
  statusText?: string;
  /**
   * Counts only together with statusText; the RECENT chip does not take it.
   */
  statusBackgroundColor?: string;
}

interface SecondRowProps {
  firstItemHeading?: string;
  firstItemValue?: string;
  /** The button at the right. */
  showButton?: boolean;
  /**
   * This, the icon and the handler have no effect unless showButton is set.
   */
  showMoreButtonText?: string;
  showMoreButtonIcon?: GlyphName;
  onPressShowMore?: () => void;
}

/** The frame of an order's card: its head, and under it the children. */
export function CustomCardComponent({
  children,
  cardImage,
  valueOne,
  valueTwo,
  isRecent,
  statusText,
  statusBackgroundColor,
  ...secondRow
}: FirstRowProps & SecondRowProps & { children?: ReactNode }) {
  // secondRow holds whatever is not named in the parameters. A new prop of the second row gets
  // through by itself, while one of the first row has to be named there and passed on here.
  return (
    <View style={styles.card}>
      <CardFirstRowComponent
        cardImage={cardImage}
        valueOne={valueOne}
        valueTwo={valueTwo}
        isRecent={isRecent}
        statusText={statusText}
        statusBackgroundColor={statusBackgroundColor}
      />
      <Divider />
      <CardSecondRowComponent {...secondRow} />
      {children}
    </View>
  );
}

/**
 * The boundary encloses the picture alone, so that an image that fails to render does not take the
 * names and chips with it. The status is chosen with a ternary so that an empty text becomes null
 * and not a bare string inside a View.
 */
export function CardFirstRowComponent({
  cardImage,
  valueOne,
  valueTwo,
  isRecent,
  statusText,
  statusBackgroundColor,
}: FirstRowProps) {
  return (
    <View style={styles.row}>
      <ErrorBoundary>
        <CardImage imageSource={cardImage} defaultSource={box} />
      </ErrorBoundary>
      <View style={styles.names}>
        <Heading value={valueOne} />
        <SubHeading value={valueTwo} />
      </View>
      <View style={styles.chips}>
        {isRecent && <StatusContainer text="RECENT" />}
        {statusText ? (
          <StatusContainer text={statusText} backgroundColor={statusBackgroundColor} />
        ) : null}
      </View>
    </View>
  );
}

/**
 * The button is off by default, so a caller that leaves showButton out, as the head in the action
 * sheet does, gets the heading and value alone.
 */
export function CardSecondRowComponent({
  firstItemHeading,
  firstItemValue,
  showButton = false,
  showMoreButtonText = "",
  showMoreButtonIcon,
  onPressShowMore,
}: SecondRowProps) {
  return (
    <View style={styles.row}>
      <View style={styles.total}>
        <SubHeading value={firstItemHeading} />
        <Heading value={firstItemValue} />
      </View>
      {showButton && (
        <WidgetLinkButton
          text={showMoreButtonText}
          icon={showMoreButtonIcon}
          onPress={onPressShowMore}
        />
      )}
    </View>
  );
}

/**
 * Names and total take the free width of their rows, which pushes the chips and the button to the
 * right edge.
 */
const styles = StyleSheet.create({
  card: {
    borderWidth: 1,
    borderColor: colors.faint,
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
  row: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: 20,
    paddingVertical: spacing.xs,
  },
  names: { flex: 1, paddingVertical: spacing.xs },
  // One above the other: beside each other they would leave the date too little room.
  chips: { maxWidth: "55%", alignItems: "flex-end", gap: spacing.xs },
  total: { flex: 1, flexDirection: "row", flexWrap: "wrap", columnGap: spacing.sm },
});
