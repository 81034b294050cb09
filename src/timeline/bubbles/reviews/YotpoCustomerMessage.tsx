/*
 * Draws a customer's review, question or answer: a top row with logo, title and product link, then
 * the fields that reviewOf has prepared, then the footer. The logo is a small component of its own
 * because it keeps the only state here, whether its picture has loaded.
 */
import { Image } from "expo-image";
import { useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { Config } from "@/foundation/config";
import { openAddress } from "@/foundation/openAddress";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import type { BubbleProps } from "../../bubbleProps";
import { Bubble, DeletedMessage } from "../Bubble";
import { BubbleFooter } from "../BubbleFooter";
import { tones } from "../tones";
import { Fields } from "./Fields";
import { reviewOf } from "./reviewFields";

/** A review, question or answer that a customer left about a product. */
export function YotpoCustomerMessage({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  // The hook stands above the early returns because hooks must run in the same order on each
  // render. It also draws the bubble anew when the window changes; a window 400 wide gives a
  // bubble of 300.
  const { width } = useWindowDimensions();
  const tone = tones.customer;
  // Deletion is checked before the record is read, so a deleted message without a usable record
  // still shows its notice.
  if (item.otherDetails?.isDeleted) return <DeletedMessage item={item} tone={tone} />;
  const review = reviewOf(item);
  // Without a record of a known kind there is no title or field to draw, so the item takes no
  // bubble at all.
  if (!review) return null;
  return (
    <Bubble item={item} tone={tone} style={{ width: width * 0.75 }}>
      <View style={styles.top}>
        <YotpoLogo />
        <Text numberOfLines={1} size={15} weight={600} style={styles.title}>
          {review.title}
        </Text>
        <Tappable
          accessibilityRole="link"
          disabled={!review.productUrl}
          onPress={() => openAddress(review.productUrl)}
          onLongPress={onLongPressMessage}
          style={styles.link}
        >
          <Text size={13} weight={500} color={colors.accent}>
            View Product
          </Text>
        </Tappable>
      </View>
      <Fields fields={review.fields} tone={tone} />
      <BubbleFooter item={item} tone={tone} name={item.user.name} />
    </Bubble>
  );
}

/** A star stands in until the logo has come, and stays when it cannot be loaded. */
function YotpoLogo() {
  // It turns true once and stays so until the component is mounted anew.
  const [isLoaded, setLoaded] = useState(false);
  // The logo is decoration and is kept from screen readers. The picture is mounted from the start
  // at opacity 0, because it has to be there to load and report it; the star and its disc go in
  // the same render that reveals it.
  return (
    <View aria-hidden style={[styles.logo, !isLoaded && styles.disc]}>
      {!isLoaded && <AppIcon name="star" size={20} color={colors.brand} />}
      <Image
        source={`${Config.URL._STATIC_ASSETS_URL}/yotpo.svg`}
        contentFit="contain"
        onLoad={() => setLoaded(true)}
        style={[styles.picture, !isLoaded && styles.unseen]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // In a large font the link takes a line of its own, and the title stays whole.
  top: {
    flexDirection: "row",
    flexWrap: "wrap",
    alignItems: "center",
    columnGap: spacing.sm,
    marginBottom: spacing.sm,
  },
  title: { flexShrink: 1 },
  link: { minHeight: touchTarget, justifyContent: "center", marginLeft: "auto" },
  logo: { width: 40, height: 40, alignItems: "center", justifyContent: "center" },
  disc: { borderRadius: radii.pill, backgroundColor: colors.background },
  picture: StyleSheet.absoluteFill,
  unseen: { opacity: 0 },
});
