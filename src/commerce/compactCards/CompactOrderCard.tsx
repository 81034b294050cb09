/*
 * Lays out one record as a pressable row: picture first, texts and figures in the middle, status
 * chip and arrow at the end. The card is generic and does not look inside the record: the caller's
 * functions turn it into a picture and take the press, while the texts arrive ready made. The
 * smaller parts are exported and can be used without the card.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import { CardImage } from "../order/CardImage";
import type { PictureSource } from "../order/completeOrder";
import type { CompactCardData } from "./compactCard";

/**
 * Shared by both kinds of picture, so the texts beside them start at the same place.
 */
const PICTURE = 26;

interface CompactOrderCardProps<Item> {
  orderDetails: Item;
  formattedDataToRender?: CompactCardData;
  getCardImage: (order: Item) => PictureSource;
  onPressOrderCard: (order: Item) => void;
}

/** One record of a list, small; a press opens its screen. */
export function CompactOrderCard<Item>({
  orderDetails,
  formattedDataToRender = {},
  getCardImage,
  onPressOrderCard,
}: CompactOrderCardProps<Item>) {
  const { width } = useWindowDimensions();
  // A missing section becomes an empty object, so the reads below need no checks.
  const { sectionOne = {}, sectionTwo = {} } = formattedDataToRender;
  // The width follows the window: at 390 the card is at least 286 and at most 360 wide.
  return (
    <Tappable
      onPress={() => onPressOrderCard(orderDetails)}
      style={[styles.card, { maxWidth: width - 30, minWidth: (width * 2.2) / 3 }]}
    >
      <ErrorBoundary>
        <CompactCardImage getCardImage={getCardImage} orderDetails={orderDetails} />
      </ErrorBoundary>
      <View style={styles.middle}>
        <SectionOneDetails {...sectionOne} />
        <View style={styles.pairs}>
          <SectionTwoHeadingValue
            heading={sectionTwo.firstItemHeading}
            value={sectionTwo.firstItemValue}
          />
          <SectionTwoHeadingValue
            heading={sectionTwo.secondItemHeading}
            value={sectionTwo.secondItemValue}
          />
        </View>
      </View>
      <View style={styles.end}>
        <CompactStatusContainer
          text={sectionOne.statusText}
          backgroundColor={sectionOne.statusBackgroundColor}
        />
        <ArrowIcon />
      </View>
    </Tappable>
  );
}

/**
 * Calls getCardImage in its own render and not in the card's, so that the boundary around it
 * catches a failure there and the texts stay.
 */
export function CompactCardImage<Item>({
  getCardImage,
  orderDetails,
}: Pick<CompactOrderCardProps<Item>, "getCardImage" | "orderDetails">) {
  const { uri, source } = getCardImage(orderDetails);
  // An address wins over drawn source, and an empty one falls through to it. With neither, no room
  // is taken.
  if (uri) return <CardImage imageSource={{ uri }} size={PICTURE} />;
  return source ? <SvgIcon xml={source} size={PICTURE} /> : null;
}

/**
 * The first text is always mounted, the other two just when they have content. The ternaries yield
 * null, since an empty string left by && would be text outside a Text.
 */
export function SectionOneDetails({
  valueOne,
  valueTwo,
  valueThree,
}: Pick<NonNullable<CompactCardData["sectionOne"]>, "valueOne" | "valueTwo" | "valueThree">) {
  return (
    <View>
      <Text weight={500} color={colors.textStrong} numberOfLines={1}>
        {valueOne}
      </Text>
      {valueTwo ? (
        <Text size={11} numberOfLines={1}>
          {valueTwo}
        </Text>
      ) : null}
      {valueThree ? (
        <Text size={11} numberOfLines={1}>
          {valueThree}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The card mounts this twice whatever the record has, so a missing second figure leaves a pair
 * without texts.
 */
export function SectionTwoHeadingValue({ heading, value }: { heading?: string; value?: string }) {
  return (
    <View style={styles.pair}>
      <Text size="xs" color={colors.textMuted} align="center">
        {heading}
      </Text>
      <Text size="md" weight={500} color="#4d4d4d" align="center">
        {value}
      </Text>
    </View>
  );
}

/**
 * Text and colour belong to one status and should be passed together, as statusChipOf returns
 * them. Without a colour the chip has no fill.
 */
export function CompactStatusContainer({
  text,
  backgroundColor,
}: {
  text?: string;
  backgroundColor?: string;
}) {
  return (
    <View style={[styles.status, { backgroundColor }]}>
      <Text size={10} numberOfLines={1}>
        {text}
      </Text>
    </View>
  );
}

export const ArrowIcon = () => <AppIcon name="chevron-forward" size={24} color="#4d4d4d" />;

/**
 * The end column is capped at 35%, so a long status is cut to its single line and does not squeeze
 * the middle, which takes the remaining width.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: "row",
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: radii.md,
    backgroundColor: colors.background,
    boxShadow: "0 1px 4px rgba(16, 24, 40, 0.2)",
  },
  middle: { flex: 1, gap: spacing.sm },
  pairs: { flexDirection: "row", flexWrap: "wrap", columnGap: spacing.xl, rowGap: spacing.xs },
  pair: { alignItems: "center" },
  end: { maxWidth: "35%", alignItems: "flex-end", justifyContent: "space-between" },
  status: { paddingHorizontal: spacing.sm, paddingVertical: spacing.xxs, borderRadius: 6 },
});
